/*
 * Checks that the comparison gives -1, 0 or 1, and that the flag chooses ascending or descending
 * order.
 */
#include "base/KeyOrder.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

TEST(KeyOrder, ComparesTheWholeKeyInEitherDirection) {
    // The low 32 bits are all zero, so a comparison narrowed to int would put this below 1.
    constexpr std::int64_t large = std::int64_t(1) << 40;
    EXPECT_EQ(KeyOrder<std::int64_t>{true}.Compare(1, large), -1);
    EXPECT_EQ(KeyOrder<std::int64_t>{false}.Compare(1, large), 1);
    EXPECT_EQ(KeyOrder<std::int64_t>{false}.Compare(large, large), 0);
}

}
