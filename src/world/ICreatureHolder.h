#pragma once
#include "base/Ref.h"

namespace game {

class ISceneCreature;

/// The record of the game behind a creature in the scene.
class ICreatureHolder : public virtual Shared {
public:
    /// Empty when the creature is removed or destroyed.
    virtual void SetOccupant(const Ref<ISceneCreature>& creature) = 0;
    /// From 0, healthy, to 1.
    virtual float GetWeakness() const = 0;
    /// The size that the creature should have by now.
    virtual float GetCapacity() const = 0;
    /// `kind` is what the player gives the creature, with the pointer or as a flake. `Interact` returns whether it had an effect.
    virtual bool CanInteract(int kind) const = 0;
    virtual bool Interact(int kind) = 0;
    /// Whether a predator may swallow the creature. The scene's source must agree too.
    virtual bool CanBeEaten() const { return false; }
    /// The creature was frozen or released.
    virtual void SetFrozen(bool frozen) = 0;
};

}
