#include "water/life/StressAccumulator.h"
#include "base/Numbers.h"
#include "water/parameters/ParameterRanges.h"
#include <algorithm>

namespace game {

std::vector<RequirementEntry> NeedsIn(const WaterBody& water, const RequirementTracker& tracker) {
    return tracker.FactorSet([&](ParameterKind kind, int preset) { return RangesOf(water, kind, WaterPreset(preset)); });
}

std::optional<double> HoursOfRecovery(const RequirementTracker& needs, const WaterBody& water) {
    double fall = 0;
    for (auto& need : NeedsIn(water, needs)) {
        const auto change = need.Evaluate(water.Value(need.kind));
        if (change > 0) return {};
        fall = std::min(fall, change);
    }
    if (needs.Level() <= 0 || fall == 0) return {};
    return needs.Level() / -fall;
}

StressAccumulator::StressAccumulator(IStressedRecord& record, WaterFeature feature, const WaterBody& water)
    : record_(record), tracker_(record.Requirements()), feature_(feature), stress_(tracker_.Level()) {
    requirements_ = NeedsIn(water, tracker_);
    unmet_.reserve(requirements_.size());
    tracker_.ReserveParameterKinds(requirements_.size());
}

bool StressAccumulator::Step(const WaterBody& water, std::uint32_t seconds) {
    if (seconds == 0 || !IsActive(water)) return false;
    stress_ = Clamp01(stress_ + seconds / 3600.0 * HourlyChange(water));
    tracker_.SetLevel(float(stress_));
    tracker_.SetParameterKinds(unmet_);
    return stress_ <= LowStressThreshold && Grow(water, seconds);
}

void StressAccumulator::NoteUnmetNeeds(const WaterBody& water) {
    if (!IsActive(water)) return;
    HourlyChange(water);
    tracker_.SetParameterKinds(unmet_);
}

/// Returns the sum of the rises of all unmet needs, or the fastest recovery if all needs are met.
double StressAccumulator::HourlyChange(const WaterBody& water) {
    double rise = 0, fall = 0;
    unmet_.clear();
    for (auto& requirement : requirements_) {
        auto change = requirement.Evaluate(water.Value(requirement.kind));
        if (change > 0) {
            rise += change;
            unmet_.push_back(requirement.kind);
        } else if (change < 0) {
            fall = std::min(fall, change);
        }
    }
    return unmet_.empty() ? fall : rise;
}

/// Never reduces the size.
bool StressAccumulator::Grow(const WaterBody& water, std::uint32_t seconds) {
    const GrowthInputs inputs{.size = record_.Size(), .seconds = seconds, .litres = water.Litres()};
    if (inputs == withoutGrowth_) return false;
    auto grown = record_.CanGrow() ? record_.GrownSize(seconds, water) : inputs.size;
    if (!(grown > inputs.size)) {
        withoutGrowth_ = inputs;
        return false;
    }
    record_.SetSize(grown);
    return true;
}

void StressAccumulator::Reset() {
    stress_ = 0;
    tracker_.SetLevel(0);
}

const RequirementEntry* StressAccumulator::Find(ParameterKind kind) const {
    auto found = std::find_if(requirements_.begin(), requirements_.end(), [&](auto& requirement) { return requirement.kind == kind; });
    return found != requirements_.end() ? &*found : nullptr;
}

}
