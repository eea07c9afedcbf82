/*
 * Computes the torque that turns one rotation into another. The remaining turn is compared with
 * the identity, four controllers answer component by component, and their output is converted back
 * into a vector about the axes. The controllers keep their integrals between calls.
 */
#include "geometry/QuaternionPid.h"

namespace game {
using engine::Quaternion;
using engine::Vector3;

namespace {

std::array<PidController, 4> FourOf(const PidController& controller) { return {controller, controller, controller, controller}; }

}

QuaternionPid::QuaternionPid(float proportionalGain, float integralGain, float derivativeGain)
    : controllers_(FourOf({proportionalGain, integralGain, derivativeGain})) {}

Vector3 QuaternionPid::ComputeTorque(const Quaternion& current, const Quaternion& target, const Vector3& angularVelocity, float deltaTime) {
    auto turn = RotationBetween(current, target);
    auto output = UpdateComponents(Subtract(Quaternion::identity, turn), ToQuaternion(angularVelocity) * turn, deltaTime);
    // the part of the output along the quaternion would change its length, not the rotation
    auto across = Subtract(Scale(output, Quaternion::Dot(turn, turn)), Scale(turn, Quaternion::Dot(turn, output)));
    // For a proportional gain of 1 alone and a target 90° away about y, `turn.y` is 0.707 and the
    // torque about y 1.414. The product's w is 0, because `across` is perpendicular to `turn`.
    auto torque = Scale(across, -2) * Quaternion::Inverse(turn);
    return {torque.x, torque.y, torque.z};
}

void QuaternionPid::SetProportionalGain(float gain) {
    // A negative gain throws at the first controller, so the four stay equal and the getters can
    // read any one.
    for (auto& controller : controllers_) controller.SetProportionalGain(gain);
}

void QuaternionPid::SetIntegralGain(float gain) {
    for (auto& controller : controllers_) controller.SetIntegralGain(gain);
}

void QuaternionPid::SetDerivativeGain(float gain) {
    for (auto& controller : controllers_) controller.SetDerivativeGain(gain);
}

Quaternion QuaternionPid::RotationBetween(const Quaternion& current, const Quaternion& target) {
    auto turn = target * Quaternion::Inverse(current);
    // A quaternion and its negative are the same rotation. A turn of 270° has w = -0.707; negated,
    // it is 90° the other way.
    return turn.w < 0 ? Scale(turn, -1) : turn;
}

Quaternion QuaternionPid::MultiplyMatrix(const engine::Matrix4x4& matrix, const Quaternion& q) {
    auto column = matrix * engine::Vector4(q.w, q.x, q.y, q.z);
    return {.x = column.y, .y = column.z, .z = column.w, .w = column.x};
}

Quaternion QuaternionPid::UpdateComponents(const Quaternion& error, const Quaternion& delta, float deltaTime) {
    return {controllers_[0].Update(error.x, delta.x, deltaTime), controllers_[1].Update(error.y, delta.y, deltaTime),
            controllers_[2].Update(error.z, delta.z, deltaTime), controllers_[3].Update(error.w, delta.w, deltaTime)};
}

}
