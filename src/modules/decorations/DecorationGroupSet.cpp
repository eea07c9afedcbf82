/*
 * Turns the saved groups into snapshots and back, restoring into a local list before the set
 * itself is touched.
 */
#include "modules/decorations/DecorationGroupSet.h"

namespace game {

std::vector<DecorationGroupSnapshot> DecorationGroupSet::ToSnapshots() const {
    std::vector<DecorationGroupSnapshot> snapshots;
    for (auto& group : Items()) snapshots.push_back(group->ToSnapshot());
    return snapshots;
}

void DecorationGroupSet::LoadSnapshots(const Ref<IGameState>& owner, std::span<const DecorationGroupSnapshot> snapshots) {
    std::vector<Item> groups;
    for (auto& saved : snapshots) {
        if (auto group = DecorationGroup::Restore(owner, saved)) groups.push_back(std::move(group));
        else ReportUnknownEntry(Context(), typeid(*this), saved.identity);
    }
    ReplaceAll(std::move(groups));
    // Raised once, after the replacement, so listeners see the complete new list.
    Items().RaiseChanged();
}

}
