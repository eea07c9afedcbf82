#include "genome/body/generators/SideGillGenerator.h"
#include "genome/body/BodySurface.h"
#include "genome/body/Stitching.h"

namespace game {

using enum LoopDirection;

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
    bottom.position.z *= 0.25f;
    return bottom;
}

void SideGillGenerator::StitchBefore(const Seams& seams, const Seams* previous, PartMeshBuilder& builder) const {
    auto& cover = *seams.cover;
    if (!previous) {
        StitchChains(LoopBetween(cover.FirstPoint(), cover.LastPoint(), Forward), seams.base, builder);
        return;
    }
    StitchChains(previous->edge, seams.base, builder);
    StitchChains(std::array{previous->edge.front(), seams.base.front()},
                 LoopBetween(previous->cover->FirstPoint(), cover.FirstPoint(), Backward), builder);
    StitchChains(LoopBetween(previous->cover->LastPoint(), cover.LastPoint(), Forward),
                 std::array{previous->edge.back(), seams.base.back()}, builder);
}

void SideGillGenerator::StitchBehind(const Seams& seams, PartMeshBuilder& builder) const {
    StitchChains(seams.edge, LoopBetween(seams.cover->FirstPoint(), seams.cover->LastPoint(), Backward), builder);
}

}
