#include "text/language/TimestampText.h"
#include <gtest/gtest.h>

using namespace game;
using namespace std::chrono;

TEST(TimestampText, FollowsTheCulture) {
    Timestamp noon = sys_days(2024y / 7 / 1) + 12h;   // far enough from midnight for every zone of the tests
    EXPECT_EQ(ToDisplayText(noon, "en_US").substr(0, 8), "7/1/2024");
    EXPECT_EQ(ToDisplayText(noon, "de_DE").substr(0, 8), "1.7.2024");
}
