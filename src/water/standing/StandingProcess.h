#pragma once
#include "water/WaterBody.h"

namespace game {

/// Describes a permanent, stateless process: one function computes its changes from the water and its inputs.
struct StandingFacts {
    ProcessFacts process;
    void (*step)(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) = nullptr;
    std::int32_t priority = 0;
    bool runsOnLiveTicks = true;
};

class StandingProcess final : public WaterProcess {
public:
    explicit StandingProcess(const StandingFacts& standing) : WaterProcess(standing.process), standing_(standing) {}
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override {
        if (step.isLiveTick && !standing_.runsOnLiveTicks) return;
        if (water.Features().IsOn(Facts().feature)) standing_.step(water, step, Facts().source, changes);
    }
    std::int32_t Priority() const override { return standing_.priority; }

private:
    const StandingFacts& standing_;
};

}
