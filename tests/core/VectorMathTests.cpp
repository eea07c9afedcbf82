/*
 * Checks the vector helpers with small inputs whose answers can be worked out by hand. The two
 * angle functions are tested as a round trip, the containment tests on both sides of their edges,
 * and the closest-point, ray and tangent functions also with awkward input such as a segment
 * without length, parallel lines or a normal that is not of unit length.
 */
#include "core/values/VectorMath.h"
#include <gtest/gtest.h>

using namespace game;
using engine::Ray;
using engine::Vector2;
using engine::Vector3;
using engine::Vector4;

TEST(VectorMath, TurnsDirectionsIntoAngles) {
    for (float angle : {0.0f, 1.0f, 3.0f, 4.0f, 6.0f})
        EXPECT_NEAR(DirectionAngle({5, 5}, Vector2(5, 5) + AngleDirection(angle) * 3), angle, 1e-3);
    // Fixes the zero direction and the sense of rotation together: -x lies a quarter turn from
    // zero. The round trip above would pass with any convention that both functions share.
    EXPECT_NEAR(DirectionAngle({0, 0}, {-1, 0}), 1.5707964f, 1e-6);
}

TEST(VectorMath, TestsPointContainment) {
    const Vector2 a{0, 0}, b{4, 0}, c{0, 4};
    const std::pair<Vector2, bool> points[] = {{{1, 1}, true}, {{3, 3}, false}, {{-1, 1}, false}, {{0.1f, 3.8f}, true}};
    for (auto& [point, inside] : points) {
        EXPECT_EQ(PointInTriangle(point, a, b, c), inside);
        // The same corners in the opposite order, so the winding must not matter.
        EXPECT_EQ(PointInTriangle(point, a, c, b), inside);
    }
    EXPECT_TRUE(PointInRect({0, 0}, {1, 2}, {1, 2}));
    EXPECT_FALSE(PointInRect({0, 0}, {1, 2}, {1, 2.1f}));
    EXPECT_TRUE(IsLeftOf(a, b, {2, 1}));
    // A point on the line itself does not count as left of it.
    EXPECT_FALSE(IsLeftOf(a, b, {2, 0}));
}

TEST(VectorMath, DetectsSegmentIntersections) {
    struct Case {
        Vector2 a1, a2, b1, b2;
        bool cross;
    };
    // clang-format off
    const Case cases[] = {
        {{0, 0}, {2, 2}, {0, 2}, {2, 0}, true},
        {{0, 0}, {2, 2}, {0, 2}, {1, 1}, false},   // touches
        {{0, 0}, {2, 2}, {5, 5}, {6, 4}, false},
        {{0, 0}, {2, 2}, {1, 1}, {3, 3}, false},   // collinear
        {{1, 1}, {1, 1}, {0, 2}, {2, 0}, false},
    };
    // clang-format on
    for (auto& c : cases) EXPECT_EQ(SegmentsIntersect(c.a1, c.a2, c.b1, c.b2), c.cross) << c.b2.x;
}

TEST(VectorMath, FindsClosestPoints) {
    EXPECT_EQ(ClosestPointOnSegment({0, 0, 0}, {4, 0, 0}, {1, 5, 5}), Vector3(1, 0, 0));
    EXPECT_EQ(ClosestPointOnSegment({0, 0, 0}, {4, 0, 0}, {9, 5, 5}), Vector3(4, 0, 0));
    EXPECT_EQ(ClosestPointOnSegment({4, 0, 0}, {4, 0, 0}, {9, 5, 5}), Vector3(4, 0, 0));
    EXPECT_NEAR(ClosestParameterOnLine({{0, 0, 0}, {1, 0, 0}}, {{3, 2, 7}, {0, 1, 0}}), 3, 1e-6);
    // The second direction is not of unit length. The lines still come closest at 3, where their
    // connection (0, 0, 1) is perpendicular to both.
    EXPECT_NEAR(ClosestParameterOnLine({{0, 0, 0}, {1, 0, 0}}, {{3, 0, 1}, {1, 1, 0}}), 3, 1e-5);
    // Parallel lines have no single closest point, and the answer is then 0.
    EXPECT_EQ(ClosestParameterOnLine({{0, 0, 0}, {1, 0, 0}}, {{3, 2, 0}, {-1, 0, 0}}), 0);

    const Vector3 centre(0, 0, 10);
    EXPECT_EQ(RaySphereEntry({{0, 0, 0}, {0, 0, 1}}, centre, 2), Vector3(0, 0, 8));
    EXPECT_FALSE(RaySphereEntry({{0, 0, 0}, {0, 0, -1}}, centre, 2));
    // The ray starts at 9, inside the sphere that spans 8 to 12, so it has no entry.
    EXPECT_FALSE(RaySphereEntry({{0, 0, 9}, {0, 0, 1}}, centre, 2));
    EXPECT_FALSE(RaySphereEntry({{0, 3, 0}, {0, 0, 1}}, centre, 2));
}

TEST(VectorMath, ComputesVelocityChangesAndTangents) {
    const Vector3 position(1, 2, 3), velocity(4, 0, 0), target(0, 0, 0);
    // The change must be (target - position) / 0.02 - velocity, here (-54, -100, -150), so that
    // one step of the new velocity ends on the target.
    auto change = VelocityChangeToReach(target, position, velocity, 0.02f);
    EXPECT_LT((position + (velocity + change) * 0.02f - target).Magnitude(), 1e-5);
    EXPECT_EQ(TangentFromNormal({0, 0, 1}), Vector4(0, -1, 0, 1));
    EXPECT_EQ(TangentFromNormal({2, 0, 0}), Vector4(0, 0, 1, 1));
}
