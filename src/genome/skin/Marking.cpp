/*
 * Creates, measures, tests and moves markings, whose shape is a band, an outline or a quad.
 * `RemapThrough` and `Scale` differ only in the function they pass to `MovePoints`, which leaves
 * bands alone.
 */
#include "genome/skin/Marking.h"
#include "base/EnumName.h"
#include "core/values/VectorMath.h"
#include "genome/skin/DesignMapping.h"
#include "genome/skin/MarkingPattern.h"
#include "rendering/baking/MaterialLibrary.h"

namespace game {

static_assert(MarkingChannelCount == EnumCount<MarkingChannel>, "MarkingChannelCount in SkinCodes.h doesn't name the last enumerator.");

using namespace engine;

namespace {

/// Replaces each point that shapes the marking. A band has none: it follows its fin.
void MovePoints(Marking& marking, const auto& move) {
    if (marking.bandShape) return;
    if (marking.outline) {
        for (auto& point : marking.outline->points) point = move(point);
        marking.outline->Rebuild();
    } else {
        for (auto& corner : marking.quad) corner = move(corner);
    }
}

bool TriangleContains(const Vector2& point, const Vector2& a, const Vector2& b, const Vector2& c) {
    // Three points on one line are left of each other in neither order. Without this test, a
    // collapsed quad could seem to contain points.
    auto hasArea = IsLeftOf(a, b, c) || IsLeftOf(b, a, c);
    return hasArea && PointInTriangle(point, a, b, c);
}

}

bool TintSettings::HasAdjust() const {
    return !std::ranges::all_of(std::array{adjust.x, adjust.y, adjust.z, adjust.w},
                                [](float value) { return Mathf::Approximately(value, 0); });
}

const MaterialEntry* MarkingLayer::GetEntry() const { return MaterialLibrary::Instance()->FindEntry(entryId); }

Marking Marking::Create(MarkingSet& set, MarkingChannel channel, MarkingGroup group) {
    Marking marking{.group = group};
    if (auto index = std::size_t(channel); index < MarkingChannelCount)
        marking.layers[index] = {
            .entryId = MaterialLibrary::FirstWellKnownId(), .drawIndex = set.layerCounts[index]++, .styleId = WhiteStyle};
    return marking;
}

bool Marking::HasSeveralLayers() const { return std::ranges::count_if(layers, &MarkingLayer::IsDrawn) > 1; }

bool Marking::ContainsPoint(const Vector2& point) const {
    if (bandShape) return false;
    if (outline) {
        auto margin = Vector2::one * strokeWidthMax;
        return PointInRect(outline->Min() - margin, outline->Max() + margin, point);
    }
    // The quad is split along the diagonal from corner 0 to corner 2.
    return TriangleContains(point, quad[0], quad[1], quad[2]) || TriangleContains(point, quad[0], quad[2], quad[3]);
}

bool Marking::ContainsAny(std::span<const Vector2> points) const {
    return std::ranges::any_of(points, [this](const Vector2& point) { return ContainsPoint(point); });
}

float Marking::GetArea() const {
    if (bandShape) return bandShape->frameSize.x * bandShape->frameSize.y;
    if (outline) return (outline->GetSize().x + strokeWidthMax) * (outline->GetSize().y + strokeWidthMax);
    auto first = quad[2] - quad[0];
    auto second = quad[3] - quad[1];
    // Half the cross product of the diagonals. The default quad has diagonals (10, 10) and (-10,
    // 10), which gives 0.5 * (100 + 100) = 100.
    return 0.5f * (first.x * second.y - first.y * second.x);
}

void Marking::SetGroupAndCollapse(MarkingGroup newGroup) {
    group = newGroup;
    if (IsQuad()) quad = {};
}

void Marking::BlendToward(const Marking& other, float t) {
    // Layers can't be mixed, so they switch as a whole; at exactly 0.5 the marking keeps its own.
    if (t > 0.5f) layers = other.layers;
    for (std::size_t i = 0; i < quad.size(); ++i) quad[i] = Vector2::Lerp(quad[i], other.quad[i], t);
}

bool Marking::RemapThrough(const DesignMapping& mapping) {
    MovePoints(*this, [&](const Vector2& point) { return mapping.MapPoint(point); });
    // The diagonals of a convex quad cross. When they no longer do after the mapping, the quad has
    // folded, and `DesignMapping::Carry` collapses it. Bands and outlines pass without this test.
    return !IsQuad() || SegmentsIntersect(quad[0], quad[2], quad[1], quad[3]);
}

void Marking::Scale(const Vector2& factor) {
    MovePoints(*this, [&](const Vector2& point) { return Vector2::Scale(point, factor); });
}

Vector3 Marking::OrientUvByCode(const Vector3& uvw, TextureOrientation code) {
    switch (code) {
        case TextureOrientation::FlippedU: return {1 - uvw.x, uvw.y, uvw.z};
        case TextureOrientation::FlippedV: return {uvw.x, 1 - uvw.y, uvw.z};
        // A quarter turn takes (0.2, 0.3) to (0.7, 0.2), and three quarters take that back to
        // (0.2, 0.3). The third component passes through unchanged.
        case TextureOrientation::QuarterTurn: return {1 - uvw.y, uvw.x, uvw.z};
        case TextureOrientation::HalfTurn: return {1 - uvw.x, 1 - uvw.y, uvw.z};
        case TextureOrientation::ThreeQuarterTurn: return {uvw.y, 1 - uvw.x, uvw.z};
        default: return uvw;
    }
}

}
