/*
 * Sweeps cross-sections along the body and stitches each one to its predecessor, while the
 * intervals of the generators cut holes into them. Points on the edge of a hole are collected in
 * the boundary loop of the generator that owns it. The generators run after the sweep, because
 * they join their pieces to the finished loops. Those loops live in the generators and not in the
 * builder, so they outlast a build and are started afresh by the next one.
 */
#include "genome/body/SweptBodyMesh.h"
#include "genome/FishDesign.h"
#include "genome/body/BodySurface.h"
#include "genome/body/BoneWeightSource.h"
#include "genome/body/MeshSampler.h"
#include "genome/body/PartMeshBuilder.h"
#include "genome/body/RingStitcher.h"

namespace game {

namespace {

HoleEdge EdgeAt(const PartGenerator& generator, float x) {
    using engine::Mathf::Approximately;
    // When the lower edge is kept open, points there that have neither a Start nor an End role
    // stay out of the loop, unless this is also the upper limit.
    if (Approximately(x, generator.LowerLimit()) && !generator.KeepsLowerEdgeOpen()) return HoleEdge::FirstRing;
    return Approximately(x, generator.UpperLimit()) ? HoleEdge::LastRing : HoleEdge::None;
}

void CutHoles(BodyRing& ring, float x, const MeshSampler& sampler) {
    for (auto& generator : sampler.Generators()) {
        if (!generator->InRange(x)) continue;
        if (auto interval = generator->QueryInterval(x)) ring.AddInterval(*interval, *generator, EdgeAt(*generator, x));
    }
}

/// A loop grows at both ends, ring by ring: the back side of the hole at its front, the belly side at its end.
void AddToBoundaryLoop(const RingPoint& point, const engine::Vector3& position) {
    if (!point.owner || !point.owner->boundaryLoop) return;
    auto& loop = *point.owner->boundaryLoop;
    if (point.role == CutRole::Start) loop.Prepend(point.vertexIndex, position);
    else if (point.role == CutRole::End || point.edge == HoleEdge::FirstRing) loop.Append(point.vertexIndex, position);
    else if (point.edge == HoleEdge::LastRing) loop.Prepend(point.vertexIndex, position);
}

void AddVertices(BodyRing& ring, float x, const BodySurface& surface, const BoneWeightSource& weights, PartMeshBuilder& builder) {
    std::vector<float> levels;
    levels.reserve(ring.points.size());
    for (auto& point : ring.points) levels.push_back(point.level);

    // The vertices must come back one for each level and in the same order, because the loop below
    // pairs them with the ring's points by index.
    auto vertices = surface.VerticesAtLevels(x, levels);
    for (std::size_t i = 0; i < vertices.size(); ++i) {
        auto& point = ring.points[i];
        // The index has to be stored before the point goes into a boundary loop or to the
        // stitcher, since both refer to vertices by it.
        point.vertexIndex = builder.AddVertex(vertices[i], weights.WeightForVertex(vertices[i], BoneCode::Body, nullptr, 1));
        surface.RecordBlendDelta(builder, vertices[i], point.vertexIndex);
        AddToBoundaryLoop(point, vertices[i].position);
    }
}

}

Ref<engine::Mesh> SweptBodyMesh::Build(const BodyRig& rig) const {
    PartMeshBuilder builder(sampler_->scale, sampler_->offset);
    // The blend shapes' order must not depend on whether this level of detail shows the covers.
    if (sampler_->Design().HasGillCovers()) builder.gillDeltas.emplace();
    BuildRings(builder);
    RunGenerators(builder);
    return builder.ToMesh(rig);
}

void SweptBodyMesh::BuildRings(PartMeshBuilder& builder) const {
    // Replaces whatever an earlier build collected, as those indices belong to another builder.
    // Generators without a loop keep none.
    for (auto& generator : sampler_->Generators())
        if (generator->boundaryLoop) generator->boundaryLoop.emplace();

    const BodyRing uncut(sampler_->RingResolution());
    BodyRing previous;
    BodyRing current;
    for (float x : sampler_->RingPositions()) {
        // The swap keeps the last ring, with its vertex indices, as the previous one. What lands
        // in current is stale and is overwritten by the uncut ring. On the first turn previous is
        // still a default-constructed ring.
        std::swap(previous, current);
        current = uncut;
        CutHoles(current, x, *sampler_);
        AddVertices(current, x, sampler_->Surface(), *weights_, builder);
        RingStitcher(previous, current, builder).StitchRings();
    }
}

void SweptBodyMesh::RunGenerators(PartMeshBuilder& builder) const {
    for (auto& generator : sampler_->Generators()) generator->Generate(builder, *weights_);
}

}
