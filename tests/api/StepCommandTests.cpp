/*
 * Checks `Opposite` in both directions for three pairs, and that the value 6 is its own opposite.
 */
#include "api/StepCommand.h"
#include <gtest/gtest.h>

using namespace game;

TEST(StepCommandTest, OppositeDirectionsComeInPairs) {
    using enum StepDirection;
    for (auto [one, other] : {std::pair{Forward, Back}, {Up, Down}, {Left, Right}, {StepDirection{6}, StepDirection{6}}}) {
        EXPECT_EQ(Opposite(one), other);
        EXPECT_EQ(Opposite(other), one);
    }
}
