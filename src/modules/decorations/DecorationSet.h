#pragma once
#include "modules/decorations/Decoration.h"
#include "records/containers/KeyedRecordSet.h"

namespace game {

/// The decorations of a tank or of a group. A tank loads them with `LoadSnapshots(game, snapshots, shape)`.
class DecorationSet final : public KeyedRecordSet<DecorationModule> {
public:
    using KeyedRecordSet::KeyedRecordSet;

    /// Replaces all records by duplicates of the other set's. Notifies neither the rule nor the listeners.
    void CopyFrom(const DecorationSet& other);
    /// Returns a new group of duplicates, or null if groups would be nested deeper than MaxGroupDepth.
    Ref<DecorationGroup> CopyToNewGroup(const Ref<IGameState>& owner) const;
    /// Returns how many groups lie inside each other in this set: 0 if it holds only models.
    int GroupDepth() const;
};

}
