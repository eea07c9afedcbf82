/*
 * Turns a body towards a rotation with one shared `pid_`, whose output is scaled and handed to the
 * physics.
 */
#include "geometry/TurnController.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

Vector3 TurnController::Turn(Rigidbody& body, const Quaternion& target, const TurnGains& gains, float factor) {
    // Set on every call, because the previous body may have used other gains.
    pid_.SetProportionalGain(gains.proportional);
    pid_.SetDerivativeGain(gains.proportional * gains.derivativeShare);
    auto torque = pid_.ComputeTorque(body.Rotation(), target, body.AngularVelocity(), Time::FixedDeltaTime()) * factor;
    body.AddTorque(torque, ForceMode::Acceleration);
    return torque;
}

}
