#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace game {

/// Lets the player of a demo look around the tank, touch its water and switch between day and night.
class TankControls final : public engine::Component {
public:
    static constexpr const char* Help =
        "Dragging turns the view, the wheel zooms, the right button touches the water, N switches the night.";

    void Update() override;

private:
    engine::Vector3 pointer_;
    bool nightKeyHeld_ = false;
};

}
