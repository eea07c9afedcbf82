#pragma once
#include "water/processes/TimedProcess.h"
#include "water/treatments/NewWater.h"

namespace game {

/// Replaces some of the water at the start of each period, all in one step, and then waits for the next.
class WaterChange final : public TimedProcess {
public:
    static const ProcessFacts ProcessKind;
    WaterChange(WaterRecipe recipe, const WaterPortion& portion, const ProcessPeriod& period, IProcessMonitor* monitor);

private:
    void BuildChanges(WaterBody& water, const WaterStep& step, ChangeList& changes) override;

    WaterRecipe recipe_;
    WaterPortion portion_;
};

/// Changes water every so many hours, or once for 0; `elapsedHours` of the first period are over already. More litres than the tank has
/// stand for all of them. Nothing, and nothing happens, when a number is none, or there are no litres.
Ref<WaterChange> StartWaterChange(WaterBody& water, WaterRecipe recipe, const WaterPortion& portion, double hours, double elapsedHours,
                                  IProcessMonitor* monitor);

}
