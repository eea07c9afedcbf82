#include "genome/species/CurveThrough.h"
#include <algorithm>

namespace game {

using engine::Vector2;

std::vector<Vector2> CurveThrough(std::span<const Vector2> points, CurveEnds ends) {
    if (points.empty()) return {};
    auto closed = ends == CurveEnds::Closed;
    auto count = int(points.size());
    auto at = [&](int index) { return points[std::size_t(closed ? (index + count) % count : std::clamp(index, 0, count - 1))]; };
    // The handles shrink where the way turns by more than a right angle, so that a narrow shape ends in a point.
    auto handleAt = [&](int index) {
        auto straightness = Vector2::Dot((at(index) - at(index - 1)).Normalized(), (at(index + 1) - at(index)).Normalized());
        return (at(index + 1) - at(index - 1)).Normalized() * std::clamp(1 + straightness, 0.05f, 1.0f);
    };
    std::vector curve{at(0)};
    for (int i = 0; i < (closed ? count : count - 1); ++i) {
        // Handles in proportion to their own segment keep a short one between long ones from looping.
        auto third = Vector2::Distance(at(i), at(i + 1)) / 3;
        curve.insert(curve.end(), {at(i) + handleAt(i) * third, at(i + 1) - handleAt(i + 1) * third, at(i + 1)});
    }
    return curve;
}

}
