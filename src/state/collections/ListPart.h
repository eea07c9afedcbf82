#pragma once
#include "modules/decorations/DecorationGroupSet.h"
#include "modules/fish/SpeciesSet.h"
#include "tank/TankSet.h"

namespace game {

struct SnapshotBundle;

/// The tanks, the bred species and the groups of decorations of a game without stages.
/// In a staged game all three stay empty and refuse every change.
class ListPart : public ICollectsIdentified {
public:
    static std::unique_ptr<ListPart> Create(IGameState& owner, GameKind kind);
    virtual ~ListPart() = default;

    virtual TankSet& Tanks() = 0;
    virtual SpeciesSet& Species() = 0;
    virtual DecorationGroupSet& Groups() = 0;
    /// Adds the tanks, the groups and the species, with all that they refer to.
    void CollectIdentified(IdentifiedSet& found) override;

    SnapshotBundle CreateSnapshot();
    /// Replaces all three collections; unknown things are reported and skipped. Does nothing in a staged game.
    virtual void Restore(const SnapshotBundle& saved) = 0;
};

}
