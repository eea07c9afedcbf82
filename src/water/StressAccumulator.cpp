#include "water/StressAccumulator.h"
#include "water/WaterChemistry.h"
#include <algorithm>

namespace game {

StressAccumulator::StressAccumulator(IStressedRecord& record, WaterFeature feature, std::vector<RequirementEntry> requirements)
    : record_(record), feature_(feature), requirements_(std::move(requirements)), stress_(WaterChemistry::Clamp01(record.Stress())) {
    unmet_.reserve(requirements_.size());
}

void StressAccumulator::Step(const WaterBody& water, std::uint32_t seconds) {
    if (seconds == 0 || !IsActive(water)) return;
    stress_ = WaterChemistry::Clamp01(stress_ + seconds / 3600.0 * HourlyChange(water));
    record_.SetStress(float(stress_), unmet_);
    if (stress_ <= LowStressThreshold && record_.CanGrow()) Grow(water, seconds);
}

/// Unmet needs add up. When all are met, the one that does most good decides how fast the stress falls.
double StressAccumulator::HourlyChange(const WaterBody& water) {
    double rise = 0, fall = 0;
    unmet_.clear();
    for (auto& requirement : requirements_) {
        auto change = requirement.Evaluate(water.Value(requirement.code));
        if (change > 0) {
            rise += change;
            unmet_.push_back(requirement.code);
        } else if (change < 0) {
            fall = std::min(fall, change);
        }
    }
    return unmet_.empty() ? fall : rise;
}

/// Nothing shrinks.
void StressAccumulator::Grow(const WaterBody& water, std::uint32_t seconds) {
    auto grown = record_.GrownSize(seconds, water);
    if (grown > record_.Size()) record_.SetSize(grown);
}

void StressAccumulator::Reset() {
    stress_ = 0;
    record_.SetStress(0, unmet_);
}

const RequirementEntry* StressAccumulator::Find(ParameterKind kind) const {
    auto found = std::find_if(requirements_.begin(), requirements_.end(), [&](auto& requirement) { return requirement.code == kind; });
    return found != requirements_.end() ? &*found : nullptr;
}

}
