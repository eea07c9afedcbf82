#pragma once
#include "engine/math/Vector.h"
#include <span>
#include <vector>

namespace game {

/// A smooth curve: uniform Catmull-Rom sections through all of its control points but the first and the last.
class TweenSplinePath {
public:
    /// Throws `ArgumentError` for fewer than four control points.
    explicit TweenSplinePath(std::vector<engine::Vector3> controlPoints);
    /// The curve through two or more points. It is smooth at its joint too if the last point is the first.
    static TweenSplinePath Through(std::span<const engine::Vector3> points);

    const std::vector<engine::Vector3>& ControlPoints() const { return points_; }
    /// 0 is the start and 1 the end; beyond them the outer sections continue.
    engine::Vector3 GetPoint(float t) const;
    /// Returns points from the start to the end, twenty steps for each point that the curve passes.
    std::vector<engine::Vector3> Sample() const;

private:
    std::vector<engine::Vector3> points_;
};

}
