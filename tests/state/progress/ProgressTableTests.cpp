/*
 * Drives the progress tables of a simulation (a counter, countdowns, quotas and reward tasks) by a
 * clock that the tests set. Pass moves the time and ticks, while Reload saves, loads and starts
 * the game again; statuses, remaining times or exported bytes are compared afterwards. Logged
 * errors add up over a test, so one that provokes an error must raise expectedErrors before
 * TearDown compares the two.
 */
#include "records/catalogue/SkipWatch.h"
#include "state/progress/ProgressFixture.h"

using namespace game;
using namespace std::chrono_literals;

namespace {

struct ThrowingListener : Shared {
    void OnChanged() { throw Error("The listener failed."); }
};

struct ProgressTableTest : ProgressFixture {
    ThrottledCounter& Counter() const { return *Progress().GetCounterSet().Get(CounterKind::Main); }
    // Casting to a reference throws if another type stands at this position, so the positions must
    // follow the order of the tables.
    TimedCountdown& Timed() const { return dynamic_cast<TimedCountdown&>(*Progress().GetCountdownSet().All().at(0)); }
    CountedCountdown& Counted() const { return dynamic_cast<CountedCountdown&>(*Progress().GetCountdownSet().All().at(1)); }
    CountdownQuota& TimeQuota() const { return dynamic_cast<CountdownQuota&>(*Progress().GetQuotaRegistry().All().at(0)); }
    CounterQuota& Uses() const { return dynamic_cast<CounterQuota&>(*Progress().GetQuotaRegistry().All().at(1)); }
    TimedRewardTask& Reward() const { return dynamic_cast<TimedRewardTask&>(*Progress().GetRewardTasks().Get(RewardKind::Timed)); }
    RewardTask& Gift() const { return *Progress().GetRewardTasks().Get(RewardKind::Welcome); }
    int Money() const { return int(game->GetAmounts().Get(AmountKind::Unit)->ToInt64()); }
    ISavedState& State(SavedStateId id) const { return *Progress().FindOwner(id); }

