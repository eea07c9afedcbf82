#include "engine/scene/Random.h"
#include "engine/scene/World.h"

namespace engine::Random {

/// 32 random bits. The state counts up and is then mixed, so that every seed is a good one.
static std::uint32_t Next(std::uint64_t& state = World::Current().randomState) {
    auto bits = state += 0x9E3779B97F4A7C15u;
    bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9u;
    bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EBu;
    return std::uint32_t(bits >> 32);
}

void InitState(std::int32_t seed) { World::Current().randomState = std::uint32_t(seed); }

float Value() { return Value(World::Current().randomState); }
float Value(std::uint64_t& state) { return float(Next(state) >> 8) / 0x1000000; }

float Range(float min, float max) { return Mathf::LerpUnclamped(min, max, float(Next() >> 8) / 0xFFFFFF); }

std::int32_t Range(std::int32_t min, std::int32_t max) {
    if (max <= min) return min;
    return std::int32_t(min + std::int64_t(std::uint64_t(Next()) * std::uint64_t(std::int64_t(max) - min) >> 32));
}

Vector3 OnUnitSphere() {
    auto z = Range(-1.0f, 1.0f);
    auto angle = Value() * 2 * Mathf::PI;
    auto radius = std::sqrt(1 - z * z);
    return {radius * std::cos(angle), radius * std::sin(angle), z};
}

Vector2 InsideUnitCircle() {
    auto angle = Value() * 2 * Mathf::PI;
    auto radius = std::sqrt(Value());   // uniform by area
    return {radius * std::cos(angle), radius * std::sin(angle)};
}

Vector3 InsideBounds(const Bounds& bounds) { return bounds.Min() + Vector3::Scale(bounds.Size(), {Value(), Value(), Value()}); }

Quaternion Rotation() {
    // Two circles whose squared radii add up to 1 cover the sphere of unit quaternions evenly.
    auto share = Value();
    auto firstAngle = Value() * 2 * Mathf::PI;
    auto secondAngle = Value() * 2 * Mathf::PI;
    auto first = std::sqrt(1 - share);
    auto second = std::sqrt(share);
    return {first * std::sin(firstAngle), first * std::cos(firstAngle), second * std::sin(secondAngle), second * std::cos(secondAngle)};
}

}
