#include "core/values/TimestampProvider.h"
#include <cstdlib>
#include <gtest/gtest.h>

using namespace game;
using namespace std::chrono;

class TimestampTest : public testing::Test {
protected:
    TimestampTest() { SetZone("Europe/Berlin"); }
    ~TimestampTest() override { SetZone("UTC"); }
    static void SetZone(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }
};

TEST_F(TimestampTest, StoresLocalWallClockTime) {
    Timestamp summer = sys_days(2024y / 7 / 1) + 10h;
    constexpr std::int64_t Local = std::int64_t(0x8000000000000000), Universal = 0x4000000000000000;
    constexpr std::int64_t Noon = 638554320000000000;   // 2024-07-01 12:00
    EXPECT_EQ(ToLocalTime(summer), Noon | Local);
    EXPECT_EQ(FromLocalDateTime(Noon | Local), summer);
    EXPECT_EQ(FromLocalDateTime(Noon | Universal), summer + 2h);
    EXPECT_EQ(FromLocalDateTime(Noon), summer + 2h);
    EXPECT_EQ(FromUtcDateTime(Noon | Local), summer + 2h);
}

TEST_F(TimestampTest, ReadsBackEveryMomentOfAYear) {
    for (Timestamp time = sys_days(2024y / 1 / 1); time < sys_days(2025y / 1 / 1); time += 10min)
        ASSERT_EQ(FromLocalDateTime(ToLocalTime(time)), time);
}

TEST_F(TimestampTest, AcceptsAnyStoredNumber) {
    for (std::int64_t stored : {INT64_MIN, INT64_MAX, std::int64_t(-1), std::int64_t(0)}) {
        auto time = FromLocalDateTime(stored);
        auto year = year_month_day(floor<days>(time)).year();
        EXPECT_GE(year, 0y);
        EXPECT_LE(year, 9999y);
        EXPECT_NEAR(SecondsBetween(FromLocalDateTime(ToLocalTime(time)), time), 0, 7200);
    }
}

TEST_F(TimestampTest, MeasuresFrames) {
    struct ManualClock : TimestampProvider {
        Timestamp now = sys_days(2024y / 1 / 1);
        Timestamp Now() const override { return now; }
    } time;
    time.NowWithDelta();
    EXPECT_EQ(time.FrameDelta(), 0);
    time.now += 250ms;
    EXPECT_EQ(time.NowWithDelta(), time.now);
    EXPECT_EQ(time.FrameDelta(), 0.25f);
    time.now -= 1h;
    time.NowWithDelta();
    EXPECT_EQ(time.FrameDelta(), 0);
    EXPECT_GT(TimestampProvider().Now(), Timestamp(sys_days(2024y / 1 / 1)));
}
