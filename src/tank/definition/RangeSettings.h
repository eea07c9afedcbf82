#pragma once
#include "base/Ranges.h"

namespace game {

/// The limits and the defaults of two values.
struct RangeSettings {
    FloatRange firstRange, secondRange;
    float firstValue = 0, secondValue = 0;
    bool operator==(const RangeSettings&) const = default;
};

}
