/*
 * Checks that a reading of zero gives no input, and that a negative one keeps a positive amount.
 */
#include "api/ScrollInput.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

TEST(ScrollInput, SplitsAReadingIntoDirectionAndAmount) {
    EXPECT_FALSE(ScrollInput::FromAxis(0, {}));
    EXPECT_FALSE(ScrollInput::FromAxis(0.5f, {}).value().isNegative);
    auto down = ScrollInput::FromAxis(-0.5f, {}).value();
    EXPECT_TRUE(down.isNegative);
    EXPECT_EQ(down.amount, 0.5f);
}

}
