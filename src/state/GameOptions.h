/*
 * Answers which features a game offers by comparing its kind with the list in each check. Nothing
 * is stored besides the game, so each call sees the current state. CheckStageOpen is the exception
 * to the pattern: it looks at the stage and not at the kind.
 */
#pragma once
#include "api/IGameOptions.h"
#include "api/IGameState.h"

namespace game {

/// What the game's kind allows.
class GameOptions final : public IGameOptions {
    using enum GameKind;

public:
    // Keeps a reference, so the game must outlive this object.
    explicit GameOptions(IGameState& game) : game_(game) {}

    OptionStatus CheckTargetChoice() const override { return OnlyIn({Simulation}); }
    OptionStatus CheckBreeding() const override { return OnlyIn({Simulation}); }
    OptionStatus CheckMilestones() const override { return OnlyIn({Simulation}); }
    OptionStatus CheckNotices() const override { return OnlyIn({Simulation, Relaxed}); }
    OptionStatus CheckStageOpen() const override;
    OptionStatus CheckTankFiles() const override { return OnlyIn({Simulation, Relaxed}); }
    OptionStatus CheckDiveSites() const override { return OnlyIn({Staged}); }
    // Names all three kinds rather than returning Allowed, so that an unknown kind is still
    // refused.
    OptionStatus CheckBrushes() const override { return OnlyIn({Simulation, Relaxed, Staged}); }
    OptionStatus CheckWallCoatings() const override { return OnlyIn({Simulation}); }
    OptionStatus CheckWaterSimulation() const override { return OnlyIn({Simulation}); }
    OptionStatus CheckKeyActions() const override { return OnlyIn({Simulation, Relaxed}); }
    OptionStatus CheckItemActions() const override { return OnlyIn({Simulation}); }

private:
    OptionStatus OnlyIn(std::initializer_list<GameKind> kinds) const;

    IGameState& game_;
};

}
