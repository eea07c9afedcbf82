/*
 * Turns the game's kind, or the state of its current stage, into Allowed or Forbidden.
 */
#include "state/GameOptions.h"
#include "state/stages/StatePart.h"
#include <algorithm>

namespace game {

static OptionStatus AllowedIf(bool isAllowed) { return isAllowed ? OptionStatus::Allowed : OptionStatus::Forbidden; }

OptionStatus GameOptions::OnlyIn(std::initializer_list<GameKind> kinds) const {
    return AllowedIf(std::find(kinds.begin(), kinds.end(), game_.Kind()) != kinds.end());
}

// Only a finished stage of the Tank kind gives Forbidden; stages of other kinds stay open even
// when finished. The game must have a current stage.
OptionStatus GameOptions::CheckStageOpen() const {
    auto& stage = *game_.GetKindPart().CurrentStage().Value();
    return AllowedIf(stage.GetKind() != StageKind::Tank || !stage.IsFinished());
}

}
