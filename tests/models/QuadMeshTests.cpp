#include "base/Errors.h"
#include "geometry/SubtractiveRandom.h"
#include "geometry/noise/LatticeNoise.h"
#include "models/mesh/MeshOutput.h"
#include "support/MeshCheck.h"
#include <gmock/gmock.h>

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

/// The faces of a box of one cell.
enum { Left, Bottom, Front, Back, Top, Right };

QuadMesh Box(int x = 1, int y = 1, int z = 1, const Vector3& halfExtents = Vector3::one) {
    QuadMesh mesh;
    mesh.BuildBox({}, halfExtents, x, y, z);
    return mesh;
}

std::array<int, 3> CountsOf(const QuadMesh& mesh) { return {mesh.VertexCount(), int(mesh.Edges().size()), mesh.FaceCount()}; }

MATCHER_P3(IsAt, x, y, z, "") {
    *result_listener << MeshCheck::Text(arg);
    return Vector3::Distance(arg, Vector3(x, y, z)) < 0.0001f;
}

/// Whether each face's edges join its corners, and each edge is walked once in each direction.
testing::AssertionResult IsClosed(const QuadMesh& mesh) {
    std::vector<std::array<int, 2>> walks(mesh.Edges().size());
    for (auto& face : mesh.Faces()) {
        for (int i = 0; i < 4; ++i) {
            auto& edge = mesh.Edge(face.edges[i]);
            if (edge != MeshEdge{face.corners[i], face.corners[(i + 1) % 4]}) return testing::AssertionFailure() << "A ring is broken.";
            ++walks[face.edges[i]][edge.a == face.corners[i]];
        }
    }
    for (auto& walk : walks) {
        if (walk != std::array{1, 1}) return testing::AssertionFailure() << "Edge " << &walk - walks.data() << " is open.";
    }
    return testing::AssertionSuccess();
}

/// Whether each face lies in one cell, with the corners that the grid expects there.
testing::AssertionResult IslandsAreGrids(const QuadMesh& mesh) {
    std::set<int> seen;
    for (auto& island : mesh.Islands()) {
        auto at = [&](int row, int column) { return island.VertexAt(row, column, mesh.Faces()); };
        for (int r = 0; r < island.rows; ++r) {
            for (int k = 0; k < island.columns; ++k) {
                int face = island.FaceAt(r, k);
                if (!seen.insert(face).second ||
                    mesh.Face(face).corners != QuadCorners{at(r, k), at(r + 1, k), at(r + 1, k + 1), at(r, k + 1)})
                    return testing::AssertionFailure() << "Face " << face << " is out of place.";
            }
        }
    }
    return testing::AssertionResult(int(seen.size()) == mesh.FaceCount());
}

TEST(QuadMesh, LatticesAreClosedAndFaceOutwards) {
    QuadMesh unsorted, wedge;
    unsorted.BuildBoxFromGridLines({1, -1}, {-1, 1}, {1, -1});
    EXPECT_TRUE(std::ranges::equal(unsorted.Vertices(), Box().Vertices()));
    EXPECT_THROW(unsorted.BuildBoxFromGridLines({1}, {0, 1}, {0, 1}), ArgumentError);
    wedge.BuildWedge({}, {1, 1, 1}, 2, 1);
    for (auto& [mesh, counts] : {std::pair{Box(0, -3, 1), std::array{8, 12, 6}}, {Box(2, 2, 2), {27, 48, 24}}, {wedge, {12, 20, 10}}}) {
        EXPECT_EQ(CountsOf(mesh), counts);
        EXPECT_TRUE(IsClosed(mesh));
        for (auto& face : mesh.Faces()) EXPECT_GT(Vector3::Dot(mesh.FaceNormal(face), mesh.FaceCentre(face)), 0);
    }
    EXPECT_EQ(Box().Groups()[0].entries,
              (std::vector<QuadCorners>{{0, 1, 3, 2}, {0, 4, 5, 1}, {0, 2, 6, 4}, {1, 5, 7, 3}, {2, 3, 7, 6}, {4, 6, 7, 5}}));
    EXPECT_EQ(wedge.Vertex(4), (QuadVertex{.position = {0, -1, -1}, .data = {0, 1, 0}, .locks = {.y = true}}));
    EXPECT_EQ(wedge.Vertex(2), (QuadVertex{.position = {-1, 1, 0}, .locks = {.x = true}}));
    EXPECT_EQ(wedge.Vertex(3), (QuadVertex{.position = {-1, 1, 1}, .locks = {true, true, true}}));
    EXPECT_THROW(wedge.Vertex(12), IndexError);
}

