#include "geometry/PathTrail.h"
#include <gtest/gtest.h>

using namespace game;
using engine::Vector3;

TEST(PathTrail, FindsPlacesBehindTheNewestPointOnThePathAndBesideIt) {
    PathTrail trail(8, 1, {});
    EXPECT_EQ(trail.PointAlong(3), Vector3::zero);   // a trail without length
    for (int step = 1; step <= 5; ++step) trail.Push({float(step), 0, 2}, {0, 0, 2});
    const std::tuple<float, float, Vector3> cases[] = {
        {0, 0, {5, 0, 2}},   // the newest point, whatever the share
        {1.5f, 1, {3.5f, 0, 2}},
        {1.5f, 0.5f, {3.5f, 0, 1}},
        {1.5f, 0, {3.5f, 0, 0}},
    };
    for (auto& [distance, share, place] : cases)
        EXPECT_LT(Vector3::Distance(trail.PointAlong(distance, share), place), 0.001f) << distance << ", " << share;
    auto beyond = trail.PointAlong(1000);
    EXPECT_TRUE(beyond.x >= 0 && beyond.x <= 5);
}

TEST(PathTrail, KeepsItsLengthWhateverItsSpacing) {
    const std::pair<float, std::size_t> nodesOfSpacing[] = {{1, 12}, {3, 6}, {20, 3}, {0.0001f, 1002}, {0, 1002}};
    for (auto& [spacing, nodes] : nodesOfSpacing) {
        auto trail = PathTrail::OfLength(10, spacing, {});
        EXPECT_EQ(trail.NodeCount(), nodes) << spacing;
        for (int step = 1; step <= 5000; ++step) trail.Push({float(step) * 0.005f, 0, 0});
        EXPECT_NEAR(trail.PointAlong(9.9f).x, 25 - 9.9f, 0.001f) << spacing;
    }
    EXPECT_EQ(PathTrail::OfLength(0, 0, {}).NodeCount(), 2u);
}
