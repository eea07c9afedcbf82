#pragma once
#include "engine/math/Vector.h"

namespace engine {

/// A rotation. Angles are in degrees.
struct Quaternion {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 1;

    constexpr bool operator==(const Quaternion&) const = default;
    /// The product applies `b` first, then `a`.
    friend constexpr Quaternion operator*(const Quaternion& a, const Quaternion& b) {
        return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
                a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
    }
    friend constexpr Vector3 operator*(const Quaternion& rotation, const Vector3& vector) {
        Vector3 axis(rotation.x, rotation.y, rotation.z);
        auto side = Vector3::Cross(axis, vector) * 2;
        return vector + side * rotation.w + Vector3::Cross(axis, side);
    }

    /// Rotates about z, then x, then y.
    static Quaternion Euler(float x, float y, float z);
    static Quaternion Euler(const Vector3& angles) { return Euler(angles.x, angles.y, angles.z); }
    /// The angles that `Euler` takes, each from 0 up to 360.
    Vector3 EulerAngles() const;
    static Quaternion AngleAxis(float angle, const Vector3& axis);
    /// Points the z axis along `forward` and the y axis towards `up`. Returns the identity for a zero direction.
    static Quaternion LookRotation(const Vector3& forward, const Vector3& up = Vector3::up);
    /// The shortest rotation from one direction to the other.
    static Quaternion FromToRotation(const Vector3& from, const Vector3& to);

    static constexpr float Dot(const Quaternion& a, const Quaternion& b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
    static constexpr Quaternion Inverse(const Quaternion& q) { return {-q.x, -q.y, -q.z, q.w}; }
    static float Angle(const Quaternion& a, const Quaternion& b);
    Quaternion Normalized() const;
    static Quaternion Lerp(const Quaternion& a, const Quaternion& b, float t);
    static Quaternion Slerp(const Quaternion& a, const Quaternion& b, float t);
    static Quaternion RotateTowards(const Quaternion& from, const Quaternion& to, float maxAngle);

    static const Quaternion identity;
};
inline constexpr Quaternion Quaternion::identity{};

}
