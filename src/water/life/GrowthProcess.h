#pragma once
#include "water/WaterBody.h"

namespace game {

/// The plants grow: they turn carbon dioxide into oxygen, eat ammonia and nitrate, and drop leaves. How far each food suffices
/// is kept in parameters of the water.
class GrowthProcess final : public WaterProcess {
public:
    static const ProcessFacts ProcessKind;
    GrowthProcess() : WaterProcess(ProcessKind) {}
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    std::int32_t Priority() const override { return -10; }

    /// What all plants change in all of the water in an hour, at best, in milligrams.
    struct Rates {
        double oxygen = 0;
        double carbonDioxideTaken = 0;
        double waste = 0;
        double ammoniaTaken = 0;
        double nitrateTaken = 0;
    };
    static Rates HourlyRates(const WaterBody& water);
};

}
