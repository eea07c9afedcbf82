/*
 * Simulates a body of water in steps of up to a minute. In each step the sources act first, then
 * the processes run by priority, and each one's changes are applied before the next one runs.
 * After that, processes that can end finish their step, and hardness and algae coverage are
 * derived from the new values. `Refresh` recomputes without moving the clock, and snapshots carry
 * parameters, switches and sampling state, but not the clock, inputs or processes.
 */
#include "water/WaterBody.h"
#include "base/Numbers.h"
#include "water/StandingProcesses.h"
#include "water/WaterBodySnapshot.h"
#include "water/chemistry/Hardness.h"
#include "water/chemistry/WaterChemistry.h"
#include <algorithm>
#include <cmath>

namespace game {

namespace {
/// Returns the light left after waste, tannin and floating algae have absorbed up to half of it.
double DimmedLight(double light, double waste, double tannin, double algae) {
    // Waste dims nothing up to 5, where the logarithm is 0, and reaches full turbidity at 50.
    // About 15.8 gives 0.5, so without tannin and algae a quarter of the light is absorbed.
    auto turbidity = Clamp01(std::log10(waste * 0.2));
    auto absorbed = Clamp01(turbidity + tannin + algae) * 0.5;
    return WaterChemistry::Clamp((1 - absorbed) * light, 0, 100);
}

/// Derived values may lie outside their limits: pure water has no hardness, and a large tank exceeds the limit of total light.
constexpr bool IsDerived(ParameterKind kind) { return kind == ParameterKind::GeneralHardness || kind == ParameterKind::TotalLight; }

/// Returns the value that a parameter takes from a saved one: the nearest valid value, or its current one if the saved one isn't finite.
double ValueToRestore(const WaterParameter& parameter, double saved) {
    if (!std::isfinite(saved)) return parameter.Value();
    return IsDerived(parameter.Kind()) ? std::max(saved, 0.0) : parameter.Limits().Clamp(saved);
}
}

WaterBody::WaterBody(const VesselSize& vessel, WaterType type) : vessel_(vessel) { ResetParameters(type); }
// Defined here because the header only declares `StandingProcesses`, and its `unique_ptr` needs
// the complete type to destroy it.
WaterBody::~WaterBody() = default;

/// Gives every parameter the initial value for the water type.
void WaterBody::ResetParameters(WaterType type) {
    // Replaces the whole objects, so the algae's upper limits from `LimitAlgae` are lost too;
    // `Advance` and `Refresh` set them again before anything else.
    for (int kind = 0; kind < ParameterKindCount; ++kind) parameters_[std::size_t(kind)] = WaterParameter(ParameterKind(kind), type);
    algaeCoverage_ = {};
    UpdateHardness();
}

void WaterBody::SetUpParameters(WaterReset what, WaterType type) {
    if (Includes(what, WaterReset::Parameters)) {
        ResetParameters(type);
        inputs_.nitrifyingRoom.Clear();
        inputs_.denitrifyingRoom.Clear();
        inputs_.algaeRoom.ClearSources();
        inputs_.tannin = {};
    }
    if (Includes(what, WaterReset::History)) {
        sampleLog_.Clear();
        secondsSinceSample_ = 0;
        dailyChanges_.Clear();
    }
    // Makes the next `RefreshOrPrime` run a tick instead of a refresh, whichever parts were reset.
    hasAdvanced_ = false;
}

void WaterBody::Advance(std::uint32_t seconds, AdvanceMode mode) {
    LimitAlgae();
    dailyChanges_.Begin(seconds, mode);
    auto remaining = seconds;
    // The condition comes last so that zero seconds still run one step. 150 seconds run as 60, 60
    // and 30.
    do {
        WaterStep step{.seconds = std::min(remaining, StepSeconds), .isLiveTick = mode == AdvanceMode::LiveTick};
        remaining -= step.seconds;
        dailyChanges_.SetRemaining(remaining);
        auto day = clock_ / SecondsPerDay;
        clock_ += step.seconds;
        // The clock has already moved, so the hook sees the new day before the step that enters it
        // is simulated.
        if (clock_ / SecondsPerDay != day) OnDayChanged();
        RunStep(step);
        OnStepDone(step.seconds);
        TakeSample(step.seconds);
    } while (remaining > 0);
    // A step of length 0 doesn't count as an advance.
    hasAdvanced_ |= seconds > 0;
    dailyChanges_.End(seconds, mode);
}

void WaterBody::RunStep(const WaterStep& step) {
    // Indexed, because a source that adds another one while it runs may reallocate the vector.
    for (std::size_t i = 0; i < sources_.size(); ++i) sources_[i]->Step(*this, step.seconds);
    // Sorting after the sources lets a process that they have just added run in this same step.
    // One added later, by a process, waits for the next step.
    if (processesChanged_) SortProcesses();
    auto* parameters = parameters_.data();
    for (auto& process : order_) {
        changes_.Clear();
        process->Step(*this, step, changes_);
        // Records what `Apply` returns, not the amount that the process asked for.
        for (auto& change : changes_.Items())
            dailyChanges_.Record(change.kind, change.source, parameters[std::size_t(change.kind)].Apply(change.amount, change.mode));
    }
    // `RemoveProcess` changes only `processes_`, so a process can leave during this loop without
    // disturbing it.
    for (auto& process : ending_) process->FinishStep(*this, step);
    UpdateDerived();
}

void WaterBody::SortProcesses() {
    order_ = processes_;
    // Must be stable: processes of equal priority run in the order they were added.
    std::stable_sort(order_.begin(), order_.end(), [](auto& a, auto& b) { return a->Priority() < b->Priority(); });
    ending_.clear();
    // `HasEnd` is asked only here, so a different answer takes effect only after a process is
    // added or removed.
    std::copy_if(order_.begin(), order_.end(), std::back_inserter(ending_), [](auto& process) { return process->HasEnd(); });
    processesChanged_ = false;
}

void WaterBody::UpdateHardness() {
    auto& hardness = Parameter(ParameterKind::GeneralHardness);
    auto before = hardness.Value();
    hardness.SetValue(Hardness::FromCalciumMagnesium(Value(ParameterKind::Calcium), Value(ParameterKind::Magnesium)));
    dailyChanges_.Record(ParameterKind::GeneralHardness, SourceKind::GeneralHardness, hardness.Value() - before);
}

void WaterBody::LimitAlgae() {
    // 63 litres allow 63,000. The lower bound of 1 keeps the limit from falling below the amount
    // that `Clean` sets.
    for (auto& algae : AlgaeKinds) Parameter(algae.amount).SetUpperLimit(std::max(1.0, AlgaeCapacity()));
}

void WaterBody::UpdateDerived() {
    UpdateHardness();
    algaeCoverage_.Update(parameters_, inputs_.algaeRoom, dailyChanges_);
}

/// The first two steps are both sampled, so that a curve can be drawn from the start.
void WaterBody::TakeSample(std::uint32_t seconds) {
    secondsSinceSample_ += seconds;
    // With steps of 60 seconds, samples fall at 60, 120 and 3720 seconds, and the log holds 60, 60
    // and 3600.
    if (sampleLog_.Count() >= 2 && secondsSinceSample_ < SampleSeconds) return;
    sampleLog_.Add(secondsSinceSample_);
    // Every parameter is recorded together with the log entry, so that histories and intervals
    // stay aligned.
    for (auto& parameter : parameters_) parameter.RecordHistory();
    secondsSinceSample_ = 0;
}

void WaterBody::Refresh() {
    LimitAlgae();
    for (std::size_t i = 0; i < sources_.size(); ++i) sources_[i]->Refresh(*this);
    // The temporary `Ref` keeps the process alive even if its `Refresh` removes it from the list.
    for (std::size_t i = 0; i < processes_.size(); ++i) Ref(processes_[i])->Refresh(*this);
    // Drops the cached inputs, so that the coverage is computed anew from the current values.
    algaeCoverage_ = {};
    UpdateDerived();
}

void WaterBody::RefreshOrPrime() {
    OnBeforeUpdate();
    if (hasAdvanced_) Refresh();
    else AdvanceBySpan(TimeSpanKind::None);
}

WaterBodySnapshot WaterBody::CreateSnapshot() const {
    WaterBodySnapshot snapshot;
    for (auto& parameter : parameters_)
        if (parameter.Kind() != ParameterKind::None)
            snapshot.values[std::size_t(parameter.Kind())] = {parameter.Value(), parameter.History().ToArray()};
    snapshot.features = features_;
    snapshot.sampleLog = sampleLog_.ToArray();
    snapshot.secondsSinceSample = std::int32_t(secondsSinceSample_);
    return snapshot;
}

std::vector<ParameterKind> WaterBody::ApplySnapshot(const WaterBodySnapshot& snapshot) {
    LimitAlgae();   // the volume may have changed since the last advance
    std::vector<ParameterKind> corrected;
    for (auto& parameter : parameters_) {
        // A parameter without a saved value keeps its current value and history.
        auto& stored = snapshot.values[std::size_t(parameter.Kind())];
        if (!stored) continue;
        parameter.Restore(ValueToRestore(parameter, stored->value), stored->history);
        // NaN differs from everything, so an ignored NaN is reported as well.
        if (parameter.Value() != stored->value) corrected.push_back(parameter.Kind());
    }
    algaeCoverage_ = {};
    features_ = snapshot.features;
    sampleLog_.Clear();
    for (auto seconds : snapshot.sampleLog) sampleLog_.Add(seconds);
    // A negative number would become huge when converted to unsigned. A too large one becomes
    // 3600, which makes a sample due at the next step.
    secondsSinceSample_ = std::uint32_t(std::clamp<std::int32_t>(snapshot.secondsSinceSample, 0, SampleSeconds));
    return corrected;
}

double WaterBody::PerLitrePerDay(double hourlyRate) const {
    auto litres = Litres();
    // 2.5 per hour in 60 litres is 2.5 * 24 / 60 = 1 per litre and day.
    return litres > 0 ? hourlyRate * 24 / litres : 0;
}

void WaterBody::SetFlow(const WaterFlow& flow) {
    inputs_.flow = flow;
    Parameter(ParameterKind::Flow).SetValue(flow.Strength());
}

void WaterBody::SetLightPerLitre(double light) {
    if (!std::isfinite(light)) return;
    Parameter(ParameterKind::TotalLight).SetValue(Litres() * light);
    // Uses waste, tannin and algae as they are now; later changes to them count only when the
    // light is set again.
    Parameter(ParameterKind::Light)
        .SetValue(DimmedLight(light, Value(ParameterKind::Waste), Value(ParameterKind::Tannin), Value(ParameterKind::WaterAlgaeCoverage)));
}

void WaterBody::SettleNitrifyingBacteria(SourceGroup source, double surface) {
    auto carried = BacteriaRoom::CarriedBacteria(source, surface);
    // Both colonies get the full amount; it isn't split between them.
    for (auto kind : {ParameterKind::NitriteBacteria, ParameterKind::AmmoniaBacteria}) Parameter(kind).SetValue(Value(kind) + carried);
}
void WaterBody::SettleDenitrifyingBacteria(SourceGroup source, double surface) {
    auto& bacteria = Parameter(ParameterKind::NitrateBacteria);
    bacteria.SetValue(bacteria.Value() + BacteriaRoom::CarriedBacteria(source, surface));
}

// The callers cover glass, hardscape and plants; algae of any other site keep their amount.
void WaterBody::Clean(AlgaeSite site) {
    for (auto& algae : AlgaeKinds)
        if (algae.site == site) Parameter(algae.amount).SetValue(1);
}
void WaterBody::CleanGlass() { Clean(AlgaeSite::Glass); }
void WaterBody::CleanHardscapeAndPlants() {
    Clean(AlgaeSite::Hardscape);
    Clean(AlgaeSite::Plant);
}

void WaterBody::StartStandingProcesses() {
    // `standing_` is still empty while the constructor runs, so `Standing` would throw if called
    // from there.
    if (!standing_) standing_ = std::make_unique<StandingProcesses>(*this);
}
const StandingProcesses& WaterBody::Standing() const {
    if (!standing_) throw InvalidOperationError("The water's standing processes haven't started.");
    return *standing_;
}

void WaterBody::AddProcess(const Ref<WaterProcess>& process) {
    if (!process || std::find(processes_.begin(), processes_.end(), process) != processes_.end()) return;
    processes_.push_back(process);
    processesChanged_ = true;
}
void WaterBody::RemoveProcess(WaterProcess& process) {
    // `order_` and `ending_` keep their references until the next sort, so a process removed in
    // the middle of a step still completes it.
    std::erase_if(processes_, [&](auto& held) { return held.Get() == &process; });
    processesChanged_ = true;
}
void WaterBody::AddSource(IWaterBodySource& source) {
    if (std::find(sources_.begin(), sources_.end(), &source) == sources_.end()) sources_.push_back(&source);
}
void WaterBody::RemoveSource(IWaterBodySource& source) { std::erase(sources_, &source); }

}
