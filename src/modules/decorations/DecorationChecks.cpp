/*
 * Tells the screens whether an action on a decoration can be offered and, if not, which obstacle
 * comes first. Each check reads the decoration's present state and changes nothing. Where several
 * obstacles apply, the order of the tests decides which one is reported.
 */
#include "modules/decorations/DecorationChecks.h"
#include "api/IUiService.h"
#include "modules/decorations/Decoration.h"
#include "water/VesselShape.h"

namespace game {

using enum DecorationCheck;

DecorationCheck DecorationChecks::CheckNextChoice(StepMode mode) const {
    if (decoration_.IsLocked()) return Locked;
    return PossibleIf(decoration_.Context().Resolve<IUiService>().DecorationController().HasNextChoice(decoration_, mode));
}

DecorationCheck DecorationChecks::CheckCoatingUse(const IHostTank& tank) const {
    // The lock is not consulted here, so a locked decoration can still get Possible.
    return tank.IsWaterRunning() ? WrongWaterMode : PossibleIf(decoration_.GetData().HasCoatings());
}

DecorationCheck DecorationChecks::CheckWaterMode(const IHostTank& tank) { return tank.IsWaterRunning() ? Possible : WrongWaterMode; }

DecorationCheck DecorationChecks::CheckCoatingCarry(const IHostTank& tank) const {
    return tank.IsWaterRunning() ? PossibleIf(decoration_.GetData().canCarryCoating) : WrongWaterMode;
}

DecorationCheck DecorationChecks::CheckAction(const IHostTank& tank) const {
    // The water comes before the lock: a locked decoration in water that is not simulated reports
    // WrongWaterMode.
    if (!tank.IsWaterRunning()) return WrongWaterMode;
    // Decoration::CheckAction also refuses a locked decoration, but PossibleIf would turn that
    // into NotApplicable, so the lock is tested separately.
    return decoration_.IsLocked() ? Locked : PossibleIf(decoration_.CheckAction() == PricedCode::Done);
}

DecorationCheck DecorationChecks::CheckSizeRange(const VesselSize& vessel) const {
    return decoration_.IsLocked() ? Locked : PossibleIf(decoration_.GetData().size.RangeFor(vessel.Litres()).hasSpan);
}

DecorationCheck DecorationChecks::CheckPlacement(const IHostTank& tank) const {
    // A plant in simulated water is refused before its lock is looked at. Everything else gets the
    // lock and range tests of CheckSizeRange.
    if (tank.IsWaterRunning() && decoration_.GetData().decorationClass == DecorationClass::Plant) return WrongWaterMode;
    return CheckSizeRange(tank.Shape());
}

DecorationCheck DecorationChecks::CheckAdjustable() const {
    return decoration_.IsLocked() ? Locked : PossibleIf(decoration_.GetService().IsAdjustable());
}

DecorationCheck DecorationChecks::CheckActive() const { return decoration_.IsLocked() ? Locked : Possible; }

// Here a lock means NotApplicable rather than Locked, because the lock state is itself the
// condition.
DecorationCheck DecorationChecks::CheckUnlocked() const { return PossibleIf(!decoration_.IsLocked()); }

DecorationCheck DecorationChecks::CheckLocked() const { return PossibleIf(decoration_.IsLocked()); }

}
