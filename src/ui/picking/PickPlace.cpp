/*
 * Tells whether a tank, a record in it and a position in that record still exist, which
 * PickPlace::Exists joins into one test before a late answer is used.
 */
#include "ui/picking/PickPlace.h"
#include "modules/changers/WaterChanger.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/dosing/DosingUnit.h"
#include "modules/filters/WaterFilter.h"
#include "modules/fish/FishSet.h"
#include "modules/ground/Ground.h"
#include "modules/regulators/Regulator.h"
#include "modules/walls/WallBackgroundSet.h"
#include "state/target/TargetRef.h"

namespace game {

bool IsInGame(const ITank& tank) {
    // A tank without an owner is in no game, and the null must end the test before the game is
    // asked.
    auto game = tank.Owner();
    return game && (game->HoldsTank(tank) || game->GetTarget().GetTank().Get() == &tank);
}

bool Holds(const ITank& tank, const Ref<Decoration>& decoration) { return tank.GetDecorations().Items().Contains(decoration); }
bool Holds(const ITank& tank, const Ref<Fish>& fish) { return tank.GetFish().Items().Contains(fish); }
// Ground has a single slot instead of a list, so the current record is compared. Two nulls would
// be equal here, which is why Exists tests the record first.
bool Holds(const ITank& tank, const Ref<Ground>& ground) { return tank.GetGroundSlot().CurrentRecord() == ground; }
bool Holds(const ITank& tank, const Ref<WallBackground>& wall) { return tank.GetWallBackgrounds().Items().Contains(wall); }
bool Holds(const ITank& tank, const Ref<WaterFilter>& filter) { return tank.GetWaterFilters().Items().Contains(filter); }
bool Holds(const ITank& tank, const Ref<Regulator>& regulator) { return tank.GetRegulators().Items().Contains(regulator); }
bool Holds(const ITank& tank, const Ref<DosingUnit>& unit) { return tank.GetDosingUnits().Items().Contains(unit); }
bool Holds(const ITank& tank, const Ref<WaterChanger>& changer) { return tank.GetWaterChangers().Items().Contains(changer); }

// Materials are counted from 0: with three of them, 2 exists and 3 doesn't.
bool Has(const Ground& ground, std::size_t material) { return material < ground.GetItems().size(); }
// Null is the place of a new item and passes. A medium that has been removed in the meantime
// fails, and WeakPlace::Find then returns nothing.
bool Has(const WaterFilter& filter, const Ref<FilterMedium>& medium) { return !medium || filter.Entries().Contains(medium); }
bool Has(const DosingUnit& unit, const Ref<DosingChannel>& channel) { return !channel || unit.Items().Contains(channel); }
bool Has(const WaterChanger& changer, const Ref<WaterChangerPlan>& plan) { return !plan || changer.Items().Contains(plan); }

}
