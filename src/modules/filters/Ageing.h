#pragma once
#include "api/kinds/TimeSpanKind.h"
#include "base/BigInteger.h"
#include <algorithm>

namespace game {

/// A game time that was not set yet. Nothing ages from it.
inline constexpr int UnsetTime = -1;

/// The slow path of `ElapsedDays`.
std::int64_t ElapsedDaysOfLargeTimes(const BigInteger& now, const BigInteger& since);

/// Returns how often the day changed between two game times, in seconds. Returns 0 if `since` is unset or later than `now`.
inline std::int64_t ElapsedDays(const BigInteger& now, const BigInteger& since) {
    constexpr std::int64_t Day = SecondsOf(TimeSpanKind::Day);
    if (!now.FitsInt64() || !since.FitsInt64()) return ElapsedDaysOfLargeTimes(now, since);
    return since.ToInt64() == UnsetTime ? 0 : std::max<std::int64_t>(now.ToInt64() / Day - since.ToInt64() / Day, 0);
}

/// How a filter or a medium wears between two services.
struct AgeCurve {
    int days = 0;       ///< until it is worn out
    double floor = 1;   ///< the fraction of its effect that is left then

    /// Returns the fraction of the effect that is left: it falls from 1 to the floor, slowly at first.
    constexpr double Quadratic(std::int64_t elapsedDays) const {
        if (elapsedDays >= days) return floor;
        const double elapsed = double(elapsedDays), period = days;
        return 1 - (elapsed * elapsed) / (period * period) * (1 - floor);
    }
    /// Returns the fraction of the days that is left.
    constexpr double Linear(std::int64_t elapsedDays) const { return elapsedDays >= days ? 0 : 1 - double(elapsedDays) / days; }
};

}
