#pragma once
#include "engine/math/Matrix4x4.h"
#include "geometry/PidController.h"
#include <array>

namespace game {

/// Steers a rotation with one controller for each component of the quaternion. A negative gain throws `ArgumentRangeError` and
/// changes nothing.
class QuaternionPid {
public:
    using Quaternion = engine::Quaternion;

    QuaternionPid(float proportionalGain, float integralGain, float derivativeGain);

    /// Returns the torque that turns a body towards the target along the shortest arc; zero when no time has passed.
    engine::Vector3 ComputeTorque(const Quaternion& current, const Quaternion& target, const engine::Vector3& angularVelocity,
                                  float deltaTime);

    float GetProportionalGain() const { return controllers_[0].GetProportionalGain(); }
    float GetIntegralGain() const { return controllers_[0].GetIntegralGain(); }
    float GetDerivativeGain() const { return controllers_[0].GetDerivativeGain(); }
    void SetProportionalGain(float gain);
    void SetIntegralGain(float gain);
    void SetDerivativeGain(float gain);

    /// Returns the shorter of the two rotations that lead from `current` to `target`.
    static Quaternion RotationBetween(const Quaternion& current, const Quaternion& target);
    /// Takes the quaternion as the column (w, x, y, z).
    static Quaternion MultiplyMatrix(const engine::Matrix4x4& matrix, const Quaternion& q);
    static constexpr Quaternion ToQuaternion(const engine::Vector3& v) { return {v.x, v.y, v.z, 0}; }
    static constexpr Quaternion Scale(const Quaternion& q, float factor) {
        return {q.x * factor, q.y * factor, q.z * factor, q.w * factor};
    }
    static constexpr Quaternion Subtract(const Quaternion& a, const Quaternion& b) { return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w}; }

private:
    Quaternion UpdateComponents(const Quaternion& error, const Quaternion& delta, float deltaTime);

    /// For x, y, z and w.
    std::array<PidController, 4> controllers_;
};

}
