/*
 * Evaluates and scales a path; flattening changes just the returned point, not the path.
 */
#include "geometry/PathHolder.h"

namespace game {

engine::Vector3 PathHolder::PointAt(float t, PathDepth depth) const {
    auto point = path.PointAt(t);
    if (depth == PathDepth::Flatten) point.z = 0;
    return point;
}

void PathHolder::Transform(const engine::Vector3& offset, float scale, PathPivot pivot) {
    // `auto` makes a copy, so the pivot holds still while the loop overwrites the points.
    auto centre = pivot == PathPivot::MinXPoint ? path.MinXPoint() : path.FirstPoint();
    for (auto& point : path.points) point = (point - centre) * scale + centre + offset;
}

}
