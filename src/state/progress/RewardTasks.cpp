#include "state/progress/RewardTasks.h"
#include "api/IGameState.h"
#include "core/IErrorReporter.h"
#include "core/texts/PlainText.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "records/money/AmountSlots.h"

namespace game {

static RewardOffer Offer(std::string title, std::string description, int units) {
    return {
        TextFactory::FromPlainString(std::move(title)), TextFactory::FromPlainString(std::move(description)), {AmountKind::Unit, units}};
}

ProgressTable::Entries RewardTask::MakeAll(IGameState& game) {
    ProgressTable::Entries all;
    all.push_back(std::make_unique<TimedRewardTask>(game, RewardKind::Timed, Offer("Pocket money", "A little, again and again", 12)));
    all.push_back(std::make_unique<OneTimeRewardTask>(game, RewardKind::Welcome, Offer("Welcome gift", "For your first aquarium", 100)));
    return all;
}

RewardTask::RewardTask(IGameState& game, RewardKind kind, RewardOffer offer)
    : ProgressEntry(game, std::uint8_t(kind)),
      title_(std::move(offer.title)),
      description_(std::move(offer.description)),
      reward_(std::move(offer.reward)) {}

Ref<AsyncResult<ClaimStatus>> RewardTask::ClaimAsync() {
    const auto status = Guarded(*this, ClaimStatus::Failed, [&] { return Claim(); });
    return New<AsyncResult<ClaimStatus>>(Context(), status);
}

ClaimStatus RewardTask::Claim() {
    if (state_.Value() != RewardState::Available) return ClaimStatus::NotAvailable;
    try {
        SetState(RewardState::BeingClaimed);
        Complete();
    } catch (...) {
        state_.Store(RewardState::Available);   // nothing was paid; notifying would only throw again
        throw;
    }
    // the amounts notify after they have changed, so a listener's exception does not undo the payment
    ReportErrors(Context(), typeid(*this), [&] { Game().GetAmounts().Add(reward_.Value()); });
    return ClaimStatus::Claimed;
}

void RewardTask::Write(DataWriter& writer) const {
    writer.Fields(state_.Value());
    WriteFields(writer);
}

bool RewardTask::Read(DataReader& reader) {
    const auto state = RewardState(reader.ReadByte());
    if (state > RewardState::Finished) throw DataFormatException("The state of a reward is unknown.");
    if (!ReadFields(reader)) return false;
    SetState(state == RewardState::BeingClaimed ? RewardState::Available : state);   // that claim was never paid
    return true;
}

void TimedRewardTask::OnStart() {
    if (!readyAt_.IsSet()) SetReadyAt(Now());
}

void TimedRewardTask::SetReadyAt(Timestamp time) {
    readyAt_.Set(time, Now());
    Refresh();
}

void TimedRewardTask::Refresh() {
    if (!IsRunning()) return remainingMs_.Set(NotRunning);
    remainingMs_.Set(std::uint64_t(std::chrono::floor<std::chrono::milliseconds>(readyAt_.TimeLeft(Now())).count()));
    if (remainingMs_.Value() == 0 && State().Value() != RewardState::BeingClaimed) SetState(RewardState::Available);
}

void TimedRewardTask::Complete() {
    SetReadyAt(Now() + Cooldown);
    ++claimCount_;
    SetState(RewardState::CoolingDown);
}

void TimedRewardTask::WriteFields(DataWriter& writer) const { writer.Fields(StoredVersion, readyAt_.ToStored(), claimCount_, number_); }

bool TimedRewardTask::ReadFields(DataReader& reader) {
    if (reader.ReadByte() != StoredVersion) return false;
    readyAt_.Restore(reader.ReadLong(), Now(), Cooldown);
    reader.Fields(claimCount_, number_);
    return true;
}

}
