/*
 * Checks the game's clock and the work that depends on it: the stored form, ticks, regular saves,
 * the mark set on a change of focus, and the purge of unused species. Time is moved by hand,
 * through `clock` for dates and `world.clock` for the engine's seconds, so no test has to wait.
 */
#include "state/RunningGameFixture.h"
#include "state/time/ClockState.h"
#include "support/StoredBytes.h"

using namespace game;
using namespace std::chrono_literals;

namespace {

struct GameTimeTest : RunningGameFixture {
    /// Lets both clocks run on, and returns the number of saves after the next tick.
    int SavesAfter(int seconds) {
        // Both clocks move by the same amount, so the result doesn't depend on which of them
        // measures the interval.
        clock->now += std::chrono::seconds(seconds);
        world.clock.time += seconds;
        game->TickIfDue();
        return states->saves;
    }
};

TEST_F(GameTimeTest, TheClockIsStoredWithItsOwnVersion) {
    // After the version come the four fields in the order of the initializer below, lowest byte
    // first. The last one has its top bit set, which shows that the value is kept as an unsigned
    // number.
    auto bytes = BytesOf("\0\0"
                         "\1\0\0\0\0\0\0\0"
                         "\2\0\0\0\0\0\0\0"
                         "\3\0\0\0\0\0\0\0"
                         "\4\0\0\0\0\0\0\x80");
    const ClockState state{.startTime = 1, .lastSeenTime = 2, .markTime = 3, .clockValue = 0x8000'0000'0000'0004};
    EXPECT_EQ(WriteToBytes(services, state), bytes);
    EXPECT_EQ(ReadFromBytes<ClockState>(services, bytes, SaveVersion), state);
    // The clock's own version is checked even though the version passed in is the current one.
    bytes[0] = 1;
    EXPECT_THROW(ReadFromBytes<ClockState>(services, bytes, SaveVersion), UnsupportedVersionException);
}

TEST_F(GameTimeTest, TheClockNeverRunsBackwardsAndRestoresWhatWasSaved) {
    const auto start = clock->now;
    GameClock running(services);
    clock->now += 1h;
    EXPECT_EQ(running.CurrentTime(), start + 1h);
    clock->now -= 10min;
    EXPECT_EQ(running.CurrentTime(), start + 1h);

    GameClock loaded(services);
    // A state without a start time leaves the clock starting now, which is start + 50 min.
    loaded.Restore({.clockValue = 9});
    EXPECT_EQ(loaded.StartTime(), clock->now);
    loaded.ResetLastSeen(GameClock::ValueReset::Keep);
    EXPECT_EQ(loaded.ClockValue(), 9u);
    loaded.Restore(running.ExportState());
    EXPECT_EQ(loaded.StartTime(), start);
    EXPECT_EQ(loaded.LastSeenTime(), start + 1h);
    EXPECT_FALSE(loaded.MarkTime());

    running.MarkNow();
    // The date stands at start + 50 min, while `running` had held its time at start + 1 h. The
    // mark takes the earlier date, and the reset brings the last seen time back to it.
    running.ResetLastSeen(GameClock::ValueReset::Clear);
    loaded.Restore(running.ExportState());
    EXPECT_EQ(loaded.MarkTime(), clock->now);
    EXPECT_EQ(loaded.LastSeenTime(), clock->now);
}

TEST_F(GameTimeTest, TicksOnceASecondEvenIfTheClockIsSetBack) {
    GameTimers timers;
    EXPECT_TRUE(timers.TakeTick(clock->now));
    EXPECT_FALSE(timers.TakeTick(clock->now + 999ms));
    EXPECT_TRUE(timers.TakeTick(clock->now + 1s));
    // An earlier time counts as due. Otherwise there would be no tick for an hour, until the clock
    // had caught up.
    EXPECT_TRUE(timers.TakeTick(clock->now - 1h));
}

TEST_F(GameTimeTest, SavesEveryTenMinutesAndSoonerWhileAScreenIsOpen) {
    game->Start();
    // The interval must be exceeded, not just reached: 600 seconds save nothing and 601 do. With a
    // screen open, the same holds for 30 and 31 seconds after the last save.
    EXPECT_EQ(SavesAfter(600), 0);
    EXPECT_EQ(SavesAfter(1), 1);
    ui->openScreens = 1;
    EXPECT_EQ(SavesAfter(30), 1);
    EXPECT_EQ(SavesAfter(1), 2);
}

TEST_F(GameTimeTest, FollowsTheFocusFromStartToStop) {
    auto& focus = services.Resolve<IAppServices>().HasFocus();
    const auto start = clock->now;
    game->Start();
    EXPECT_EQ(ui->homesShown, 1);
    focus.NotifyChanged();
    game->Stop();
    clock->now += 1h;
    // After `Stop` a change of focus is no longer followed, so the mark stays an hour behind.
    focus.NotifyChanged();
    EXPECT_EQ(game->GetClock().MarkTime(), start);
}

TEST_F(GameTimeTest, PurgesUnusedBredSpeciesAtTheInterval) {
    // Only the identities of the first and third species are kept here, so nothing in the test
    // holds the species themselves. `held` keeps the second one in use.
    const auto first = Bred(1)->GetIdentity();
    const auto held = Bred(2);
    const auto third = Bred(3)->GetIdentity();
    auto expiredAt = [&](double time) {
        world.clock.time = time;
        game->PurgeExpired(5);
        return api->expired;
    };
    // The first call purges nothing. With an interval of 5, the call at 103 is still too early and
    // the one at 106 is late enough.
    EXPECT_TRUE(expiredAt(100).empty());
    EXPECT_TRUE(expiredAt(103).empty());
    EXPECT_EQ(expiredAt(106), (std::vector{first, third}));
    EXPECT_EQ(expiredAt(200).size(), 2u);
    EXPECT_EQ(Bred(2), held);
}

}
