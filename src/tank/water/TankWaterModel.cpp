/*
 * Connects a tank's records to the simulation of its water. Pools mirror the fish, furnishings and
 * devices; notifications add and remove mirrors, and a refresh reads the fish and furnishings
 * again and writes their sums to the inputs. Those five pools are registered with the water as
 * sources, while the devices write their effects when they are loaded or changed. An advance takes
 * the clock from the tank and refreshes the pools before the water itself moves on.
 */
#include "tank/water/TankWaterModel.h"
#include "tank/collections/TankCollections.h"
#include "tank/water/DecorationPool.h"
#include "tank/water/FishPool.h"
#include "tank/water/RegulatorPool.h"
#include "tank/water/SchedulePool.h"
#include "tank/water/WaterFilterPool.h"

namespace game {

/// Kept out of the header, because the pools include all modules.
struct TankWaterModel::Pools {
    Pools(ITank& tank, WaterBody& water)
        : decorations(tank.Shape()),
          filters(New<WaterFilterPool>(tank, water)),
          regulators(New<RegulatorPool>(tank.Shape(), water)),
          dosingUnits(New<SchedulePool<DosingUnit>>(water)),
          changers(New<SchedulePool<WaterChanger>>(water)) {}

    // The pointers lead to members of this struct, so they must be unregistered before it is
    // destroyed.
    std::array<IWaterBodySource*, 5> Sources() { return {&fish, &decorations, &walls, &ground, &dressing}; }

