#pragma once
#include "engine/scene/Transform.h"

namespace game {

/// The way of an eel to its target: a quadratic curve that begins in the direction in which the eel swims, so that it never turns on the
/// spot. An eel's body runs along +x, so it swims towards -x.
class TurningCurve {
public:
    using Vector3 = engine::Vector3;

    static Vector3 SwimDirection(const engine::Transform& head) { return -head.Right(); }
    /// Returns the rotation of a body that swims in that direction.
    static engine::Quaternion SwimRotation(const Vector3& direction, const Vector3& up = Vector3::up);

    /// A target at the start leaves a curve without length.
    void Begin(const Vector3& start, const Vector3& target, const engine::Transform& head);
    /// Moves on by a distance, measured along the straight line to the target.
    void Advance(float distance);

    const Vector3& Target() const { return target_; }
    /// Returns the curve's point at `t`, which is clamped to 0 to 1.
    Vector3 PointAt(float t) const;
    Vector3 CurrentPoint() const { return PointAt(progress_); }
    void DrawGizmos() const;

private:
    Vector3 start_;
    Vector3 control_;
    Vector3 target_;
    float length_ = 0;     ///< the straight distance
    float progress_ = 0;   ///< may run beyond 1
};

}
