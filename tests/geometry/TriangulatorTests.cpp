/*
 * Checks the triangulation of polygons and the plane geometry beside it. Small cases pin the order
 * of the written indices; larger ones compare the area the triangles cover with the area of the
 * outline, which shows gaps and overlaps without fixing how the polygon is cut.
 */
#include "CurveFixture.h"
#include "base/Errors.h"
#include "geometry/Triangulator.h"

namespace game::Triangulator {
namespace {
using testing::ElementsAre;

// Adds up signed triangles between the edges and the origin. The parts outside the polygon cancel,
// so it need not be convex; an outline that runs counterclockwise gives a positive area.
float PolygonArea(const std::vector<Vector3>& polygon) {
    float doubled = 0;
    for (std::size_t i = 0; i < polygon.size(); ++i)
        doubled += Orientation(Vector2(polygon[i]), Vector2(polygon[(i + 1) % polygon.size()]), Vector2::zero);
    return doubled / 2;
}

/// Overlapping triangles would count twice.
float CoveredArea(const std::vector<TriangulatorTriangle>& triangles) {
    float doubled = 0;
    // The absolute value keeps a triangle that is turned over from cancelling another.
    for (const auto& [a, b, c] : triangles) doubled += std::abs(Orientation(a.position, b.position, c.position));
    return doubled / 2;
}

TEST(Triangulator, WritesClockwiseTrianglesFromTheOffset) {
    // The square slants, so it has an area both in XY and on the ground.
    const std::vector<Vector3> square{{0, 0, 0}, {1, 0, 0}, {1, 1, 1}, {0, 1, 1}};
    auto triangulate = [&](const std::vector<int>& polygon, ProjectionPlane plane) {
        // One slot before the offset and six for two triangles; whatever stays -1 was not written.
        std::vector triangles(7, -1);
        Triangulate(square, polygon, triangles, 1, plane);
        return triangles;
    };
    EXPECT_THAT(triangulate({0, 1, 2, 3}, ProjectionPlane::XY), ElementsAre(-1, 0, 3, 1, 1, 3, 2));
    EXPECT_THAT(triangulate({3, 2, 1, 0}, ProjectionPlane::Ground), ElementsAre(-1, 3, 0, 2, 2, 0, 1));
    // A single triangle that is already clockwise is written as it stands, but the clockwise
    // square below yields nothing.
    EXPECT_THAT(triangulate({2, 1, 0}, ProjectionPlane::XY), ElementsAre(-1, 2, 1, 0, -1, -1, -1));
    EXPECT_THAT(triangulate({3, 2, 1, 0}, ProjectionPlane::XY), testing::Each(-1));
    EXPECT_THAT(triangulate({0, 1}, ProjectionPlane::XY), testing::Each(-1));
    EXPECT_THROW(triangulate({0, 1, 2, 4}, ProjectionPlane::XY), IndexError);
    // Five corners need nine indices, and just six slots follow the offset.
    EXPECT_THROW(triangulate({0, 1, 2, 3, 0}, ProjectionPlane::XY), IndexError);
}

TEST(Triangulator, TrianglesAddUpToThePolygonsArea) {
    // every star with these eight rays, each 1 or 2 long: many of their corners lie in line
    const Vector3 rays[] = {{1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}};
    for (unsigned longRays = 0; longRays < 256; ++longRays) {
        std::vector<Vector3> star;
        // The size of the star is the number of the current ray, so bit i of longRays lengthens
        // ray i: 5 makes rays 0 and 2 long. Whole coordinates keep the areas exact enough for
        // EXPECT_EQ.
        for (const auto& ray : rays) star.push_back(ray * (longRays >> star.size() & 1 ? 2.0f : 1.0f));
        EXPECT_EQ(CoveredArea(TriangulateToTriangles(star)), PolygonArea(star)) << longRays;
    }

    std::vector<Vector3> notched{{0, 3}, {1, 1}, {4, 1}, {4, 2}, {4, 3}, {1, 2}, {1, 4}};
    for (std::size_t start = 0; start < notched.size(); ++start) {
        // Seven rotations try each corner as the first; the result must not depend on where the
        // outline starts.
        std::rotate(notched.begin(), notched.begin() + 1, notched.end());
        EXPECT_EQ(CoveredArea(TriangulateToTriangles(notched)), 6) << start;
    }

    auto outline = SlenderBody();
    std::vector<Vector3> body;
    for (int i = 0; i <= 100; ++i) body.emplace_back(outline.PointAt(float(i) / 100));
    EXPECT_NEAR(CoveredArea(TriangulateToTriangles(body)), PolygonArea(body), 0.01f);
}

TEST(Triangulator, APointLevelWithACornerIsStillInside) {
    const std::vector<Vector2> diamond{{2, 0}, {0, 2}, {-2, 0}, {0, -2}};
    // The first point is level with two corners, where two edges meet at the same height and must
    // not be counted wrongly.
    for (auto point : {Vector2(0, 0), Vector2(0.5f, 1)}) EXPECT_TRUE(IsInsidePolygon(diamond, point));
    for (auto point : {Vector2(-3, 0), Vector2(-1, 2), Vector2(2, 1)}) EXPECT_FALSE(IsInsidePolygon(diamond, point));
}

TEST(Triangulator, LinesAndPlanesMeet) {
    EXPECT_TRUE(SegmentsIntersect({0, 0}, {4, 0}, {1, 0}, {1, 3}, Ends::Included));
    EXPECT_FALSE(SegmentsIntersect({0, 0}, {4, 0}, {1, 0}, {1, 3}, Ends::Excluded));
    // The lines go on beyond the points that define them: (4, 4) lies outside both pairs.
    EXPECT_EQ(LineIntersection({0, 0}, {1, 1}, {4, 0}, {4, 1}), Vector2(4, 4));
    EXPECT_TRUE(IsInsideTriangleStrict({0, 0}, {0, 4}, {4, 0}, {1, 1}));
    // This point lies on the long edge, since 2 + 2 = 4, and an edge is not strictly inside.
    EXPECT_FALSE(IsInsideTriangleStrict({0, 0}, {0, 4}, {4, 0}, {2, 2}));
    EXPECT_EQ(WrapIndex(-1, 4), 3);

    // Only the height matters here: the plane is y = 2. The line reaches it at (2, 2, 0), while
    // the segment ends at y = 1 and doesn't cross. One that lies within the plane doesn't cross it
    // either.
    Vector3 onPlane(9, 2, 9);
    EXPECT_THAT(PointsLinePlaneIntersection(Vector3::up, onPlane, {0, 0, 0}, {1, 1, 0}), CloseTo(Vector3(2, 2, 0)));
    EXPECT_TRUE(SegmentCrossesPlane(Vector3::up, onPlane, {0, 0, 0}, {1, 3, 0}));
    EXPECT_FALSE(SegmentCrossesPlane(Vector3::up, onPlane, {0, 0, 0}, {1, 1, 0}));
    EXPECT_FALSE(SegmentCrossesPlane(Vector3::up, onPlane, {0, 2, 0}, {1, 2, 0}));
}

}
}
