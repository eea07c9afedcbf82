#pragma once
#include "core/AsyncResult.h"
#include "core/ObservableValue.h"
#include "core/texts/IText.h"
#include "records/money/Amount.h"
#include "state/progress/Deadline.h"
#include "state/progress/ProgressTable.h"
#include <limits>

namespace game {

/// The numbers of both are stored.
enum class RewardKind : std::uint8_t { Timed, Welcome };
enum class RewardState : std::uint8_t { Available, BeingClaimed, CoolingDown, Finished };

enum class ClaimStatus : std::uint8_t { Claimed, NotAvailable, Failed };

struct RewardOffer {
    Text title, description;
    Amount reward;
};

/// An amount that the player can claim for free while the task is available.
class RewardTask : public ProgressEntry {
public:
    static ProgressTable::Entries MakeAll(IGameState& game);

    IObservableProperty<RewardState>& State() { return state_; }
    IObservableProperty<Text>& Title() { return title_; }
    IObservableProperty<Text>& Description() { return description_; }
    IObservableProperty<Amount>& Reward() { return reward_; }

    /// Adds the reward to the player's amounts. Exceptions are reported. Returns Failed only if nothing was paid.
    Ref<AsyncResult<ClaimStatus>> ClaimAsync();

protected:
    RewardTask(IGameState& game, RewardKind kind, RewardOffer offer);
    void SetState(RewardState state) { state_.Set(state); }
    /// Called once for each claim, before it is paid. Sets the state that follows the claim.
    virtual void Complete() = 0;
    /// What follows the state. ReadFields returns false for a newer version.
    virtual void WriteFields(DataWriter&) const {}
    virtual bool ReadFields(DataReader&) { return true; }

private:
    ClaimStatus Claim();
    void Write(DataWriter& writer) const override;
    bool Read(DataReader& reader) override;

    ObservableValue<RewardState> state_;
    ObservableValue<Text> title_, description_;
    ObservableValue<Amount> reward_;
};

/// Can be claimed once in a game.
class OneTimeRewardTask final : public RewardTask {
public:
    OneTimeRewardTask(IGameState& game, RewardKind kind, RewardOffer offer) : RewardTask(game, kind, std::move(offer)) {}
    void Refresh() override {}

private:
    void Complete() override { SetState(RewardState::Finished); }
};

/// Can be claimed again after a cooldown.
class TimedRewardTask final : public RewardTask {
public:
    static constexpr std::chrono::seconds Cooldown{10};
    static constexpr std::uint64_t NotRunning = std::numeric_limits<std::uint64_t>::max();

    TimedRewardTask(IGameState& game, RewardKind kind, RewardOffer offer) : RewardTask(game, kind, std::move(offer)) {}

    /// Until it is available again, or NotRunning.
    IObservableProperty<std::uint64_t>& RemainingMs() { return remainingMs_; }
    void SetReadyAt(Timestamp time);
    std::uint64_t ClaimCount() const { return claimCount_; }
    void SetClaimCount(std::uint64_t count) { claimCount_ = count; }
    void Refresh() override;

private:
    void OnStart() override;
    void Complete() override;
    void WriteFields(DataWriter& writer) const override;
    bool ReadFields(DataReader& reader) override;

    Deadline readyAt_;
    ObservableValue<std::uint64_t> remainingMs_{NotRunning};
    std::uint64_t claimCount_ = 0;
    std::int32_t number_ = 15;   ///< only saved and loaded
};

using RewardTaskRegistry = ProgressTableOf<RewardTask, RewardKind>;

}
