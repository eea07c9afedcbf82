#include "core/values/Timestamp.h"
#include <algorithm>
#include <ctime>

namespace game {

using std::chrono::floor;
using std::chrono::seconds;

static constexpr std::int64_t TickMask = (std::int64_t(1) << 62) - 1;
static constexpr auto LocalFlag = std::int64_t(std::uint64_t(2) << 62);
/// Set in addition to LocalFlag for the first occurrence of the hour that repeats when summer time ends.
static constexpr auto FirstOccurrenceFlag = std::int64_t(1) << 62;

static constexpr Timestamp Earliest = std::chrono::sys_days(std::chrono::year(1) / 1 / 1);
static constexpr Timestamp Latest = std::chrono::sys_days(std::chrono::year(10000) / 1 / 1) - Timestamp::duration(1);

/// Returns the local time zone's offset from UTC at that moment.
static seconds OffsetAt(Timestamp time) {
    auto since1970 = std::time_t(floor<seconds>(time).time_since_epoch().count());
    std::tm local;
    return localtime_r(&since1970, &local) ? seconds(local.tm_gmtoff) : seconds(0);
}

Timestamp FromUtcDateTime(std::int64_t stored) { return std::min(Earliest + Timestamp::duration(stored & TickMask), Latest); }

Timestamp FromLocalDateTime(std::int64_t stored) {
    auto wallClock = FromUtcDateTime(stored);
    if (!(stored & LocalFlag)) return wallClock;
    // the offset changes at most once in two days, so either that of the day before or that of the day after applies
    auto before = wallClock - OffsetAt(wallClock - std::chrono::hours(24));
    auto after = wallClock - OffsetAt(wallClock + std::chrono::hours(24));
    auto beforeMatches = before + OffsetAt(before) == wallClock;
    auto afterMatches = after + OffsetAt(after) == wallClock;
    if (beforeMatches && afterMatches) return stored & FirstOccurrenceFlag ? std::min(before, after) : std::max(before, after);
    return afterMatches ? after : before;
}

std::int64_t ToLocalTime(Timestamp time) {
    auto wallClock = std::clamp(time + OffsetAt(time), Earliest, Latest);
    auto stored = (wallClock - Earliest).count() | LocalFlag;
    return FromLocalDateTime(stored) > time ? stored | FirstOccurrenceFlag : stored;
}

}
