#include "genome/species/CurveThrough.h"
#include <algorithm>

namespace game {

using engine::Vector2;

std::vector<Vector2> CurveThrough(std::span<const Vector2> points, CurveEnds ends) {
    if (points.empty()) return {};
    auto closed = ends == CurveEnds::Closed;
    auto count = int(points.size());
    auto at = [&](int index) { return points[std::size_t(closed ? (index + count) % count : std::clamp(index, 0, count - 1))]; };
    std::vector curve{at(0)};
    for (int i = 0; i < (closed ? count : count - 1); ++i) {
        // Handles in proportion to their own segment keep a short one between long ones from looping.
        auto handle = Vector2::Distance(at(i), at(i + 1)) / 3;
        curve.insert(curve.end(), {at(i) + (at(i + 1) - at(i - 1)).Normalized() * handle,
                                   at(i + 1) - (at(i + 2) - at(i)).Normalized() * handle, at(i + 1)});
    }
    return curve;
}

}
