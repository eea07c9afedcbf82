/*
 * Checks that a tracker fills in tolerated ranges its requirements leave out, by asking a lookup
 * supplied by the caller, and that its level starts at 1 and turns to 0 when set to NaN.
 */
#include "records/living/RequirementTracker.h"
#include <gtest/gtest.h>

using namespace game;

TEST(RequirementTracker, FillsMissingRangesFromTheWater) {
    auto requirements = [] {
        return std::vector<RequirementEntry>{{.kind = ParameterKind::Ph, .preferred = {6, 7}},
                                             {.kind = ParameterKind::Flow, .preferred = {0, 1}, .tolerated = {0, 2}}};
    };
    RequirementTracker tracker(requirements, 2, 7);
    EXPECT_EQ(tracker.Level(), 1);
    tracker.SetLevel(NAN);
    EXPECT_EQ(tracker.Level(), 0);

    int lookups = 0;
    auto factors = tracker.FactorSet([&](ParameterKind kind, int preset) {
        ++lookups;
        EXPECT_EQ(kind, ParameterKind::Ph);
        EXPECT_EQ(preset, 2);
        return std::pair(DoubleRange(1, 2), DoubleRange(3, 9));
    });
    // Only Ph lacks a tolerated range, so Flow causes no lookup. Of the returned pair just the
    // second range is used here, as Ph already has its preferred {6, 7}.
    EXPECT_EQ(lookups, 1);
    EXPECT_EQ(factors[0].preferred, DoubleRange(6, 7));
    EXPECT_EQ(factors[0].tolerated, DoubleRange(3, 9));
    EXPECT_EQ(factors[0].Evaluate(5), 0);
}
