/*
 * Measures a design by the extents of its outlines, and derives from them the texture mapping, the
 * skin's measures, a volume estimate and the boxes around the fish. The helpers start from the
 * body with its appendages, then add the soft fins either flat, for the side view, or with room to
 * sway, for the bounding box. `ComputeBounds` keeps its first result and the normalizing methods
 * go through it, while `GetSideRect` and `GetBoundingBox` measure afresh on each call.
 */
#include "core/values/VectorMath.h"
#include "genome/FishDesign.h"

namespace game {

using engine::Bounds;
using engine::Rect;
using engine::Vector2;
using engine::Vector3;

namespace {

/// Corners that grow to hold what they are given.
struct Extent {
    // The corners start out inverted, so that the first `Include` replaces both. Until then `Size`
    // means nothing.
    Vector3 min = Vector3::one * std::numeric_limits<float>::max();
    Vector3 max = Vector3::one * std::numeric_limits<float>::lowest();

    void Include(const Vector3& low, const Vector3& high) {
        min = Vector3::Min(min, low);
        max = Vector3::Max(max, high);
    }
    Vector3 Size() const { return max - min; }
    /// In the mid-plane, with y upwards.
    Vector3 PlacedCentre(float scale, float offsetX) const {
        return {((min.x + max.x) / 2 + offsetX) * scale, -(min.y + max.y) / 2 * scale, 0};
    }
};

/// The described half of the body with the spines of its appendages.
Extent BodyExtent(const FishDesign& design) {
    Extent extent{{0, design.sideOutline.Min().y, -design.topOutline.GetSize().y}, {100, design.sideOutline.Max().y, 0}};
    for (const auto& appendage : design.appendages) extent.Include(appendage.spine.path.Min(), appendage.spine.path.Max());
    return extent;
}

Extent SideViewExtent(const FishDesign& design) {
    auto extent = BodyExtent(design);
    for (const auto& part : design.parts) extent.Include(Vector3(part.outline.Min()), Vector3(part.outline.Max()));
    return extent;
}

/// The room that the soft fins take as they sway.
Extent FinExtent(const FishDesign& design) {
    Extent extent;
    for (const auto& part : design.parts) {
        auto size = part.outline.GetSize();
        // The margin is 15 percent on each side, so a fin 20 long takes 26. Its depth is its
        // larger dimension, as if it were turned fully sideways.
        auto low = part.outline.Min() - size * 0.15f;
        auto high = part.outline.Max() + size * 0.15f;
        extent.Include({low.x, low.y, -std::max(size.x, size.y)}, {high.x, high.y, 0});
    }
    auto unit = design.sideOutline.GetSize().y * 0.01f;
    for (const auto& part : design.pectoralParts) {
        // Pectoral outlines are in percent of the body's height. At a height of 40, an outline 50
        // wide reaches 50 * 0.4 = 20; with `crossX` at 30 it takes x from 0 to 50, because the
        // range is stretched to include 0.
        auto reach = part.outline.GetSize().x * unit;
        extent.Include({std::min(part.crossX - reach, 0.0f), part.outline.Min().y * unit, -part.outline.Max().x * unit},
                       {std::max(part.crossX + reach, 0.0f), part.outline.Max().y * unit, 0});
    }
    return extent;
}

float TallestSpine(const FishDesign& design, AppendageKind kind) {
    float tallest = 0;
    for (const auto& appendage : design.appendages)
        if (appendage.kind == kind) tallest = std::max(tallest, appendage.spine.path.GetSize().y);
    return tallest;
}

float Ratio(float part, float whole) { return whole > 0 ? part / whole : 0; }

}

const Rect& FishDesign::ComputeBounds() const {
    if (!bounds_) {
        auto extent = SideViewExtent(*this);
        bounds_ = Rect{extent.min.x, extent.min.y, extent.Size().x, extent.Size().y};
    }
    return *bounds_;
}

Vector2 FishDesign::ToNormalized(const Vector2& point) const {
    const auto& bounds = ComputeBounds();
    // With bounds that start at x = -10 and are 120 wide, x = 50 gives 0.5. An extent without
    // width gives 0, and one without height gives 1.
    return {Ratio(point.x - bounds.x, bounds.width), 1 - Ratio(point.y - bounds.y, bounds.height)};
}

Vector2 FishDesign::ToNormalizedScaled(const Vector2& point, float scale, const Vector2& offset) const {
    return ToNormalized((scale == 0 ? Vector2::zero : point / scale) - offset);
}

float FishDesign::GetAspect() const { return Ratio(ComputeBounds().width, ComputeBounds().height); }

void FishDesign::ComputeShapeMeasures() {
    auto halfWidth = topOutline.GetSize().y;
    shapeMeasures.height = SectionArcEstimate(halfWidth, sideOutline.GetSize().y);
    shapeMeasures.heightWithFins = GetShapeHeightSum() + shapeMeasures.height;
    shapeMeasures.length = IsWiderThanTall() ? 100 : SectionArcEstimate(halfWidth, 100);
    // Must come before `GetCaudalLength`, which reads the second edge path.
    for (auto& appendage : appendages)
        if (appendage.IsCutting()) appendage.UpdateEdgePaths();
    shapeMeasures.lengthWithTail = GetCaudalLength() + shapeMeasures.length;
}

float FishDesign::GetShapeHeightSum() const {
    return TallestSpine(*this, AppendageKind::Anal) + TallestSpine(*this, AppendageKind::Dorsal);
}

float FishDesign::GetCaudalLength() const {
    auto caudal = FindShapeOfKind(AppendageKind::Caudal);
    // A spine that starts at x = 98 and a second edge that reaches 130 give 130 - 98 + 10 = 42.
    return caudal ? caudal->secondEdgePath.path.Max().x - caudal->spine.path.Min().x + 10 : 0;
}

float FishDesign::EstimateBodyVolume(float size) const {
    // The 0.02 turns percent into a fraction and doubles the half width. Height 40, half width 10
    // and size 10 give 40 * 2 * 0.33 = 26.4.
    return (sideOutline.GetSize().y * 0.01f * size * size) * (topOutline.GetSize().y * 0.02f * size) * 0.33f;
}

bool FishDesign::IsWiderThanTall() const { return topOutline.GetSize().y > sideOutline.GetSize().y; }

float FishDesign::GetHeightRatio() const { return sideOutline.GetSize().y / 100; }

float FishDesign::ComputeBandOffset() const {
    auto atHead = sideOutline.CrossingsAtX(headEnd);
    // Just short of x = 100, where the outline has its two ends.
    auto atTail = sideOutline.CrossingsAtX(99.9f);
    if (atHead.size() != 2 || atTail.size() != 2) return 0;
    // Takes the band of y that the body covers at both places, and negates the y a quarter of the
    // way into it. With -20 to 20 at the head and -5 to 7 at the tail, the result is 5 - 3 = 2.
    auto low = std::max(std::min(atHead[0].y, atHead[1].y), std::min(atTail[0].y, atTail[1].y));
    auto high = std::min(std::max(atHead[0].y, atHead[1].y), std::max(atTail[0].y, atTail[1].y));
    return -low - (high - low) * 0.25f;
}

Rect FishDesign::GetSideRect() const {
    auto extent = SideViewExtent(*this);
    return {extent.min.x, -extent.max.y - ComputeBandOffset(), extent.Size().x, extent.Size().y};
}

Bounds FishDesign::GetBoundingBox(float scale, const Vector3& offset) const {
    auto body = BodyExtent(*this);
    auto size = body.Size() * scale;
    auto bendRoom = 1.5f * size.x;
    Bounds box{body.PlacedCentre(scale, offset.x), Vector3(size.x, std::max(size.y, bendRoom), std::max(2 * size.z, bendRoom)) / 2};
    // Without fins `FinExtent` would stay inverted and spoil the box.
    if (!HasParts()) return box;

    auto fins = FinExtent(*this);
    box.Encapsulate(Bounds{fins.PlacedCentre(scale, offset.x), Vector3::Scale(fins.Size(), {1, 1, 2.2f}) * scale / 2});
    return box;
}

}
