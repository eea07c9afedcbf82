/*
 * Counts day changes in BigInteger arithmetic and narrows only the difference to 64 bits.
 */
#include "modules/filters/Ageing.h"

namespace game {

std::int64_t ElapsedDaysOfLargeTimes(const BigInteger& now, const BigInteger& since) {
    const BigInteger day = std::int64_t(SecondsOf(TimeSpanKind::Day));
    return since == UnsetTime ? 0 : std::max<std::int64_t>((now / day - since / day).ToInt64(), 0);
}

}
