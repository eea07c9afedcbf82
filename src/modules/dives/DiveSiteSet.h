#pragma once
#include "modules/dives/DiveSite.h"
#include "modules/dives/DiveSiteSnapshot.h"
#include "records/catalogue/SortCode.h"
#include "records/containers/KeyedRecordSet.h"

namespace game {

/// The dive sites of a game.
class DiveSiteSet final : public KeyedRecordSet<DiveSiteModule> {
public:
    using KeyedRecordSet::KeyedRecordSet;

    std::vector<DiveSiteSnapshot> ToSnapshots() const;
    /// Replaces all sites by the saved ones, bypassing the rule. Sites of unknown catalogue entries are reported and skipped.
    /// An exception leaves the set unchanged.
    void LoadSnapshots(const Ref<IGameState>& owner, const std::vector<DiveSiteSnapshot>& snapshots);
};

/// Sorts by the player's names; for any other code by the keys of the sites' identities. The sort is stable.
void SortDiveSites(std::vector<Ref<DiveSite>>& sites, SortCode code, ServiceContainer& context);

}
