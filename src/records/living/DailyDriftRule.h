#pragma once
#include "base/Ranges.h"
#include <cstdint>

namespace game {

/// Raises a value, such as a fish's size, at a constant rate per game day and keeps it inside a range.
class DailyDriftRule {
public:
    static constexpr double SecondsPerDay = 86400;

    /// A rule whose rate is not positive never changes a value, not even one outside the range.
    constexpr explicit DailyDriftRule(float dailyRate = 0) : ratePerSecond_(dailyRate > 0 ? dailyRate / SecondsPerDay : 0) {}

    constexpr double RatePerSecond() const { return ratePerSecond_; }
    /// Returns the value after so many seconds. A value outside the range jumps to the nearer bound and moves no further in this call.
    constexpr float Advance(std::uint32_t seconds, float current, const FloatRange& range) const {
        if (ratePerSecond_ == 0) return current;
        if (current >= range.maximum) return range.maximum;
        if (current < range.minimum) return range.minimum;
        return range.Clamp(float(seconds * ratePerSecond_ + current));
    }

private:
    double ratePerSecond_;
};

}
