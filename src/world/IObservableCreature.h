#pragma once
#include "engine/math/Color.h"
#include "world/ISceneCreature.h"

namespace game {

/// A creature that a diver can observe, and that reacts to the diver.
class IObservableCreature : public ISceneCreature {
public:
    /// Holds until the next `SetHighlighted`.
    virtual void SetHighlightColour(const engine::Color& colour) = 0;
    /// Drops its tasks, and wanders away from the point.
    virtual void TurnAwayFrom(const engine::Vector3& point) = 0;
    /// Dashes off, unless it is startled already.
    virtual void Startle() = 0;
};

}
