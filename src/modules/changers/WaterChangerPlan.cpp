/*
 * Keeps the settings of a scheduled water change and turns them into a running process. The
 * setters store a new value first and then raise SettingsChanged, and they stay silent if nothing
 * differs. The limits for what players enter are separate functions at the end, which the setters
 * for portion and duration don't apply.
 */
#include "modules/changers/WaterChangerPlan.h"
#include "base/EnumName.h"
#include "core/IErrorReporter.h"
#include "water/treatments/WaterChange.h"
#include <sstream>

namespace game {

namespace {
constexpr double InitialHours = 7 * 24, MaxHours = 30 * 24;
constexpr double MinLitres = 1;
}

// For 200 litres the portion starts at 20, and the plan is enabled with 168 hours and no progress.
WaterChangerPlan::WaterChangerPlan(Ref<WaterRecipeLink> recipe, double referenceAmount)
    : ScheduledItem(InitialHours, 0, true),
      recipe_(std::move(recipe)),
      referenceAmount_(referenceAmount),
      portion_(std::min(referenceAmount / 10, referenceAmount)) {
    AddMissingParameters();
}

WaterChangerPlan::WaterChangerPlan(Ref<WaterRecipeLink> recipe, const WaterChangerPlanSnapshot& saved)
    : ScheduledItem(saved.duration, saved.elapsed, saved.isEnabled),
      recipe_(std::move(recipe)),
      referenceAmount_(saved.referenceAmount),
      portion_(saved.portion),
      parameters_(saved.parameters) {
    AddMissingParameters();
}

void WaterChangerPlan::AddMissingParameters() {
    auto needed = Facts().parameters;
    // Starts after the saved values: with one saved and three needed, only the second and third
    // are added. Surplus saved values are kept.
    for (auto index = std::size_t(parameters_.Count()); index < needed.size(); ++index) parameters_.Add(needed[index].initial);
}

bool WaterChangerPlan::SetPortion(double litres) {
    if (!std::isfinite(litres)) return false;
    if (litres == GetPortion()) return true;
    portion_.Set(litres);
    SettingsChanged().Raise();
    return true;
}

bool WaterChangerPlan::SetDuration(double hours) {
    if (!std::isfinite(hours)) return false;
    // Progress is cut before the duration is stored, so that it doesn't exceed it. After 100 of
    // 168 hours, a change to 72 sets both to 72, and Remaining gives 0.
    if (hours < GetElapsed()) SetElapsed(hours);
    if (hours == GetDuration()) return true;
    StoreDuration(hours);
    SettingsChanged().Raise();
    return true;
}

StatusValue<float> WaterChangerPlan::CheckParameter(float value, int index) const {
    return Guarded(*this, ValueStatus::Failed, [&] {
        auto parameters = Facts().parameters;
        if (index < 0 || index >= std::ssize(parameters)) throw IndexError("The recipe has no such parameter.");
        return CheckRange(parameters[std::size_t(index)].range, value);
    });
}

ValueStatus WaterChangerPlan::SetParameter(float value, int index) {
    // An unchanged value is accepted without a range check, even if it was loaded from outside the
    // range.
    if (index >= 0 && index < parameters_.Count() && parameters_[index] == value) return ValueStatus::Accepted;
    auto checked = CheckParameter(value, index);
    if (!checked.IsSuccess()) return checked.status;
    parameters_[index] = value;
    parameters_.RaiseChanged();
    SettingsChanged().Raise();
    return checked.status;
}

Ref<TimedProcess> WaterChangerPlan::StartProcess(WaterBody& water, IProcessMonitor& monitor) const {
    auto facts = Facts();
    auto portion = facts.PortionOf(GetPortion(), parameters_.ToArray());
    // Without a portion for these settings no process starts, and the caller gets an empty
    // reference.
    if (!portion) return {};
    return StartWaterChange(water, facts.recipe, *portion, GetDuration(), GetElapsed(), &monitor);
}

WaterChangerPlanSnapshot WaterChangerPlan::ToSnapshot() const {
    WaterChangerPlanSnapshot snapshot;
    snapshot.recipe = recipe_->GetIdentity();
    snapshot.referenceAmount = referenceAmount_;
    snapshot.portion = GetPortion();
    snapshot.duration = GetDuration();
    snapshot.elapsed = GetElapsed();
    snapshot.isEnabled = IsEnabled();
    snapshot.parameters = parameters_.ToArray();
    return snapshot;
}

std::string WaterChangerPlan::ToString() const {
    std::ostringstream text;
    text << "Plan for " << referenceAmount_ << " litres, " << EnumName(Kind());
    return text.str();
}

DoubleRange WaterChangerLimits::PeriodRange(WaterRecipeKind kind) { return IsKnown(kind) ? DoubleRange(0, MaxHours) : DoubleRange::None; }

DoubleRange WaterChangerLimits::AmountRange(const WaterChangerPlan& plan) {
    auto most = plan.ReferenceAmount();
    // The smaller number keeps the minimum from passing the maximum: 200 litres give 1 to 200, but
    // half a litre gives 0.5 to 0.5.
    return IsKnown(plan.Kind()) ? DoubleRange(std::min(MinLitres, most), most) : DoubleRange::None;
}

}
