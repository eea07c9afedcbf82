#pragma once
#include "core/AsyncResult.h"
#include "core/ObservableValue.h"
#include "state/progress/Deadline.h"
#include "state/progress/ProgressTable.h"

namespace game {

/// The numbers are stored.
enum class QuotaKind : std::uint8_t { Countdown, Counter };

/// The numbers are fixed.
enum class QuotaStatus : std::uint8_t { Counted, Failed, Exhausted };

/// An action that may run only while some of its quota is left.
class QuotaAction : public ProgressEntry {
public:
    static ProgressTable::Entries MakeAll(IGameState& game);

    IObservableProperty<bool>& Exhausted() { return exhausted_; }
    /// A number that is saved with the quota, and that no rule reads.
    std::int32_t Count() const { return count_; }

    /// Counts a use in the tally, but consumes nothing. Reports an exception and returns Failed.
    QuotaStatus Run();
    Ref<AsyncResult<QuotaStatus>> RunAsync() { return New<AsyncResult<QuotaStatus>>(Context(), Run()); }

protected:
    QuotaAction(IGameState& game, QuotaKind kind, std::int32_t count) : ProgressEntry(game, std::uint8_t(kind)), count_(count) {}
    void SetExhausted(bool isExhausted) { exhausted_.Set(isExhausted); }
    /// The quota in the 64 bits in which it is stored.
    virtual std::uint64_t StoredQuota() const = 0;
    virtual void RestoreQuota(std::uint64_t stored) = 0;

private:
    void Write(DataWriter& writer) const override;
    bool Read(DataReader& reader) override;

    ObservableValue<bool> exhausted_{true};
    std::int32_t count_;
};

/// The quota is the time that is left. Setting the computer's clock back neither adds to it nor stops it.
class CountdownQuota final : public QuotaAction {
public:
    static constexpr std::chrono::minutes FirstPeriod{10}, LaterPeriod{20};

    explicit CountdownQuota(IGameState& game) : QuotaAction(game, QuotaKind::Countdown, 11) {}

    /// In seconds; 0 while it isn't running.
    IObservableProperty<std::uint64_t>& Remaining() { return remaining_; }
    void SetDeadline(Timestamp deadline);
    void Restart() { SetDeadline(Now() + LaterPeriod); }
    void Refresh() override;

private:
    void OnStart() override;
    std::uint64_t StoredQuota() const override;
    void RestoreQuota(std::uint64_t stored) override;
    /// Returns how far the computer's clock is behind the game's last seen time. The stored deadline is relative to the later
    /// of the two, so that setting the clock back between saving and loading gives no time back.
    Timestamp::duration ClockLag() const;

    Deadline deadline_;
    ObservableValue<std::uint64_t> remaining_;
};

/// The quota is the number of uses that are left.
class CounterQuota final : public QuotaAction {
public:
    static constexpr std::uint64_t FirstUses = 3, RefillBonus = 2;

    explicit CounterQuota(IGameState& game) : QuotaAction(game, QuotaKind::Counter, 7) { SetValue(FirstUses); }

    IObservableProperty<std::uint64_t>& Value() { return value_; }
    void SetValue(std::uint64_t value);
    /// Stops at 0.
    void Consume(std::uint64_t amount) { SetValue(value_.Value() - std::min(amount, value_.Value())); }
    /// Sets the value to the game's accumulator plus the bonus.
    void Refill();
    void Refresh() override { SetExhausted(value_.Value() == 0); }

private:
    std::uint64_t StoredQuota() const override { return value_.Value(); }
    void RestoreQuota(std::uint64_t stored) override { SetValue(stored); }

    ObservableValue<std::uint64_t> value_;
};

using QuotaRegistry = ProgressTableOf<QuotaAction, QuotaKind>;

}
