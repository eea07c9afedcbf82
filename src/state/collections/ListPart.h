#pragma once
#include "modules/decorations/DecorationGroupSet.h"
#include "state/collections/GameCollections.h"

namespace game {

struct SnapshotBundle;

/// The tanks, the bred species and the groups of decorations of a game without stages. In a staged game all three are closed.
class ListPart final : public ICollectsIdentified, private IRecordListRule<DecorationGroupModule> {
public:
    static constexpr int GroupLimit = 10;

    explicit ListPart(IGameState& owner);

    TankSet& Tanks() { return collections_.Tanks(); }
    SpeciesSet& Species() { return collections_.Species(); }
    DecorationGroupSet& Groups() { return groups_; }

    /// Shows the game's home, unless the part is closed.
    void Start();
    /// Adds the tanks, the groups and the species, with all that they refer to.
    void CollectIdentified(IdentifiedSet& found) override;

    SnapshotBundle CreateSnapshot() const;
    /// Replaces all three collections, unless the part is closed. Unknown things are reported and skipped.
    void Restore(const SnapshotBundle& saved);

private:
    int MaxCount(const Ref<DecorationGroup>&) override { return collections_.IsOpen() ? GroupLimit : 0; }

    IGameState& owner_;
    GameCollections collections_;
    DecorationGroupSet groups_;
};

}
