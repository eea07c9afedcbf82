#pragma once
#include "api/IReadSettings.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "modules/walls/WallBackgroundSet.h"
#include "tank/ITank.h"
#include "tank/collections/DefaultRecords.h"
#include "tank/collections/TankRecordValues.h"
#include <limits>
#include <tuple>

// The table of a tank's collections. It includes every module: include it only in source files.

namespace game {

/// The facts that lists and slots share. `Holder` is std::vector or std::optional.
template <class C, template <class...> class Holder> struct TankCollection {
    using Container = C;
    using Record = std::remove_reference_t<decltype(*std::declval<typename C::Item>())>;

    C& (ITank::*container)() const;
    Holder<SeedOf<Record>> TankSeeds::*seeds;
    Holder<SnapshotOf<Record>> TankRecordSnapshots::*snapshots;
    TankAvailability (ITankRules::*guard)() const;   ///< every change is refused unless this is Available

    C& Of(const ITank& tank) const { return (tank.*container)(); }
};

template <class M, class C = KeyedRecordSet<M>> struct TankList : TankCollection<C, std::vector> {
    using Module = M;
    static constexpr bool IsList = true;
    static constexpr int Unlimited = std::numeric_limits<int>::max();

    std::int32_t (IReadSettings::*storedLimit)() const;   ///< the maximum length of the list in a file
    int capacity = Unlimited;                             ///< the number of records that can be added
    bool allowsRemoval = true;
};

template <class M, class C = KeyedRecordSlot<M>> struct TankSlot : TankCollection<C, std::optional> {
    using Module = M;
    static constexpr bool IsList = false;

    Ref<typename M::Record> (*createDefault)(const ITank&);   ///< replaces a removed record; without it the slot is left empty
    bool affectsWater = true;
};

/// In the order in which they are stored.
// clang-format off
inline constexpr std::tuple TankCollections{
    TankList<FishModule, FishSet>{
        {&ITank::GetFish, &TankSeeds::fish, &TankRecordSnapshots::fish, &ITankRules::CanChangeFish},
        &IReadSettings::MaxFish},
    TankList<DecorationModule, DecorationSet>{
        {&ITank::GetDecorations, &TankSeeds::decorations, &TankRecordSnapshots::decorations, &ITankRules::CanChangeDecorations},
        &IReadSettings::MaxDecorations},
    TankSlot<DressingModule, DressingSlot>{
        {&ITank::GetDressingSlot, &TankSeeds::dressing, &TankRecordSnapshots::dressing, &ITankRules::CanChangeDressingSlot},
        CreateDefaultDressing},
    TankSlot<GroundModule>{
        {&ITank::GetGroundSlot, &TankSeeds::ground, &TankRecordSnapshots::ground, &ITankRules::CanChangeGroundSlot},
        CreateDefaultGround},
    TankList<WallBackgroundModule, WallBackgroundSet>{
        {&ITank::GetWallBackgrounds, &TankSeeds::wallBackgrounds, &TankRecordSnapshots::wallBackgrounds, &ITankRules::CanChangeWallBackgrounds},
        &IReadSettings::MaxWallBackgrounds},
    TankList<WaterFilterModule>{
        {&ITank::GetWaterFilters, &TankSeeds::waterFilters, &TankRecordSnapshots::waterFilters, &ITankRules::CanChangeWaterFilters},
        &IReadSettings::MaxDevices, /*capacity*/ 3},
    TankList<RegulatorModule>{
        {&ITank::GetRegulators, &TankSeeds::regulators, &TankRecordSnapshots::regulators, &ITankRules::CanChangeRegulators},
        &IReadSettings::MaxDevices, /*capacity*/ 5},
    TankList<WaterChangerModule>{
        {&ITank::GetWaterChangers, &TankSeeds::waterChangers, &TankRecordSnapshots::waterChangers, &ITankRules::CanChangeWaterChangers},
        &IReadSettings::MaxDevices, /*capacity*/ 5},
    TankList<DosingUnitModule>{
        {&ITank::GetDosingUnits, &TankSeeds::dosingUnits, &TankRecordSnapshots::dosingUnits, &ITankRules::CanChangeDosingUnits},
        &IReadSettings::MaxDevices, /*capacity*/ 5},
    TankList<SupplyModule>{
        {&ITank::GetSupplies, &TankSeeds::supplies, &TankRecordSnapshots::supplies, &ITankRules::CanChangeSupplies},
        &IReadSettings::MaxSupplies, /*capacity*/ 5, /*allowsRemoval*/ false},
    TankSlot<RoomModule>{
        {&ITank::GetRoomSlot, &TankSeeds::room, &TankRecordSnapshots::room, &ITankRules::CanChangeRoomSlot},
        /*createDefault*/ nullptr, /*affectsWater*/ false},
};
// clang-format on

/// Returns the row of module M.
template <class M, std::size_t Index = 0> constexpr const auto& RowOf() {
    using Row = std::tuple_element_t<Index, decltype(TankCollections)>;
    if constexpr (std::same_as<typename Row::Module, M>) return std::get<Index>(TankCollections);
    else return RowOf<M, Index + 1>();
}

/// Calls `visit(row)` for each row of the table, in its order.
template <class Visit> void ForEachCollection(Visit&& visit) {
    std::apply([&](auto&... row) { (visit(row), ...); }, TankCollections);
}

}
