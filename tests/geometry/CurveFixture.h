#pragma once
#include "geometry/Outline2D.h"
#include <gmock/gmock.h>

namespace game {
using engine::Vector2;
using engine::Vector3;

/// Matches a vector within a distance.
template <class V> auto CloseTo(const V& expected, float distance = 1e-4f) {
    return testing::Truly([=](const V& actual) { return V::Distance(actual, expected) <= distance; });
}

/// Returns a curve of straight segments through the joints, with evenly spaced handles.
template <class Curve = Outline2D, class V = Vector2> Curve Polyline(const std::vector<V>& joints) {
    std::vector<V> points{joints.front()};
    for (std::size_t i = 1; i < joints.size(); ++i) {
        auto third = (joints[i] - joints[i - 1]) / 3;
        points.insert(points.end(), {joints[i - 1] + third, joints[i] - third, joints[i]});
    }
    return Curve(points);
}

/// Returns a slender body that runs from the top of the tail over the nose, at the origin, to the bottom of the tail.
inline Outline2D SlenderBody() {
    // clang-format off
    return Outline2D({{100, 2},
                      {85, 3},  {60, 9},   {40, 9},
                      {20, 9},  {0, 5},    {0, 0},
                      {0, -4},  {10, -7},  {25, -8},
                      {35, -9}, {45, -9},  {55, -7},
                      {70, -4}, {80, -12}, {100, -3}});
    // clang-format on
}

}
