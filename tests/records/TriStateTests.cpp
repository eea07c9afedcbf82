#include "records/TriState.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

TEST(TriState, EachFamilyOfAnswersHasItsOwnAdjustment) {
    struct Case {
        int answer;
        TriState value, number, change;
    };
    using enum TriState;
    for (auto [answer, value, number, change] : {
             Case{0, Passed, Passed, Passed},
             Case{1, Refused, Adjusted, Refused},
             Case{3, Refused, Refused, Refused},
             Case{4, Adjusted, Refused, Refused},
         }) {
        EXPECT_EQ(ToTriState(ValueStatus(answer)), value);
        EXPECT_EQ(ToTriState(NumberStatus(answer)), number);
        EXPECT_EQ(ToTriState(ChangeStatus(answer)), change);
    }
}

}
