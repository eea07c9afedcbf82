#include "water/life/StressAccumulator.h"
#include "base/Numbers.h"
#include "water/parameters/ParameterRanges.h"
#include <algorithm>

namespace game {

StressAccumulator::StressAccumulator(IStressedRecord& record, WaterFeature feature, const WaterBody& water)
    : record_(record), feature_(feature), stress_(record.Requirements().Level()) {
    auto usual = [&](ParameterKind kind, int preset) { return RangesOf(water, kind, WaterPreset(preset)); };
    requirements_ = record.Requirements().FactorSet(usual);
    unmet_.reserve(requirements_.size());
}

void StressAccumulator::Step(const WaterBody& water, std::uint32_t seconds) {
    if (seconds == 0 || !IsActive(water)) return;
    stress_ = Clamp01(stress_ + seconds / 3600.0 * HourlyChange(water));
    record_.Requirements().SetLevel(float(stress_));
    record_.Requirements().SetParameterKinds(unmet_);
    if (stress_ <= LowStressThreshold && record_.CanGrow()) Grow(water, seconds);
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
void StressAccumulator::Grow(const WaterBody& water, std::uint32_t seconds) {
    auto grown = record_.GrownSize(seconds, water);
    if (grown > record_.Size()) record_.SetSize(grown);
}

void StressAccumulator::Reset() {
    stress_ = 0;
    record_.Requirements().SetLevel(0);
}

const RequirementEntry* StressAccumulator::Find(ParameterKind kind) const {
    auto found = std::find_if(requirements_.begin(), requirements_.end(), [&](auto& requirement) { return requirement.kind == kind; });
    return found != requirements_.end() ? &*found : nullptr;
}

}
