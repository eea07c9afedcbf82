#pragma once
#include "genome/body/ShapeUtil.h"
#include "geometry/BlendedOutlinePair.h"

namespace game {

class FishDesign;

/// The section outlines on either side of a place on the body, as indices of the design's list.
struct SectionBracket {
    std::size_t lower = 0;
    /// Equals `lower` where one outline holds alone.
    std::size_t upper = 0;
    /// 0 at `lower`, 1 at `upper`.
    float t = 0;

    bool operator==(const SectionBracket&) const = default;
};

/// Unrolls a design's body onto its skin: u runs from head to tail and v from back to belly, both about 0 to 1.
namespace BodySurfaceMapping {

/// Returns nothing for a design without section outlines.
std::optional<SectionBracket> FindSectionBracket(const FishDesign& design, float x);
/// The result points into the design. Throws `NullReferenceError` for a design without section outlines.
BlendedOutlinePair CrossSectionAt(const FishDesign& design, float x);

/// Returns where the top outline first reaches x.
std::optional<engine::Vector2> TopPointAt(const FishDesign& design, float x);
/// Returns the u of a point of the top outline.
float BodyU(const engine::Vector2& topPoint, const FishDesign& design);
/// Returns 1 less the parameter at which the outline first reaches x; x / 100 when it never does.
float OutlineU(const Outline2D& outline, float x);

/// Returns (u, v) of the place on the surface over a point of the side view.
engine::Vector2 MapPoint(const FishDesign& design, const engine::Vector2& point);
/// Returns (u, v) of a point with a depth of its own.
engine::Vector2 MapPoint(const FishDesign& design, const engine::Vector3& point);

}

/// `BodySurfaceMapping::MapPoint` for many points at one x.
class RingMapping {
public:
    RingMapping(const FishDesign& design, float x, const BlendedOutlinePair& section)
        : RingMapping(design, x, section, BodySurfaceMapping::TopPointAt(design, x)) {}
    /// For callers that know the top outline's point at x already.
    RingMapping(const FishDesign& design, float x, const BlendedOutlinePair& section, const std::optional<engine::Vector2>& topPoint);

    engine::Vector2 Map(float y, float z) const;
    /// Returns the z of the surface at that y.
    float DepthAt(float y) const;

private:
    float WayAround(float y, float z) const;

    BlendedOutlinePair section_;
    float u_ = 0;
    float halfWidth_ = 0;
    float sideTop_;
    float sideHeight_;
    bool widerThanTall_;
    /// Absent unless the side outline is crossed exactly twice.
    std::optional<HeightRange> flank_;
    float widestY_ = 0;
    /// The ring's unrolled length as a fraction of the skin's height.
    float share_ = 0;
};

}