TEST(QuadMesh, SubdivisionBlendsVerticesAndSplitsGroupsToTheirDepth) {
    auto mesh = Box();
    mesh.Vertex(0).locks = {true, true, false};
    mesh.Vertex(1).locks = {true, false, false};
    mesh.Vertex(1).data.x = 2;
    mesh.Subdivide();
    EXPECT_THAT(CountsOf(mesh), ElementsAre(26, 48, 24));
    EXPECT_EQ(mesh.Vertex(8), (QuadVertex{.position = {-1, -1, 0}, .data = {1, 0, 0}, .locks = {.x = true}}));
    EXPECT_EQ(mesh.Vertex(20), (QuadVertex{.position = {-1, 0, 0}, .data = {0.5f, 0, 0}}));
    EXPECT_THAT(mesh.Face(0).corners, ElementsAre(0, 8, 20, 11));
    EXPECT_THAT(mesh.Face(2).corners, ElementsAre(20, 9, 3, 10));

    mesh.Subdivide();
    EXPECT_TRUE(IsClosed(mesh));
    auto colliders = MeshOutput::BuildGroupMeshes(mesh);
    ASSERT_EQ(colliders.size(), 1u);
    EXPECT_EQ(colliders[0]->VertexCount(), 26);
    EXPECT_EQ(colliders[0]->Triangles().size(), 24u * 6);
}

TEST(QuadMesh, IslandsAreJoinedInAFixedOrderAndSurviveSubdivision) {
    using Shapes = std::vector<std::array<int, 3>>;   // first face, rows, columns
    // clang-format off
    const std::pair<QuadMesh, Shapes> cases[] = {
        {Box(1, 1, 1), {{1, 1, 2}, {2, 1, 2}, {0, 1, 2}}},
        {Box(2, 1, 2), {{0, 2, 3}, {4, 1, 4}, {2, 2, 3}}},
        {Box(3, 2, 4), {{47, 2, 1}, {2, 2, 4}, {12, 2, 7}, {0, 2, 5}, {8, 3, 6}}},
        {Box(5, 3, 6), {{40, 1, 3}, {45, 1, 2}, {66, 1, 3}, {1, 1, 5}, {98, 1, 5}, {0, 1, 8}, {72, 2, 9}, {2, 2, 8}, {18, 3, 4}, {24, 1, 6}, {22, 1, 5}, {58, 1, 5}, {26, 2, 11}, {4, 2, 8}}},
    };
    // clang-format on
    for (auto [mesh, expected] : cases) {
        mesh.BuildUvIslands();
        Shapes shapes;
        for (auto& island : mesh.Islands()) shapes.push_back({island.faces[0], island.rows, island.columns});
        EXPECT_EQ(shapes, expected);
        mesh.Subdivide();
        EXPECT_TRUE(IslandsAreGrids(mesh));
        EXPECT_TRUE(IsClosed(mesh));
    }
}

TEST(QuadMesh, IslandsHoldForThousandsOfVerticesAndForAnyExtrusions) {
    QuadMesh panel;
    panel.BuildWedge({}, {2000, 1000, 10}, 50, 30);
    std::vector meshes{panel};
    for (int face = 0; face < 6; ++face) {
        auto& mesh = meshes.emplace_back(Box());
        for (int step = 0; step < 8; ++step) {
            int next = (face + step * step * (face + 1)) % mesh.FaceCount();
            mesh.ExtrudeFace(next, {.offset = mesh.FaceNormal(mesh.Face(next)) * 0.7f});
        }
    }
    for (auto& mesh : meshes) {
        mesh.BuildUvIslands();
        EXPECT_TRUE(IslandsAreGrids(mesh));
        mesh.FinishUvLayout(1024);
        EXPECT_THAT(MeshCheck::OpenEdges(*MeshOutput::BuildRenderMesh(mesh)), testing::IsEmpty());
    }
}