    FishPool fish;
    DecorationPool decorations;
    WallBackgroundPool walls;
    GroundPool ground;
    DressingPool dressing;
    Ref<WaterFilterPool> filters;
    Ref<RegulatorPool> regulators;
    Ref<SchedulePool<DosingUnit>> dosingUnits;
    Ref<SchedulePool<WaterChanger>> changers;
};

namespace {

/// Replaces the records of a pool by those of a set. Each is added with the same further arguments.
template <class Pool, class Set, class... A> void Fill(Pool& pool, const Set& set, const A&... arguments) {
    pool.Clear();
    for (auto& record : set.Items()) pool.Add(*record, arguments...);
}

/// Replaces the record of a slot's pool. Null leaves it empty.
template <class Pool, class Record> void FillSlot(Pool& pool, Record* record) {
    pool.Clear();
    if (record) pool.Add(*record);
}

// Removing first keeps a single mirror for each record, so one that was already loaded is not
// counted twice. The new mirror goes to the end and starts without what the old one had read.
template <class Pool, class Record, class... A> void AddOnce(Pool& pool, Record& record, const A&... arguments) {
    pool.Remove(record);
    pool.Add(record, arguments...);
}

}

TankWaterModel::TankWaterModel(ITank& tank, WaterType type)
    : WaterBody(tank.Shape(), type), tank_(tank), pools_(std::make_unique<Pools>(tank, *this)) {
    // The clock is set before anything is started or loaded, so that all of it finds the tank's
    // time.
    TakeClockFromTank();
    StartStandingProcesses();
    for (auto* source : pools_->Sources()) AddSource(*source);
    ReloadRecords();
}

TankWaterModel::~TankWaterModel() {
    // Must happen in this body: the pools are destroyed after it and the base class last, which
    // would otherwise be left with dangling pointers.
    for (auto* source : pools_->Sources()) RemoveSource(*source);
}

void TankWaterModel::TakeClockFromTank() { SetClock(tank_.Now().ToInt64()); }

// The order matters: the clock and the loads are brought up to date first, so the whole span
// starts from the tank's present state. With 0 seconds the light and the algae room of the tank
// itself are not read again.
void TankWaterModel::Advance(std::uint32_t seconds, AdvanceMode mode) {
    TakeClockFromTank();
    RefreshPools();
    if (seconds > 0) SyncFromModel();
    WaterBody::Advance(seconds, mode);
    if (mode != AdvanceMode::LiveTick) pools_->filters->StepIdle(seconds);   // a live tick takes none of the tank's time
}

// Goes by the water's own clock, whereas the refreshes go by the tank's time.
void TankWaterModel::OnDayChanged() { pools_->filters->ApplyMedia(Clock()); }

/// Reads what changes without notice: the effects of fish and furnishing, and the times at which filters were cleaned.
void TankWaterModel::RefreshPools() {
    for (auto* source : pools_->Sources()) source->Refresh(*this);
    pools_->filters->ApplyMedia(tank_.Now());
}

// Light, algae room and filter media are written before the base class refreshes, so that it works
// with current values.
void TankWaterModel::Refresh() {
    SyncFromModel();
    pools_->filters->ApplyMedia(tank_.Now());
    WaterBody::Refresh();
}

void TankWaterModel::SyncFromModel() {
    auto& effect = tank_.GetService().ReadWaterEffect();
    SetLightPerLitre(effect.lightPerLitre);
    // Glass and open water have separate entries, each with only its own part filled in, so
    // neither part is counted twice.
    Inputs().algaeRoom.Set(AlgaeRoomSource::Glass, AlgaeRoom({.glass = effect.algaeRoom.glass}));
    Inputs().algaeRoom.Set(AlgaeRoomSource::Water, AlgaeRoom({.water = effect.algaeRoom.water}));
}

void TankWaterModel::SetUpParameters(WaterReset what, WaterType type) {
    if (Includes(what, WaterReset::Devices)) {
        TakeClockFromTank();
        pools_->filters->ResetTimes();
    }
    WaterBody::SetUpParameters(what, type);
    if (Includes(what, WaterReset::FishStress)) pools_->fish.ResetStress();
    if (Includes(what, WaterReset::DecorationStress)) pools_->decorations.ResetStress();
    // Follows whatever was reset, so that the inputs hold the effects of the present devices and
    // records again.
    ReloadDevices();
    RefreshPools();
}

// Fish and decorations narrow the same ranges, so the result suits both. Preferences of 22 to 26
// and 24 to 28 give 24 to 26. For 18 to 20 and 24 to 28 the lower bound 24 exceeds the upper bound
// 20, and the preferred range is None. Without any requirement both ranges are Wide and the result
// is false.
bool TankWaterModel::TryGetParameterRanges(ParameterKind kind, DoubleRange& preferred, DoubleRange& tolerated) const {
    CommonRanges common;
    pools_->fish.Narrow(common, kind);
    pools_->decorations.Narrow(common, kind);
    preferred = common.IsEmpty() ? ranges::Wide : common.Preferred();
    tolerated = common.IsEmpty() ? ranges::Wide : common.Tolerated();
    return !common.IsEmpty();
}

void TankWaterModel::ReloadRecords() {
    Fill(pools_->fish, tank_.GetFish(), *this);
    // No arrival is passed, so these decorations count as present and bring no bacteria, unlike
    // those that OnAdded reports.
    Fill(pools_->decorations, tank_.GetDecorations(), *this);
    Fill(pools_->walls, tank_.GetWallBackgrounds());
    FillSlot(pools_->ground, tank_.GetGroundSlot().CurrentRecord().Get());
    FillSlot(pools_->dressing, tank_.GetDressingSlot().CurrentRecord().Get());
    ReloadDevices();
    // Comes last, because a new mirror holds no effect until its first Sync.
    RefreshPools();
}

// Clearing a schedule pool stops its processes and filling it starts new ones, so dosing and water
// changes begin afresh. These two pools need no Apply, since their Add starts the processes
// itself.
void TankWaterModel::ReloadDevices() {
    Fill(*pools_->filters, tank_.GetWaterFilters());
    pools_->filters->Apply();
    Fill(*pools_->regulators, tank_.GetRegulators());
    pools_->regulators->Apply();
    Fill(*pools_->dosingUnits, tank_.GetDosingUnits());
    Fill(*pools_->changers, tank_.GetWaterChangers());
}

void TankWaterModel::NoteUnmetNeeds() {
    pools_->fish.NoteUnmetNeeds(*this);
    pools_->decorations.NoteUnmetNeeds(*this);
}

void TankWaterModel::Release(ReleaseMode mode) {
    // With Keep nothing is dropped. Otherwise clearing gives up the references to the records,
    // unsubscribes from the regulators and stops the scheduled processes.
    if (mode == ReleaseMode::Keep) return;
    auto clear = [](auto&... pool) { (pool.Clear(), ...); };
    clear(pools_->fish, pools_->decorations, pools_->walls, pools_->ground, pools_->dressing);
    clear(*pools_->filters, *pools_->regulators, *pools_->dosingUnits, *pools_->changers);
}

// Exchanges only the mirror. The sums in the inputs follow with the refresh that TankEquipment
// schedules after a record change.
void TankWaterModel::OnAdded(Fish& fish, const Ref<Shared>&) { AddOnce(pools_->fish, fish, *this); }

void TankWaterModel::OnRemoved(Fish& fish) { pools_->fish.Remove(fish); }

void TankWaterModel::OnAdded(Decoration& decoration, const Ref<Shared>&) { AddOnce(pools_->decorations, decoration, *this, Arrival::New); }

void TankWaterModel::OnRemoved(Decoration& decoration) { pools_->decorations.Remove(decoration); }

void TankWaterModel::OnAdded(WallBackground& wall, const Ref<Shared>&) { AddOnce(pools_->walls, wall, Arrival::New); }

void TankWaterModel::OnRemoved(WallBackground& wall) { pools_->walls.Remove(wall); }

void TankWaterModel::OnAdded(WaterFilter& filter, const Ref<Shared>&) {
    AddOnce(*pools_->filters, filter);
    // Devices don't wait for that refresh: their effects are written at once.
    pools_->filters->Apply();
}

void TankWaterModel::OnRemoved(WaterFilter& filter) {
    pools_->filters->Remove(filter);
    pools_->filters->Apply();
}

void TankWaterModel::OnAdded(Regulator& regulator, const Ref<Shared>&) {
    AddOnce(*pools_->regulators, regulator);
    pools_->regulators->Apply();
}

void TankWaterModel::OnRemoved(Regulator& regulator) {
    pools_->regulators->Remove(regulator);
    pools_->regulators->Apply();
}

// If the device was already there, Remove stops its processes before Add starts new ones, so none
// runs twice.
void TankWaterModel::OnAdded(WaterChanger& changer, const Ref<Shared>&) { AddOnce(*pools_->changers, changer); }

void TankWaterModel::OnRemoved(WaterChanger& changer) { pools_->changers->Remove(changer); }

void TankWaterModel::OnAdded(DosingUnit& unit, const Ref<Shared>&) { AddOnce(*pools_->dosingUnits, unit); }

void TankWaterModel::OnRemoved(DosingUnit& unit) { pools_->dosingUnits->Remove(unit); }

// The former record can be ignored, because the slot's pool is cleared before it is filled. After
// a change to null the next refresh sums an empty pool.
void TankWaterModel::OnChanged(Ground*, Ground* ground) { FillSlot(pools_->ground, ground); }

void TankWaterModel::OnChanged(Dressing*, Dressing* dressing) { FillSlot(pools_->dressing, dressing); }

}
