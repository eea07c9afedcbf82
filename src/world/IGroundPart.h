#pragma once
#include "base/Ref.h"
#include <string>

namespace game {

class ScenePart;

/// The record of the game behind an item that is placed in the scene.
class IGroundPart : public virtual Shared {
public:
    /// Receives the part that was built for it; an empty reference when the part leaves the scene.
    virtual void Bind(const Ref<ScenePart>& part) = 0;
    /// The size that the item should have by now.
    virtual float GetSize() const = 0;
    /// The coating on the item, and how much of it there is, from 0 to 1.
    virtual std::string AppearanceKey() const = 0;
    virtual float AppearanceAmount() const = 0;
    /// A locked item can't be moved with the gizmo.
    virtual bool IsLocked() const = 0;

    /// The item was put in a new place, which the record keeps.
    virtual void OnPlaced() = 0;
    /// The part is about to be removed, and will be built again.
    virtual void Release() = 0;
    /// What the record keeps about the part is out of date.
    virtual void Invalidate() = 0;
};

}
