/*
 * Fits and checks values against a list of ranges by index.
 */
#include "modules/RangedValues.h"
#include "base/Errors.h"

namespace game {

std::vector<float> FitToRanges(std::span<const FloatRange> limits, std::span<const float> values, std::vector<float> defaults) {
    // With three ranges and two values, the third default stays; surplus values are ignored.
    for (std::size_t i = 0; i < std::min(limits.size(), values.size()); ++i) defaults.at(i) = limits[i].Clamp(values[i]);
    return defaults;
}

StatusValue<float> CheckRangeAt(std::span<const FloatRange> limits, int index, float value) {
    // The cast turns a negative index into a huge one, so one comparison covers both ends.
    if (std::size_t(index) >= limits.size()) throw IndexError("The device has no value " + std::to_string(index) + ".");
    return CheckRange(limits[std::size_t(index)], value);
}

}
