#include "water/TimedProcess.h"
#include "water/WaterBody.h"
#include <algorithm>
#include <cmath>

namespace game {

void TimedProcess::Step(WaterBody& water, const WaterStep& step, ChangeList& changes) {
    if (step.seconds == 0 || !water.Features().IsOn(Facts().feature)) return;
    if (monitor_ && monitor_->IsHeld(*this)) return;
    BuildChanges(water, step, changes);
    if (durationSeconds_ == Endless) return;
    elapsedSeconds_ += std::int32_t(step.seconds);
    if (monitor_) monitor_->OnProgress(*this, step.Hours());
}

void TimedProcess::FinishStep(WaterBody& water, const WaterStep& step) {
    if (step.seconds == 0 || durationSeconds_ == Endless || durationSeconds_ > elapsedSeconds_) return;
    Ref<TimedProcess> kept(this);   // the water body may hold the last reference
    bool removed = RemoveWhenFinished();
    if (monitor_) monitor_->OnFinished(*this, !removed);
    if (removed) water.RemoveProcess(*this);
}

double RateProcess::RateOf(const WaterBody& water, double amount, double hours) {
    return hours > 0 ? water.Litres() * (amount / hours) : 0;
}
double RateProcess::AmountPerLitre(const WaterBody& water, double rate, double hours) {
    auto litres = water.Litres();
    return litres > 0 ? rate * hours / litres : 0;
}
void RateProcess::BuildChanges(WaterBody& water, const WaterStep& step, ChangeList& changes) {
    for (auto& rate : rates_) changes.Add(Facts().source, rate.kind, AmountPerLitre(water, rate.perHour, step.Hours()));
}

void clip::Above(const WaterBody& water, ParameterChange& change, double maximum) {
    auto value = water.Value(change.kind);
    if (value + change.amount > maximum) change.amount = value > maximum ? 0 : maximum - value;
}
void clip::Below(const WaterBody& water, ParameterChange& change, double minimum) {
    auto value = water.Value(change.kind);
    if (value + change.amount < minimum) change.amount = value < minimum ? 0 : minimum - value;
}
void clip::AtTarget(const WaterBody& water, ParameterChange& change, double target) {
    auto left = target - water.Value(change.kind);
    // not a number on either side: no change
    if (!(left < 0) && !(left > 0)) change.amount = 0;
    else if (left > 0) change.amount = std::min(std::abs(change.amount), left);
    else change.amount = std::max(-std::abs(change.amount), left);
}

}
