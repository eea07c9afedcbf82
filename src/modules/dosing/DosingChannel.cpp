/*
 * Keeps the settings of one channel and turns them into a running dose. The setters go through
 * RestartWith, which returns the progress to 0 and raises SettingsChanged. A snapshot carries the
 * settings and the progress through a save.
 */
#include "modules/dosing/DosingChannel.h"
#include "base/EnumName.h"
#include "water/treatments/DoseProcess.h"

namespace game {

// IsFree() reads treatment_, which must therefore be declared before amount_ and can't be null.
DosingChannel::DosingChannel(Ref<TreatmentLink> treatment)
    : ScheduledItem(24, 0, true), treatment_(std::move(treatment)), amount_(IsFree() ? 0 : 1), daily_(true) {}

DosingChannel::DosingChannel(Ref<TreatmentLink> treatment, const DosingChannelSnapshot& saved)
    : ScheduledItem(saved.duration, saved.elapsed, saved.isEnabled),
      treatment_(std::move(treatment)),
      amount_(saved.amount),
      daily_(saved.isDaily) {}

bool DosingChannel::SetAmount(double amount) {
    if (!std::isfinite(amount)) return false;
    RestartWith([&] { amount_.Set(amount); });
    return true;
}

bool DosingChannel::SetDuration(double hours) {
    if (!std::isfinite(hours)) return false;
    RestartWith([&] { StoreDuration(hours); });
    return true;
}

void DosingChannel::SetDaily(bool isDaily) {
    RestartWith([&] { daily_.Set(isDaily); });
}

void DosingChannel::RestartWith(FunctionRef<void()> change) {
    // Cleared first, so that nothing reacting to the change sees old progress against a new amount
    // or duration.
    SetElapsed(0);
    change();
    SettingsChanged().Raise();
}

Ref<TimedProcess> DosingChannel::StartProcess(WaterBody& water, IProcessMonitor& monitor) const {
    // The elapsed hours let a restored dose go on where it stopped, for example after 6 of its 24
    // hours.
    return StartDose(water, GetDose(), IsDaily() ? Repetition::Repeated : Repetition::Once, &monitor, GetElapsed());
}

DosingChannelSnapshot DosingChannel::ToSnapshot() const {
    DosingChannelSnapshot snapshot;
    snapshot.treatment = treatment_->GetIdentity();
    snapshot.isDaily = IsDaily();
    snapshot.amount = GetAmount();
    snapshot.duration = GetDuration();
    snapshot.elapsed = GetElapsed();
    snapshot.isEnabled = IsEnabled();
    return snapshot;
}

std::string DosingChannel::ToString() const { return "Channel " + std::string(EnumName(Kind())); }

}
