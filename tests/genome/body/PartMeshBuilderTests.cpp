/*
 * Checks the builder that collects one half of a body and the helpers that put triangles into it.
 * Vertices and triangles go in first, in design units; normals can then be smoothed over a range
 * of indices, and ToMesh scales the result, flips its height and adds the mirrored half. Because
 * of that second half, the size limits are tested both while adding and when converting.
 */
#include "BodyFixture.h"
#include "genome/body/PartMeshBuilder.h"
#include "genome/body/StillRig.h"
#include "genome/body/Stitching.h"

namespace game {
namespace {

using engine::Vector2;
using engine::Vector3;
using testing::ElementsAre;

// Returns the index of the new vertex. The two texture coordinates differ, so a test would notice
// if they were swapped.
int AddAt(PartMeshBuilder& builder, const Vector3& position, const Vector3& normal = {}, const engine::BoneWeight& weight = {}) {
    return builder.AddVertex({.position = position, .normal = normal, .uv = {0.25f, 0.5f}, .uv2 = {0.75f, 1}}, weight);
}

/// Bone 4 has a twin.
struct PairedRig : StillRig {
    bool IsSecondaryBone(int boneIndex) const override { return boneIndex == 4; }
};

// A position becomes (position + offset) * scale with y negated, so (0, 2, -3) turns into (2, -4,
// -6). Deltas are only scaled, and normals keep their y.
TEST(PartMeshBuilder, MirrorsWhatIsOffTheMidPlaneWithItsBonesAndDeltas) {
    PartMeshBuilder builder(2, {1, 0, 0});
    AddAt(builder, {0, 2, -3}, {0, 0.6f, -0.8f}, {.bones = {4, 7}, .weights = {0.5f, 0.5f}});
    AddAt(builder, {1, 0, 0}, Vector3::up);
    // This vertex lies on the mid plane, but its normal points out of it, so it still gets a
    // mirrored copy. Vertex 1 has both position and normal in the plane and is shared by the
    // halves.
    AddAt(builder, {2, 0, 0}, Vector3::back);
    builder.AddTriangle(0, 1, 2);
    builder.gillDeltas = {{0, {1, 2, 3}}};
    builder.bulgeDeltas = {{1, {0, 1, 1}}};

    auto mesh = builder.ToMesh(PairedRig());
    EXPECT_THAT(mesh->Vertices(), ElementsAre(Vector3(2, -4, -6), Vector3(4, 0, 0), Vector3(6, 0, 0), Vector3(2, -4, 6), Vector3(6, 0, 0)));
    // The mirrored triangle runs the other way round, since mirroring turns a face inside out: 0,
    // 2, 1 becomes 3, 4, 1.
    EXPECT_THAT(mesh->Triangles(), ElementsAre(0, 1, 2, 3, 4, 1));
    EXPECT_EQ(mesh->Normals()[3], Vector3(0, 0.6f, 0.8f));
    EXPECT_EQ(Vector2(mesh->UVs(1)[3]), Vector2(0.75f, 1));
    EXPECT_THAT(mesh->BoneWeights()[0].bones, ElementsAre(4, 7, 0, 0));
    // The mirrored vertex moves from bone 4 to its twin 5, while bone 7 has no twin and stays.
    EXPECT_THAT(mesh->BoneWeights()[3].bones, ElementsAre(5, 7, 0, 0));
    EXPECT_EQ(mesh->bindposes.size(), 1u);
    EXPECT_EQ(mesh->Tangents().size(), 5u);

    auto& shapes = mesh->BlendShapes();
    ASSERT_EQ(shapes.size(), 2u);
    EXPECT_EQ(shapes[0].name, GillShapeName);
    Vector3 still;
    EXPECT_THAT(shapes[0].frames.at(0).vertices, ElementsAre(Vector3(2, 4, 6), still, still, Vector3(2, 4, -6), still));
    EXPECT_THAT(shapes[1].frames.at(0).vertices, ElementsAre(still, Vector3(0, 2, 2), still, still, still));
    // Converting leaves the builder as it was, so a second call gives the same vertices again.
    EXPECT_EQ(builder.ToMesh(PairedRig())->Vertices(), mesh->Vertices());
}

TEST(PartMeshBuilder, CapsCountBothHalvesAndARefusalChangesNothing) {
    PartMeshBuilder vertices(1, {});
    while (vertices.VertexCount() < PartMeshBuilder::MaxVertices) AddAt(vertices, {0, 0, -1});
    // The builder is full at 40000 vertices. They all lie off the mid plane, so mirroring would
    // double them, and ToMesh refuses even though adding them was allowed.
    EXPECT_THROW(AddAt(vertices, {}), MeshTooLargeError);
    EXPECT_THROW(vertices.ToMesh(StillRig()), MeshTooLargeError);
    EXPECT_EQ(vertices.VertexCount(), 40000);

    PartMeshBuilder triangles(1, {});
    AddAt(triangles, {});
    while (triangles.IndexCount() < 60003) triangles.AddTriangle(0, 0, 0);
    EXPECT_THROW(triangles.ToMesh(StillRig()), MeshTooLargeError);
    EXPECT_EQ(triangles.IndexCount(), 60003);
    while (triangles.IndexCount() < 120000) triangles.AddTriangle(0, 0, 0);
    EXPECT_THROW(triangles.AddTriangle(0, 0, 0), MeshTooLargeError);
}

TEST(PartMeshBuilder, RefusesIndicesWithoutAVertex) {
    PartMeshBuilder builder(1, {});
    AddAt(builder, {});
    // AddTriangle accepts an index whose vertex does not exist yet; the mistake only surfaces when
    // the index is used.
    builder.AddTriangle(0, 0, 1);
    EXPECT_THROW(builder.GetVertex(-1), IndexError);
    EXPECT_THROW(builder.SmoothNormals(0, 3), IndexError);
    EXPECT_THROW(builder.ToMesh(StillRig()), IndexError);
}

TEST(PartMeshBuilder, SmoothedNormalsAreMeansOfFacesAndSeams) {
    PartMeshBuilder builder(1, {});
    for (Vector3 position : {Vector3(0, 0, 0), {1, 0, 0}, {1, 1, -1}, {5, 5, -5}}) AddAt(builder, position, Vector3::right);
    builder.AddTriangle(0, 1, 2);
    builder.AddTriangle(2, 2, 3);
    // Only 6 indices exist, so a range that reaches 9 changes nothing and the normals stay as they
    // were added.
    builder.SmoothNormals(0, 9);
    EXPECT_EQ(builder.GetVertex(0).normal, Vector3::right);

    // The face normal is (0, 0.7071, -0.7071), taken with y negated as in the finished mesh.
    // Vertex 2 is named once by this face and twice by the flat one, hence the division by 3.
    // Vertex 1 is first flattened to up and then averaged with the zero normal of vertex 3, and
    // the mean is not normalised again.
    builder.SmoothNormals(0, 6, std::array{SeamPair{1, 3}});
    EXPECT_THAT(builder.GetVertex(0).normal, IsCloseTo(Vector3::up)) << "flattened on the mid plane";
    EXPECT_THAT(builder.GetVertex(2).normal, IsCloseTo(Vector3(0, 0.7071f, -0.7071f) / 3)) << "a face without area still counts";
    EXPECT_THAT(builder.GetVertex(1).normal, IsCloseTo(Vector3(0, 0.5f, 0)));
    EXPECT_THAT(builder.GetVertex(3).normal, IsCloseTo(Vector3(0, 0.5f, 0)));
}

TEST(PartMeshBuilder, TheLastRingTakesTheFlatNormalsOfTheOneBefore) {
    PartMeshBuilder builder(1, {});
    for (int i = 0; i < 15; ++i) AddAt(builder, {}, {float(i), 0.75f, 9});
    builder.CopyFlatNormals(1, 0);
    EXPECT_EQ(builder.GetVertex(7).normal, Vector3(7, 0.75f, 9));
    // Vertex 8 takes the normal of vertex 1, seven places before it: (1, 0.75, 9) loses its z and
    // is divided by its length 1.25.
    EXPECT_THAT(builder.GetVertex(8).normal, IsCloseTo(Vector3(0.8f, 0.6f, 0)));
}

TEST(MeshVertex, LerpClampsAndNormalises) {
    MeshVertex a{.position = {0, 0, 0}, .normal = Vector3::up, .uv = {0, 0}, .uv2 = {1, 1}};
    MeshVertex b{.position = {2, 0, 0}, .normal = Vector3::down, .uv = {1, 1}, .uv2 = {0, 0}};
    // A factor of 1.5 counts as 1. At 0.25 the mixed normal is half of up and is brought back to
    // full length, while at 0.5 the two cancel and the result stays zero instead of being divided
    // by zero.
    EXPECT_EQ(MeshVertex::Lerp(a, b, 1.5f), b);
    EXPECT_EQ(MeshVertex::Lerp(a, b, 0.25f), (MeshVertex{{0.5f, 0, 0}, Vector3::up, {0.25f, 0.25f}, {0.75f, 0.75f}}));
    EXPECT_EQ(MeshVertex::Lerp(a, b, 0.5f).normal, Vector3::zero);
}

TEST(StitchChains, TakesThePlumperTrianglesAndFansTheRest) {
    struct Case {
        std::vector<Vector2> first;
        std::vector<Vector2> second;
        std::vector<int> indices;
    };
    // The first chain gets the lower indices. In the first case 0, 2, 1 has legs 1 and 1 where 0,
    // 2, 3 would have 1 and 3, so it comes first. In the third, point 3 lies inside the triangle
    // 0, 2, 1, which is therefore not the one expected. A chain of one point becomes the hub of a
    // fan, and an empty chain adds nothing.
    const Case cases[]{
        {.first = {{0, 0}, {0, 1}}, .second = {{1, 0}, {1, 3}}, .indices = {0, 2, 1, 1, 2, 3}},
        {.first = {{0, 0}, {0, 3}}, .second = {{1, 0}, {1, 1}}, .indices = {0, 2, 3, 0, 3, 1}},
        {.first = {{0, 0}, {0, 4}}, .second = {{4, 0}, {1, 1}}, .indices = {0, 2, 3, 0, 3, 1}},
        {.first = {{0, 0}}, .second = {{1, 0}, {1, 1}, {1, 2}}, .indices = {0, 1, 2, 0, 2, 3}},
        {.first = {{0, 0}, {0, 1}, {0, 2}}, .second = {{1, 0}}, .indices = {0, 3, 1, 1, 3, 2}},
        {.first = {{0, 0}, {0, 1}}, .second = {}, .indices = {}},
    };
    for (auto& example : cases) {
        PartMeshBuilder builder(1, {});
        std::vector<int> first;
        std::vector<int> second;
        for (auto& point : example.first) first.push_back(AddAt(builder, Vector3(point)));
        for (auto& point : example.second) second.push_back(AddAt(builder, Vector3(point)));
        StitchChains(first, second, builder);
        EXPECT_EQ(builder.Indices(), example.indices) << "case " << &example - cases;
    }
}

TEST(FillPolygon, AddsOnlyTheTrianglesThatWereFound) {
    PartMeshBuilder builder(1, {});
    // Vertex 0 belongs to no polygon. It would turn up in the indices if positions in the list
    // were mistaken for vertex ids.
    for (Vector3 position : {Vector3(9, 9), {0, 0, 0}, {1, 0, 0}, {1, 0, -1}, {0, 0, -1}}) AddAt(builder, position);
    FillPolygon(std::array{1, 2}, builder);
    FillPolygon(std::array{4, 3, 2, 1}, builder);
    FillPolygon(std::array{1, 2, 3, 4}, builder);
    // Two points give no triangle. The square is passed in both directions, yet the total is the 6
    // indices that filling it once takes.
    EXPECT_EQ(builder.IndexCount(), 6);
    EXPECT_THAT(builder.Indices(), testing::Not(testing::Contains(0)));
}

}
}
