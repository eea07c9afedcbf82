#pragma once
#include "modules/walls/WallBackground.h"
#include "records/containers/KeyedRecordSet.h"

namespace game {

/// The wall backgrounds of a tank.
class WallBackgroundSet final : public KeyedRecordSet<WallBackgroundModule> {
public:
    using KeyedRecordSet::KeyedRecordSet;

    /// Returns the first background that is mounted there, or null.
    Item FindByMountClass(MountClass mountClass) const;
    /// Buys a background of another entry in exchange for `old`, in the same place. Returns the new one on success.
    std::pair<RecordChangeCode, Item> ReplaceWith(Item old, const WallBackgroundSeed& seed);
    /// Loads as every set does, but skips null snapshots without a report.
    void LoadSnapshots(const Ref<IGameState>& owner, std::vector<WallBackgroundSnapshot> snapshots);
};

}
