#include "modules/filters/Ageing.h"
#include "api/kinds/TimeSpanKind.h"
#include <algorithm>

namespace game {

std::int64_t ElapsedDays(const BigInteger& now, const BigInteger& since) {
    constexpr std::int64_t Day = SecondsOf(TimeSpanKind::Day);
    if (since == UnsetTime) return 0;
    const bool fit = now.FitsInt64() && since.FitsInt64();
    const auto days = fit ? now.ToInt64() / Day - since.ToInt64() / Day : (now / Day - since / Day).ToInt64();
    return std::max<std::int64_t>(days, 0);
}

}
