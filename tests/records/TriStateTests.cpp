/*
 * Converts the same raw number through three status families and compares the resulting TriState.
 * Code 1 is an adjustment only as a NumberStatus and code 4 only as a ValueStatus, while 0 passes
 * in all three.
 */
#include "records/TriState.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

TEST(TriState, EachFamilyOfCodesHasItsOwnAdjustment) {
    struct Case {
        int result;
        TriState value, number, change;
    };
    using enum TriState;
    for (auto [result, value, number, change] : {
             Case{0, Passed, Passed, Passed},
             Case{1, Refused, Adjusted, Refused},
             Case{3, Refused, Refused, Refused},
             Case{4, Adjusted, Refused, Refused},
         }) {
        EXPECT_EQ(ToTriState(ValueStatus(result)), value);
        EXPECT_EQ(ToTriState(NumberStatus(result)), number);
        EXPECT_EQ(ToTriState(ChangeStatus(result)), change);
    }
}

}
