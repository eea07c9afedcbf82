#pragma once
#include "base/Ref.h"
#include "engine/math/Vector.h"

namespace game {

class ISceneCreature;
class ScenePart;
class WorldManager;

struct PickOptions {
    bool ignoreGround = false;   ///< otherwise the ground hides what lies behind it
    bool includePlants = false;
};

struct PlacedPick {
    Ref<ScenePart> object;   ///< a `PlacedItem` or a `BackgroundWall`; empty when the ray has hit neither
    engine::Vector3 point;   ///< zero when it has hit nothing at all
};

struct Interaction {
    bool handled = false;     ///< a creature has taken it; otherwise food was to be dropped
    bool succeeded = false;   ///< it had an effect on the creature, or a flake has fallen
};

/// Finds what the main camera sees at a point of the screen, in pixels from the lower left:
///
///     auto creature = WorldPicking(world).PickObjectAtScreenPoint(pointer);
class WorldPicking {
public:
    static constexpr float Reach = 10'000;

    explicit WorldPicking(const WorldManager& world) : world_(world) {}

    /// Returns the creature there, or else the nearest one within 2 units of the ray. Items don't hide creatures.
    Ref<ISceneCreature> PickObjectAtScreenPoint(const engine::Vector2& screenPoint) const;
    /// A leaf gives its plant, and a member its composite.
    PlacedPick PickPlacedObject(const engine::Vector2& screenPoint, PickOptions options) const;
    /// Looks through the ground, and finds plants too.
    Ref<ScenePart> PickPlacedObjectSimple(const engine::Vector2& screenPoint) const;
    /// Gives `kind` to the creature there if its holder accepts that, and otherwise drops it into the water as food.
    Interaction TryInteractAtScreenPoint(const engine::Vector2& screenPoint, int kind) const;

private:
    const WorldManager& world_;
};

}
