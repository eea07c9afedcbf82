#pragma once
#include "api/IHostTank.h"
#include "records/catalogue/ChoiceValue.h"

namespace game {

class Fish;
class VesselSize;

/// Whether the screens offer an action on a fish, or why not. The numbers are fixed.
enum class FishAvailability : std::uint8_t { Available, WaterRunning, Unavailable, NoFish, Locked };

/// Checks which actions a fish offers. Without a fish every check returns NoFish.
class FishActions {
public:
    /// `fish` may be null, and must outlive this object.
    explicit FishActions(const Fish* fish) : fish_(fish) {}

    /// For actions that only need a fish.
    FishAvailability CheckPresent() const;
    /// For actions that a lock prevents, and for unlocking.
    FishAvailability CheckUnlocked() const;
    FishAvailability CheckLocked() const;

    /// Check stepping to another variant of the species.
    FishAvailability CheckNextChoice(StepMode mode) const;
    FishAvailability CheckPreviousChoice(StepMode mode) const;

    /// Checks changing the length for a tank of this size.
    FishAvailability CanPlaceWith(const VesselSize& vessel) const;
    /// Like CanPlaceWith, but while the tank's water is simulated, only growth changes the length.
    FishAvailability CanPlaceInTank(const IHostTank& tank) const;
    /// For actions that wait while the tank's water is simulated.
    FishAvailability CheckWaterStopped(const IHostTank& tank) const;

private:
    const Fish* fish_;
};

}
