#pragma once
#include <cmath>
#include <concepts>
#include <limits>

namespace game {

/// The whole part of a number as an integer type: out-of-range values give the nearest limit, not-a-number gives 0.
template <std::integral To, std::floating_point From> constexpr To ToInteger(From value) {
    if (value != value) return 0;
    // the limits themselves may not be exact in From: at or above them the answer is the limit anyway
    if (value >= From(std::numeric_limits<To>::max())) return std::numeric_limits<To>::max();
    if (value <= From(std::numeric_limits<To>::min())) return std::numeric_limits<To>::min();
    return static_cast<To>(value);
}

/// To the nearest whole number, halves to the even one.
inline double RoundHalfEven(double value) {
    auto floor = std::floor(value);
    auto rest = value - floor;
    if (rest > 0.5 || (rest == 0.5 && std::fmod(floor, 2.0) != 0)) return floor + 1;
    return std::copysign(floor, value);
}

/// To a count of decimals, halves to the even digit.
inline double RoundDecimals(double value, int digits) {
    auto scale = std::pow(10.0, digits);
    auto scaled = value * scale;
    return std::isfinite(scaled) ? RoundHalfEven(scaled) / scale : value;
}

}
