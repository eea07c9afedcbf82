#include "state/stages/DiveStage.h"
#include "state/GameListRules.h"
#include "state/stages/StatePart.h"
#include "state/stages/StoredEntries.h"

namespace game {

DiveStage::DiveStage(StatePart& part, StageKind kind) : Stage(part, kind) { goal_.Changes().Add(Bind<&DiveStage::OnGoalChanged>(this)); }

Ref<DiveStage> DiveStage::At(const DiveSite& site) {
    auto owner = site.Owner();
    if (!owner) return {};
    for (auto& stage : owner->GetKindPart().GetStages())
        if (auto dive = As<DiveStage>(stage); dive && dive->record_.Get() == &site) return dive;
    return {};
}

const std::vector<Ref<SpeciesLink>>& DiveStage::Species() const {
    static const std::vector<Ref<SpeciesLink>> None;
    auto slot = GetSlot();
    return slot ? slot->Species() : None;
}

StoredDiveSiteEntry* DiveStage::GetSlot() const {
    auto& entries = Part()->GetStoredEntries();
    return GetKind() == StageKind::FirstDive ? entries.GetFirstStageDiveSite(PlayedSlotKey) : entries.GetSecondStageDiveSite(PlayedSlotKey);
}

const Ref<DiveSite>& DiveStage::GetRecord() {
    if (record_) return record_;
    if (auto slot = GetSlot()) record_ = Guarded(*this, {}, [&] { return slot->GetRecord(); });
    return record_;
}

bool DiveStage::IsGoalReached() const {
    const auto& scans = goal_.Scans();
    if (IsForScanning()) return scans.total > 0 && scans.Count() >= scans.total;
    auto& species = Species();
    return !species.empty() && std::ranges::all_of(species, [&](auto& each) { return goal_.HasObserved(each->GetIdentity()); });
}

void DiveStage::OnGoalChanged() {
    if (IsStarted() && !IsFinished() && IsGoalReached()) Complete();
}

void DiveStage::Reset() {
    Stage::Reset();
    auto site = std::exchange(record_, {});
    if (site) DiscardDiveSite(site);
    if (auto slot = GetSlot()) slot->Release();
    goal_.Restore();
}

StageSnapshot DiveStage::CreateSnapshot() {
    auto snapshot = Stage::CreateSnapshot();
    snapshot.code = ToSnapshotCode(GetKind());
    snapshot.diveSite = DiveSiteSnapshot::FromRecord(GetRecord());
    snapshot.observed = goal_.Observed();
    snapshot.scans = goal_.Scans();
    return snapshot;
}

void DiveStage::RestoreFrom(const StageSnapshot& saved) {
    Stage::RestoreFrom(saved);
    goal_.Restore(saved.observed, saved.scans);
    if (!saved.HoldsDiveSite()) return;
    record_ = saved.diveSite.Restore(Owner());
    if (!record_ && saved.diveSite.site) ReportUnknownEntry(Context(), typeid(*this), saved.diveSite.site->source);
}

}
