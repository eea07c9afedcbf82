/*
 * Holds float helpers for rounding, wrapping, easing and noise. `Repeat` is the base of the cyclic
 * ones: `PingPong` folds its result, and `DeltaAngle` makes it a signed turn, on which both angle
 * versions rest. Nothing is stored here, so the damping functions hand their speed back through
 * the caller's `velocity`.
 */
#include "engine/math/Mathf.h"
#include "base/Numbers.h"
#include <algorithm>
#include <array>
#include <cmath>

namespace engine::Mathf {

// The floor of 8 denormals lets two zeros pass the strict comparison, which a purely relative
// tolerance of 0 would refuse.
bool Approximately(float a, float b) { return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), Epsilon * 8); }

float SmoothStep(float from, float to, float t) {
    t = Clamp01(t);
    return LerpUnclamped(from, to, t * t * (3 - 2 * t));
}

std::int32_t RoundToInt(float value) { return game::ToInteger<std::int32_t>(game::RoundHalfEven(value)); }
std::int32_t FloorToInt(float value) { return game::ToInteger<std::int32_t>(std::floor(value)); }
std::int32_t CeilToInt(float value) { return game::ToInteger<std::int32_t>(std::ceil(value)); }

float Repeat(float value, float length) {
    if (!(length > 0) || !std::isfinite(value)) return 0;
    // A tiny negative value can round up to the length itself, so the result may equal it.
    return Clamp(value - std::floor(value / length) * length, 0, length);
}

float PingPong(float value, float length) {
    auto along = Repeat(value, length * 2);
    return length > 0 ? length - std::abs(along - length) : 0;
}

float DeltaAngle(float current, float target) {
    // From 350 to 10 the wrapped difference is 20; from 10 to 350 it is 340, which becomes -20.
    auto turn = Repeat(target - current, 360);
    return turn > 180 ? turn - 360 : turn;
}

float LerpAngle(float a, float b, float t) { return a + DeltaAngle(a, b) * Clamp01(t); }

float MoveTowards(float current, float target, float maxDelta) {
    return std::abs(target - current) <= maxDelta ? target : current + Sign(target - current) * maxDelta;
}

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime, float maxSpeed) {
    if (!(deltaTime > 0)) return current;
    smoothTime = std::max(0.0001f, smoothTime);
    auto rate = 2 / smoothTime;
    auto x = rate * deltaTime;
    auto decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);   // close to e^-x

    auto farthest = maxSpeed * smoothTime;
    // Limits the pull, and with it the speed, by letting the spring aim at a nearer point when the
    // target is far.
    auto distance = Clamp(current - target, -farthest, farthest);
    auto drawnTo = current - distance;
    auto push = (velocity + rate * distance) * deltaTime;
    velocity = (velocity - rate * push) * decay;
    auto result = drawnTo + (distance + push) * decay;

    // Compares with the real target: a step that passed it ends there with no speed left, so it
    // can't swing back.
    if ((target > current) == (result > target)) {
        velocity = 0;
        return target;
    }
    return result;
}

float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float deltaTime, float maxSpeed) {
    // Aims at the equivalent angle nearest to `current`, so the result isn't wrapped: from 350
    // towards 10 it runs to 370.
    return SmoothDamp(current, current + DeltaAngle(current, target), velocity, smoothTime, deltaTime, maxSpeed);
}

/// Dot product of an offset with the gradient at a lattice point, which is one of eight directions.
static float SlopeAt(std::int64_t column, std::int64_t row, float dx, float dy) {
    constexpr float d = 0.707106781f;
    constexpr std::array<std::array<float, 2>, 8> directions{{{1, 0}, {d, d}, {0, 1}, {-d, d}, {-1, 0}, {-d, -d}, {0, -1}, {d, -d}}};
    auto hash = std::uint64_t(column) * 0x9E3779B97F4A7C15u ^ std::uint64_t(row) * 0xC2B2AE3D27D4EB4Fu;
    hash = (hash ^ (hash >> 29)) * 0xBF58476D1CE4E5B9u;
    auto& direction = directions[hash >> 61];
    return direction[0] * dx + direction[1] * dy;
}

float PerlinNoise(float x, float y) {
    if (!std::isfinite(x) || !std::isfinite(y)) return 0.5f;
    auto column = game::ToInteger<std::int64_t>(std::floor(x));
    auto row = game::ToInteger<std::int64_t>(std::floor(y));
    auto dx = x - std::floor(x);
    auto dy = y - std::floor(y);
    // Level at 0 and 1, so the slope doesn't jump between cells.
    auto fade = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
    auto low = LerpUnclamped(SlopeAt(column, row, dx, dy), SlopeAt(column + 1, row, dx - 1, dy), fade(dx));
    auto high = LerpUnclamped(SlopeAt(column, row + 1, dx, dy - 1), SlopeAt(column + 1, row + 1, dx - 1, dy - 1), fade(dx));
    // In the middle of a cell, four diagonals that point inwards blend to 0.707; the factor makes
    // that 0.5, so the sum peaks at 1.
    return 0.5f + LerpUnclamped(low, high, fade(dy)) * 0.707106781f;
}

}
