/*
 * Holds stored content in entries that restore their tank or dive site on demand. The snapshot
 * stays in the entry for good, while the restored record is only a cached reference. Construction
 * marks the snapshot, the getters fill the cache, and a release empties it and marks the snapshot
 * again for the next record.
 */
#include "state/stages/SlotEntries.h"
#include "records/catalogue/UnknownEntry.h"
#include "tank/TankModel.h"

namespace game {

/// Returns a seed for each saved record, tagged with its name and its index. Unknown records are reported and skipped.
template <class Record>
static std::vector<SeedOf<Record>> TaggedSeeds(IGameState& owner, const std::vector<SnapshotOf<Record>>& saved, const VesselShape& vessel) {
    std::vector<SeedOf<Record>> seeds;
    for (std::size_t index = 0; index < saved.size(); ++index) {
        auto record = Record::Restore(&owner, saved[index], vessel);
        if (!record) {
            ReportUnknownEntry(owner.Context(), typeid(TankSlotEntry), saved[index].source);
            continue;
        }
        seeds.push_back(record->ToSeed());
        // The index counts skipped records too, and keeps equal names apart: a saved Guppy, an
        // unknown record and another Guppy give Guppy#0 and Guppy#2.
        seeds.back().values.tag = saved[index].name + "#" + std::to_string(index);
    }
    return seeds;
}

// The order of the members matters: the seeds need vessel_, and taking their lists out of the
// snapshot is what leaves the tank bare when GetTank restores it.
TankSlotEntry::TankSlotEntry(IGameState& owner, StageTank stored)
    : owner_(owner),
      holder_(std::move(stored.holder)),
      vessel_(TankShape::FromRecord(holder_.snapshot.shape).GetEquipmentShape()),
      data_(std::move(stored.data)),
      fish_(TaggedSeeds<Fish>(owner, holder_.snapshot.TakeFishList(), vessel_)),
      decorations_(TaggedSeeds<Decoration>(owner, holder_.snapshot.TakeDecorationList(), vessel_)) {
    holder_.MarkFromGameState(owner_);
}

const Ref<ITank>& TankSlotEntry::GetTank() {
    // A null result isn't remembered, so an unknown tank is tried again on each call.
    if (!tank_) tank_ = TankModel::Restore(&owner_, holder_.snapshot);
    return tank_;
}

void TankSlotEntry::Release() {
    tank_ = {};
    holder_.MarkFromGameState(owner_);
}

StoredDiveSiteEntry::StoredDiveSiteEntry(IGameState& owner, StageDiveSite stored, DiveSiteOrigin origin)
    : owner_(owner), snapshot_(std::move(stored.package.snapshot)), origin_(origin) {
    for (auto& species : stored.species) species_.push_back(GetFishLink(owner, species->GetIdentity()));
    snapshot_.MarkOrigin(origin_, owner_);
}

const Ref<DiveSite>& StoredDiveSiteEntry::GetRecord() {
    if (!record_) record_ = snapshot_.Restore(&owner_);
    return record_;
}

void StoredDiveSiteEntry::Release() {
    record_ = {};
    snapshot_.MarkOrigin(origin_, owner_);
}

}
