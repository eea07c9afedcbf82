#pragma once
#include "water/WaterBody.h"

namespace game {

/// The fish breathe, and give off waste and ammonia. They don't stop while the water only settles.
class MetabolismProcess final : public WaterProcess {
public:
    static const ProcessFacts ProcessKind;
    MetabolismProcess() : WaterProcess(ProcessKind) {}
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    std::int32_t Priority() const override { return 10; }

    /// What all fish change in all of the water in an hour, in milligrams.
    struct Rates {
        double oxygenTaken = 0;
        double carbonDioxide = 0;
        double waste = 0;
        double ammonia = 0;
    };
    static Rates HourlyRates(const WaterBody& water);
};

}
