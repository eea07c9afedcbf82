#pragma once
#include "engine/input/Input.h"
#include "engine/scene/Transform.h"

namespace game {

/// Turns its object, and the camera that hangs on it, while the left button drags.
class OrbitView final : public engine::Component {
public:
    void Update() override {
        using namespace engine;
        constexpr float DegreesPerPixel = 0.1f;
        auto previous = std::exchange(pointer_, Input::MousePosition());
        auto drag = pointer_ - previous;
        if (!Input::GetMouseButton(MouseButton::Left) || Input::GetMouseButtonDown(MouseButton::Left)) return;
        yaw_ = std::clamp(yaw_ + drag.x * DegreesPerPixel, -45.0f, 45.0f);   // further on, the camera would stand in the grass
        pitch_ = std::clamp(pitch_ - drag.y * DegreesPerPixel, 0.0f, 45.0f);
        GetTransform().SetEulerAngles({pitch_, yaw_, 0});
    }

private:
    engine::Vector3 pointer_;
    float pitch_ = 0;
    float yaw_ = 0;
};

}
