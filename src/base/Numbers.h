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

/// Into 0 to 1; what is no number is 0.
template <std::floating_point T> constexpr T Clamp01(T value) { return value >= 0 ? value < 1 ? value : 1 : 0; }

/// Within a thousandth of each other.
template <std::floating_point T> constexpr bool ApproxEqual(T a, T b) { return (a < b ? b - a : a - b) < T(0.001); }

/// Moves from a towards b by the share `rate` a second, the same however the time is cut into steps.
template <std::floating_point T> T Damp(T a, T b, T rate, T deltaTime) { return a + (b - a) * (1 - std::pow(1 - rate, deltaTime)); }

/// Degrees from 0 up to, but not including, 360.
inline float WrapDegrees(float degrees) {
    auto wrapped = float(degrees - std::floor(degrees / 360.0) * 360.0);
    return wrapped < 360 ? wrapped : 0;   // a tiny negative angle rounds up to the full turn
}
/// Radians that are at most one turn outside 0 to a full turn.
constexpr float WrapAngle(float radians) {
    constexpr float Turn = 6.2831855f;
    return radians < 0 ? radians + Turn : radians > Turn ? radians - Turn : radians;
}
/// Degrees that are at most one turn outside -180 to 180.
constexpr float WrapAngle180(float degrees) { return degrees < -180 ? degrees + 360 : degrees > 180 ? degrees - 360 : degrees; }

}
