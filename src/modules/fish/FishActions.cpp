/*
 * Answers whether a screen may offer an action on a fish, and gives the first obstacle found as
 * the reason. The checks build on each other: placing in a tank tests the water, then the lock,
 * then the room. Nothing is changed or cached, so an answer holds only until the fish or tank
 * changes.
 */
#include "modules/fish/FishActions.h"
#include "api/IUiService.h"
#include "modules/fish/Fish.h"
#include "water/VesselShape.h"

namespace game {

using enum FishAvailability;

static IRecordController<Fish>& ControllerOf(const Fish& fish) { return fish.Context().Resolve<IUiService>().FishController(); }

FishAvailability FishActions::CheckPresent() const { return fish_ ? Available : NoFish; }

FishAvailability FishActions::CheckUnlocked() const {
    if (!fish_) return NoFish;
    return fish_->IsLocked() ? Locked : Available;
}

FishAvailability FishActions::CheckLocked() const {
    if (!fish_) return NoFish;
    return fish_->IsLocked() ? Available : Unavailable;
}

FishAvailability FishActions::CheckNextChoice(StepMode mode) const {
    if (!fish_) return NoFish;
    return ControllerOf(*fish_).HasNextChoice(*fish_, mode) && !fish_->IsLocked() ? Available : Unavailable;
}

FishAvailability FishActions::CheckPreviousChoice(StepMode mode) const {
    // Has to come before the controller is asked, because that dereferences the fish.
    if (auto result = CheckUnlocked(); result != Available) return result;
    return ControllerOf(*fish_).HasPreviousChoice(*fish_, mode) ? Available : Unavailable;
}

FishAvailability FishActions::CanPlaceWith(const VesselSize& vessel) const {
    if (auto result = CheckUnlocked(); result != Available) return result;
    // A range of a single length leaves nothing to choose.
    return fish_->SizeRange(vessel).hasSpan ? Available : Unavailable;
}

FishAvailability FishActions::CanPlaceInTank(const IHostTank& tank) const {
    // A locked fish in a tank with running water therefore reports WaterRunning, not Locked.
    if (auto result = CheckWaterStopped(tank); result != Available) return result;
    return CanPlaceWith(tank.Shape());
}

FishAvailability FishActions::CheckWaterStopped(const IHostTank& tank) const {
    if (!fish_) return NoFish;
    return tank.IsWaterRunning() ? WaterRunning : Available;
}

}
