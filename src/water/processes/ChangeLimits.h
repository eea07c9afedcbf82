#pragma once
#include "water/WaterBody.h"
#include <algorithm>
#include <cmath>

/// Functions that limit a pending change, so that the parameter does not cross a bound.
namespace game::clip {

/// Stops a rise at the maximum.
inline void Above(const WaterBody& water, ParameterChange& change, double maximum) {
    auto value = water.Value(change.kind);
    if (value + change.amount > maximum) change.amount = value > maximum ? 0 : maximum - value;
}

/// Stops a fall at the minimum.
inline void Below(const WaterBody& water, ParameterChange& change, double minimum) {
    auto value = water.Value(change.kind);
    if (value + change.amount < minimum) change.amount = value < minimum ? 0 : minimum - value;
}

/// Directs the change toward the target and stops it there.
inline void AtTarget(const WaterBody& water, ParameterChange& change, double target) {
    auto left = target - water.Value(change.kind);
    // at the target, or NaN
    if (!(left < 0) && !(left > 0)) change.amount = 0;
    else if (left > 0) change.amount = std::min(std::abs(change.amount), left);
    else change.amount = std::max(-std::abs(change.amount), left);
}

}