TEST(QuadMesh, TextureCoordinatesFollowTheLengthsOfTheEdges) {
    QuadMesh mesh;
    mesh.BuildBoxFromGridLines({0, 1, 4}, {0, 2}, {0, 0.0001f});
    EXPECT_THROW(MeshOutput::BuildRenderMesh(mesh), ArgumentError);
    UvIsland front{.rows = 1, .columns = 2, .faces = {2, 6}};
    EXPECT_EQ(front.Measure(mesh.Faces(), mesh.Vertices()), Vector2(2, 4));
    EXPECT_EQ(front.points, (std::vector<Vector2>{{0, 0}, {0, 0.25f}, {0, 1}, {1, 0}, {1, 0.25f}, {1, 1}}));

    mesh.BuildUvIslands();
    mesh.FinishUvLayout(1024);
    std::size_t points = 0;
    float firstMargin = 1;
    for (auto& island : mesh.Islands()) {
        EXPECT_TRUE(island.atlasRect.width > 0 && island.atlasRect.height > 0);
        points += island.points.size();
        if (island.atlasRect.width > 0.1f) firstMargin = std::min(firstMargin, island.atlasRect.x);
    }
    EXPECT_NEAR(firstMargin, 2.0 / 1024, 0.0002);
    EXPECT_EQ(MeshOutput::BuildRenderMesh(mesh)->Vertices().size(), points);
}

TEST(QuadMesh, AnExtrudedCapIsMovedTurnedAndTwisted) {
    // clang-format off
    const struct { Extrusion extrusion; Vector3 cap; Vector3 secondCap; Vector3 base; } cases[] = {
        {{.offset = {0, 2, 0}},                     {-1, 3, -1},  {-1, 3, -1},  {-1, 1, -1}},
        {{.offset = {1, -1, 0}},                    {0, 0, -1},   {0, 0, -1},   {-1, 1, -1}},
        {{.offset = {0, 2, 0}, .twistDegrees = 90}, {-1, 3, 1},   {-1, 3, -1},  {-1, 1, -1}},
        {{.offset = {0, 2, 0}, .direction = Vector3::right, .bendBase = false}, {0, 4, -1}, {-1, 3, -1}, {-1, 1, -1}},
        {{.offset = {0, 2, 0}, .direction = Vector3::right},                    {0, 4, -1}, {-1, 3, -1}, {0, std::sqrt(2.0f), -1}},
    };
    // clang-format on
    for (auto& [extrusion, cap, secondCap, base] : cases) {
        auto mesh = Box();
        mesh.ExtrudeFace(Top, extrusion);
        EXPECT_THAT(CountsOf(mesh), ElementsAre(12, 20, 10));
        EXPECT_TRUE(IsClosed(mesh));
        EXPECT_THAT(mesh.Faces().back().corners, ElementsAre(8, 9, 10, 11));
        EXPECT_THAT(mesh.Vertex(8).position, IsAt(cap.x, cap.y, cap.z));
        EXPECT_THAT(mesh.Vertex(8).secondPosition, IsAt(secondCap.x, secondCap.y, secondCap.z));
        EXPECT_THAT(mesh.Vertex(2).position, IsAt(base.x, base.y, base.z));
    }
}

TEST(QuadMesh, AnExtrusionLeavesItsGroupAndMayOpenANewOne) {
    auto mesh = Box();
    auto oldFaces = mesh.Faces();
    mesh.ExtrudeFaceBy(Top, Vector3::up, true);
    EXPECT_EQ(mesh.IndexOfFace(oldFaces[Top]), -1);
    EXPECT_EQ(mesh.IndexOfFace(oldFaces[Right]), Right - 1);
    EXPECT_FLOAT_EQ(mesh.DistanceToPlane(8, {7, 5, 7}, Vector3::up), -3);
    mesh.ExtrudeFaceBy(mesh.FaceCount() - 1, Vector3::up, false);
    mesh.Subdivide();
    EXPECT_TRUE(IsClosed(mesh));
    ASSERT_EQ(mesh.Groups().size(), 2u);
    EXPECT_EQ(mesh.Groups()[0].entries.size(), 20u);
    EXPECT_EQ(mesh.Groups()[1].entries.size(), 16u);
}

