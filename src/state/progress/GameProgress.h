#pragma once
#include "state/progress/Countdowns.h"
#include "state/progress/Journal.h"
#include "state/progress/QuotaActions.h"
#include "state/progress/RewardTasks.h"
#include "state/progress/SavedTables.h"
#include "state/progress/ThrottledCounter.h"

namespace game {

/// How far the player has come in one game. Passes the game's start, stop and signals on to its tables.
class GameProgress {
public:
    GameProgress(IGameState& game, const TallySnapshot& tally);
    GameProgress(const GameProgress&) = delete;
    GameProgress& operator=(const GameProgress&) = delete;

    Journal& GetJournal() { return journal_; }
    QuotaRegistry& GetQuotaRegistry() { return quotas_; }
    CounterSet& GetCounterSet() { return counters_; }
    CountdownSet& GetCountdownSet() { return countdowns_; }
    RewardTaskRegistry& GetRewardTasks() { return rewards_; }

    void Start();
    void Stop();
    /// Called at every tick.
    void OnSignal();
    /// Called after the game's accumulator has changed.
    void OnObjectSignal() { countdowns_.Signal(); }

    /// Returns null for a state of another owner.
    ISavedState* FindOwner(SavedStateId id);

private:
    std::array<ProgressTable*, 4> Tables() { return {&quotas_, &counters_, &countdowns_, &rewards_}; }

    Journal journal_;
    QuotaRegistry quotas_;
    CounterSet counters_;
    CountdownSet countdowns_;
    RewardTaskRegistry rewards_;
    SavedTables savedQuotas_, savedCounters_;
    SavedTables savedCountdowns_;   ///< with the rewards, which have no state of their own in a save
};

}
