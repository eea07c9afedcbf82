/*
 * Supplies the side-view answers that the base gill generator asks for through its virtual
 * methods. A drawn point serves directly as x and y, both on the body surface and in the search
 * along the hole's border.
 */
#include "genome/body/generators/SideGillGenerator.h"
#include "genome/body/BodySurface.h"

namespace game {

SideGillGenerator::SideGillGenerator(const PartContext& context, const SideGills& gills)
    : GillGenerator(context, gills, gills.ResolveCovers()) {}

float SideGillGenerator::LevelOf(const Vector2& drawn) const { return Surface().LevelAtPoint(drawn); }

MeshVertex SideGillGenerator::VertexOf(const Vector2& drawn) const { return Surface().VertexAt(drawn); }

int SideGillGenerator::LoopVertexOf(const Vector2& drawn) const { return boundaryLoop->NearestIdXY(drawn); }

std::vector<int> SideGillGenerator::LoopBetween(const Vector2& from, const Vector2& to, LoopDirection direction) const {
    return boundaryLoop->SpanBetweenXY(from, to, direction);
}

MeshVertex SideGillGenerator::PocketBottom(const Vector3& middle) const {
    auto bottom = Surface().VertexAt(middle.x, middle.y);
    // The mid-plane is at z 0, so a surface point at z -8 puts the bottom at -2.
    bottom.position.z *= 0.25f;
    return bottom;
}

}