TEST(QuadMesh, CopiesAreWeldedOrBridged) {
    const Vector3 offsets[] = {{-2, 0, 0}, {2, 0, 0}};
    const std::vector<int> seam[] = {{4, 8}, {9, 5}, {6, 10}, {7, 11}};
    auto welded = Box();
    welded.Smooth(0);
    auto maps = welded.ReplicateAndWeld(offsets, seam, {Right, 6 + Left});
    EXPECT_THAT(maps, ElementsAre(ElementsAre(0, 1, 2, 3, 4, 7, 5, 6), ElementsAre(4, 7, 5, 6, 8, 9, 10, 11)));
    EXPECT_THAT(CountsOf(welded), ElementsAre(12, 20, 10));
    EXPECT_TRUE(IsClosed(welded));
    EXPECT_THAT(welded.Vertex(4).position, IsAt(0, -1, -1));
    EXPECT_THAT(welded.Vertex(4).secondPosition, IsAt(-1, -1, -1));
    EXPECT_EQ(welded.Groups().at(1).entries.size(), 5u);
    welded.Smooth(1);
    EXPECT_THAT(welded.Vertex(11).position, IsAt(1.5f, 0, 0));

    using Welds = std::vector<std::vector<int>>;
    EXPECT_THAT(Box().ReplicateAndWeld(offsets, Welds{{4, 8}, {4, 11}}, {}).at(1), ElementsAre(4, 8, 9, 4, 10, 11, 12, 13));
    for (auto& twice : {Welds{{4, 8}, {8, 5}}, Welds{{4, 8}, {5, 4}}})
        EXPECT_THROW(Box().ReplicateAndWeld(offsets, twice, {}), ArgumentError);

    auto bridged = Box();
    bridged.ReplicateAndWeld(offsets, {}, {});
    bridged.BridgeFaces(5, 5);
    bridged.BridgeFaces(6 + Left, Right);
    EXPECT_THAT(CountsOf(bridged), ElementsAre(16, 28, 14));
    EXPECT_TRUE(IsClosed(bridged));
    for (int rail = 24; rail < 28; ++rail)
        EXPECT_THAT(bridged.Vertex(bridged.Edge(rail).b).position - bridged.Vertex(bridged.Edge(rail).a).position, IsAt(2, 0, 0));
}

TEST(QuadMesh, SmoothingTakesTheMeanOfAllCornersAroundAndKeepsLocks) {
    for (auto [amount, left] : {std::pair{-1.0f, 1.0f}, {0.5f, 0.5f}, {1.5f, 0.0f}}) {
        auto mesh = Box();
        mesh.Vertex(7).locks.x = true;
        mesh.Smooth(amount);
        EXPECT_THAT(mesh.Vertex(7).position, IsAt(1, left, left));
        EXPECT_THAT(mesh.Vertex(7).secondPosition, IsAt(1, left, left));
    }
}

TEST(QuadMesh, NoisePushesAlongTheNormals) {
    SimplexNoiseSource noise(5, 0.5f, 1);
    float sample = noise.Evaluate(2, 3, 4);
    ASSERT_NE(sample, 0);
    auto mesh = Box();
    mesh.Vertex(7).locks.z = true;
    mesh.ApplyNoise(noise, {.weights = {3, 6, 9}, .frequency = {2, 3, 4}, .isSigned = true, .alsoSecond = false, .accumulate = true});
    EXPECT_THAT(mesh.Vertex(7).position, IsAt(1 + sample, 1 + 2 * sample, 1));
    EXPECT_THAT(mesh.Vertex(7).secondPosition, IsAt(1, 1, 1));
    EXPECT_EQ(mesh.Vertex(7).data.x, sample);
    auto stale = mesh.Vertex(7).normal;
    mesh.RecalculateNormals();
    EXPECT_NE(mesh.Vertex(7).normal, stale);

    mesh = Box();
    mesh.ApplyNoise(noise, {.weights = [](int vertex) { return Vector3::one * (vertex == 7 ? 6 : 0); }, .frequency = {2, 3, 4}});
    EXPECT_THAT(mesh.Vertex(7).secondPosition, IsAt(2 + sample, 2 + sample, 2 + sample));
    EXPECT_THAT(mesh.Vertex(0).position, IsAt(-1, -1, -1));
}

// The next noise pushes along these normals, so the shapes of saved models depend on when they are renewed.
TEST(QuadMesh, OnlySomeOperationsMarkTheNormalsStale) {
    const int upper[] = {2, 3, 6, 7};
    // clang-format off
    const struct { std::function<void(QuadMesh&)> operation; bool marksStale; } cases[] = {
        {[](auto& mesh) { mesh.Subdivide(); },                              true},
        {[](auto& mesh) { mesh.ExtrudeFaceBy(Top, Vector3::up, false); },   true},
        {[](auto& mesh) { mesh.MoveEdge(0, Vector3::up); },                 true},
        {[](auto& mesh) { mesh.MoveFace(Top, Vector3::up); },               true},
        {[](auto& mesh) { mesh.ScaleFace(Top, {2, 2, 2}); },                true},
        {[](auto& mesh) { mesh.Twist({}, {}, 90); },                        true},
        {[](auto& mesh) { mesh.Smooth(0.5f); },                             false},
        {[&](auto& mesh) { mesh.ScaleVertices({}, {}, upper, true); },      false},
        {[](auto& mesh) { mesh.BendAll({}, 0, 45); },                       false},
        {[](auto& mesh) { mesh.FitToScale(5); },                            false},
    };
    // clang-format on
    for (auto& row : cases) {
        auto mesh = Box();
        mesh.RecalculateNormals();
        mesh.Vertex(0).normal = Vector3::zero;
        row.operation(mesh);
        mesh.RecalculateNormals();
        EXPECT_EQ(mesh.Vertex(0).normal != Vector3::zero, row.marksStale) << "Case " << &row - cases;
    }
}

