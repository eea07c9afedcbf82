/*
 * Gives the child a mouth that meets its own snout. Parents with the same kind of mouth are
 * blended field by field; otherwise the nearer parent's mouth is copied. The line of a hinged
 * mouth is then moved so that its corner keeps its relative height in the body and its front lies
 * on the child's edge, a step that a sliding mouth skips. Both end in FitMouth. The child's side
 * outline must be set first.
 */
#include "base/Numbers.h"
#include "genome/breeding/BodyPlaces.h"
#include "genome/breeding/Breeding.h"

namespace game {
namespace {

using engine::Vector2;

float CornerHeight(const FishDesign& design) { return RelativeHeightIn(design, design.GetMouthShape().Tip()); }

/// Moves the mouth's corner to that relative height of the child, and its front, in the same direction as before, onto the snout.
void FitMouthLine(Outline2D& line, const FishDesign& child, float relativeHeight) {
    auto oldFront = line.FirstPoint();
    auto oldCorner = line.LastPoint();
    auto span = oldFront - oldCorner;
    Vector2 corner(oldCorner.x, YAtRelativeHeight(child, oldCorner.x, relativeHeight));
    // Extends the old direction a hundredfold, so that even a short mouth reaches the edge.
    // Without a crossing the mouth keeps its old length.
    auto crossings = child.sideOutline.LineCrossings(corner, corner + 100 * span);
    auto front = crossings.empty() ? corner + span : crossings.front();

    auto carry = [](float value, float from, float length, float newFrom, float newTo) {
        // The share is the way from corner to front along one axis. With the corner at x 10 and
        // the front at 2, a point at 6 has share 0.5, and goes to 5 if the new front is at 0. An
        // axis without length has share 0, which gives the points the corner's value.
        auto share = length == 0 ? 0 : (value - from) / length;
        return newTo * share + newFrom * (1 - share);
    };
    for (auto& point : line.points)
        point = {carry(point.x, oldCorner.x, span.x, corner.x, front.x), carry(point.y, oldCorner.y, span.y, corner.y, front.y)};
    // Written exactly, so that rounding in the shares cannot leave the front beside the snout.
    line.points.front() = front;
    line.points.back() = corner;
    line.Rebuild();
}

void BlendShapes(MouthShape& mouth, const MouthShape& first, const MouthShape& second, const Breeding& breeding) {
    for (auto curve : {&MouthShape::outline, &MouthShape::upperLipProfile, &MouthShape::lowerLipProfile})
        mouth.*curve = breeding.Blend(first.*curve, second.*curve);
    mouth.shadingStrength = breeding.Blend(first.shadingStrength, second.shadingStrength);
}

HingedMouth BlendHingedMouths(const Breeding& breeding) {
    using M = HingedMouth;
    auto& first = std::get<M>(breeding.first.mouth);
    auto& second = std::get<M>(breeding.second.mouth);
    M mouth;
    // Rounded to one decimal, so 2.34 becomes 2.3. The stalk case below replaces the upper jaw's
    // spread: a lip spread of 2.5 and parent gaps of 3 and 1 give 3.5.
    for (auto spread : {&M::upperLipSpread, &M::lowerLipSpread, &M::upperJawSpread, &M::lowerJawSpread})
        mouth.*spread = float(RoundDecimals(breeding.Blend(first.*spread, second.*spread), 1));
    // An eye stalk needs the room above the mouth.
    if (breeding.first.HasEyeStalk() || breeding.second.HasEyeStalk())
        mouth.upperJawSpread =
            mouth.upperLipSpread + std::min(first.upperJawSpread - first.upperLipSpread, second.upperJawSpread - second.upperLipSpread);
    BlendFields(mouth, first, second, breeding.Factor(), &M::tipPull, &M::upperOpenAngle, &M::lowerOpenAngle, &M::restAngle, &M::openShift,
                &M::openScale);
    BlendShapes(mouth, first, second, breeding);
    FitMouthLine(mouth.outline, breeding.child, breeding.Blend(CornerHeight(breeding.first), CornerHeight(breeding.second)));
    return mouth;
}

SlidingMouth BlendSlidingMouths(const Breeding& breeding) {
    using M = SlidingMouth;
    auto& first = std::get<M>(breeding.first.mouth);
    auto& second = std::get<M>(breeding.second.mouth);
    M mouth;
    BlendFields(mouth, first, second, breeding.Factor(), &M::upperLipWidth, &M::lowerLipWidth, &M::upperJawWidth, &M::lowerJawWidth,
                &M::upperSlide, &M::lowerSlide, &M::lowerJawOffset);
    BlendShapes(mouth, first, second, breeding);
    return mouth;
}

}

void InheritMouth(const Breeding& breeding) {
    auto& [child, first, second, plan] = breeding;
    if (first.UseSlidingMouth() != second.UseSlidingMouth()) {
        auto& source = breeding.NearerParent();
        child.mouth = source.mouth;
        if (auto hinged = std::get_if<HingedMouth>(&child.mouth)) FitMouthLine(hinged->outline, child, CornerHeight(source));
    } else if (first.UseSlidingMouth()) {
        child.mouth = BlendSlidingMouths(breeding);
    } else {
        child.mouth = BlendHingedMouths(breeding);
    }
    child.FitMouth();
}

}
