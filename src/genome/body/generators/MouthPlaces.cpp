/*
 * Both places are read from the design's curves: a hinged mouth has its points stored, while a
 * sliding mouth's top-view points are carried onto the body.
 */
#include "genome/body/generators/MouthPlaces.h"
#include "genome/FishDesign.h"
#include "genome/body/BodySurface.h"

namespace game {

using engine::Vector2;

Vector2 GetJawPivot(const FishDesign& design) {
    auto corner = design.GetMouthShape().Tip();
    if (!design.UseSlidingMouth()) return corner;
    auto crossings = design.sideOutline.CrossingsAtX(corner.x);
    // The larger y is the belly side. Other than exactly two crossings, the corner's own y is
    // negated instead.
    return {corner.x, crossings.size() == 2 ? std::max(crossings[0].y, crossings[1].y) : -corner.y};
}

Vector2 GetLipCentre(const FishDesign& design, const BodySurface& surface) {
    if (auto hinged = std::get_if<HingedMouth>(&design.mouth)) return hinged->centreRay.crossing;
    auto start = design.GetMouthShape().outline.FirstPoint();
    return Vector2(surface.VertexAtLevel(start.x, surface.LevelAtPoint(start.x, -start.y)).position);
}

}
