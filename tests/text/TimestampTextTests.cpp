#include "text/language/TimestampText.h"
#include <gtest/gtest.h>
#include <unicode/timezone.h>

using namespace game;
using namespace std::chrono;

TEST(TimestampText, FollowsTheCultureAndTheLocalClock) {
    std::unique_ptr<icu::TimeZone> before(icu::TimeZone::createDefault());
    icu::TimeZone::adoptDefault(icu::TimeZone::createTimeZone("Europe/Berlin"));
    Timestamp noon = sys_days(2024y / 7 / 1) + 12h;
    EXPECT_EQ(ToDisplayText(noon, "en_US").substr(0, 14), "7/1/2024, 2:00");
    EXPECT_EQ(ToDisplayText(noon, "de_DE"), "1.7.2024, 14:00");
    icu::TimeZone::adoptDefault(before.release());
}
