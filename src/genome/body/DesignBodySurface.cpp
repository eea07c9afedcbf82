/*
 * Turns places on the body into mesh vertices and back into levels, where level 0 is the back line
 * and 1 the belly line. For vertices, a `BodySlice` collects what holds for one x, namely the
 * blended section, the flank, the half width and the skin mapping, and then places each level on
 * it. The reverse queries start from a point of the side view or from a depth, and ask the same
 * cross-section for its parameter.
 */
#include "genome/body/DesignBodySurface.h"
#include "base/Numbers.h"
#include "genome/FishDesign.h"
#include "genome/body/BodySurfaceMapping.h"

namespace game {

using engine::Vector2;
using engine::Vector3;
using engine::Mathf::Approximately;

namespace {

bool IsOnOutline(float level) { return Approximately(level, 0) || Approximately(level, 1); }

std::optional<float> HalfWidthAt(const FishDesign& design, float x) {
    auto point = BodySurfaceMapping::TopPointAt(design, x);
    if (!point) return std::nullopt;
    return point->y;
}

/// The back line and the belly line at one x.
struct Flank {
    HeightRange heights;
    /// The x that each line gives a normal: negative where the body grows towards the tail.
    float backLean = 0;
    float bellyLean = 0;
};

// Uses the first two parameters at which the outline crosses x. With fewer than two, the heights
// are a default range and both leans come from the outline's start.
Flank FlankAt(const Outline2D& side, float x) {
    auto parameters = side.ParametersAtX(x);
    bool isCrossed = parameters.size() >= 2;
    // Two crossings of one segment come in any order.
    float first = isCrossed ? std::min(parameters[0], parameters[1]) : 0;
    float second = isCrossed ? std::max(parameters[0], parameters[1]) : 0;
    auto heights = isCrossed ? HeightRange{side.YAt(second), side.YAt(first)} : HeightRange();

    // An outline that runs along the belly first, and then along the back, has these leans as the y of its tangents.
    float firstLean = side.TangentAt(first).Normalized().y;
    float secondLean = side.TangentAt(second).Normalized().y;
    if (heights.low <= heights.high) return {.heights = heights, .backLean = secondLean, .bellyLean = firstLean};
    // An outline drawn the other way round meets the back first. Its heights come out swapped and
    // its tangents point backwards, so the lines trade places and both leans change sign.
    return {.heights = {heights.high, heights.low}, .backLean = -firstLean, .bellyLean = -secondLean};
}

/// What all vertices at one x have in common.
class BodySlice {
public:
    BodySlice(const FishDesign& design, float x)
        : design_(design), x_(x), section_(BodySurfaceMapping::CrossSectionAt(design, x)), flank_(FlankAt(design.sideOutline, x)) {
        auto topPoint = BodySurfaceMapping::TopPointAt(design, x);
        if (topPoint) halfWidth_ = topPoint->y;
        // Without a body slot there is no mapping, and the vertices keep their default texture
        // coordinates.
        if (design.bodySlot) mapping_.emplace(design, x, section_, topPoint);
    }

    MeshVertex VertexAtLevel(float level) const {
        level = engine::Mathf::Clamp01(level);
        auto onSection = section_.NormalizedPointAt(level);
        // The section's y is a fraction of the flank: 0.25 on heights from 20 to 60 gives 30.
        float y = flank_.heights.low + flank_.heights.Length() * onSection.y;
        // An exact 0 holds the back and belly lines on the mid-plane, whatever x the section has
        // at its ends. Elsewhere the flank lies at negative z.
        float z = IsOnOutline(level) ? 0 : onSection.x * -halfWidth_;

        MeshVertex vertex;
        vertex.position = {x_, y, z};
        vertex.normal = NormalAtLevel(level);
        if (mapping_) {
            vertex.uv = design_.bodySlot->MapUv(mapping_->Map(y, z));
            vertex.uv2 = design_.ToNormalized({x_, y});
        }
        return vertex;
    }

private:
    Vector3 NormalAtLevel(float level) const {
        // Both end rings take one fixed normal for all levels, so neither the leans nor the
        // section's tangent count there.
        if (ApproxEqual(x_, 0.0f)) return Vector3::left;
        if (ApproxEqual(x_, 100.0f)) return Vector3::back;
        float lean = engine::Mathf::LerpUnclamped(flank_.backLean, flank_.bellyLean, level);
        if (Approximately(level, 0)) return Vector3(lean, 1, 0).Normalized();
        if (Approximately(level, 1)) return Vector3(lean, -1, 0).Normalized();
        // The normal is the section's tangent given a quarter turn. Where the section runs
        // straight down, the tangent (0, 1) gives y = 0 and z = -1, which points out of the flank.
        auto around = section_.TangentAt(level).Normalized();
        return Vector3(lean, around.x, -around.y).Normalized();
    }

