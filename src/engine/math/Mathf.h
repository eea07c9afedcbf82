#pragma once
#include <cstdint>
#include <limits>

/// Single-precision helpers under the names that the game's formulas use.
namespace engine::Mathf {

inline constexpr float PI = 3.14159274f;
inline constexpr float Deg2Rad = PI / 180;
inline constexpr float Rad2Deg = 180 / PI;
inline constexpr float Infinity = std::numeric_limits<float>::infinity();
/// The smallest positive number.
inline constexpr float Epsilon = std::numeric_limits<float>::denorm_min();

/// Equal but for the rounding of a few operations.
bool Approximately(float a, float b);

constexpr float Clamp(float value, float min, float max) { return value < min ? min : value > max ? max : value; }
constexpr float Clamp01(float value) { return Clamp(value, 0, 1); }
/// 1 for zero too.
constexpr float Sign(float value) { return value >= 0 ? 1.0f : -1.0f; }

constexpr float LerpUnclamped(float a, float b, float t) { return a + (b - a) * t; }
constexpr float Lerp(float a, float b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
/// How far the value lies between a and b, in 0 to 1; 0 when they are the same.
constexpr float InverseLerp(float a, float b, float value) { return a == b ? 0 : Clamp01((value - a) / (b - a)); }
float SmoothStep(float from, float to, float t);

/// To the nearest whole number, halves to the even one; out-of-range values give the nearest limit.
std::int32_t RoundToInt(float value);
std::int32_t FloorToInt(float value);
std::int32_t CeilToInt(float value);

/// The value wrapped into 0 to length; 0 when there is no length.
float Repeat(float value, float length);
/// Runs up and down between 0 and length.
float PingPong(float value, float length);
/// The shortest turn from one angle to another, in degrees: -180 to 180.
float DeltaAngle(float current, float target);
float LerpAngle(float a, float b, float t);
float MoveTowards(float current, float target, float maxDelta);

/// Moves the value towards its target like a damped spring, without overshoot. The caller keeps `velocity` between calls.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime, float maxSpeed = Infinity);
float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float deltaTime, float maxSpeed = Infinity);

/// Smooth noise of the plane, about 0 to 1, one half at whole coordinates. Always the same for the same place.
float PerlinNoise(float x, float y);

}
