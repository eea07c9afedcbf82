/*
 * Decides whether the screens can offer an action on a wall background or its coating. Each check
 * first rules out a missing record; the step checks then ask the user interface's controller, and
 * the coating checks ask the game's options.
 */
#include "modules/walls/WallActions.h"
#include "api/IGameOptions.h"
#include "api/IUiService.h"
#include "modules/walls/WallBackground.h"

namespace game {

using enum WallAvailability;

namespace {

WallAvailability AvailableIf(bool applies) { return applies ? Available : NotApplicable; }

bool AllowsCoatings(const IGameState& game) { return game.GetOptions().CheckWallCoatings() == OptionStatus::Allowed; }

auto& ControllerOf(const WallBackground& wall) { return wall.Context().Resolve<IUiService>().WallBackgroundController(); }

}

// Doesn't consult the game's options, so the answer is never Forbidden.
WallAvailability WallBackgroundActions::CheckNextChoice(StepMode mode) const {
    return wall_ ? AvailableIf(ControllerOf(*wall_).HasNextChoice(*wall_, mode)) : NoRecord;
}

WallAvailability WallBackgroundActions::CheckPreviousChoice(StepMode mode) const {
    return wall_ ? AvailableIf(ControllerOf(*wall_).HasPreviousChoice(*wall_, mode)) : NoRecord;
}

// The options come before the catalogue entry: where the game forbids coatings, a wall that has
// none to offer still answers Forbidden, not NotApplicable.
WallAvailability WallBackgroundActions::CanEditWallCoating() const {
    if (!wall_) return NoRecord;
    return AllowsCoatings(*wall_->Owner()) ? AvailableIf(wall_->GetData().HasCoatings()) : Forbidden;
}

WallAvailability WallCoatingActions::CanEditStrength() const {
    if (!coating_) return NoRecord;
    return AllowsCoatings(*coating_->Owner()) ? AvailableIf(coating_->HasStrengths()) : Forbidden;
}

}
