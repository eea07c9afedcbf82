/*
 * Runs a process for a counted period: Step adds changes and counts seconds, and FinishStep then
 * restarts or removes it.
 */
#include "water/processes/TimedProcess.h"
#include "water/WaterBody.h"

namespace game {

double TimedProcess::HoursWithin(const WaterStep& step) const {
    if (period_.repeats) return step.hours;
    // With 600 seconds left, a step of 3600 seconds counts as 600 / 3600, about 0.167 hours.
    return std::min(std::int32_t(step.seconds), period_.seconds - period_.elapsedSeconds) / 3600.0;
}

void TimedProcess::Step(WaterBody& water, const WaterStep& step, ChangeList& changes) {
    if (step.isLiveTick || step.seconds == 0 || !water.Features().IsOn(Facts().feature)) return;
    if (monitor_ && monitor_->IsHeld(*this)) return;
    BuildChanges(water, step, changes);
    // Counted after BuildChanges, so that IsPeriodStart is still true during the first step.
    period_.elapsedSeconds += std::int32_t(step.seconds);
    if (monitor_) monitor_->OnProgress(*this, step.hours);
}

void TimedProcess::FinishStep(WaterBody& water, const WaterStep&) {
    if (period_.elapsedSeconds < period_.seconds) return;
    Ref<TimedProcess> keepAlive(this);   // the water body may hold the last reference
    period_.elapsedSeconds = 0;
    if (monitor_) monitor_->OnFinished(*this, period_.repeats);
    if (!period_.repeats) water.RemoveProcess(*this);
}

}
