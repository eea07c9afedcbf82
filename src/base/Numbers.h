#pragma once
#include <cmath>
#include <concepts>
#include <limits>

namespace game {

/// Truncates to an integer type. Returns the nearest limit for out-of-range values, and 0 for NaN.
template <std::integral To, std::floating_point From> constexpr To ToInteger(From value) {
    if (value != value) return 0;
    // the limits themselves may not be exact in From: at or above them the result is the limit anyway
    if (value >= From(std::numeric_limits<To>::max())) return std::numeric_limits<To>::max();
    if (value <= From(std::numeric_limits<To>::min())) return std::numeric_limits<To>::min();
    return static_cast<To>(value);
}

/// Rounds to the nearest integer, halves to the even one.
inline double RoundHalfEven(double value) {
    auto floor = std::floor(value);
    auto rest = value - floor;
    if (rest > 0.5 || (rest == 0.5 && std::fmod(floor, 2.0) != 0)) return floor + 1;
    return std::copysign(floor, value);
}

/// Rounds to a number of decimals, halves to the even digit.
inline double RoundDecimals(double value, int digits) {
    auto scale = std::pow(10.0, digits);
    auto scaled = value * scale;
    return std::isfinite(scaled) ? RoundHalfEven(scaled) / scale : value;
}

/// Clamps to the range 0 to 1. Returns 0 for NaN.
template <std::floating_point T> constexpr T Clamp01(T value) { return value >= 0 ? value < 1 ? value : 1 : 0; }

/// Whether the values differ by less than 0.001.
template <std::floating_point T> constexpr bool ApproxEqual(T a, T b) { return (a < b ? b - a : a - b) < T(0.001); }

/// Moves a towards b by the fraction `rate` per second, independent of the frame rate.
template <std::floating_point T> T Damp(T a, T b, T rate, T deltaTime) { return a + (b - a) * (1 - std::pow(1 - rate, deltaTime)); }

/// Wraps any angle into [0, 360).
inline float WrapDegrees(float degrees) {
    auto wrapped = float(degrees - std::floor(degrees / 360.0) * 360.0);
    return wrapped < 360 ? wrapped : 0;   // a tiny negative angle rounds up to the full turn
}
/// Wraps an angle into [0, 2π]. It must be at most one turn outside.
constexpr float WrapAngle(float radians) {
    constexpr float Turn = 6.2831855f;
    return radians < 0 ? radians + Turn : radians > Turn ? radians - Turn : radians;
}
/// Wraps an angle into [-180, 180]. It must be at most one turn outside.
constexpr float WrapAngle180(float degrees) { return degrees < -180 ? degrees + 360 : degrees > 180 ? degrees - 360 : degrees; }

}
