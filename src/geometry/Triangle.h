#pragma once
#include "engine/math/Vector.h"

namespace game {

inline float TriangleArea(const engine::Vector3& a, const engine::Vector3& b, const engine::Vector3& c) {
    return engine::Vector3::Cross(b - a, c - a).Magnitude() * 0.5f;
}

/// Blends the values at a triangle's corners, such as positions or colours. `u` and `v` lie in [0, 1]; a pair that adds up to more than
/// 1 is folded back, so that two even random draws give a point that is spread evenly over the triangle.
template <class Value> Value PointOnTriangle(const Value& a, const Value& b, const Value& c, float u, float v) {
    if (u + v > 1) {
        u = 1 - u;
        v = 1 - v;
    }
    return a + (b - a) * u + (c - a) * v;
}

}
