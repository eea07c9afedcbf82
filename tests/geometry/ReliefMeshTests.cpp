/*
 * Checks how a mesh is split and displaced by a square map of heights, in which 0.5 is level. Flat
 * squares give results that can be worked out by hand; a globe with seams then goes through
 * repeated passes and must stay closed.
 */
#include "GlobeMesh.h"
#include "geometry/ReliefMesh.h"
#include "geometry/SubtractiveRandom.h"
#include "support/MeshCheck.h"
#include <gmock/gmock.h>

using namespace game;
using namespace engine;
using testing::ElementsAre;
using testing::SizeIs;

namespace {

const std::vector<Vector3> SquareCorners{{0, 0}, {0, 1}, {1, 1}, {1, 0}};
const std::vector<Vector2> SquareUvs{{0, 0}, {0, 1}, {1, 1}, {1, 0}};

/// Two triangles that face the viewer. The map has a pixel for each corner.
struct Square {
    ReliefMesh mesh{SquareCorners, SquareUvs, std::array{0, 1, 2, 0, 2, 3}};
    // The map keeps reading this array, so a test can assign new heights after the map is built.
    std::array<float, 4> heights{0.5f, 0.5f, 0.5f, 0.5f};
    ReliefMap map{heights, 2};
};

}

TEST(ReliefMesh, BrightRisesAndDarkSinksByTheirAmounts) {
    Square square;
    // Pixels run row by row, so the third height belongs to corner (0, 1): 0.25 is half way from
    // level to black and moves it by half of -2, to z = 1. The second, 0.495, is too near level to
    // move its corner.
    square.heights = {1, 0.495f, 0.25f, 0.75f};
    square.mesh.Displace(square.map, {.bright = 4, .dark = -2});
    EXPECT_THAT(square.mesh.Vertices(), ElementsAre(Vector3(0, 0, -4), Vector3(0, 1, 1), Vector3(1, 1, -2), Vector3(1, 0)));
}

TEST(ReliefMesh, SmoothingMovesVerticesToTheMeanAroundThem) {
    ReliefMesh mesh({{0, 0}, {0, 1}, {1, 1}, {1, 0}, {9, 9}}, std::vector<Vector2>(5), std::array{0, 1, 2, 0, 2, 3});
    // Vertex 1 goes to the mean of its triangle's corners, itself included: x = (0 + 0 + 1) / 3.
    // Vertex 4 may move too, but belongs to no triangle and stays.
    std::vector mask{false, true, false, false, true};
    mesh.Smooth(1, &mask);
    EXPECT_THAT(mesh.Vertices(), ElementsAre(Vector3(0, 0), Vector3(1 / 3.0f, 2 / 3.0f), Vector3(1, 1), Vector3(1, 0), Vector3(9, 9)));
    mesh.Smooth(0);
    EXPECT_EQ(mesh.Vertices()[0], Vector3(0, 0));
}

TEST(ReliefMesh, ASplitTriangleSplitsItsNeighbourInTwo) {
    Square square;
    // A difference of 0.005 is no detail, even with a limit of 0.
    square.heights = {0, 0, 0.005f, 0};
    square.mesh.SubdivideWhere(square.map, 0);
    EXPECT_THAT(square.mesh.Triangles(), SizeIs(2));
    // Just the first triangle has the bright corner: it becomes four and its neighbour two. Three
    // midpoints join the four vertices.
    square.heights = {0, 0, 1, 0};
    square.mesh.SubdivideWhere(square.map, 0);
    EXPECT_THAT(square.mesh.Triangles(), SizeIs(6));
    EXPECT_THAT(square.mesh.Vertices(), SizeIs(7));
}

TEST(ReliefMesh, NoCrackOpensWhereverTheMapHasDetail) {
    SubtractiveRandom random(5);
    constexpr int Size = 8;
    for (int round = 0; round < 20; ++round) {
        GlobeMesh globe(6, 4);
        ReliefMesh relief(globe.vertices, globe.uvs, globe.triangles, globe.seams);
        std::vector<float> heights(Size * Size);
        for (int pass = 0; pass < 3; ++pass) {
            for (auto& height : heights) height = random.Next(8) == 0 ? 1 : 0.5f;
            ReliefMap map(heights, Size);
            relief.SubdivideWhere(map, 0.6f);
            relief.Displace(map, {.bright = 0.1f, .smoothing = float(pass) / 4});
        }
        auto mesh = relief.ToMesh();
        EXPECT_GT(mesh->VertexCount(), int(globe.vertices.size()));
        EXPECT_TRUE(MeshCheck::IsSound(*mesh));
        ASSERT_EQ(MeshCheck::OpenEdges(*mesh, 1e-6f).size(), 0) << "round " << round;
    }
}

TEST(ReliefMesh, RefusesListsThatDontFit) {
    EXPECT_THROW(ReliefMesh(SquareCorners, {}, {}), ArgumentError);
    EXPECT_THROW(ReliefMesh(SquareCorners, SquareUvs, std::array{0, 1, 4}), IndexError);
    EXPECT_THROW(ReliefMesh(SquareCorners, SquareUvs, {}, {{0, 1}, {1, 2}}), ArgumentError);
    EXPECT_THROW(ReliefMap(std::vector<float>(3), 2), ArgumentError);
}
