/*
 * Takes the points into a frame once and keeps their x and y, so that each angle costs one pass
 * over flat points. A turn about z leaves the depth as it is.
 */
#include "geometry/fitting/Footprint.h"

namespace game {

using namespace engine;

Footprint::Footprint(const LocalFrame& frame, std::span<const Vector3> points) {
    points_.reserve(points.size());
    auto nearest = Mathf::Infinity, farthest = -Mathf::Infinity;
    for (auto& point : points) {
        auto local = frame.worldToLocal.MultiplyPoint3x4(point);
        points_.push_back(Vector2(local));
        nearest = std::min(nearest, local.z);
        farthest = std::max(farthest, local.z);
    }
    if (!points.empty()) depth_ = farthest - nearest;
}

float Footprint::AreaAt(float angle) const {
    if (points_.empty()) return 0;
    const auto cosine = std::cos(angle * Mathf::Deg2Rad);
    const auto sine = std::sin(angle * Mathf::Deg2Rad);
    Vector2 min(Mathf::Infinity, Mathf::Infinity);
    auto max = -min;
    for (auto& point : points_) {
        // Turns the point back by the angle, which is how the turned frame sees it: at 90 degrees
        // (1, 0) becomes (0, -1).
        Vector2 turned(point.x * cosine + point.y * sine, point.y * cosine - point.x * sine);
        min = Vector2::Min(min, turned);
        max = Vector2::Max(max, turned);
    }
    return (max.x - min.x) * (max.y - min.y);
}

Footprint::Turn Footprint::FindSmallest(float from, float to, int count) const {
    Turn best{from, AreaAt(from)};
    // Angle `from` is already in `best`, so a count of 1 never divides by zero.
    for (int i = 1; i < count; ++i) {
        auto angle = Mathf::Lerp(from, to, float(i) / float(count - 1));
        if (auto area = AreaAt(angle); area < best.area) best = {angle, area};
    }
    return best;
}

}
