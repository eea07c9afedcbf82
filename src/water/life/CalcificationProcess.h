#pragma once
#include "water/life/MineralUptake.h"

namespace game {

/// The corals build their skeletons.
class CalcificationProcess final : public WaterProcess {
public:
    static const ProcessFacts ProcessKind;
    CalcificationProcess() : WaterProcess(ProcessKind) {}
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    std::int32_t Priority() const override { return -10; }

    /// What they take out of all of the water in an hour, at best.
    static MineralUptake HourlyUptake(const WaterBody& water);
};

}
