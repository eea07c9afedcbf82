/*
 * Evaluates a profile as a smooth cubic curve that passes through its stored values.
 */
#include "creatures/swimmers/stock/SwimmerFacts.h"
#include <algorithm>

namespace game {

// For 0.25, `place` is 2.5, so `t` is 0.5 between values 2 and 3. At 1 the index stays 9 and `t`
// becomes 1, which gives the last value.
float SwimmerProfile::At(float along) const {
    const int last = int(values.size()) - 1;
    auto place = std::clamp(along, 0.f, 1.f) * float(last);
    auto index = std::min(int(place), last - 1);
    auto t = place - float(index);
    auto value = [&](int offset) { return values[std::size_t(std::clamp(index + offset, 0, last))]; };
    auto rise = value(1) - value(0);
    auto firstSlope = (value(1) - value(-1)) / 2;
    auto secondSlope = (value(2) - value(0)) / 2;
    return value(0) + t * (firstSlope + t * (3 * rise - 2 * firstSlope - secondSlope + t * (firstSlope + secondSlope - 2 * rise)));
}

}
