#pragma once
#include "geometry/Outline2D.h"
#include <optional>

namespace game {

class FishDesign;

/// The smaller and the larger y of an outline at one x.
struct HeightRange {
    float low = 0;
    float high = 0;

    float Length() const { return high - low; }
    bool operator==(const HeightRange&) const = default;
};

/// The units of a place on the skin.
enum class SkinUnits {
    /// About 0 to 1.
    Normalized,
    /// Design units along the unrolled body.
    Absolute
};

namespace ShapeUtil {

/// Returns the range between the outline's first two crossings at x. One crossing is both ends; none gives the outline's extent.
HeightRange GetCrossingRange(const Outline2D& outline, float x);
/// Returns where the point lies in that range: 0 at `low` and 1 at `high`, not clamped; 0.5 when the range has no length.
float GetRelativeHeight(const Outline2D& outline, const engine::Vector2& point);
/// Returns the smallest and the largest y of all the outline's crossings at x, if it has any.
std::optional<HeightRange> GetOutermostCrossings(const Outline2D& outline, float x);
/// Returns the place on the skin of a point of the side view.
engine::Vector2 ScaleToPart(const FishDesign& design, const engine::Vector2& point, SkinUnits units = SkinUnits::Absolute);

}

}
