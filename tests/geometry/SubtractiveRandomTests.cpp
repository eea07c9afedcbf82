/*
 * Pins the exact numbers of a seeded generator, since any change to them would alter what is
 * rebuilt from a stored seed.
 */
#include "base/Errors.h"
#include "geometry/SubtractiveRandom.h"
#include <gtest/gtest.h>

using namespace game;

TEST(SubtractiveRandom, ProducesTheSequencesThatSavedTanksRelyOn) {
    struct Case {
        std::int32_t seed, first, second, hundredth;
    };
    const Case cases[] = {
        {0, 1559595546, 1755192844, 147143111},
        {42, 1434747710, 302596119, 714756141},
        {-42, 1434747710, 302596119, 714756141},
        {INT32_MIN, 1559595546, 1755192844, 147143111},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.seed);
        SubtractiveRandom random(expected.seed);
        EXPECT_EQ(random.Next(), expected.first);
        EXPECT_EQ(random.Next(), expected.second);
        // Skips draws 3 to 99.
        for (int i = 3; i < 100; ++i) random.Next();
        EXPECT_EQ(random.Next(), expected.hundredth);
    }
}

TEST(SubtractiveRandom, EveryKindOfDrawTakesOneStep) {
    SubtractiveRandom random(42);
    // The draws scale the sequence above: 1434747710 / 2^31 is about 0.668, and the second, about
    // 0.1409, gives 14 - 50 = -36.
    EXPECT_EQ(random.Next(1000), 668);
    EXPECT_EQ(random.Next(-50, 50), -36);
    EXPECT_EQ(random.Next(0), 0);
    EXPECT_THROW(random.Next(-1), ArgumentRangeError);
    EXPECT_EQ(random.NextDouble(), 0.5227642760252413);
}
