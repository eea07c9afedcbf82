#include "records/RequirementTracker.h"
#include <gtest/gtest.h>

using namespace game;

TEST(RequirementTracker, TakesFromTheWaterWhatTheThingLeavesOpen) {
    RequirementTracker tracker(
        [] {
            return std::vector<RequirementEntry>{{{}, ParameterKind::Ph, {6, 7}}, {{}, ParameterKind::Flow, {0, 1}, {0, 2}}};
        },
        2, 7);
    EXPECT_EQ(tracker.Level(), 1);
    tracker.SetLevel(NAN);
    EXPECT_EQ(tracker.Level(), 0);

    int asked = 0;
    auto factors = tracker.FactorSet([&](ParameterKind kind, int preset) {
        ++asked;
        EXPECT_EQ(kind, ParameterKind::Ph);
        EXPECT_EQ(preset, 2);
        return std::pair(DoubleRange(1, 2), DoubleRange(3, 9));
    });
    EXPECT_EQ(asked, 1);
    EXPECT_EQ(factors[0].preferred, DoubleRange(6, 7));
    EXPECT_EQ(factors[0].tolerated, DoubleRange(3, 9));
    EXPECT_EQ(factors[0].Evaluate(5), 0);
}
