/*
 * Converts a result's seconds to a time within fixed limits.
 */
#include "persistence/web/WebResult.h"
#include <algorithm>

namespace game {

std::optional<Timestamp> WebResult::ToTime(std::int64_t seconds) {
    using namespace std::chrono;
    if (seconds == NoTime) return {};
    // The latest time is the start of 31 December, so the rest of that day is clamped too.
    constexpr sys_seconds earliest = sys_days(year(1) / 1 / 1), latest = sys_days(year(9999) / 12 / 31);
    return std::clamp(sys_seconds(std::chrono::seconds(seconds)), earliest, latest);
}

}
