#pragma once
#include "base/Ref.h"
#include "scenes/tank/states/RecordStates.h"

namespace game {

class SceneDecoration;
class SceneHost;

/// The context for buying what is to appear under the pointer: `decorations.Buy(item, New<PointerContext>(point))`.
struct PointerContext final : virtual Shared {
    explicit PointerContext(const engine::Vector2& point) : screenPoint(point) {}
    engine::Vector2 screenPoint;   ///< in pixels from the screen's lower left
};

namespace ItemPlacement {
/// Returns the pose of a new item: a random rotation, and a place under the pointer or, without one, anywhere on the ground.
ItemPose Choose(const SceneHost& host, const SceneDecoration& item, std::optional<engine::Vector2> pointer);
/// Returns the first surface under the pointer, or what lies below the empty space there.
engine::Vector3 FindSurface(const SceneHost& host, const engine::Vector2& pointer);
/// Returns the middle of the water under the pointer, between the glass and the first thing behind it.
engine::Vector3 FindWater(const SceneHost& host, const engine::Vector2& pointer);
}

}
