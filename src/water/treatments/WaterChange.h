#pragma once
#include "water/processes/TimedProcess.h"
#include "water/treatments/NewWater.h"

namespace game {

/// Replaces part of the water in the first step of each period.
class WaterChange final : public TimedProcess {
public:
    static const ProcessFacts ProcessKind;
    WaterChange(WaterRecipe recipe, const WaterPortion& portion, const ProcessPeriod& period, IProcessMonitor* monitor);

private:
    void BuildChanges(WaterBody& water, const WaterStep& step, ChangeList& changes) override;

    WaterRecipe recipe_;
    WaterPortion portion_;
};

/// Adds a water change that repeats every `hours`, or runs once if that is 0; `elapsedHours` of the first period have already passed.
/// The litres are limited to the tank's volume. Returns null and adds nothing if the recipe, the portion or `hours` is invalid.
Ref<WaterChange> StartWaterChange(WaterBody& water, WaterRecipe recipe, const WaterPortion& portion, double hours, double elapsedHours,
                                  IProcessMonitor* monitor);

}
