/*
 * Derives the curves and rays that tie a mouth to the body. A hinged mouth casts five rays from
 * its corner at the side outline and reports whether all of them hit. A sliding mouth instead
 * shifts copies of its mouth line along x. Both read the mouth line's points, so a change to it
 * calls for deriving them again.
 */
#include "genome/anatomy/Mouth.h"
#include "core/values/VectorMath.h"
#include "genome/anatomy/RequiredCurve.h"

namespace game {

using engine::Vector2;

namespace {

MouthRay CastRay(const Vector2& hinge, float heading, const Outline2D& sideOutline) {
    auto far = hinge + AngleDirection(heading) * 100;
    auto crossings = sideOutline.LineCrossings(hinge, far);
    // A miss still yields a usable segment, 100 units long, so callers must test `hits` and not
    // the length.
    if (crossings.empty()) return {.heading = heading, .far = far, .segment = {hinge, far}};
    return {.heading = heading, .far = far, .segment = {hinge, crossings.front()}, .crossing = crossings.front(), .hits = true};
}

Outline2D OffsetCopy(const Outline2D& outline, float shift) {
    auto points = outline.points;
    // The last point stays put, so that each copy still ends in the mouth's corner. Writing `i + 1
    // <` also keeps an empty list from wrapping below zero.
    for (std::size_t i = 0; i + 1 < points.size(); ++i) points[i].x += shift;
    return Outline2D(std::move(points));
}

}

void MouthShape::RebuildOutlines() {
    RebuildRequired(outline, "mouth line");
    RebuildRequired(upperLipProfile, "profile of the upper lip");
    RebuildRequired(lowerLipProfile, "profile of the lower lip");
}

bool HingedMouth::FitToBody(const Outline2D& sideOutline) {
    auto hinge = Tip();
    auto heading = DirectionAngle(hinge, outline.FirstPoint());
    auto castAt = [&](float degrees) { return CastRay(hinge, WrapAngle(heading + degrees * engine::Mathf::Deg2Rad), sideOutline); };
    centreRay = castAt(0);
    upperLipRay = castAt(upperLipSpread);
    // Lower spreads are subtracted from the heading and upper ones added, so positive angles open
    // the fan to both sides.
    lowerLipRay = castAt(-lowerLipSpread);
    upperJawRay = castAt(upperJawSpread);
    lowerJawRay = castAt(-lowerJawSpread);
    return MeetsBody();
}

bool HingedMouth::MeetsBody() const {
    return centreRay.hits && upperLipRay.hits && lowerLipRay.hits && upperJawRay.hits && lowerJawRay.hits;
}

std::array<std::pair<const MouthRay&, const char*>, 5> HingedMouth::NamedRays() const {
    return {{{upperJawRay, "upper jaw"},
             {upperLipRay, "upper lip"},
             {centreRay, "mouth line"},
             {lowerLipRay, "lower lip"},
             {lowerJawRay, "lower jaw"}}};
}

void SlidingMouth::DeriveOutlines() {
    // Smaller x lies towards the snout: with widths of 2, a point at x = 10 gives 8 for the upper
    // lip and 12 for the lower.
    upperLipEdge = OffsetCopy(outline, -upperLipWidth);
    upperJawEdge = OffsetCopy(outline, -upperJawWidth);
    lowerLipEdge = OffsetCopy(outline, lowerLipWidth);
    lowerJawEdge = OffsetCopy(outline, lowerJawWidth);
}

}
