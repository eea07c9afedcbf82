#pragma once
#include "world/ISceneCreature.h"

namespace game {

class FishDesign;

/// Builds creatures for the hosts, which know no bodies.
class ICreatureFactory : public virtual Shared {
public:
    /// Returns a new creature with the design, seed and recolouring of `original`, but of another size. It belongs to no host yet.
    /// Returns an empty reference when there is no design to build from.
    virtual Ref<ISceneCreature> CreateResized(const ISceneCreature& original, float size) = 0;
    /// Adds a plain fish of the design to the host, and gives it a free place there.
    /// Returns an empty reference for a design that is not registered.
    virtual Ref<ISceneCreature> Stock(SceneHost& host, const Ref<FishDesign>& design, float size) = 0;
};

}
