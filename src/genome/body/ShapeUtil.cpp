/*
 * Measures where an outline lies above and below an x, and maps points of the side view onto the
 * skin. Relative heights build on the crossing range, so they refer to the first two crossings
 * even where the outline has more.
 */
#include "genome/body/ShapeUtil.h"
#include "genome/FishDesign.h"
#include "genome/body/BodySurfaceMapping.h"

namespace game::ShapeUtil {

using engine::Vector2;

HeightRange GetCrossingRange(const Outline2D& outline, float x) {
    auto crossings = outline.CrossingsAtX(x);
    if (crossings.empty()) return {outline.Min().y, outline.Max().y};
    float first = crossings.front().y;
    float second = crossings.size() > 1 ? crossings[1].y : first;
    // The crossings may come in either order of y.
    return {std::min(first, second), std::max(first, second)};
}

float GetRelativeHeight(const Outline2D& outline, const Vector2& point) {
    auto range = GetCrossingRange(outline, point.x);
    // In a range from 2 to 6, a y of 3 gives 0.25. The test avoids dividing by zero.
    return engine::Mathf::Approximately(range.low, range.high) ? 0.5f : (point.y - range.low) / range.Length();
}

std::optional<HeightRange> GetOutermostCrossings(const Outline2D& outline, float x) {
    auto crossings = outline.CrossingsAtX(x);
    if (crossings.empty()) return std::nullopt;
    auto [low, high] = std::ranges::minmax(crossings, {}, &Vector2::y);
    return HeightRange{low.y, high.y};
}

Vector2 ScaleToPart(const FishDesign& design, const Vector2& point, SkinUnits units) {
    auto onSkin = BodySurfaceMapping::MapPoint(design, point);
    if (units == SkinUnits::Normalized) return onSkin;
    return Vector2::Scale(onSkin, {design.shapeMeasures.length, design.shapeMeasures.height});
}

}