    const FishDesign& design_;
    float x_;
    BlendedOutlinePair section_;
    float halfWidth_ = 0;
    Flank flank_;
    std::optional<RingMapping> mapping_;
};

}

MeshVertex DesignBodySurface::VertexAtLevel(float x, float level) const { return BodySlice(Design(), x).VertexAtLevel(level); }

std::vector<MeshVertex> DesignBodySurface::VerticesAtLevels(float x, std::span<const float> levels) const {
    // Returning before the slice is built means that an empty request does not throw, even for a
    // design without section outlines.
    if (levels.empty()) return {};
    BodySlice slice(Design(), x);
    std::vector<MeshVertex> vertices;
    vertices.reserve(levels.size());
    for (float level : levels) vertices.push_back(slice.VertexAtLevel(level));
    return vertices;
}

float DesignBodySurface::LevelAtPoint(const Vector2& point) const {
    auto& side = Design().sideOutline;
    if (point.x < side.Min().x || point.x > side.Max().x) return 0.5f;
    if (point.y < side.Min().y) return 0;
    if (point.y > side.Max().y) return 1;

    // Cases settled from here up to the last line need no cross-section, so they also work for a
    // design without section outlines.
    auto flank = ShapeUtil::GetOutermostCrossings(side, point.x).value_or(HeightRange());
    if (ApproxEqual(flank.low, point.y)) return 0;
    if (ApproxEqual(flank.high, point.y)) return 1;
    // A flank without height would divide by zero below, so the point counts as back or belly by
    // its side.
    if (flank.Length() == 0) return point.y < flank.low ? 0 : 1;
    return BodySurfaceMapping::CrossSectionAt(Design(), point.x).ParameterAt((point.y - flank.low) / flank.Length() * 100);
}

float DesignBodySurface::LevelAt(float x, float z, LevelChoice choice) const {
    auto& design = Design();
    if (x < design.sideOutline.Min().x || x > design.sideOutline.Max().x) return NoLevel;
    // The modelled flank has negative z, so a positive z has no level.
    float distance = -z;
    if (distance < 0 || distance > design.topOutline.Max().y) return NoLevel;

    auto halfWidth = HalfWidthAt(design, x);
    if (halfWidth == 0.0f && distance > 0) return NoLevel;
    // Stays 1, the widest place, when the top outline has no point at x. A half width of 20 and a
    // z of -5 give 0.25. On the mid-plane the fraction is 0 without a division, which covers a
    // half width of 0.
    float fraction = 1;
    if (halfWidth) fraction = distance > 0 ? distance / *halfWidth : 0;
    auto levels = BodySurfaceMapping::CrossSectionAt(design, x).ParametersAt(fraction);
    if (levels.empty()) return NoLevel;
    // The section can reach one width both above and below its widest place, hence the choice.
    return choice == LevelChoice::Lowest ? std::ranges::min(levels) : std::ranges::max(levels);
}

float DesignBodySurface::HalfWidthScaled(float x, float level, const Vector2& scale) const {
    return IsOnOutline(level) ? 0 : scale.x * -HalfWidthAt(Design(), x).value_or(0);
}

}
