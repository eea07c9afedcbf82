/*
 * Checks the cubic solver and the single curve segments that rest on polynomials of this kind,
 * then the ray sampling and the pinning of path ends. The expected values include the small
 * tolerances around the range from 0 to 1, and the order in which roots come out. Callers that
 * take the first root depend on that order, so the comparison does not sort.
 */
#include "CurveFixture.h"
#include "base/Errors.h"
#include "geometry/CubicSolver.h"
#include "geometry/SampledBezierSegment3.h"

namespace game {
namespace {
using testing::ElementsAre;
using testing::FloatNear;
using testing::Pointwise;

TEST(CubicSolver, FindsTheRootsOnTheCurveInTheirOrder) {
    struct Case {
        const char* name;
        std::array<float, 4> coefficients;
        std::vector<float> roots;
    };
    // Coefficients run from the cubic term down to the constant. Roots slightly outside 0 to 1 are
    // kept: -0.003 passes, 1.006 does not. The order tells which formula ran: a quadratic gives
    // 0.25 before 0.75 when it opens upwards, while a cubic with three real roots gives the
    // largest, the smallest, then the middle one. So a cubic term of 0.005 is still solved as a
    // cubic, and one of 1e-7 is ignored.
    const Case cases[] = {
        {"constant", {0, 0, 0, 5}, {}},
        {"linear", {0, 0, 2, -1}, {0.5f}},
        {"just outside", {0, 0, 1, 0.003f}, {-0.003f}},
        {"too far outside", {0, 0, 1, -1.006f}, {}},
        {"negative root dropped", {0, 1, 0, -0.25f}, {0.5f}},
        {"opening upwards", {0, 16, -16, 3}, {0.25f, 0.75f}},
        {"opening downwards", {0, -16, 16, -3}, {0.75f, 0.25f}},
        {"touching", {0, 4, -4, 1}, {0.5f}},
        {"one real root", {8, 0, 0, -1}, {0.5f}},
        {"three real roots", {32, -48, 22, -3}, {0.75f, 0.25f, 0.5f}},
        {"double root", {4, -6, 2.25f, 0}, {0, 0.75f, 0.75f}},
        {"small cubic term", {0.005f, 320, -320, 60}, {0.75f, 0.25f}},
        {"cubic term of rounding noise", {1e-7f, 16, -16, 3}, {0.25f, 0.75f}},
        {"square term of rounding noise", {0, 1e-6f, 100, -30}, {0.3f}},
    };
    for (const auto& [name, c, expected] : cases) {
        auto roots = SolveCubic(c[0], c[1], c[2], c[3]);
        EXPECT_THAT(std::vector(roots.begin(), roots.end()), Pointwise(FloatNear(5e-5f), expected)) << name;
    }
}

TEST(BezierSegment, ASymmetricArchReachesItsTop) {
    BezierSegment2 arch(std::vector<Vector2>{{0, 0}, {0, 4}, {4, 4}, {4, 0}});
    // The extent is widened by 0.001, but the points that reach it are reported unwidened.
    EXPECT_THAT(arch.Extent().max, CloseTo(Vector2(4.001f, 3.001f)));
    EXPECT_THAT(arch.Extent().maxPoints[1], CloseTo(Vector2(2, 3)));
    EXPECT_EQ(arch.CrossingsAtY(2).size(), 2u);
    // The speed along this arch is 6 * (1 + (1 - 2t)²), whose integral from 0 to 1 is exactly 8.
    EXPECT_EQ(arch.Length(), 8);
    EXPECT_EQ(arch.DerivativeAt(0.5f), Vector2(6, 0));
    // From index 3, six points leave only three, and a segment needs four.
    EXPECT_THROW(BezierSegment2(std::vector<Vector2>(6), 3), IndexError);
}

TEST(BezierSegment, ReachesALittleBeyondItsEnds) {
    BezierSegment2 diagonal(std::vector<Vector2>{{0, 0}, {1, 1}, {2, 2}, {3, 3}});
    ASSERT_EQ(diagonal.CrossingsAtY(3.004f).size(), 1u);
    // Here y is 3t, so 3.004 needs t = 1.0013, which is accepted, and 3.007 needs 1.0023, which is
    // not. The point keeps the y that was asked for, while x stops at the end of the curve.
    EXPECT_EQ(diagonal.CrossingsAtY(3.004f)[0], Vector2(3, 3.004f));
    EXPECT_TRUE(diagonal.CrossingsAtY(3.007f).empty());
    // The line is 10 long and ends 0.04 short of the curve at (1, 1), which is 0.004 of its
    // length; 0.006 is too much.
    EXPECT_EQ(diagonal.LineCrossings({1, 11.04f}, {1, 1.04f}).size(), 1u);
    EXPECT_TRUE(diagonal.LineCrossings({1, 11.06f}, {1, 1.06f}).empty());
    EXPECT_TRUE(diagonal.LineCrossings({1, 1}, {1, 1}).empty());
}

TEST(BezierSegment, OnlyOutlinesRaiseATinyCubicTerm) {
    // The cubic term is 3.001 - 6 + 3 = 0.001. In space it adds 0.001 / 8 at the middle; the flat
    // segment raises it to 0.005 and adds 0.000625. The end at parameter 1 still matches the given
    // point.
    BezierSegment2 flat(std::vector<Vector2>{{0, 0}, {1, 0}, {2, 0}, {3.001f, 0}});
    BezierSegment3 spatial(std::vector<Vector3>{{0, 0}, {1, 0}, {2, 0}, {3.001f, 0}});
    EXPECT_NEAR(flat.XAt(0.5f), 1.500625f, 1e-6f);
    EXPECT_NEAR(spatial.XAt(0.5f), 1.500125f, 1e-6f);
    EXPECT_EQ(flat.XAt(1), 3.001f);
}

TEST(SampledBezierSegment3, ARayPicksTheNearestSampleAndTheLaterOnATie) {
    SampledBezierSegment3 line(std::vector<Vector3>{{0, 0}, {33, 0}, {66, 0}, {99, 0}});
    auto pick = line.ClosestSampleToRay({{20, 2, -5}, Vector3::forward});
    EXPECT_FLOAT_EQ(pick.parameter, 20.0f / 99);
    EXPECT_NEAR(pick.distance, 2, 1e-4f);
    // The ray runs parallel to the line, so the samples tie at distance 1 and the last one wins.
    EXPECT_EQ(line.ClosestSampleToRay({{0, 1, 0}, Vector3::right}).parameter, 1);
}

TEST(PinPathEnds, ReportsWhetherItMovedAnything) {
    std::vector<Vector3> points{{1, 2, 3}, {4, 5, 6}, {7, 8, 9}};
    EXPECT_FALSE(PinPathEnds(PathEnds::Free, points));
    EXPECT_TRUE(PinPathEnds(PathEnds::Pinned, points));
    // The first point goes to the origin. The last gets x 0 and z 100 but keeps its y.
    EXPECT_THAT(points, ElementsAre(Vector3::zero, Vector3(4, 5, 6), Vector3(0, 8, 100)));
    EXPECT_FALSE(PinPathEnds(PathEnds::Pinned, points));
}

}
}
