#include "base/Errors.h"
#include "core/values/SeededRandom.h"
#include <gtest/gtest.h>
#include <limits>

using namespace game;

TEST(SeededRandom, ProducesAFixedSequenceForASeed) {
    // stored models rely on exactly these numbers
    SeededRandom random(12345);
    std::vector<std::uint32_t> drawn;
    for (int i = 0; i < 6; ++i) drawn.push_back(random.NextUInt());
    EXPECT_EQ(drawn, (std::vector<std::uint32_t>{1316357452, 2307146778, 130353420, 1247302220, 3036308014, 536167487}));
    random.Seed(-1);
    EXPECT_EQ(random.NextUInt(), 3025795823u);
    EXPECT_EQ(random.GetSeed(), -1);
}

TEST(SeededRandom, StaysInItsLimits) {
    SeededRandom random(1);
    float smallest = 1, largest = 0;
    int counts[3] = {}, heads = 0;
    for (int i = 0; i < 300000; ++i) {
        auto fraction = random.NextFloat01();
        smallest = std::min(smallest, fraction);
        largest = std::max(largest, fraction);
        ++counts[random.Range(-1, 2) + 1];
        heads += random.NextBool();
    }
    EXPECT_EQ(smallest, 0);
    EXPECT_EQ(largest, 1);
    for (int count : counts) EXPECT_NEAR(count, 100000, 1000);
    EXPECT_NEAR(heads, 150000, 1500);
    EXPECT_NEAR(random.NextDirection().Magnitude(), 1, 1e-6);

    constexpr auto Lowest = std::numeric_limits<int>::min(), Highest = std::numeric_limits<int>::max();
    for (int i = 0; i < 100; ++i) EXPECT_LT(random.Range(Lowest, Highest), Highest);
    EXPECT_EQ(random.Range(5, 5), 5);
    EXPECT_EQ(random.Next(0), 0);
    EXPECT_THROW(random.Next(-1), ArgumentRangeError);
    EXPECT_THROW(random.Range(2, 1), ArgumentRangeError);
}
