#pragma once
#include "geometry/QuaternionPid.h"

namespace engine {
class Rigidbody;
}

namespace game {

/// How strongly a body is turned.
struct TurnGains {
    float proportional = 0;
    float derivativeShare = 0.0001f;   ///< of the proportional gain
};

/// Turns rigid bodies towards rotations, whatever their inertia. One controller serves all bodies of a creature.
class TurnController {
public:
    /// Applies the torque, times `factor`, in the next step of the physics. Returns it.
    engine::Vector3 Turn(engine::Rigidbody& body, const engine::Quaternion& target, const TurnGains& gains, float factor = 1);

private:
    QuaternionPid pid_{0, 0, 0};
};

}
