#include "core/values/Timestamp.h"
#include <algorithm>
#include <ctime>

namespace game {

using std::chrono::floor;
using std::chrono::seconds;

static constexpr std::int64_t TickMask = (std::int64_t(1) << 62) - 1;
static constexpr auto LocalMark = std::int64_t(std::uint64_t(2) << 62);
/// Also set in the first pass of the hour that is shown twice when summer time ends.
static constexpr auto FirstPassMark = std::int64_t(1) << 62;

static constexpr Timestamp Earliest = std::chrono::sys_days(std::chrono::year(1) / 1 / 1);
static constexpr Timestamp Latest = std::chrono::sys_days(std::chrono::year(10000) / 1 / 1) - Timestamp::duration(1);

/// How far the local clock is ahead.
static seconds OffsetAt(Timestamp time) {
    auto since1970 = std::time_t(floor<seconds>(time).time_since_epoch().count());
    std::tm local;
    return localtime_r(&since1970, &local) ? seconds(local.tm_gmtoff) : seconds(0);
}

Timestamp FromUtcDateTime(std::int64_t stored) { return std::min(Earliest + Timestamp::duration(stored & TickMask), Latest); }

Timestamp FromLocalDateTime(std::int64_t stored) {
    auto shown = FromUtcDateTime(stored);
    if (!(stored & LocalMark)) return shown;
    // the offset changes at most once in two days, so the moment follows from the one before or the one after
    auto before = shown - OffsetAt(shown - std::chrono::hours(24)), after = shown - OffsetAt(shown + std::chrono::hours(24));
    auto holdsBefore = before + OffsetAt(before) == shown, holdsAfter = after + OffsetAt(after) == shown;
    if (holdsBefore && holdsAfter) return stored & FirstPassMark ? std::min(before, after) : std::max(before, after);
    return holdsAfter ? after : before;
}

std::int64_t ToLocalTime(Timestamp time) {
    auto shown = std::clamp(time + OffsetAt(time), Earliest, Latest);
    auto stored = (shown - Earliest).count() | LocalMark;
    return FromLocalDateTime(stored) > time ? stored | FirstPassMark : stored;
}

}
