/*
 * Supplies the steps in which gills on the underside differ from other gills: drawn points are
 * read as a top view, placed on the belly and looked up in the boundary loop by x and z. The
 * shared meshing stays in GillGenerator.
 */
#include "genome/body/generators/BellyGillGenerator.h"
#include "genome/FishDesign.h"
#include "genome/body/BodySurfaceMapping.h"
#include "genome/body/generators/Underside.h"

namespace game {

BellyGillGenerator::BellyGillGenerator(const PartContext& context, const BellyGills& gills) : GillGenerator(context, gills, gills.covers) {}

float BellyGillGenerator::LevelOf(const Vector2& drawn) const { return UndersideLevel(Surface(), drawn); }

MeshVertex BellyGillGenerator::VertexOf(const Vector2& drawn) const { return UndersideVertex(Surface(), drawn); }

int BellyGillGenerator::LoopVertexOf(const Vector2& drawn) const { return boundaryLoop->NearestIdXZ(TopViewToXZ(drawn)); }

std::vector<int> BellyGillGenerator::LoopBetween(const Vector2& from, const Vector2& to, LoopDirection direction) const {
    return boundaryLoop->SpanBetweenXZ(TopViewToXZ(from), TopViewToXZ(to), direction);
}

/// The pocket reaches up to just under the skin of the back.
MeshVertex BellyGillGenerator::PocketBottom(const Vector3& middle) const {
    auto crossings = Design().topOutline.CrossingsAtX(middle.x);
    float halfWidth = crossings.empty() ? 100 : crossings.front().y;
    // The distance from the mid-plane as a share of the half width: z = -3 at half width 12 gives
    // 0.25. A body of no width counts as 0, which avoids a division by zero.
    float fraction = halfWidth == 0 ? 0 : std::abs(middle.z / halfWidth);
    float level = 1;
    for (float candidate : BodySurfaceMapping::CrossSectionAt(Design(), middle.x).ParametersAt(fraction))
        level = std::min(level, candidate);
    auto bottom = Surface().VertexAtLevel(middle.x, level);
    bottom.position.y += 0.75f;
    return bottom;
}

}
