/*
 * Checks the arithmetic of fish and plant loads and of weighted amounts: how they are derived,
 * added, taken away again and compared. Amounts too small to matter, or not finite, collapse to
 * the empty value, which the tests compare against a default-constructed object.
 */
#include "water/inputs/Loads.h"
#include "water/inputs/WeightedAmount.h"
#include <gtest/gtest.h>

namespace game {

TEST(FishLoad, FollowsFromSizeAndAppetite) {
    // Size 1 leaves the powers of size at 1, so 8 and 27 come from the other arguments: 4 and 9 to
    // the power 1.5.
    EXPECT_EQ(FishLoad::Of(1, 4, 9), (FishLoad{1, 1, 1, 8, 27}));
    EXPECT_EQ(FishLoad::Of(32, 1, 0), (FishLoad{32, 8, 11.3137, 11.3137, 0}));   // 32 to the powers 1, 0.6 and 0.7
    for (auto size : {0.0, 0.0005, -5.0, double(NAN), double(INFINITY)}) EXPECT_EQ(FishLoad::Of(size, 4, 9), FishLoad{}) << size;
    EXPECT_EQ(PlantLoad::Of(32), (PlantLoad{32, 8, 8, 5.6569, 5.6569}));
}

TEST(FishLoad, SumsDontDrift) {
    FishLoad sum, one = FishLoad::Of(0.1, 1, 2);
    for (int i = 0; i < 1000; ++i) sum = sum + one;
    // Adding a plain binary 0.1 a thousand times misses 100 slightly, so exact equality needs sums
    // that are rounded.
    EXPECT_EQ(sum.size, 100);
    for (int i = 0; i < 1000; ++i) sum = sum - one;
    EXPECT_EQ(sum, FishLoad{});
}

TEST(FishLoad, ComparesWithATolerance) {
    EXPECT_TRUE(ApproxEquals(FishLoad{1}, FishLoad{1.001}));
    EXPECT_FALSE(ApproxEquals(FishLoad{1, 2}, FishLoad{1, 2.0011}));
    EXPECT_TRUE(Matches(FishLoad::Of(3.00004, 0, 0), 3.0005));
    EXPECT_FALSE(Matches(FishLoad::Of(3, 0, 0), 3.01));
    EXPECT_FALSE(FishLoad{0.001}.IsNonZero());
    EXPECT_TRUE(PlantLoad{0.001}.IsNonZero());
}

TEST(WeightedAmount, MixesAndUnmixes) {
    // The values are weighted by amount: (2 * 10 + 2 * 20) / 4 = 15.
    EXPECT_EQ(WeightedAmount::Mix({2, 10}, {2, 20}), WeightedAmount(4, 15));
    EXPECT_EQ(WeightedAmount::Unmix({4, 15}, {2, 20}), WeightedAmount(2, 10));
    EXPECT_EQ(WeightedAmount::Mix({0.0004, 7}, {0.0004, 9}), WeightedAmount());
    // The amounts cancel to 0, which leaves nothing to divide by.
    EXPECT_EQ(WeightedAmount::Mix({1, 5}, {-1, 5}), WeightedAmount());
    EXPECT_FALSE(WeightedAmount::ApproxEquals({1, 1}, {1.001, 1}));
    EXPECT_TRUE(WeightedAmount::ApproxEquals({1, 1}, {1.0009, 1}));
    EXPECT_EQ(WeightedAmount::Of(NAN, 1), WeightedAmount());
    EXPECT_TRUE(WeightedAmount().Matches(0.0005, 99)) << "an empty amount matches any value";
    EXPECT_FALSE(WeightedAmount(1, 2).Matches(1, 3));
}

}
