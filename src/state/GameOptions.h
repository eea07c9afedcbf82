#pragma once
#include "api/IGameOptions.h"
#include "api/kinds/GameKind.h"

namespace game {

class GameOptions final : public IGameOptions {
public:
    explicit GameOptions(GameKind kind) : kind_(kind) {}

    OptionStatus CheckWallCoatings() const override { return OnlyIn(GameKind::Simulation); }
    OptionStatus CheckWaterSimulation() const override { return OnlyIn(GameKind::Simulation); }
    OptionStatus CheckStageTankFiles() const override { return OnlyIn(GameKind::Staged); }
    OptionStatus CheckDiveSites() const override { return kind_ == GameKind::Staged ? OptionStatus::Forbidden : OptionStatus::Allowed; }

private:
    OptionStatus OnlyIn(GameKind kind) const { return kind_ == kind ? OptionStatus::Allowed : OptionStatus::Forbidden; }

    GameKind kind_;
};

}
