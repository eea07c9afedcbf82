#pragma once
#include "water/WaterBody.h"

namespace game {

/// What goes on in any water all the time: the changes follow from the water and its inputs alone, so that a function tells them.
struct StandingFacts {
    ProcessFacts process;
    void (*act)(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) = nullptr;
    std::int32_t priority = 0;
    bool actsOnLiveTicks = true;   ///< also while the water only settles
};

class StandingProcess final : public WaterProcess {
public:
    explicit StandingProcess(const StandingFacts& standing) : WaterProcess(standing.process), standing_(standing) {}
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override {
        if (step.isLiveTick && !standing_.actsOnLiveTicks) return;
        if (water.Features().IsOn(Facts().feature)) standing_.act(water, step, Facts().source, changes);
    }
    std::int32_t Priority() const override { return standing_.priority; }

private:
    const StandingFacts& standing_;
};

}
