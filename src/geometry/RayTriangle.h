#pragma once
#include "engine/math/Shapes.h"

namespace game {

/// Returns the distance at which the ray meets the triangle, from either side. A ray that is parallel to it or starts on it misses.
inline std::optional<float> IntersectTriangle(const engine::Ray& ray, const engine::Vector3& a, const engine::Vector3& b,
                                              const engine::Vector3& c) {
    using engine::Vector3;
    constexpr float Epsilon = 1e-7f;
    auto toB = b - a;
    auto toC = c - a;
    auto acrossC = Vector3::Cross(ray.direction, toC);
    auto determinant = Vector3::Dot(toB, acrossC);
    if (std::abs(determinant) < Epsilon) return {};

    auto toOrigin = ray.origin - a;
    auto shareOfB = Vector3::Dot(toOrigin, acrossC) / determinant;
    if (shareOfB < 0 || shareOfB > 1) return {};
    auto acrossB = Vector3::Cross(toOrigin, toB);
    auto shareOfC = Vector3::Dot(ray.direction, acrossB) / determinant;
    if (shareOfC < 0 || shareOfB + shareOfC > 1) return {};
    auto distance = Vector3::Dot(toC, acrossB) / determinant;
    return distance > Epsilon ? std::optional(distance) : std::nullopt;
}

}
