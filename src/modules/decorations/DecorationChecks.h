#pragma once
#include "modules/decorations/DecorationCheck.h"

namespace game {

class Decoration;
class IHostTank;
class VesselSize;
enum class StepMode : std::uint8_t;

/// Checks which actions a decoration allows, regardless of their price. The decoration must outlive it.
class DecorationChecks {
public:
    explicit DecorationChecks(const Decoration& decoration) : decoration_(decoration) {}

    /// Asks the user interface whether there is a later variant to step to.
    DecorationCheck CheckNextChoice(StepMode mode) const;

    /// The player chooses a coating only while the tank's water is not simulated.
    DecorationCheck CheckCoatingUse(const IHostTank& tank) const;
    // These three need simulated water.
    static DecorationCheck CheckWaterMode(const IHostTank& tank);
    DecorationCheck CheckCoatingCarry(const IHostTank& tank) const;
    DecorationCheck CheckAction(const IHostTank& tank) const;

    /// Returns whether there are sizes to choose from in a tank of this volume.
    DecorationCheck CheckSizeRange(const VesselSize& vessel) const;
    /// Like CheckSizeRange, but refuses a plant in simulated water, where it grows by itself.
    DecorationCheck CheckPlacement(const IHostTank& tank) const;
    DecorationCheck CheckAdjustable() const;

    /// Returns Locked for a locked decoration: for the actions that have no other condition.
    DecorationCheck CheckActive() const;
    /// The checks for locking and for unlocking. Both return NotApplicable if the decoration is in the other state.
    DecorationCheck CheckUnlocked() const;
    DecorationCheck CheckLocked() const;

private:
    const Decoration& decoration_;
};

}
