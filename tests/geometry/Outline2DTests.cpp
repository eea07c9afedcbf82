#include "CurveFixture.h"
#include "geometry/BlendedOutlinePair.h"
#include "support/SceneTest.h"

namespace game {
namespace {
using testing::ElementsAre;
using testing::FloatNear;
using testing::IsEmpty;
using testing::Pointwise;
using testing::SizeIs;

std::vector<Vector2> DenseSamples(const Outline2D& outline) {
    constexpr int Steps = 2000;
    std::vector<Vector2> samples;
    for (int i = 0; i <= Steps; ++i) samples.push_back(outline.PointAt(float(i) / Steps));
    return samples;
}

std::vector<Vector2> SampledCrossings(const std::vector<Vector2>& samples, const Segment2& line) {
    std::vector<Vector2> crossings;
    for (std::size_t i = 1; i < samples.size(); ++i) {
        auto crossing = line.Intersect(samples[i - 1], samples[i]);
        if (crossing && (crossings.empty() || Vector2::Distance(*crossing, crossings.back()) > 0.001f)) crossings.push_back(*crossing);
    }
    return crossings;
}

float DistanceTo(const std::vector<Vector2>& samples, const Vector2& point) {
    auto nearest = engine::Mathf::Infinity;
    for (std::size_t i = 1; i < samples.size(); ++i)
        nearest = std::min(nearest, Vector2::Distance(point, Segment2(samples[i - 1], samples[i]).ClosestPoint(point)));
    return nearest;
}

auto SamePointsAs(const std::vector<Vector2>& expected) {
    std::vector<testing::Matcher<Vector2>> matchers;
    for (const auto& point : expected) matchers.push_back(CloseTo(point, 0.02f));
    return testing::UnorderedElementsAreArray(matchers);
}

TEST(Outline2D, SegmentsShareTheParameterByLength) {
    auto outline = Polyline({{0, 0}, {3, 0}, {3, 9}});
    EXPECT_THAT(outline.SegmentBreakParameters(), ElementsAre(0, 0.25f, 1));
    EXPECT_EQ(outline.PointAt(0.25f), Vector2(3, 0));
    EXPECT_THAT(outline.PointAt(0.5f), CloseTo(Vector2(3, 3)));
    EXPECT_EQ(outline.PointAt(-0.1f), Vector2(0, 0));
    EXPECT_EQ(outline.PointAt(1.2f), Vector2(3, 9));
    EXPECT_EQ(outline.TangentAt(1), Vector2(0, 9));
    EXPECT_EQ(outline.TangentAt(1.2f), Vector2::zero);
    EXPECT_EQ(outline.FirstParameterAtY(3), 0.5f);
    EXPECT_EQ(outline.FirstParameterAtY(10), std::nullopt);
    EXPECT_EQ(outline.MaxXPoint(), Vector2(3, 0));
    EXPECT_THAT(outline.GetSize(), CloseTo(Vector2(3.002f, 9.002f)));
    EXPECT_EQ(outline.AverageSegmentLength(), 6);
    EXPECT_FALSE(outline.IsClockwise());
    EXPECT_TRUE(outline.Transformed({5, 5}, {1, -1}).IsClockwise());
}

TEST(Outline2D, CrossingsAgreeWithDenseSampling) {
    auto body = SlenderBody();
    auto samples = DenseSamples(body);
    for (int step = 0; step < 20; ++step) {
        SCOPED_TRACE(step);
        auto x = 2.3f + 5.2f * float(step);
        auto y = -9.7f + float(step);
        auto atX = SampledCrossings(samples, {{x, -20}, {x, 20}});
        EXPECT_THAT(body.CrossingsAtX(x), SamePointsAs(atX));
        EXPECT_THAT(body.CrossingsAtY(y), SamePointsAs(SampledCrossings(samples, {{-1, y}, {101, y}})));
        Segment2 slanted({x - 7, 20}, {x + 4, y});
        EXPECT_THAT(body.LineCrossings(slanted), SamePointsAs(SampledCrossings(samples, slanted)));

        std::vector<Vector2> byParameter;
        for (auto u : body.ParametersAtX(x)) byParameter.push_back(body.PointAt(u));
        EXPECT_THAT(byParameter, SamePointsAs(atX));
    }
}

TEST(Outline2D, ACrossingNearAJointComesOnceAndBothSidesOfATipComeApart) {
    auto wedge = Polyline({{60, 60}, {30, 30}, {0, 0}, {60, -30}});
    for (auto x : {30.0f, 30.004f, 29.996f, 0.05f})
        EXPECT_THAT(wedge.CrossingsAtX(x), ElementsAre(CloseTo(Vector2(x, x)), CloseTo(Vector2(x, -x / 2)))) << x;
    EXPECT_THAT(wedge.CrossingsAtX(0), ElementsAre(Vector2::zero));

    std::vector<Vector2> zigzag;
    for (int i = 0; i <= 400; ++i) zigzag.push_back({float(i) * 3, i % 2 ? 3.0f : -3.0f});
    EXPECT_THAT(Polyline(zigzag).CrossingsAtY(0), SizeIs(400));
}

TEST(Outline2D, NearestPointsAgreeWithDenseSampling) {
    auto body = SlenderBody();
    auto samples = DenseSamples(body);
    for (float x = -6; x < 110; x += 7)
        for (auto y : {-11.0f, -3.5f, 1.0f, 4.0f}) {
            Vector2 point(x, y);
            EXPECT_NEAR(Vector2::Distance(body.PointAt(body.ClosestParameter(point)), point), DistanceTo(samples, point), 0.02f)
                << x << ", " << y;
        }
    EXPECT_EQ(body.ClosestParameter({120, 5}), 0);

    Outline2D loop({{50, 80}, {90, 10}, {40, 40}, {50, 80}});
    EXPECT_NEAR(loop.ClosestParameter(loop.PointAt(0.05f)), 0.05f, 1e-4f);
}

TEST(Outline2D, SplittingKeepsTheShape) {
    auto body = SlenderBody();
    auto samples = DenseSamples(body);
    EXPECT_FALSE(body.SplitAt(body.SegmentBreakParameters()[1] + 0.0005f, SplitMode::SkipNearJoint));
    EXPECT_FALSE(body.SplitSegment(0, 0.9995f, SplitMode::SkipNearJoint));
    EXPECT_EQ(body, SlenderBody());

    auto joint = body.PointAt(0.1f);
    EXPECT_TRUE(body.SplitAt(0.1f, SplitMode::SkipNearJoint));
    EXPECT_THAT(body.points[3], CloseTo(joint, 0.001f));
    body.SubdivideLongSegments(15);
    for (const auto& segment : body.Segments()) {
        EXPECT_LE(segment.Length(), 15);
        EXPECT_LT(DistanceTo(samples, segment.PointAt(0.4f)), 0.01f);
    }
    EXPECT_THROW(body.SplitSegment(99, 0.5f, SplitMode::Force), IndexError);
}

TEST(Outline2D, SubdividingEndsWhenSegmentsGetTooShortToSplit) {
    auto line = Polyline({{0, 0}, {12, 0}});
    line.SubdivideLongSegments(4);
    EXPECT_THAT(line.Segments(), SizeIs(4));
    line.SubdivideLongSegments(0);
    EXPECT_THAT(line.Segments(), SizeIs(512));
}

TEST(Outline2D, CutsOutStretchesAndHalves) {
    auto corner = Polyline({{-6, 0}, {0, 0}, {0, 18}});
    EXPECT_EQ(corner.SubOutline(0, 1), corner);
    EXPECT_THAT(corner.SubOutline(0.125f, 0.625f).points, SamePointsAs(Polyline({{-3, 0}, {0, 0}, {0, 9}}).points));
    EXPECT_THAT(corner.SubOutline(1, 1).points, ElementsAre(Vector2(0, 18)));
    EXPECT_THROW(corner.SubOutline(0.6f, 0.4f), ArgumentRangeError);

    EXPECT_EQ(corner.SplitAtOrigin(), std::pair(Polyline({{-6, 0}, {0, 0}}), Polyline({{0, 0}, {0, 18}})));
    auto moved = corner.Transformed({1, 1}, Vector2::one);
    EXPECT_EQ(moved.SplitAtOrigin(), std::pair(Polyline({{-5, 1}}), moved));
}

TEST(Outline2D, BlendsInEveryMode) {
    auto early = Polyline({{0, 0}, {3, 0}, {12, 0}});
    auto late = Polyline({{0, 6}, {9, 6}, {12, 6}});
    auto plain = Polyline({{0, 6}, {12, 6}});
    auto hasJoints = [](const std::vector<Vector2>& joints) { return SamePointsAs(Polyline(joints).points); };
    EXPECT_THAT(Outline2D::Blend(early, late, 0.5f).points, hasJoints({{0, 3}, {6, 3}, {12, 3}}));
    EXPECT_THAT(Outline2D::Blend(early, late, 0.5f, OutlineBlendMode::Resampled).points, hasJoints({{0, 3}, {3, 3}, {9, 3}, {12, 3}}));
    EXPECT_THAT(Outline2D::Blend(early, plain, 7).points, hasJoints({{0, 6}, {3, 6}, {12, 6}}));
    EXPECT_THROW(Outline2D::Blend(early, plain, 0.5f, OutlineBlendMode::Pointwise), ArgumentError);
    EXPECT_THROW(Outline2D::Blend(plain, early, 0.5f, OutlineBlendMode::Pointwise), ArgumentError);
    EXPECT_THAT(Outline2D::BlendPointwise(plain, early, 0.5f).points, hasJoints({{0, 3}, {7.5f, 3}}));
    EXPECT_EQ(Outline2D::Blend(std::nullopt, late, 0), late);
    EXPECT_EQ(Outline2D::Blend(std::nullopt, std::nullopt, 0), std::nullopt);

    auto tall = Polyline({{0, 18}, {0, 0}, {6, 0}});
    auto wide = Polyline({{0, 6}, {0, 0}, {9, 0}, {18, 0}});
    EXPECT_THAT(Outline2D::Blend(tall, wide, 0.5f, OutlineBlendMode::PerHalf).points, hasJoints({{0, 12}, {0, 0}, {6, 0}, {12, 0}}));

    auto endsInAStub = Polyline({{0, 0}, {12, 0}, {12.003f, 0}});
    EXPECT_THAT(Outline2D::Blend(endsInAStub, plain, 0.5f).Segments(), SizeIs(2));
}

TEST(Outline2D, HandlesAreSmoothedAndEndsPinned) {
    auto bend = Polyline({{0, 0}, {9, 9}, {24, 0}});
    bend.SmoothHandles();
    EXPECT_EQ(bend.points[2], Vector2(6, 9));
    EXPECT_EQ(bend.points[4], Vector2(12, 9));

    auto side = Polyline({{30, -15}, {0, 0}, {30, 30}});
    auto cover = Polyline({{0, 0}, {3, 0}});
    cover.PinEndsToOutlineAtX(40, side);
    EXPECT_EQ(cover, Polyline({{0, 0}, {3, 0}}));
    cover.PinEndsToOutlineAtX(0.6f, side);
    EXPECT_THAT(cover.points, ElementsAre(CloseTo(Vector2(0.6f, 0.6f)), CloseTo(Vector2(1, -0.4f)), CloseTo(Vector2(2, 0.7f)),
                                          CloseTo(Vector2(0.6f, -0.3f))));

    auto line = Polyline({{2, 10}, {2, 4}});
    line.SnapPointToOutline(0, side);
    line.SnapPointToOutlineAtY(3, side);
    EXPECT_THAT(line.PointAt(0), CloseTo(Vector2(6, 6), 0.01f));
    EXPECT_THAT(line.PointAt(1), CloseTo(Vector2(4, 4)));
}

TEST(Outline2D, ZeroLengthsGiveFiniteNumbers) {
    Vector2 spot(2, 3);
    Outline2D dot(std::vector(8, spot));
    EXPECT_THAT(dot.SegmentBreakParameters(), ElementsAre(0, 0, 1));
    EXPECT_EQ(dot.PointAt(0.5f), spot);
    EXPECT_EQ(dot.TangentAt(0.5f), Vector2::zero);
    EXPECT_EQ(dot.ClosestParameter({9, 9}), 0);
    dot.SubdivideLongSegments(-1);
    EXPECT_TRUE(dot.SplitAt(0, SplitMode::Force));
    EXPECT_THAT(dot.points, testing::Each(spot));

    Outline2D single({spot});
    EXPECT_THAT(single.SegmentBreakParameters(), ElementsAre(1));
    EXPECT_THAT(single.CrossingsAtX(2), IsEmpty());
    EXPECT_THROW(single.PointAt(0.5f), InvalidOperationError);
    EXPECT_THROW(single.SplitAt(0.5f, SplitMode::Force), InvalidOperationError);
}

using BlendedOutlinePairTest = SceneTest;

TEST_F(BlendedOutlinePairTest, BlendsTheAnswersOfBothOutlines) {
    auto low = Polyline({{0, 0}, {6, 6}});
    auto high = Polyline({{0, 0}, {12, 24}});
    EXPECT_EQ(BlendedOutlinePair(low, high, 0.0005f).BlendedAnchor(), Vector2(6, 6));
    EXPECT_EQ(BlendedOutlinePair(low, high, 0.9995f).BlendedAnchor(), Vector2(12, 24));

    BlendedOutlinePair pair(low, high, 0.5f);
    EXPECT_EQ(pair.TangentAt(0.5f), Vector2(9, 15));
    EXPECT_THAT(pair.NormalizedPointAt(0.5f), CloseTo(Vector2(0.5f, 0.5f), 0.001f));
    for (auto [y, parameter] : {std::pair{3.0f, 0.3125f}, {18, 0.75f}, {-1, 0}, {30, 1}}) EXPECT_EQ(pair.ParameterAt(y), parameter) << y;
    pair.factor = 1.5f;
    EXPECT_EQ(pair.BlendedAnchor(), Vector2(12, 24));
}

TEST_F(BlendedOutlinePairTest, ParametersComeFromTheLongerListAndNoneIsAnError) {
    auto straight = Polyline({{0, 0}, {6, 0}});
    auto folded = Polyline({{0, 0}, {12, 0}, {0, 0}});
    EXPECT_THAT(BlendedOutlinePair(straight, folded, 0.5f).ParametersAt(0.5f), Pointwise(FloatNear(0.001f), {0.375f, 0.75f}));
    EXPECT_THAT(BlendedOutlinePair(straight).ParametersAt(2), IsEmpty());
    EXPECT_FALSE(world.log.HadError());
    EXPECT_THAT(BlendedOutlinePair(straight, folded, 0.5f).ParametersAt(2), IsEmpty());
    EXPECT_TRUE(world.log.HadError());
}

}
}