    /// The bytes of a stored time, this long from now.
    std::string In(Timestamp::duration time) const {
        // The clock is read at the call, so expected bytes must be built after its last move.
        const auto stored = ToLocalTime(clock->now + time);
        return {reinterpret_cast<const char*>(&stored), sizeof stored};
    }
};

TEST_F(ProgressTableTest, ACounterIsAcknowledgedOnceInAnIntervalAndAtEveryTick) {
    Counter().SetCurrent(1);
    Counter().Refresh();
    EXPECT_EQ(Counter().Acknowledged(), 0);
    game->Start();
    struct Case {
        Timestamp::duration pause;
        int value, acknowledged;
    };
    // The steps share one counter and one clock. At exactly 10 s the 2 is still held back, 1 ms
    // later the 3 goes through. A drop to 0 leaves the 3 standing even after a minute. A clock set
    // back by a day must not block the 4, and 1 s later the 5 waits again.
    for (auto [pause, value, acknowledged] : {Case{10s, 2, 1}, Case{1ms, 3, 3}, Case{1min, 0, 3}, Case{-24h, 4, 4}, Case{1s, 5, 4}}) {
        clock->now += pause;
        Counter().SetCurrent(value);
        EXPECT_EQ(Counter().Acknowledged(), acknowledged) << value;
    }
    Pass(1s);
    EXPECT_EQ(Counter().Acknowledged(), 5);
}

TEST_F(ProgressTableTest, CountdownsRunOnlyWhenReady) {
    using enum CountdownStatus;
    EXPECT_EQ(Timed().Remaining().Value(), -1);
    game->Start();
    Pass(19s);
    EXPECT_EQ(Timed().Remaining().Value(), 1000);
    EXPECT_EQ(Await(Timed().RunAsync()), NotReady);
    Pass(1s);
    EXPECT_TRUE(Timed().Ready().Value());
    EXPECT_EQ(Await(Timed().RunAsync()), Begun);
    EXPECT_EQ(Await(Timed().RunAsync()), NotReady);
    EXPECT_EQ(Timed().Remaining().Value(), 20 * 60 * 1000);

    game->BroadcastObjectSignal(1);
    EXPECT_FALSE(Counted().Ready().Value());
    game->BroadcastObjectSignal(9);
    EXPECT_TRUE(Counted().Ready().Value());
    EXPECT_EQ(Await(Counted().RunAsync()), Begun);
    EXPECT_EQ(Counted().Target().Value(), 12);
    game->BroadcastObjectSignal(2);
    // The signals now add up to 1 + 9 + 2 = 12, the new target, yet a stopped game refuses the
    // run.
    game->Stop();
    EXPECT_EQ(Await(Counted().RunAsync()), NotReady);
    // Refused runs are not tallied: the timed countdown was asked three times and the counted one
    // twice, and both stand at 1.
    for (std::uint8_t kind : {0, 1}) EXPECT_EQ(game->GetTally().Values().settingValueCounts.Entries().Get(kind), BigInteger(1));
}

TEST_F(ProgressTableTest, QuotaActionsRunWhileSomethingIsLeft) {
    using enum QuotaStatus;
    EXPECT_EQ(TimeQuota().Run(), Exhausted);
    Progress().Start();
    EXPECT_EQ(TimeQuota().Remaining().Value(), 600u);
    EXPECT_EQ(Await(TimeQuota().RunAsync()), QuotaStatus::Counted);
    Pass(10min);
    // Starting again after the 600 s are up does not renew the quota. Restart does, with 1200 s.
    Progress().Start();
    EXPECT_EQ(TimeQuota().Run(), Exhausted);
    TimeQuota().Restart();
    EXPECT_EQ(TimeQuota().Remaining().Value(), 1200u);

    Uses().Consume(2);
    EXPECT_EQ(Uses().Run(), QuotaStatus::Counted);
    // The quota began with 3, so at most 1 is left here. Taking 2 must stop at zero, since an
    // unsigned value would wrap round to a huge one.
    Uses().Consume(2);
    EXPECT_EQ(Uses().Run(), Exhausted);
    game->BroadcastObjectSignal(5);
    Uses().Refill();
    EXPECT_EQ(Uses().Value().Value(), 7u);
    for (std::uint8_t kind : {0, 1}) EXPECT_EQ(game->GetTally().Values().optionValueCounts.Entries().Get(kind), BigInteger(1));
}

TEST_F(ProgressTableTest, EachClaimIsPaidOnce) {
    using enum ClaimStatus;
    EXPECT_EQ(Reward().RemainingMs().Value(), TimedRewardTask::NotRunning);
    game->Start();
    auto first = Reward().ClaimAsync();
    EXPECT_EQ(Await(Reward().ClaimAsync()), NotAvailable);
    EXPECT_EQ(Await(first), Claimed);
    Pass(9s);
    EXPECT_EQ(Await(Reward().ClaimAsync()), NotAvailable);
    Pass(1s);   // a tick at the very end of the cooldown
    EXPECT_EQ(Await(Reward().ClaimAsync()), Claimed);
    EXPECT_EQ(Reward().ClaimCount(), 2u);
    EXPECT_EQ(Money(), 24);

    auto listener = New<ThrowingListener>();
    Gift().State().Subscribe(Bind<&ThrowingListener::OnChanged>(listener.Get()));
    // The listener throws during the claim, which then fails as a whole: the gift stays claimable
    // and pays once. The sum further down shows it, 24 + 100 = 124.
    EXPECT_EQ(Await(Gift().ClaimAsync()), Failed);
    expectedErrors = 1;
    listener = nullptr;
    EXPECT_EQ(Await(Gift().ClaimAsync()), Claimed);
    Reload(24h);
    EXPECT_EQ(Await(Gift().ClaimAsync()), NotAvailable);
    EXPECT_EQ(Money(), 124);

    listener = New<ThrowingListener>();
    // Now the listener throws at the payment. The error is logged, but the claim stands and its 12
    // are kept, 124 + 12 = 136.
    game->GetAmounts().Changes().Add(Bind<&ThrowingListener::OnChanged>(listener.Get()));
    EXPECT_EQ(Await(Reward().ClaimAsync()), Claimed);
    expectedErrors = 2;
    EXPECT_EQ(Money(), 136);
}

TEST_F(ProgressTableTest, EverythingSurvivesLoading) {
    using namespace std::string_literals;
    // Reload also starts the game, so the quota's 600 s and the countdown's 20 s run from here.
    // With the 1 s and 3 s below, 4 s are gone: 596 s and 16 s are left, and 6 s of the reward's
    // 10.
    Reload();   // nothing has a time yet
    Counter().SetCurrent(5);
    Uses().Consume(1);
    Counted().SetTarget(9);
    Await(Reward().ClaimAsync());
    Pass(1s);
    Reload(3s);

    auto textOf = [&](SavedStateId id) {
        const auto bytes = State(id).ExportState();
        return std::string(bytes.begin(), bytes.end());
    };
    // An entry is its length in four bytes, lowest first, and then its content. Just the lowest
    // byte is filled in, which is enough for short entries.
    auto entry = [](const std::string& bytes) { return char(bytes.size()) + "\0\0\0"s + bytes; };
    auto wide = [](char low) { return low + std::string(7, '\0'); };
    EXPECT_EQ(textOf(SavedStateId::Counters), "\1\1" + entry("\0\0"s + wide(5) + wide(5) + In(-3s)));
    EXPECT_EQ(textOf(SavedStateId::Quotas),
              "\1\2" + entry("\0\0\0"s + In(596s) + "\x0B\0\0\0"s) + entry("\0\1\0"s + wide(2) + "\7\0\0\0"s));
    EXPECT_EQ(textOf(SavedStateId::Countdowns), "\1\2" + entry("\0\0\0"s + In(16s)) + entry("\0\1\0"s + wide(9)) + "\1\2" +
                                                    entry("\0\0\2\0"s + In(6s) + wide(1) + "\x0F\0\0\0"s) + entry("\0\1\0"s));
    EXPECT_EQ(Timed().Remaining().Value(), 16'000);
    EXPECT_EQ(Reward().RemainingMs().Value(), 6'000u);
}

TEST_F(ProgressTableTest, WhatCannotBeReadBeginsAnew) {
    struct Case {
        Bytes saved;
        std::uint64_t uses;
        bool isSkipped = false;
        int errors = 0;
    };
    // The first byte is the table's version, the second the number of entries. The first case has
    // an entry of 15 bytes: three in front, eight for the 9 and four for the 7. The last case
    // announces 11 and lacks the final four, so it is dropped with an error.
    for (auto& test : std::vector<Case>{
             {BytesOf("\1\1\x0F\0\0\0\0\1\0\x09\0\0\0\0\0\0\0\7\0\0\0"), 9},
             {{}, 3},
             {{0}, 3},                                   // the version without entries
             {{2}, 3, true},                             // a newer table
             {BytesOf("\1\1\3\0\0\0\0\1\1"), 3, true},   // a newer entry
             {BytesOf("\1\1\2\0\0\0\0\7"), 3, true},     // an unknown entry
             {BytesOf("\1\1\x0B\0\0\0\0\1\0\x09\0\0\0\0\0\0\0"), 3, true, 1},
         }) {
        // No case expects a 1, so a restore that changes nothing cannot pass.
        Uses().SetValue(1);
        const SkipWatch watch;
        State(SavedStateId::Quotas).RestoreState(test.saved);
        EXPECT_EQ(Uses().Value().Value(), test.uses);
        EXPECT_EQ(watch.SawSkip(), test.isSkipped);
        EXPECT_EQ(Errors(), expectedErrors += test.errors);
    }
}

TEST_F(ProgressTableTest, AClockSetBackGivesAQuotaNoTimeBack) {
    game->Start();
    Pass(4min);
    Reload(-24h);
    EXPECT_EQ(TimeQuota().Remaining().Value(), 360u);
    Pass(1min);
    Reload();   // the clock is still behind
    EXPECT_EQ(TimeQuota().Remaining().Value(), 300u);
    Pass(5min);
    Reload(-15min);
    EXPECT_EQ(TimeQuota().Run(), QuotaStatus::Exhausted);
}

TEST_F(ProgressTableTest, AClockSetBackLocksNothing) {
    for (bool isSetBackWhilePlaying : {true, false}) {
        BeginGame(GameKind::Simulation);
        game->Start();
        Await(Reward().ClaimAsync());
        // A year back must not stretch the waits by a year: the reward is due 10 s after the new
        // time, and the 20 minutes below outlast both other waits.
        if (isSetBackWhilePlaying) Pass(-8760h);
        else Reload(-8760h);
        EXPECT_EQ(Reward().State().Value(), RewardState::CoolingDown);
        EXPECT_FALSE(Timed().Ready().Value());
        EXPECT_FALSE(TimeQuota().Exhausted().Value());

        Pass(10s);
        EXPECT_EQ(Reward().State().Value(), RewardState::Available);
        Pass(20min);
        EXPECT_TRUE(Timed().Ready().Value());
        EXPECT_TRUE(TimeQuota().Exhausted().Value());
    }
}

}
