/*
 * Builds a spline by adding one control point before and one after the given points, then
 * evaluates it section by section. Each section uses four neighbouring control points and runs
 * between the middle two.
 */
#include "motion/TweenSplinePath.h"
#include "base/Errors.h"

namespace game {

using engine::Vector3;

TweenSplinePath::TweenSplinePath(std::vector<Vector3> controlPoints) : points_(std::move(controlPoints)) {
    if (points_.size() < 4) throw ArgumentError("A spline needs at least four control points.");
}

TweenSplinePath TweenSplinePath::Through(std::span<const Vector3> points) {
    if (points.size() < 2) throw ArgumentError("A path needs at least two points.");
    auto first = points.front(), second = points[1], lastButOne = points[points.size() - 2], last = points.back();
    auto isClosed = Vector3::Approximately(first, last);

    // An open path mirrors its neighbour: from 0 to 1 on an axis, the added point is -1. A closed
    // path borrows the point from across the joint, so that direction and speed agree there.
    std::vector<Vector3> controlPoints{isClosed ? lastButOne : first + (first - second)};
    controlPoints.insert(controlPoints.end(), points.begin(), points.end());
    controlPoints.push_back(isClosed ? second : last + (last - lastButOne));
    return TweenSplinePath(std::move(controlPoints));
}

Vector3 TweenSplinePath::GetPoint(float t) const {
    auto sections = int(points_.size()) - 3;
    if (t == 1) return points_[sections + 1];   // the polynomial would miss it by its rounding

    // With five control points there are two sections, and t = 0.5 gives section 1 with u = 0, the
    // middle point. For t = 1.25 the clamp keeps section 1 and u grows to 1.5, which continues the
    // curve.
    auto section = std::clamp(engine::Mathf::FloorToInt(t * sections), 0, sections - 1);
    auto u = t * sections - section;
    auto a = points_[section], b = points_[section + 1], c = points_[section + 2], d = points_[section + 3];
    return 0.5f * ((-a + 3 * b - 3 * c + d) * (u * u * u) + (2 * a - 5 * b + 4 * c - d) * (u * u) + (c - a) * u + 2 * b);
}

std::vector<Vector3> TweenSplinePath::Sample() const {
    auto steps = 20 * (int(points_.size()) - 2);
    std::vector<Vector3> samples;
    // The last step divides to exactly 1 and so yields the exact end point.
    for (int step = 0; step <= steps; ++step) samples.push_back(GetPoint(float(step) / steps));
    return samples;
}

}
