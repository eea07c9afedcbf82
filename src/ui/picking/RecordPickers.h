#pragma once
#include "modules/changers/WaterChanger.h"
#include "modules/decorations/Decoration.h"
#include "modules/dosing/DosingUnit.h"
#include "modules/dressing/Dressing.h"
#include "modules/filters/WaterFilter.h"
#include "modules/fish/Fish.h"
#include "modules/ground/Ground.h"
#include "modules/room/Room.h"
#include "modules/walls/WallBackgroundSet.h"
#include "ui/picking/PickerRows.h"
#include "ui/picking/RecordPicker.h"
#include "ui/picking/TankRows.h"

// The table of the lists from which the player picks a record for a tank. It includes every module: include it only in source files.

namespace game {

using TankPlace = PickPlace<ITank>;
using WallPlace = PickPlace<ITank, MountClass>;
using MaterialPlace = PickPlace<Ground, std::size_t>;
using MediumPlace = PickPlace<WaterFilter, Ref<FilterMedium>>;
using ChannelPlace = PickPlace<DosingUnit, Ref<DosingChannel>>;
using PlanPlace = PickPlace<WaterChanger, Ref<WaterChangerPlan>>;
template <class Carrier> using CoatingPlace = PickPlace<Carrier>;

namespace PickerLists {
/// Returns the rule for the tank's type of water.
Ref<KindLabel> SuitsWater(const ITank& tank);

/// Returns the links to the entries that suit the tank's water.
template <class Data> std::vector<Ref<ModuleLink<Data>>> ForWater(const ITank& tank, const std::vector<Ref<Data>>& entries) {
    return tank.Context().Resolve<ModuleLinks>().Filter(entries, *SuitsWater(tank));
}
/// Returns the catalogue's links that the rule accepts.
template <class M> auto InCatalogue(const ITank& tank, const StatusRule& rule) {
    return tank.Context().Resolve<ModuleLinks>().List<M>({.tank = &tank}, rule);
}
/// Returns the rule for what may be added to the tank: what suits its water, or everything if that is simulated.
Ref<KindLabel> SuitsTank(const ITank& tank);
/// Returns the catalogue's links that may be added to the tank.
template <class M> auto ForTank(const ITank& tank) { return InCatalogue<M>(tank, *SuitsTank(tank)); }
/// The same for fish, followed by the breeds that the player has kept, if the game allows breeding.
std::vector<Ref<SpeciesLink>> SpeciesFor(const ITank& tank);
/// Returns the entry of the record in the slot, or null.
template <class M> Ref<ModuleLink<typename M::Data>> LinkIn(const KeyedRecordSlot<M>& slot) {
    return slot.HasCurrent() ? slot.CurrentRecord()->GetLink() : nullptr;
}
/// Returns the other tanks that take the fish.
std::vector<Ref<ITank>> TanksFor(const ITank& home, const Ref<Fish>& fish);
}

/// One row for each picker, named after what it lists.
namespace Pickers {

inline constexpr RecordPicker<Decoration, std::monostate, DecorationCoating::Link> DecorationCoatings{
    .screen = ScreenId::DecorationCoatingPicker,
    .rows = &PickerRows::DecorationCoatings,
    .list = [](auto& place) { return PickerLists::ForWater(*place.tank, place.record->GetData().coatings); },
    .marked = [](auto& place) { return PickerLists::LinkIn(place.record->CoatingSlot()); }};

inline constexpr RecordPicker<WallBackground, std::monostate, WallCoating::Link> WallCoatings{
    .screen = ScreenId::WallCoatingPicker,
    .rows = &PickerRows::WallCoatings,
    .list = [](auto& place) { return PickerLists::ForWater(*place.tank, place.record->GetData().coatings); },
    .marked = [](auto& place) { return PickerLists::LinkIn(place.record->CoatingSlot()); }};

inline constexpr RecordPicker<Ground, std::monostate, GroundCoating::Link> GroundCoatings{
    .screen = ScreenId::GroundCoatingPicker,
    .rows = &PickerRows::GroundCoatings,
    .list = [](auto& place) { return PickerLists::ForWater(*place.tank, place.record->GetService().Coatings()); },
    .marked = [](auto& place) { return PickerLists::LinkIn(place.record->GetGroundCoatingSlot()); }};

inline constexpr RecordPicker<Ground, std::size_t, GroundMaterialLink> GroundMaterials{
    .screen = ScreenId::GroundMaterialPicker,
    .rows = &PickerRows::GroundMaterials,
    .list = [](auto& place) { return PickerLists::ForTank<GroundModule>(*place.tank); },
    .marked = [](auto& place) { return place.record->GetItems()[place.position]; }};

inline constexpr RecordPicker<ITank, std::monostate, Dressing::Link> Dressings{
    .screen = ScreenId::DressingPicker,
    .rows = &PickerRows::Dressings,
    .list = [](auto& place) { return PickerLists::ForTank<DressingModule>(*place.tank); },
    .marked = [](auto& place) { return PickerLists::LinkIn(place.tank->GetDressingSlot()); }};

inline constexpr RecordPicker<ITank, MountClass, WallBackgroundLink> WallBackgrounds{
    .screen = ScreenId::WallBackgroundPicker,
    .rows = &PickerRows::WallBackgrounds,
    .list = [](auto& place) { return PickerLists::ForTank<WallBackgroundModule>(*place.tank); },
    .marked =
        [](auto& place) {
            auto wall = place.tank->GetWallBackgrounds().FindByMountClass(place.position);
            return wall ? wall->GetLink() : nullptr;
        }};

inline constexpr RecordPicker<ITank, std::monostate, Room::Link> Rooms{
    .screen = ScreenId::RoomPicker,
    .rows = &PickerRows::Rooms,
    .list =
        [](auto& place) { return PickerLists::InCatalogue<RoomModule>(*place.tank, KeyedStatusRule(ItemCondition::Suits, place.tank)); },
    .marked = [](auto& place) { return PickerLists::LinkIn(place.tank->GetRoomSlot()); }};

/// The screen makes a new filter of the size that the player chooses.
inline constexpr RecordPicker<ITank, std::monostate, WaterFilterLink, WaterFilter> WaterFilters{
    .screen = ScreenId::WaterFilterPicker, .rows = &PickerRows::WaterFilters, .list = [](auto& place) {
        return PickerLists::InCatalogue<WaterFilterModule>(*place.tank, *KindLabel::Always());
    }};

inline constexpr RecordPicker<WaterFilter, Ref<FilterMedium>, FilterMediumLink> FilterMedia{
    .screen = ScreenId::FilterMediumPicker,
    .rows = &PickerRows::FilterMedia,
    .list = [](auto& place) { return place.record->FittingMedia(); },
    .marked = [](auto& place) { return place.position ? place.position->GetLink() : nullptr; },
    .rowsFor = [](auto& place) { return place.record->Facts().drawsAir ? &PickerRows::SkimmerMedia : &PickerRows::FilterMedia; }};

inline constexpr RecordPicker<DosingUnit, Ref<DosingChannel>, TreatmentLink> Treatments{
    .screen = ScreenId::TreatmentPicker,
    .rows = &PickerRows::Treatments,
    .list = [](auto& place) { return place.record->CandidateEntries(); },
    .marked = [](auto& place) { return place.position ? place.position->GetTreatment() : nullptr; }};

inline constexpr RecordPicker<WaterChanger, Ref<WaterChangerPlan>, WaterRecipeLink> WaterRecipes{
    .screen = ScreenId::WaterRecipePicker,
    .rows = &PickerRows::WaterRecipes,
    .list = [](auto& place) { return place.record->GetItemChoices(); },
    .marked = [](auto& place) { return place.position ? place.position->GetRecipe() : nullptr; }};

/// The tanks that a fish can move to.
inline constexpr RecordPicker<Fish, std::monostate, ITank> Tanks{
    .screen = ScreenId::TankPicker,
    .rows = &PickedTankRows,
    .list = [](auto& place) { return PickerLists::TanksFor(*place.tank, place.record); },
    .rowsFor = [](auto&) { return &TargetTankRows; }};

}

}
