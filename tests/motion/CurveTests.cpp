/*
 * Compares the easing curves and the paths with values that can be worked out by hand. The easing
 * tests look at the ends, the smoothness and single points of the curves; the path tests look at
 * positions, length, the closing of a ring and the lines drawn.
 */
#include "engine/view/DebugLines.h"
#include "motion/TweenPaths.h"
#include "motion/TweenSplinePath.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using namespace engine;
using enum TweenEaseType;

TEST(Easing, EveryCurveLeadsFromStartToEndWithoutAJump) {
    // In its steepest step a quarter circle rises by about sqrt(2 / 10000) = 0.0141, so the limit
    // of 0.015 lets it pass while a real jump fails.
    constexpr int Steps = 10000;
    // The loop relies on Punch coming after all the types that have a plain curve.
    for (int code = 0; code < int(Punch); ++code) {
        SCOPED_TRACE(EaseNames()[code]);
        auto curve = ChooseEase(TweenEaseType(code));
        EXPECT_NEAR(curve(0), 0, 0.001);
        EXPECT_NEAR(curve(1), 1, 0.001);
        float widest = 0;
        for (int step = 0; step < Steps; ++step)
            widest = std::max(widest, std::abs(curve(float(step + 1) / Steps) - curve(float(step) / Steps)));
        EXPECT_LT(widest, 0.015);   // the circles are upright at one end
    }
    // Punch and codes out of range give an empty function, so callers must test the result before
    // calling it.
    EXPECT_FALSE(ChooseEase(Punch));
    EXPECT_FALSE(ChooseEase(TweenEaseType(-1)));
}

TEST(Easing, CurvesHaveTheirKnownValues) {
    // Progress isn't limited in general: QuadIn gives 4 at 2, while Linear stops at 1. Some rows
    // are easy to check: SineOut at a third is sin(30°) = 0.5, and ExpoOut at 0.2 is 1 - 2^-2 =
    // 0.75.
    const std::tuple<TweenEaseType, float, float> cases[] = {
        {QuadIn, 2, 4},
        {QuadOut, 0.25f, 0.4375f},
        {CubicInOut, 0.75f, 0.9375f},
        {QuartOut, 0.5f, 0.9375f},
        {QuintIn, 0.5f, 0.03125f},
        {SineOut, 1 / 3.0f, 0.5f},
        {ExpoOut, 0.2f, 0.75f},
        {CircIn, 0.6f, 0.2f},
        {Linear, 2, 1},
        {BounceOut, 0.5f, 0.765625f},
        {BackIn, 0.42f, -0.1f},
        {BackInOut, 0.25f, -0.0997f},
        {ElasticOut, 0.15f, 1.3536f},
        {ElasticIn, 0.85f, -0.3536f},
        {Spring, 0.5f, 1.0510f},
    };
    for (auto [type, progress, share] : cases) EXPECT_NEAR(ChooseEase(type)(progress), share, 0.001) << EaseNames()[int(type)];
    EXPECT_NEAR(PunchCurve(1, 0.075f), 0.595, 0.001);
}

using TweenPathTest = SceneTest;
using Points = std::vector<Vector3>;

TEST_F(TweenPathTest, PassesItsPointsAndClosesSmoothly) {
    Points straight{{0, 0, 0}, {10, 0, 0}};
    EXPECT_EQ(Tweens::PointOnPath(straight, 0.5f), Vector3(5, 0, 0));
    // Progress above 1 runs on past the last point.
    EXPECT_EQ(Tweens::PointOnPath(straight, 1.5f), Vector3(15, 0, 0));
    EXPECT_NEAR(Tweens::PathLength(straight), 10, 1e-4);
    // The first and last points only shape the curve. Halfway between the inner two it is (-a + 9b
    // + 9c - d) / 16, so x is (-16 - 32) / 16 = -3.
    EXPECT_EQ(TweenSplinePath({{16, 0, 0}, {0, 16, 0}, {0, 0, 16}, {32, 0, 0}}).GetPoint(0.5f), Vector3(-3, 9, 9));

    auto ring = TweenSplinePath::Through(Points{{1, 0, 0}, {0, 1, 0}, {-1, 0, 0}, {0, -1, 0}, {1, 0, 0}});
    EXPECT_EQ(ring.GetPoint(0.25f), Vector3(0, 1, 0));
    // The direction of leaving the start and of arriving at the end may differ by less than 2
    // degrees, so the ring has no corner where it closes.
    EXPECT_LT(Vector3::Angle(ring.GetPoint(0.001f) - ring.GetPoint(0), ring.GetPoint(1) - ring.GetPoint(0.999f)), 2);
}

TEST_F(TweenPathTest, DrawsAndPlacesNothingWithoutACurve) {
    auto object = New<GameObject>();
    DebugLines drawn;
    // A single point makes no curve, so the object isn't even put on that point.
    Tweens::PutOnPath(object->GetTransform(), Points{{1, 2, 3}}, 0);
    Tweens::DrawPath(Points{{1, 2, 3}});
    EXPECT_EQ(object->GetTransform().Position(), Vector3::zero);
    EXPECT_EQ(Tweens::PathLength(Points{{1, 2, 3}}), 0);
    EXPECT_TRUE(drawn.Lines().empty());

    Points three{{0, 0, 0}, {1, 0, 0}, {1, 1, 0}};
    Tweens::DrawLine(three);
    Tweens::DrawPath(three);
    Tweens::DrawLine(three, Color::black, Tweens::DrawMethod::Debug);
    EXPECT_EQ(drawn.Lines().size(), 2u + 60);
    EXPECT_EQ(world.log.Count(LogKind::Error), 2);
}

}
}
