#pragma once
#include "engine/scene/World.h"

namespace engine {

/// A world's physics scenes: the default one, and one for each `Scene` with `ScenePhysics::Own`.
class PhysicsSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Physics;
    static PhysicsSystem& Current() { return World::Current().GetSystem<PhysicsSystem>(); }

    /// Puts interpolated bodies back to their true poses.
    void OnFrameBegin() override;
    /// Steps the default scene unless the game's code does, writes the poses and makes the collision and trigger calls.
    void OnFixedStep() override;
    /// Moves interpolated bodies to the poses that this frame shows.
    void OnBeforeUpdate() override;
};

}
