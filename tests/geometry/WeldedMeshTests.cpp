/*
 * Checks how vertices at the same place become one, while the welded mesh still knows which
 * original vertex each triangle corner used. Nearness is decided by a quantized key of the
 * position.
 */
#include "geometry/simplify/QuantizedPositionKey.h"
#include "geometry/simplify/WeldedMesh.h"
#include <gmock/gmock.h>

using namespace game;
using namespace engine;
using testing::ElementsAre;

TEST(WeldedMesh, MergesWhatLiesAtTheSamePlaceAcrossSubMeshes) {
    auto mesh = New<Mesh>();
    mesh->SetVertices(std::vector<Vector3>{{9, 9, 9}, {0, 0}, {0, 1}, {1.000001f, 1}, {1.000004f, 1}, {0, 0}, {2, 0}});
    std::vector<BoneWeight> weights(7);
    // A different bone for each vertex shows which original gave its weights to the welded one.
    for (int i = 0; i < 7; ++i) weights[std::size_t(i)] = {.bones = {i}, .weights = {1}};
    mesh->SetBoneWeights(weights);
    mesh->SetSubMeshCount(2);
    mesh->SetTriangles(std::vector{1, 2, 3}, 0);
    mesh->SetTriangles(std::vector{6, 5, 4, 5, 2, 4}, 1);

    auto world = mesh->Vertices();
    for (auto& position : world) position.z = 7;
    auto welded = WeldedMesh::Build(*mesh, world);
    // Welded vertices are numbered in the order in which triangles first use them. The unused
    // vertex 0 gets no number, and 4 joins 3.
    EXPECT_THAT(welded.subMeshes, ElementsAre(ElementsAre(0, 1, 2), ElementsAre(3, 0, 2, 0, 1, 2)));
    EXPECT_THAT(welded.localPositions, ElementsAre(Vector3(0, 0), Vector3(0, 1), Vector3(1.000001f, 1), Vector3(2, 0)));
    EXPECT_EQ(welded.worldPositions[2], Vector3(1.000001f, 1, 7));
    EXPECT_THAT(welded.boneWeights, ElementsAre(weights[1], weights[2], weights[3], weights[6]));
    // A corner names its triangle, counted afresh in each submesh, and the original vertex: 1 in
    // the first submesh, 5 in both triangles of the second.
    EXPECT_THAT(welded.CornersOf(0), ElementsAre(TriangleCorner{0, 1}, TriangleCorner{0, 5}, TriangleCorner{1, 5}));
    EXPECT_THROW(welded.CornersOf(4), IndexError);

    EXPECT_THROW(WeldedMesh::Build(*mesh, {}), ArgumentError);
    world = mesh->Vertices();
    world[2].x = NAN;
    mesh->SetVertices(world);
    EXPECT_THROW(WeldedMesh::Build(*mesh, world), ArgumentError);
    EXPECT_EQ(WeldedMesh::Build(*New<Mesh>(), {}).VertexCount(), 0);
}

TEST(QuantizedPositionKey, OnlyNearPositionsShareOne) {
    auto same = [](float a, float b) { return QuantizedPositionKey({a, 0}) == QuantizedPositionKey({b, 0}); };
    // The value may lie on the border between two keys, so it need share one with just one of its
    // close neighbours.
    EXPECT_TRUE(same(-0.25f, -0.250001f) || same(-0.25f, -0.249999f));
    EXPECT_FALSE(same(0.7f, 1.7f));
    EXPECT_FALSE(same(0.65536f, 1));
    EXPECT_FALSE(same(0, 32768));
    EXPECT_FALSE(same(0.25f, 0.2501f));
}