TEST(QuadMesh, KeptSecondNormalsGrowByOneForEachFace) {
    auto mesh = Box();
    mesh.keepsSecondNormals = true;
    for (auto& vertex : mesh.Vertices()) vertex.secondNormal = Vector3::up;
    mesh.RecalculateNormals();
    EXPECT_THAT(mesh.Vertex(0).secondNormal, IsAt(0, 4, 0));
}

TEST(QuadMesh, ARandomPointDrawsItsTriangleAndThenItsPlace) {
    auto mesh = Box();
    mesh.RecalculateNormals();
    SubtractiveRandom random(1), twin(1);
    for (int i = 0; i < 8; ++i) {
        // The top's two triangles mirror each other, and a place beyond the diagonal is folded back.
        double side = twin.NextDouble() < 0.5 ? 1 : -1;
        double u = twin.NextDouble();
        double v = twin.NextDouble();
        if (u + v > 1) std::tie(u, v) = std::pair{1 - u, 1 - v};
        EXPECT_THAT(mesh.RandomPoint(mesh.Face(Top), random).position, IsAt(float(side * (2 * v - 1)), 1, float(side * (2 * (u + v) - 1))));
    }
}

TEST(QuadMesh, DeformersMoveTheUpperCorner) {
    const float Radius = 4 / Mathf::PI;
    const int upper[] = {2, 3, 6, 7};
    const Vector3 corner = {1, 1, 1};
    // clang-format off
    const struct { std::function<void(QuadMesh&)> deform; Vector3 position; Vector3 second; } cases[] = {
        {[](auto& mesh) { mesh.MoveFace(Top, {1, 0, 0}, {0, 1, 0}); },                     {2, 1, 1},                    {1, 2, 1}},
        {[](auto& mesh) { mesh.MoveEdge(mesh.Face(Top).edges[1], {0, 0, 2}); },            {1, 1, 3},                    {1, 1, 3}},
        {[](auto& mesh) { mesh.ScaleFace(Top, {2, 2, 3}, {0, 0, 0}); },                    {2, 1, 3},                    {0, 1, 0}},
        {[&](auto& mesh) { mesh.ScaleVertices({0, -1, 0}, {2, 2, 2}, upper, false); },     {2, 3, 2},                    corner},
        {[](auto& mesh) { mesh.BendAll({0, -1, 0}, 0, 90); },                              {-Radius, Radius, 1},         corner},
        {[](auto& mesh) { mesh.BendAll({0, -1, 0}, 180, 90); },                            {Radius, Radius - 2, 1},      corner},
        {[](auto& mesh) { mesh.BendAll({0, -1, 0}, 30, 0.000001f); },                      corner,                       corner},
        {[&](auto& mesh) { mesh.BendVertices({}, 0, 90, upper); },                         corner,                       corner},
        {[](auto& mesh) { mesh.Twist({}, {0, 5, 0}, 90); },                                {1, 1, -1},                   corner},
        {[](auto& mesh) { mesh.Twist({}, {}, 90); },                                       corner,                       corner},
    };
    // clang-format on
    for (auto& [deform, position, second] : cases) {
        auto mesh = Box();
        deform(mesh);
        EXPECT_THAT(mesh.Vertex(7).position, IsAt(position.x, position.y, position.z));
        EXPECT_THAT(mesh.Vertex(7).secondPosition, IsAt(second.x, second.y, second.z));
    }
}

TEST(QuadMesh, FittingCentresOnTheMeanAndScalesBothPositionsOnTheirOwn) {
    QuadMesh mesh;
    mesh.BuildBoxFromGridLines({0, 0.25f, 2}, {0, 1}, {0, 1});
    for (auto& vertex : mesh.Vertices()) vertex.secondPosition.y *= 8;
    EXPECT_EQ(mesh.FitToScale(4), Vector3(4, 2, 2));
    EXPECT_THAT(mesh.Vertex(0).position, IsAt(-1.5f, -1, -1));
    EXPECT_THAT(mesh.Vertex(0).secondPosition, IsAt(-0.375f, -2, -0.25f));

    auto point = Box(1, 1, 1, {});
    EXPECT_EQ(point.FitToScale(4), Vector3::zero);
    EXPECT_EQ(point.Vertex(0).position, Vector3::zero);
}

}
