#pragma once
#include "base/Numbers.h"

namespace game {

/// How living things fare: 0 is well, 1 worst. What lies outside becomes the nearer end, what is no number 0.
class StressLevel {
public:
    constexpr StressLevel(double value = 0) : value_(Clamp01(value)) {}
    constexpr operator double() const { return value_; }

private:
    double value_;
};

}
