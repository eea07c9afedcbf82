/*
 * Maps points of a design's body to skin coordinates. `MapPoint` has `CrossSectionAt` pick the
 * pair of section outlines around x through `FindSectionBracket`, then hands that pair to a
 * `RingMapping`. The constructor settles what depends on x alone: u, the half width, the flank
 * between back and belly, and the ring's share of the skin. `Map` and `DepthAt` then only read
 * that state, so one ring can serve many points.
 */
#include "genome/body/BodySurfaceMapping.h"
#include "core/values/VectorMath.h"
#include "genome/FishDesign.h"

namespace game {

using engine::Vector2;
using engine::Vector3;

namespace {

/// Returns how much of the way from `start` over `corner` to `end` lies before a point near it; 0.5 for a way without length.
float ShareOfWay(const Vector2& start, const Vector2& corner, const Vector2& end, const Vector2& point, bool isBeforeCorner) {
    float toCorner = Vector2::Distance(point, corner);
    float before = isBeforeCorner ? Vector2::Distance(start, point) : Vector2::Distance(start, corner) + toCorner;
    // The way is bent through the point itself, so a point beside the straight lines still gives a
    // share from 0 to 1.
    float whole = isBeforeCorner ? before + toCorner + Vector2::Distance(corner, end) : before + Vector2::Distance(point, end);
    return whole > 0 ? before / whole : 0.5f;
}

}

namespace BodySurfaceMapping {

std::optional<SectionBracket> FindSectionBracket(const FishDesign& design, float x) {
    auto& sections = design.sectionOutlines;
    if (sections.empty()) return std::nullopt;
    auto last = sections.size() - 1;
    if (last == 0 || x <= sections.front().position) return SectionBracket();
    if (x >= sections.back().position) return SectionBracket{.lower = last, .upper = last};

    // The search needs the positions in ascending order. With outlines at 0, 40 and 100, an x of
    // 55 stops at `upper` 2 and gives t = 15 / 60 = 0.25.
    std::size_t upper = 1;
    while (upper < last && x > sections[upper].position) ++upper;
    auto lower = upper - 1;
    float distance = sections[upper].position - sections[lower].position;
    // Two outlines at nearly the same position would make the division below blow up, so the later
    // one holds alone.
    if (engine::Mathf::Approximately(distance, 0)) return SectionBracket{.lower = upper, .upper = upper};
    return SectionBracket{.lower = lower, .upper = upper, .t = (x - sections[lower].position) / distance};
}

BlendedOutlinePair CrossSectionAt(const FishDesign& design, float x) {
    auto bracket = FindSectionBracket(design, x);
    if (!bracket) throw NullReferenceError("The design " + design.name + " has no section outline.");
    return {design.sectionOutlines[bracket->lower].outline, design.sectionOutlines[bracket->upper].outline, bracket->t};
}

std::optional<Vector2> TopPointAt(const FishDesign& design, float x) {
    auto crossings = design.topOutline.CrossingsAtX(x);
    if (crossings.empty()) return std::nullopt;
    return crossings.front();
}

float BodyU(const Vector2& topPoint, const FishDesign& design) {
    if (design.IsWiderThanTall()) return topPoint.x / 100;
    auto widest = design.topOutline.MaxYPoint();
    // A steep head gets more skin than its length in x. With the widest point at (36, 48) the two
    // lines measure 60 and 80, so u is 60 / 140, about 0.43, there.
    return ShareOfWay({0, 0}, widest, {100, 0}, topPoint, topPoint.x < widest.x);
}

float OutlineU(const Outline2D& outline, float x) {
    auto parameters = outline.ParametersAtX(x);
    return parameters.empty() ? x / 100 : 1 - parameters.front();
}

Vector2 MapPoint(const FishDesign& design, const Vector2& point) {
    RingMapping ring(design, point.x, CrossSectionAt(design, point.x));
    return ring.Map(point.y, ring.DepthAt(point.y));
}

Vector2 MapPoint(const FishDesign& design, const Vector3& point) {
    return RingMapping(design, point.x, CrossSectionAt(design, point.x)).Map(point.y, point.z);
}

}

RingMapping::RingMapping(const FishDesign& design, float x, const BlendedOutlinePair& section, const std::optional<Vector2>& topPoint)
    : section_(section),
      sideTop_(design.sideOutline.Min().y),
      sideHeight_(design.sideOutline.GetSize().y),
      widerThanTall_(design.IsWiderThanTall()) {
    u_ = engine::Mathf::Clamp01(topPoint ? BodySurfaceMapping::BodyU(*topPoint, design) : x / 100);
    // Without a top point the half width of 0 also makes `DepthAt` return 0.
    halfWidth_ = topPoint ? topPoint->y : 0;

    // The very ends of the outline have no two crossings.
    auto side = design.sideOutline.CrossingsAtX(engine::Mathf::Clamp(x, 0.0001f, 99.99999f));
    if (side.size() != 2) return;
    flank_ = HeightRange{std::min(side[0].y, side[1].y), std::max(side[0].y, side[1].y)};
    // The anchor's y is a percentage of the flank: 50 on a flank from 20 to 60 gives 40.
    widestY_ = section.BlendedAnchor().y * (flank_->Length() / 100) + flank_->low;
    float unrolled = SectionArcEstimate(halfWidth_, flank_->Length());
    share_ = unrolled < design.shapeMeasures.height ? unrolled / design.shapeMeasures.height : 1;
}

float RingMapping::DepthAt(float y) const {
    // An empty flank would divide by zero below.
    if (!flank_ || flank_->Length() == 0) return 0;
    float level = section_.ParameterAt((y - flank_->low) / (flank_->Length() / 100));
    return -section_.NormalizedPointAt(level).x * halfWidth_;
}

/// Returns the fraction of the flank between the back line and the point, measured along two straight lines.
float RingMapping::WayAround(float y, float z) const {
    return ShareOfWay({0, flank_->low}, {-halfWidth_, widestY_}, {0, flank_->high}, {z, y}, y < widestY_);
}

Vector2 RingMapping::Map(float y, float z) const {
    // Without a flank, v is the plain height within the whole side outline.
    if (!flank_) return {u_, (y - sideTop_) / sideHeight_};
    // Points clearly off the flank get a v below 0 or above 1. The tolerance keeps rounding errors
    // on the back and belly lines from landing here.
    if (y < flank_->low - 0.001f) return {u_, (y - flank_->low) / sideHeight_};
    if (y > flank_->high + 0.001f) return {u_, (y - flank_->high) / sideHeight_ + 1};

    // A tall body is centred on the skin. A flat one keeps its back and belly lines on the skin's edges, and splits at its rim.
    float around = WayAround(y, z);
    // With a share of 0.6, a tall body fills v from 0.2 to 0.8. On a flat one, 0.25 of the way
    // around gives 0.15 and 0.75 gives 0.85, which leaves the gap in the middle.
    if (!widerThanTall_) return {u_, (1 - share_) * 0.5f + around * share_};
    return {u_, y < widestY_ ? around * share_ : 1 - (1 - around) * share_};
}

}
