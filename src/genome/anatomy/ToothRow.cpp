/*
 * Mixes two tooth rows into a new one, field by field, with lengths biased towards the smaller
 * value.
 */
#include "genome/anatomy/ToothRow.h"

namespace game {

ToothRow ToothRow::Blend(const ToothRow& first, const ToothRow& second, float t) {
    using engine::Mathf::Lerp;
    // Averages the mix with the smaller value: 1 and 3 at t = 0.5 give (2 + 1) / 2 = 1.5. Even at
    // t = 1 the result is 2, not 3.
    auto leanToShorter = [t](float a, float b) { return (Lerp(a, b, t) + std::min(a, b)) / 2; };
    // The choice is taken whole, from the second row once t reaches 0.5. The count is mixed as a
    // float and then rounded: 4 and 7 at 0.25 give 4.75, hence 5.
    return {.choice = t < 0.5f ? first.choice : second.choice,
            .startFraction = Lerp(first.startFraction, second.startFraction, t),
            .endFraction = Lerp(first.endFraction, second.endFraction, t),
            .rimPull = Lerp(first.rimPull, second.rimPull, t),
            .backOffset = Lerp(first.backOffset, second.backOffset, t),
            .lengthMin = leanToShorter(first.lengthMin, second.lengthMin),
            .lengthMax = leanToShorter(first.lengthMax, second.lengthMax),
            .widthMin = Lerp(first.widthMin, second.widthMin, t),
            .widthMax = Lerp(first.widthMax, second.widthMax, t),
            .directionMin = engine::Vector3::Lerp(first.directionMin, second.directionMin, t),
            .directionMax = engine::Vector3::Lerp(first.directionMax, second.directionMax, t),
            .count = engine::Mathf::RoundToInt(Lerp(float(first.count), float(second.count), t))};
}

}
