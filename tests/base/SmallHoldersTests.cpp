#include "base/KeyOrder.h"
#include "base/ValidatedValue.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

TEST(ValidatedValue, KeepsItsValueWhenTheValidatorRefuses) {
    ValidatedValue<int> even([](int value) { return value % 2 == 0 ? 0 : 4; });
    EXPECT_EQ(even.TrySet(6), 0);
    EXPECT_EQ(even.TrySet(7), 4);
    EXPECT_EQ(even.Check(8), 0);
    EXPECT_EQ(even.Value(), 6);
}

TEST(KeyOrder, ComparesTheWholeKeyInEitherDirection) {
    constexpr std::int64_t large = std::int64_t(1) << 40;
    EXPECT_EQ(KeyOrder<std::int64_t>{true}.Compare(1, large), -1);
    EXPECT_EQ(KeyOrder<std::int64_t>{false}.Compare(1, large), 1);
    EXPECT_EQ(KeyOrder<std::int64_t>{false}.Compare(large, large), 0);
}

}
