#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace game {

/// Lets the player look around a tank without screens, and touch its water.
class LookingAround final : public engine::Component {
public:
    /// Prints what the controls are. Requires a world manager.
    static void AddToScene();

    void Update() override;

private:
    engine::Vector3 pointer_;
};

}
