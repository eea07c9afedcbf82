/*
 * Builds convex hulls from fixed and random points and checks them by geometry of its own, so that
 * a mistake in the builder cannot confirm itself. Shapes that strain rounding, such as flat,
 * doubled and needle-like clouds, run through the same check before and after triangulation. Other
 * tests cover index options, packed coordinates, the mesh parts and the refusal of points without
 * volume.
 */
#include "geometry/SubtractiveRandom.h"
#include "geometry/hull/ConvexHullBuilder.h"
#include <gmock/gmock.h>

using namespace game;
using testing::Each;
using testing::SizeIs;
using Points = std::vector<Vector3D>;

namespace {

Points Cube() {
    Points corners;
    for (int i = 0; i < 8; ++i) corners.emplace_back(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1);
    return corners;
}

/// Turns the point so that no plane of a test's shape lies along the axes, where the arithmetic would be exact.
Vector3D Tilted(const Vector3D& p) { return (Vector3D(1, 2, 2) * p.x + Vector3D(2, 1, -2) * p.y + Vector3D(-2, 2, -1) * p.z) / 3; }

// Coordinates between -1 and 1 fall on five values an axis, -0.2 to 0.2, so there are at most 125
// places and larger clouds hold many duplicates.
Vector3D OnGrid(const Vector3D& p) { return Vector3D(std::round(p.x * 2), std::round(p.y * 2), std::round(p.z * 2)) * 0.1; }

/// Checks the builder's answer without asking the builder: closed, facing outwards, and no point outside.
void ExpectHullOf(const Points& points, const ConvexHullBuilder& hull) {
    std::map<std::pair<int, int>, int> edges;
    for (auto& face : hull.GetHullFaceIndices({.ofInputPoints = true})) {
        auto corner = [&](std::size_t i) { return points.at(std::size_t(face[i % face.size()])); };
        Vector3D normal;
        for (std::size_t i = 0; i < face.size(); ++i) {
            // Summing the cross products over the fan from corner 0 gives a normal of twice the
            // face's area, for polygons as well as triangles. It is not normalised, so the bound
            // below scales with the face.
            normal = normal + (corner(i) - corner(0)).Cross(corner(i + 1) - corner(0));
            ++edges[{face[i], face[(i + 1) % face.size()]}];
        }
        for (auto& point : points) ASSERT_LE(normal.Dot(point - corner(0)), 1e-12);
    }
    // Each directed edge must occur once and its reverse must exist too. That makes the surface
    // closed and all faces wound the same way.
    for (auto [ends, count] : edges) ASSERT_TRUE(count == 1 && edges.contains({ends.second, ends.first}));
    // Euler's formula, corners - edges + faces = 2. The map holds both directions of an edge,
    // hence the half.
    EXPECT_EQ(std::ssize(hull.GetHullPoints()) - std::ssize(edges) / 2 + hull.GetFaceCount(), 2);
}

}

TEST(ConvexHull, ACubeHasSixSquaresAndLeavesOutWhatLiesInside) {
    auto points = Cube();
    // The origin goes first, so the corners' input indices shift to 1 to 8 while the hull's own
    // numbering still starts at 0.
    points.insert(points.begin(), Vector3D());
    ConvexHullBuilder hull(points);
    EXPECT_EQ(hull.GetHullPoints(), Cube());
    EXPECT_EQ(hull.GetVertexPointIndices(), (std::vector{1, 2, 3, 4, 5, 6, 7, 8}));
    // Nine times the double epsilon, for coordinates that reach 1 on each axis.
    EXPECT_EQ(hull.Tolerance(), 1.9984014443252818e-15);
    auto faces = hull.GetHullFaceIndices();
    ASSERT_THAT(faces, testing::AllOf(SizeIs(6), Each(SizeIs(4))));
    auto& face = faces[0];
    // Clockwise order keeps the first corner and reverses the rest.
    EXPECT_EQ(hull.GetHullFaceIndices({.clockwise = true, .fromOne = true})[0],
              (std::vector{face[0] + 1, face[3] + 1, face[2] + 1, face[1] + 1}));

    hull.Triangulate();
    EXPECT_THAT(hull.GetHullFaceIndices(), testing::AllOf(SizeIs(12), Each(SizeIs(3))));
    ExpectHullOf(points, hull);

    // These faces were read before triangulation and count hull points, so they fit the plain cube
    // without the origin.
    hull.SetHull(Cube(), faces);
    EXPECT_TRUE(hull.Validate());
    points = Cube();
    // This point stands 0.1 above the top face, so the cube no longer holds all its points.
    points.emplace_back(0, 0, 1.1);
    hull.SetHull(points, faces);
    EXPECT_FALSE(hull.Validate());

    // With one face missing the surface is open: validation reports it, and triangulation throws.
    faces.pop_back();
    hull.SetHull(Cube(), faces);
    EXPECT_FALSE(hull.Validate());
    EXPECT_THROW(hull.Triangulate(), HullInternalError);
}

