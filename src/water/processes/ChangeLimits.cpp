/*
 * Trims a pending change against the current value of its parameter before it is applied.
 */
#include "water/processes/ChangeLimits.h"
#include "water/WaterBody.h"
#include <algorithm>
#include <cmath>

namespace game {

// With a value of 7, a change of 3 and a maximum of 8, the change becomes 1.
void clip::Above(const WaterBody& water, ParameterChange& change, double maximum) {
    auto value = water.Value(change.kind);
    if (value + change.amount > maximum) change.amount = value > maximum ? 0 : maximum - value;
}
void clip::Below(const WaterBody& water, ParameterChange& change, double minimum) {
    auto value = water.Value(change.kind);
    if (value + change.amount < minimum) change.amount = value < minimum ? 0 : minimum - value;
}
// Only the size of the change counts, since its sign is taken from the target: from 7 toward 5, a
// change of 3 becomes -2.
void clip::AtTarget(const WaterBody& water, ParameterChange& change, double target) {
    auto left = target - water.Value(change.kind);
    // not a number on either side: no change
    if (!(left < 0) && !(left > 0)) change.amount = 0;
    else if (left > 0) change.amount = std::min(std::abs(change.amount), left);
    else change.amount = std::max(-std::abs(change.amount), left);
}

}
