#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace game {

/// Lets the player look around the tank and touch its water.
class TankControls final : public engine::Component {
public:
    /// Prints what the controls are. Without a graphics card it also turns the costliest options off. Requires a world manager.
    static void AddToScene();

    void Update() override;

private:
    engine::Vector3 pointer_;
};

}
