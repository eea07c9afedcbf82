#pragma once
#include "base/Numbers.h"

namespace game {

/// Stress from 0 (none) to 1 (worst). Other values are clamped; NaN becomes 0.
class StressLevel {
public:
    constexpr StressLevel(double value = 0) : value_(Clamp01(value)) {}
    constexpr operator double() const { return value_; }

private:
    double value_;
};

}
