/*
 * Checks the editing of a spline whose anchors stand at every third point with two handles between
 * neighbours. Each edit reports whether it changed anything, and the tests cover the refusals as
 * well as the changes.
 */
#include "CurveFixture.h"
#include "geometry/BezierSpline3.h"

using namespace game;
using testing::ElementsAre;

TEST(BezierSpline3, InsertingAnAnchorKeepsTheShape) {
    const BezierSpline3 before({{0, 0, 0}, {0, 4, 0}, {3, 4, 1}, {4, 0, 2}, {5, -4, 3}, {8, 0, 9}, {9, 1, 5}});
    auto spline = before;
    EXPECT_TRUE(spline.SplitSegment(0, 0.25f, SplitMode::SkipNearJoint));
    EXPECT_EQ(spline.points.size(), 10);
    for (int i = 0; i <= 16; ++i) {
        auto t = float(i) / 16;
        auto& parts = spline.Segments();
        // The new anchor at 0.25 divides the old first segment, so each part is asked with its own
        // parameter: 0.125 becomes 0.5 on the first, and 0.625 becomes 0.5 on the second.
        auto now = t < 0.25f ? parts[0].PointAt(t * 4) : parts[1].PointAt((t - 0.25f) / 0.75f);
        EXPECT_THAT(now, CloseTo(before.Segments()[0].PointAt(t)));
    }
    // A break is already a joint, so another anchor there is refused unless it is forced.
    EXPECT_FALSE(spline.SplitAt(spline.SegmentBreakParameters()[1], SplitMode::SkipNearJoint));
    EXPECT_TRUE(spline.SplitAt(spline.SegmentBreakParameters()[1], SplitMode::Force));
    EXPECT_TRUE(spline.CompareTo(before) > 0);
}

TEST(BezierSpline3, AnchorsGoWithTwoHandles) {
    std::vector<Vector3> points;
    for (int i = 0; i < 10; ++i) points.emplace_back(float(i), 0);
    auto remaining = [&](std::size_t anchor) {
        BezierSpline3 spline(points);
        EXPECT_TRUE(spline.RemoveAnchor(anchor));
        EXPECT_EQ(spline.Segments().size(), 2);
        std::string digits;
        // Each x is the index of its point, so the digits show which points are left. An inner
        // anchor takes the handles on both sides along, 2 and 4 for anchor 3; an end anchor takes
        // the two next to it.
        for (auto& point : spline.points) digits += std::to_string(int(point.x));
        return digits;
    };
    EXPECT_EQ(remaining(0), "3456789");
    EXPECT_EQ(remaining(3), "0156789");
    EXPECT_EQ(remaining(9), "0123456");

    BezierSpline3 single({points.begin(), points.begin() + 4});
    // The last segment cannot lose an anchor, index 4 is a handle, and 12 lies past the end.
    EXPECT_FALSE(single.RemoveAnchor(0));
    EXPECT_FALSE(BezierSpline3(points).RemoveAnchor(4));
    EXPECT_FALSE(BezierSpline3(points).RemoveAnchor(12));
}

TEST(BezierSpline3, SetsItsPoints) {
    BezierSpline3 spline({{1, 0, 0}, {0, 1, 0}, {0, 2, 0}, {0, 3, 7}}, PathEnds::Pinned);
    EXPECT_FALSE(spline.SetPoint(1, {0, 1, 0}));
    EXPECT_FALSE(spline.SetPoint(4, {}));
    EXPECT_TRUE(spline.SetPoint(1, {0, 1, 5}));
    EXPECT_GT(spline.Max().z, 7);
    // There is still something to move, so neither the constructor nor SetPoint had pinned both
    // ends.
    EXPECT_TRUE(spline.ApplyEndConstraint());
    EXPECT_EQ(spline.points.front(), Vector3::zero);
    // A reference direction along the tangent leaves no plane to stand across, hence zero.
    EXPECT_EQ(spline.NormalAt(0.5f, spline.TangentAt(0.5f)), Vector3::zero);
}
