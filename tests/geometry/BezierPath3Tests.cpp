/*
 * Checks paths in space: normals, points by distance, crossings, breaks, wavy lines and the
 * scaling done by PathHolder. Most paths are straight segments built by Path, which makes lengths
 * and positions easy to work out by hand. The wavy line is compared with a twin generator that
 * repeats its draws in the same order.
 */
#include "CurveFixture.h"
#include "geometry/PathHolder.h"
#include "geometry/SubtractiveRandom.h"

namespace game {
namespace {
using testing::ElementsAre;

BezierPath3 Path(const std::vector<Vector3>& joints) { return Polyline<BezierPath3>(joints); }

TEST(BezierPath3, NormalsStandAcrossTheTangent) {
    // A tangent with depth is turned a quarter in the plane of x and z: (6, 0, 3) gives (-3, 0,
    // 6), divided by its length of 6.708. Without depth the normal stays in the plane of x and y,
    // and going up or down gives the same side. A zero tangent has a zero normal.
    const std::pair<Vector3, Vector3> cases[] = {{{3, 0, 0}, {0, 1, 0}},
                                                 {{0, 3, 0}, {1, 0, 0}},
                                                 {{0, -3, 0}, {1, 0, 0}},
                                                 {{0, 0, 3}, {-1, 0, 0}},
                                                 {{6, 0, 3}, {-0.4472f, 0, 0.8944f}},
                                                 {{0, 0, 0}, {0, 0, 0}}};
    for (const auto& [tangent, normal] : cases) EXPECT_THAT(Path({Vector3::zero, tangent}).NormalAt(0.5f), CloseTo(normal));
}

TEST(BezierPath3, AnswersInSpaceButCrossesInThePlane) {
    auto path = Path({{0, 0, 0}, {0, 0, 9}, {3, 0, 9}});
    // The parameter measures distance: half of 9 + 3 is 6, still on the first segment. Equal
    // shares for each segment would give the joint at z 9.
    EXPECT_THAT(path.PointAt(0.5f), CloseTo(Vector3(0, 0, 6)));
    EXPECT_EQ(path.PointAt(1.00001f), Vector3(3, 0, 9));
    EXPECT_EQ(path.MaxZPoint(), Vector3(0, 0, 9));
    // The crossing lies at z 9 on the path, but the answer carries z 0.
    EXPECT_THAT(path.CrossingsAtX(1), ElementsAre(Vector3(1, 0, 0)));
    EXPECT_EQ(path.Scaled(2).Length(), 24);
    // The last point keeps its x distance of 3 from the offset, 1 + 3, and stands the full second
    // argument above it, 2 + 18, although this path has no y of its own.
    EXPECT_THAT(path.ToOutline2D({1, 2}, 18).LastPoint(), CloseTo(Vector2(4, 20), 0.01f));
    EXPECT_THAT(Path({{0, 0, 0}, {3, 6, 3}}).ToOutline2D({1, 2}, 12).LastPoint(), CloseTo(Vector2(4, 14), 0.01f));
}

TEST(BezierPath3, TakesOverJointsAndHalvesSegments) {
    auto line = Path({{0, 0, 0}, {0, 0, 12}});
    // The other path breaks at 9 of 12, so this line gets a joint at 0.75 of its own length;
    // halving both parts adds 0.375 and 0.875.
    line.MatchBreaks(Path({{0, 0, 0}, {9, 0, 0}, {12, 0, 0}}));
    line.SplitAllSegments();
    EXPECT_THAT(line.SegmentBreakParameters(), testing::Pointwise(testing::FloatNear(1e-5f), {0.0f, 0.375f, 0.75f, 0.875f, 1.0f}));
}

TEST(BezierPath3, AWavyLineIsSmoothAndDrawsOncePerFreePoint) {
    SubtractiveRandom random(7);
    SubtractiveRandom twin(7);
    auto line = BezierPath3::CreateWavyLine({0, 0, 0}, {0, 12, 0}, 2, random, 1);
    ASSERT_EQ(line.points.size(), 7u);
    // Point 4 takes no draw, because the handle after the joint must continue the one before it
    // for the line to be smooth. The others lie on circles of radius 2 around the axis, 12 / 6
    // apart.
    for (auto index : {1u, 2u, 3u, 5u}) {
        auto angle = float(twin.Next(360)) * engine::Mathf::Deg2Rad;
        EXPECT_THAT(line.points[index], CloseTo(Vector3(2 * std::sin(angle), 2 * float(index), 2 * std::cos(angle))));
    }
    EXPECT_EQ(random.Next(), twin.Next());
    EXPECT_THAT(line.Segments()[0].DerivativeAt(1), CloseTo(line.Segments()[1].DerivativeAt(0)));
    // A line without length has no direction, yet it must not produce NaN.
    EXPECT_TRUE(std::isfinite(BezierPath3::CreateWavyLine(Vector3::one, Vector3::one, 2, random, 0).Length()));
}

TEST(PathHolder, ScalesAboutItsPivot) {
    PathHolder aboutStart{Path({{6, 0, 3}, {0, 3, 3}})};
    auto aboutLeft = aboutStart;
    // Doubling about (6, 0, 3) takes the end from (0, 3, 3) to (-6, 6, 3), and the offset then
    // lifts z to 4. About the leftmost point, the end stays in place and the start moves instead.
    aboutStart.Transform({0, 0, 1}, 2, PathPivot::FirstPoint);
    aboutLeft.Transform({0, 0, 1}, 2, PathPivot::MinXPoint);
    aboutStart.Rebuild();
    EXPECT_EQ(aboutStart.PointAt(1), Vector3(-6, 6, 4));
    EXPECT_EQ(aboutStart.PointAt(1, PathDepth::Flatten), Vector3(-6, 6, 0));
    EXPECT_EQ(aboutLeft.path, Path({{12, -3, 4}, {0, 3, 4}}));
    EXPECT_TRUE(aboutStart.RisesToEnd());
    EXPECT_FALSE(PathHolder{Path({{0, 1}, {3, 1}})}.RisesToEnd());
}

}
}
