#include "geometry/PathTrail.h"
#include <gtest/gtest.h>

namespace game {
namespace {

using engine::Vector3;

TEST(PathTrail, KeepsItsLengthWhateverItsSpacing) {
    struct Case {
        float spacing;
        std::size_t nodes;
    };
    for (auto [spacing, nodes] : {Case{1, 12}, Case{3, 6}, Case{20, 3}, Case{0.0001f, 1002}, Case{0, 1002}}) {
        auto trail = PathTrail::OfLength(10, spacing, {});
        EXPECT_EQ(trail.NodeCount(), nodes) << spacing;
        for (int step = 1; step <= 5000; ++step) trail.Push({float(step) * 0.005f, 0, 0});
        EXPECT_NEAR(trail.PointAlong(9.9f).x, 25 - 9.9f, 0.001f) << spacing;
    }
    EXPECT_EQ(PathTrail::OfLength(0, 0, {}).NodeCount(), 2u);
}

}
}
