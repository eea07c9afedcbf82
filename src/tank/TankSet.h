#pragma once
#include "records/catalogue/SortCode.h"
#include "records/containers/KeyedRecordSet.h"
#include "tank/ITank.h"

namespace game {

struct TankSnapshot;

/// The tanks of a game.
class TankSet final : public KeyedRecordSet<TankModule> {
public:
    using KeyedRecordSet::KeyedRecordSet;

    std::vector<TankSnapshot> GetSnapshots() const;
    /// Replaces all tanks by the saved ones, bypassing the rule. Tanks of unknown catalogue entries are reported and skipped.
    /// An exception leaves the set unchanged.
    void Restore(const Ref<IGameState>& owner, const std::vector<TankSnapshot>& snapshots);
};

/// Sorts by the player's names or by volume; for any other code by the rank of the tanks' catalogue entries. The sort is stable.
void SortTanks(std::vector<Ref<ITank>>& tanks, SortCode code, ServiceContainer& context);

}
