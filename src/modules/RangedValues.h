#pragma once
#include "records/money/StatusValue.h"

// For a device's list of values that each have their own range: a filter's sub-levels, a regulator's setpoints.

namespace game {

/// Returns one value for each range: the given one, clamped, or the default if there are too few. `defaults` has one for each range.
std::vector<float> FitToRanges(std::span<const FloatRange> limits, std::span<const float> values, std::vector<float> defaults);
/// Refuses a value outside the range at this index. Throws IndexError if there is no such range.
StatusValue<float> CheckRangeAt(std::span<const FloatRange> limits, int index, float value);

}
