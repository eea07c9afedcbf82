/*
 * Plays a stage in one tank, which comes from a saved game or else from the content's stored entry
 * when first needed. Judging scores that tank and may finish the stage; resetting discards it
 * along with the progress.
 */
#include "state/stages/TankStage.h"
#include "state/GameListRules.h"
#include "state/stages/StatePart.h"
#include "state/stages/StoredEntries.h"
#include "tank/TankModel.h"

namespace game {

static constexpr float FinishingScore = 1;

TankSlotEntry* TankStage::GetSlot() const { return Part()->GetStoredEntries().GetStoredTankEntry(PlayedSlotKey); }

const Ref<ITank>& TankStage::GetTank() {
    if (tank_) return tank_;
    if (auto slot = GetSlot()) tank_ = Guarded(*this, {}, [&] { return slot->GetTank(); });
    return tank_;
}

std::vector<StagePlace> TankStage::FindPlaces() {
    if (!GetTank()) return {};
    return Context().Resolve<IStageContent>().FindPlaces(PlayedSlotKey, *tank_);
}

bool TankStage::Judge() {
    if (!GetTank()) return false;
    const auto score = Context().Resolve<IStageContent>().EvaluateTankStage(PlayedSlotKey, *tank_);
    if (!score || !std::isfinite(*score)) return false;
    // A score of 0.8 only sets the progress. A score of 1.2 finishes the stage first, so observers
    // of the progress already see it finished. A later 0.5 lowers the progress but doesn't undo
    // the finish.
    if (*score >= FinishingScore) Stage::Complete();
    progress_.Set(*score);
    return true;
}

void TankStage::Reset() {
    Stage::Reset();
    auto tank = std::exchange(tank_, {});
    if (tank) DiscardTank(tank);
    // The entry may still hold the discarded tank, which GetTank would otherwise bring back.
    if (auto slot = GetSlot()) slot->Release();
    progress_.Set(0);
}

StageSnapshot TankStage::CreateSnapshot() {
    auto snapshot = Stage::CreateSnapshot();
    // Without a tank the code stays TimesOnly, so no tank fields are written.
    if (!GetTank()) return snapshot;
    snapshot.code = ToSnapshotCode(GetKind());
    snapshot.tank = TankSnapshot::Capture(*tank_);
    snapshot.progress = progress_.Value();
    return snapshot;
}

void TankStage::RestoreFrom(const StageSnapshot& saved) {
    Stage::RestoreFrom(saved);
    if (!saved.HoldsTank()) return;
    tank_ = TankModel::Restore(Owner(), saved.tank);
    // With tank_ null, the next GetTank turns to the content's tank.
    if (!tank_) ReportUnknownEntry(Context(), typeid(*this), saved.tank.source);
    progress_.Set(saved.progress);
}

}
