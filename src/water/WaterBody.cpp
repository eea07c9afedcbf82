#include "water/WaterBody.h"
#include <algorithm>

namespace game {

WaterBody::WaterBody(const IVolumeSource& volume, WaterType) : volume_(volume) {
    for (int kind = 0; kind < ParameterKindCount; ++kind) parameters_[std::size_t(kind)] = WaterParameter(ParameterKind(kind));
}

void WaterBody::Advance(std::uint32_t seconds, bool isLiveTick, bool isHourStep) {
    account_.Begin(seconds, isLiveTick, isHourStep);
    auto remaining = seconds;
    do {
        WaterStep step{std::min(remaining, StepSeconds), isLiveTick};
        remaining -= step.seconds;
        account_.SetRemaining(remaining);
        auto day = clock_ / SecondsPerDay;
        clock_ += step.seconds;
        if (clock_ / SecondsPerDay != day) OnDayChanged();
        RunStep(step);
        OnStepDone(step.seconds);
    } while (remaining > 0);
    account_.End(seconds, isLiveTick, isHourStep);
}

void WaterBody::RunStep(const WaterStep& step) {
    for (std::size_t i = 0; i < sources_.size(); ++i) sources_[i]->Step(*this, step.seconds);
    if (processesChanged_) SortProcesses();
    for (auto& process : order_) {
        changes_.Clear();
        process->Step(*this, step, changes_);
        for (auto& change : changes_.Items())
            account_.Note(change.kind, change.source, Parameter(change.kind).Apply(change.amount, change.mode));
    }
    for (auto& process : order_) process->FinishStep(*this, step);
    UpdateDerived();
}

void WaterBody::SortProcesses() {
    order_ = processes_;
    std::stable_sort(order_.begin(), order_.end(), [](auto& a, auto& b) { return a->Priority() < b->Priority(); });
    processesChanged_ = false;
}

void WaterBody::UpdateDerived() {}

void WaterBody::Refresh() {
    for (std::size_t i = 0; i < sources_.size(); ++i) sources_[i]->Refresh(*this);
    for (std::size_t i = 0; i < processes_.size(); ++i) Ref(processes_[i])->Refresh(*this);
    UpdateDerived();
}

void WaterBody::AddProcess(const Ref<WaterProcess>& process) {
    if (!process || std::find(processes_.begin(), processes_.end(), process) != processes_.end()) return;
    processes_.push_back(process);
    processesChanged_ = true;
}
void WaterBody::RemoveProcess(WaterProcess& process) {
    std::erase_if(processes_, [&](auto& held) { return held.Get() == &process; });
    processesChanged_ = true;
}
void WaterBody::AddSource(IWaterBodySource& source) {
    if (std::find(sources_.begin(), sources_.end(), &source) == sources_.end()) sources_.push_back(&source);
}
void WaterBody::RemoveSource(IWaterBodySource& source) { std::erase(sources_, &source); }

}