TEST(ConvexHull, TakesAndReturnsPackedCoordinates) {
    const std::vector<double> corners{0, 0, 0, 4, 0, 0, 0, 5, 0, 0, 0, 6};
    auto coordinates = corners;
    // The extra point lies inside, as 1/4 + 1/5 + 1/6 is below 1, so the hull must return the four
    // corners alone.
    coordinates.insert(coordinates.begin(), {1, 1, 1});
    ConvexHullBuilder hull(coordinates);
    // The array now serves as output, cut to exactly four points of three numbers. One number
    // fewer is refused.
    coordinates.resize(corners.size());
    EXPECT_EQ(hull.GetHullPoints(coordinates), 4);
    EXPECT_EQ(coordinates, corners);
    EXPECT_THROW(hull.GetHullPoints(std::span(coordinates).first(11)), IndexError);
}

TEST(HullMesh, FacesAndEdgesMeasureAndNameThemselves) {
    HullVertex a{{0, 0, 0}, 7}, b{{3, 0, 0}, 8}, c{{0, 4, 0}, 9};
    HullMesh mesh;
    auto& face = *mesh.CreateTriangle(&a, &b, &c);
    EXPECT_EQ(face.normal.ToText(), "0 0 1");
    // The area is the length of the cross product, 3 * 4, twice that of the triangle; SquaredArea
    // gives its square.
    EXPECT_EQ(face.area, 12);
    EXPECT_EQ(HullFace::SquaredArea(*face.GetEdge(0), *face.GetEdge(1)), 144);
    EXPECT_EQ(face.VertexText(), "7 8 9");
    // A negative index walks backwards round the face. An edge is named by its tail and then its
    // head.
    EXPECT_EQ(face.GetEdge(-1)->VertexText(), "8-9");
    EXPECT_EQ(face.GetEdge(-1)->Length(), 5);

    // An edge alone knows only its head. The tail comes from the edge before it, so without one
    // the length is -1.
    HullEdge loose{&a};
    EXPECT_EQ(loose.VertexText(), "?-7");
    EXPECT_EQ(loose.Length(), -1);
    EXPECT_EQ(loose.OppositeFace(), nullptr);
}

TEST(ConvexHull, HoldsAllItsPointsWhateverTheirShape) {
    const std::pair<const char*, Vector3D (*)(Vector3D)> shapes[] = {
        {"cloud", [](Vector3D p) { return p; }},
        {"sphere", [](Vector3D p) { return p.Normalized(); }},
        {"nearly flat", [](Vector3D p) { return Vector3D(p.x, p.y, p.z * 1e-9); }},
        {"doubled on a grid", [](Vector3D p) { return OnGrid(p); }},
        {"nearly doubled", [](Vector3D p) { return Tilted(OnGrid(p)) + p * 1e-9; }},
        {"nearly flat grid",
         [](Vector3D p) {
             return Tilted({OnGrid(p).x, OnGrid(p).y, OnGrid(p).z * 1e-7});
         }},
        {"needle",
         [](Vector3D p) {
             return Tilted({p.x, p.y * 1e-9, p.z * 1e-9});
         }},
        {"cylinder", [](Vector3D p) { return Vector3D(std::cos(std::round(p.x * 9)), std::round(p.y), std::sin(std::round(p.x * 9))); }},
    };
    // One builder serves all the shapes, so each Build must replace whatever the last one left.
    ConvexHullBuilder hull;
    for (auto [name, shape] : shapes) {
        for (int seed = 0; seed < 20; ++seed) {
            SCOPED_TRACE(testing::Message() << name << " " << seed);
            SubtractiveRandom random(seed);
            // From 200 points down to 29, so small hulls are tried as well.
            Points points(std::size_t(200 - 9 * seed));
            for (auto& point : points) point = shape(Vector3D::Random(-1, 1, random));
            hull.Build(points);
            EXPECT_TRUE(hull.Validate());
            ExpectHullOf(points, hull);
            hull.Triangulate();
            ExpectHullOf(points, hull);
        }
    }
}

TEST(ConvexHull, PointsWithoutVolumeAreRefusedAndLeaveNoHull) {
    const std::pair<Points, const char*> cases[] = {{{{0, 0, 0}, {1, 0, 0}, {0, 1, 0}}, "four"},
                                                    {Points(4, {1, 2, 3}), "coincident"},
                                                    {{{0, 0, 0}, {1, 1, 1}, {2, 2, 2}, {3, 3, 3}}, "colinear"},
                                                    {{{0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {1, 1, 0}}, "coplanar"},
                                                    {{{0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {0, 0, std::nan("")}}, "finite"}};
    for (auto& [points, reason] : cases) {
        // The builder starts with a valid cube, which shows that a refused Build also clears the
        // former hull.
        ConvexHullBuilder hull(Cube());
        auto build = [&, &points = points] { hull.Build(points); };
        EXPECT_THAT(build, testing::ThrowsMessage<ArgumentError>(testing::HasSubstr(reason)));
        EXPECT_TRUE(hull.GetHullPoints().empty() && hull.GetFaceCount() == 0);
        EXPECT_FALSE(hull.Validate());
    }
}
