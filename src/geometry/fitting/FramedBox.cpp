/*
 * Takes the points into the frame and spans a box between their lowest and highest coordinates
 * there.
 */
#include "geometry/fitting/FramedBox.h"

namespace game {

using engine::Vector3;

std::optional<FramedBox> FramedBox::FitInFrame(const LocalFrame& frame, std::span<const Vector3> points) {
    if (points.empty()) return {};
    auto min = frame.worldToLocal.MultiplyPoint3x4(points[0]);
    // Starting from a real point gives a single point the size zero.
    auto max = min;
    for (auto& point : points.subspan(1)) {
        auto local = frame.worldToLocal.MultiplyPoint3x4(point);
        min = Vector3::Min(min, local);
        max = Vector3::Max(max, local);
    }
    auto centre = (min + max) / 2;
    return FramedBox{.frame = frame, .localCentre = centre, .worldCentre = frame.localToWorld.MultiplyPoint3x4(centre), .size = max - min};
}

}
