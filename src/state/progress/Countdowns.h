#pragma once
#include "core/AsyncResult.h"
#include "core/ObservableValue.h"
#include "state/progress/Deadline.h"
#include "state/progress/ProgressTable.h"

namespace game {

/// The numbers are stored.
enum class CountdownKind : std::uint8_t { TwentyMinutes, TwoSteps };

/// The numbers are fixed.
enum class CountdownStatus : std::uint8_t { Begun, Failed, NotReady = 4 };

/// Tracks when something may be done again. It is ready only while it runs.
class Countdown : public ProgressEntry {
public:
    static ProgressTable::Entries MakeAll(IGameState& game);

    CountdownKind Kind() const { return CountdownKind(Key()); }
    IObservableProperty<bool>& Ready() { return ready_; }
    /// If it is ready, begins the next period and counts that in the tally. Reports an exception and returns Failed.
    Ref<AsyncResult<CountdownStatus>> RunAsync();

protected:
    Countdown(IGameState& game, CountdownKind kind) : ProgressEntry(game, std::uint8_t(kind)) {}
    virtual void Begin() = 0;
    void SetReady(bool isReady) { ready_.Set(isReady); }

private:
    CountdownStatus Run();

    ObservableValue<bool> ready_;
};

/// Ready after a stretch of real time.
class TimedCountdown final : public Countdown {
public:
    struct Waits {
        Timestamp::duration first;   ///< from the first start
        Timestamp::duration period;
    };
    static constexpr std::int64_t NotRunning = -1;

    TimedCountdown(IGameState& game, CountdownKind kind, Waits waits) : Countdown(game, kind), waits_(waits) {}

    /// Is empty until the first start.
    const std::optional<Timestamp>& Due() const { return due_.Due(); }
    void SetDue(Timestamp due);
    /// In milliseconds, or NotRunning.
    IObservableProperty<std::int64_t>& Remaining() { return remaining_; }
    bool IsElapsed() const { return remaining_.Value() == 0; }
    void Refresh() override;

private:
    void OnStart() override;
    void Begin() override { SetDue(Now() + waits_.period); }
    void Write(DataWriter& writer) const override;
    bool Read(DataReader& reader) override;

    Waits waits_;
    Deadline due_;
    ObservableValue<std::int64_t> remaining_{NotRunning};
};

/// Ready when the game's accumulator has reached a target.
class CountedCountdown final : public Countdown {
public:
    CountedCountdown(IGameState& game, CountdownKind kind, std::int64_t step) : Countdown(game, kind), step_(step), target_(step) {}

    IObservableProperty<std::int64_t>& Target() { return target_; }
    void SetTarget(std::int64_t target);
    bool IsReached() const;
    void Refresh() override { SetReady(IsReached()); }

private:
    void Begin() override;
    void Write(DataWriter& writer) const override;
    bool Read(DataReader& reader) override;

    std::int64_t step_;
    ObservableValue<std::int64_t> target_;
};

using CountdownSet = ProgressTableOf<Countdown, CountdownKind>;

}
