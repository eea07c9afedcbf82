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

}
