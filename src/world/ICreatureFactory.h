#pragma once
#include "world/ISceneCreature.h"

namespace game {

/// Builds creatures for the hosts, which know no designs and no bodies.
class ICreatureFactory : public virtual Shared {
public:
    /// Returns a new creature with the design, seed and recolouring of `original`, but of another size. It belongs to no host yet.
    /// Returns an empty reference when there is no design to build from.
    virtual Ref<ISceneCreature> CreateResized(const ISceneCreature& original, float size) = 0;
};

}
