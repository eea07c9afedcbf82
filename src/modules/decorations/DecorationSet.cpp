/*
 * Copies sets by duplicating their decorations, and measures how deeply groups are nested in them.
 */
#include "modules/decorations/DecorationSet.h"
#include "modules/decorations/DecorationGroup.h"

namespace game {

void DecorationSet::CopyFrom(const DecorationSet& other) {
    std::vector<Item> duplicates;
    for (auto& decoration : other.Items()) duplicates.push_back(decoration->Duplicate());
    ReplaceAll(std::move(duplicates));
}

Ref<DecorationGroup> DecorationSet::CopyToNewGroup(const Ref<IGameState>& owner) const {
    // The new group adds a level of its own, so a set of depth 15 can still be grouped and one of
    // 16 can't.
    if (GroupDepth() >= MaxGroupDepth) return {};
    auto group = DecorationGroup::Create(owner);
    group->Records().CopyFrom(*this);
    return group;
}

int DecorationSet::GroupDepth() const {
    int depth = 0;
    for (auto& decoration : Items())
        if (auto group = decoration->Group()) depth = std::max(depth, group->Depth());
    return depth;
}

}
