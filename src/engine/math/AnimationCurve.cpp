/*
 * Evaluates a keyed curve by finding the two keys around a time and blending their values and
 * slopes.
 */
#include "engine/math/AnimationCurve.h"
#include <algorithm>

namespace engine {

float AnimationCurve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    // Finds the first key later than the time, so the length below is above 0 even where two keys
    // share a time.
    auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;

    // the cubic Hermite form
    auto& from = *std::prev(next);
    auto& to = *next;
    auto length = to.time - from.time;
    auto t = (time - from.time) / length;
    auto rest = 1 - t;
    auto ends = from.value * (1 + 2 * t) * rest * rest + to.value * (3 - 2 * t) * t * t;
    return ends + length * t * rest * (from.outTangent * rest - to.inTangent * t);
}

}
