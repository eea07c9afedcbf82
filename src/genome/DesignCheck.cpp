/*
 * Decides whether a body can be made of a design, stopping at the first fault. The design is
 * rebuilt first, then the mouth and the eye are tested against the outlines, by finding where
 * these cross the x of a point.
 */
#include "genome/DesignCheck.h"
#include "genome/FishDesign.h"
#include <algorithm>

namespace game {

using engine::Vector2;

namespace {

bool InSideView(const FishDesign& design, const Vector2& point) {
    auto edges = design.sideOutline.CrossingsAtX(point.x);
    if (edges.empty()) return false;
    auto [back, belly] = std::ranges::minmax(edges, {}, &Vector2::y);
    // Here y grows from back to belly. Both comparisons are strict, so a point on the edge is
    // outside, as is any point where the outline is crossed only once.
    return back.y < point.y && point.y < belly.y;
}

bool InTopView(const FishDesign& design, const Vector2& point) {
    auto edges = design.topOutline.CrossingsAtX(point.x);
    // The top outline describes one half of the body, from the midline at y = 0, which counts as
    // inside.
    return !edges.empty() && point.y >= 0 && point.y < edges.front().y;
}

bool MouthFits(const FishDesign& design) {
    if (auto hinged = std::get_if<HingedMouth>(&design.mouth)) return hinged->MeetsBody() && InSideView(design, hinged->Tip());
    const auto& sliding = std::get<SlidingMouth>(design.mouth);
    return InTopView(design, sliding.Tip()) && InTopView(design, sliding.upperLipEdge.FirstPoint()) &&
           InTopView(design, sliding.lowerLipEdge.FirstPoint());
}

bool EyeFits(const FishDesign& design) {
    const auto& eye = design.eye;
    // Written as a negation so that a NaN radius fails too.
    if (!(eye.radius > 0)) return false;
    if (design.HasEyeStalk()) return true;
    // Tests four rim points: an eye at (10, 5) with radius 2 needs (10, 7), (10, 3), (12, 5) and
    // (8, 5) inside.
    auto rimIsInside = [&](const Vector2& direction) { return InSideView(design, Vector2(eye.x, eye.y) + direction * eye.radius); };
    return std::ranges::all_of(std::array{Vector2::up, -Vector2::up, Vector2::right, -Vector2::right}, rimIsInside);
}

}

std::optional<std::string> FindDesignFault(FishDesign& design) {
    if (design.sectionOutlines.empty()) return "It has no section outline.";
    try {
        design.Rebuild();
    } catch (const ProgrammingError& error) {
        // Only a ProgrammingError becomes a fault text; other exceptions reach the caller.
        return error.what();
    }
    if (!MouthFits(design)) return "Its mouth misses the body.";
    if (!EyeFits(design)) return "Its eye misses the body.";
    return {};
}

}
