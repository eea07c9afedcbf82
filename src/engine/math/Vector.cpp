/*
 * Projects, measures and turns 3D vectors, with quaternions for the turns. `RotateTowards` and
 * `Slerp` treat length and direction separately: they divide the lengths out, turn the unit
 * vectors with `Turned` and multiply a new length back in. Vectors close to zero have no usable
 * direction, so both then move in a straight line.
 */
#include "engine/math/Vector.h"
#include "engine/math/Quaternion.h"

namespace engine {

Vector3 Vector3::Project(const Vector3& vector, const Vector3& direction) {
    auto square = direction.SqrMagnitude();
    // Dividing by the square lets `direction` have any length.
    return square < Mathf::Epsilon ? zero : direction * (Dot(vector, direction) / square);
}

float Vector3::SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis) {
    // `Sign` is 1 for zero, so exactly opposite vectors give a positive angle.
    return Angle(from, to) * Mathf::Sign(Dot(axis, Cross(from, to)));
}

/// Rotates one unit vector towards another by an angle in radians.
static Vector3 Turned(const Vector3& from, const Vector3& to, float radians) {
    // Only the axis is kept. For opposite directions `FromToRotation` picks one; for equal ones it
    // is zero, and `AngleAxis` returns the identity.
    auto turn = Quaternion::FromToRotation(from, to);
    auto axis = Vector3(turn.x, turn.y, turn.z).Normalized();
    return Quaternion::AngleAxis(radians * Mathf::Rad2Deg, axis) * from;
}

Vector3 Vector3::RotateTowards(const Vector3& current, const Vector3& target, float maxRadians, float maxGrowth) {
    auto length = current.Magnitude();
    auto targetLength = target.Magnitude();
    if (length <= 0.00001f || targetLength <= 0.00001f) return MoveTowards(current, target, maxGrowth);
    auto from = current / length;
    auto to = target / targetLength;
    auto angle = Angle(from, to) * Mathf::Deg2Rad;
    auto grown = Mathf::MoveTowards(length, targetLength, maxGrowth);
    // a negative limit turns away, at most until the directions are opposite
    auto turned = angle <= maxRadians ? to : Turned(from, to, std::max(maxRadians, angle - Mathf::PI));
    return turned * grown;
}

Vector3 Vector3::Slerp(const Vector3& a, const Vector3& b, float t) {
    t = Mathf::Clamp01(t);
    auto lengthA = a.Magnitude();
    auto lengthB = b.Magnitude();
    if (lengthA <= 0.00001f || lengthB <= 0.00001f) return LerpUnclamped(a, b, t);
    auto from = a / lengthA;
    auto to = b / lengthB;
    auto angle = Angle(from, to) * Mathf::Deg2Rad;
    if (angle < 0.001f) return LerpUnclamped(a, b, t);
    // From (1, 0, 0) to (0, 3, 0), t = 0.5 turns by 45 degrees and gives length 2.
    return Turned(from, to, angle * t) * Mathf::LerpUnclamped(lengthA, lengthB, t);
}

}
