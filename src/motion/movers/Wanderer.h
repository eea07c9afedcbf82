#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace game {

/// Has its object swim about at a steady speed, with a new random direction each second. The model's head points along its -x axis.
class Wanderer : public engine::Component {
public:
    static constexpr float Speed = 50;   ///< units a second

    const engine::Vector3& GetDirection() const { return direction_; }

    void Update() override;

private:
    void PickDirection();

    engine::Vector3 direction_;
    float secondsLeft_ = 0;   ///< until the next direction
};

}
