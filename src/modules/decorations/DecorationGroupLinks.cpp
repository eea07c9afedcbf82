/*
 * Indexes groups by identity through weak references, with the newest registration last in its
 * list.
 */
#include "modules/decorations/DecorationGroupLinks.h"
#include "modules/decorations/DecorationGroup.h"

namespace game {

Ref<DecorationGroup> DecorationGroupLinks::Find(const TypedValue& identity) const {
    auto found = groups_.find(identity);
    return found == groups_.end() ? nullptr : found->second.back().Lock();
}

void DecorationGroupLinks::Add(DecorationGroup& group) { groups_[group.GetIdentity()].emplace_back(&group); }

void DecorationGroupLinks::ForgetDestroyed(const TypedValue& identity) {
    auto& groups = groups_[identity];
    std::erase_if(groups, [](auto& group) { return !group.Lock(); });
    // Find reads the last element without a check, so no empty list may stay in the map.
    if (groups.empty()) groups_.erase(identity);
}

}
