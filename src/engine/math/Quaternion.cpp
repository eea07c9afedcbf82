/*
 * Builds rotations from axes, angles and directions, and blends between them. `AngleAxis` is the
 * base of `Euler`, and `LookRotation` falls back on `FromToRotation` when its up direction is of
 * no use. `Slerp` takes the size of the turn from `Angle`, and `Blend` weighs and normalises for
 * it and for `Lerp`. As q and -q are the same rotation, both negate the second share when the dot
 * product is negative, to go the shorter way.
 */
#include "engine/math/Quaternion.h"

namespace engine {

Quaternion Quaternion::AngleAxis(float angle, const Vector3& axis) {
    auto unit = axis.Normalized();
    if (unit == Vector3::zero) return identity;
    auto half = angle * Mathf::Deg2Rad / 2;
    auto along = unit * std::sin(half);
    return {along.x, along.y, along.z, std::cos(half)};
}

Quaternion Quaternion::Euler(float x, float y, float z) {
    return AngleAxis(y, Vector3::up) * AngleAxis(x, Vector3::right) * AngleAxis(z, Vector3::forward);
}

Vector3 Quaternion::EulerAngles() const {
    auto right = *this * Vector3::right;
    auto up = *this * Vector3::up;
    auto forward = *this * Vector3::forward;
    // In `Euler`'s order forward.y is -sin(x). The clamp keeps a rounding error beyond 1 from
    // giving NaN.
    Vector3 angles(std::asin(Mathf::Clamp(-forward.y, -1, 1)), 0, 0);
    if (std::abs(forward.y) < 0.999999f) {
        angles.y = std::atan2(forward.x, forward.z);
        angles.z = std::atan2(right.y, up.y);
    } else {   // gimbal lock: y and z rotate about the same axis, so y gets the whole angle
        angles.y = std::atan2(-right.z, right.x);
    }
    return Vector3::Each(
        [](float a) {
            // A tiny negative angle can wrap to exactly 360, which the next line folds to 0.
            auto degrees = Mathf::Repeat(a * Mathf::Rad2Deg, 360);
            return degrees < 360 ? degrees : 0.0f;
        },
        angles);
}

/// The rotation whose axes are these three, which must be orthonormal.
static Quaternion FromAxes(const Vector3& right, const Vector3& up, const Vector3& forward) {
    // The branches choose a component that isn't near zero, because the other three are divided by
    // it. For the identity the trace is 3, s is 4 and w is 1.
    auto trace = right.x + up.y + forward.z;
    if (trace > 0) {
        auto s = std::sqrt(trace + 1) * 2;
        return {(up.z - forward.y) / s, (forward.x - right.z) / s, (right.y - up.x) / s, s / 4};
    }
    if (right.x >= up.y && right.x >= forward.z) {
        auto s = std::sqrt(1 + right.x - up.y - forward.z) * 2;
        return {s / 4, (up.x + right.y) / s, (forward.x + right.z) / s, (up.z - forward.y) / s};
    }
    if (up.y >= forward.z) {
        auto s = std::sqrt(1 + up.y - right.x - forward.z) * 2;
        return {(up.x + right.y) / s, s / 4, (forward.y + up.z) / s, (forward.x - right.z) / s};
    }
    auto s = std::sqrt(1 + forward.z - right.x - up.y) * 2;
    return {(forward.x + right.z) / s, (forward.y + up.z) / s, s / 4, (right.y - up.x) / s};
}

Quaternion Quaternion::LookRotation(const Vector3& forward, const Vector3& up) {
    auto z = forward.Normalized();
    if (z == Vector3::zero) return identity;
    auto x = Vector3::Cross(up, z).Normalized();
    // `up` is zero or parallel to `forward`, so it can't fix the roll.
    if (x == Vector3::zero) return FromToRotation(Vector3::forward, z);
    return FromAxes(x, Vector3::Cross(z, x), z);
}

Quaternion Quaternion::FromToRotation(const Vector3& from, const Vector3& to) {
    auto a = from.Normalized();
    auto b = to.Normalized();
    if (a == Vector3::zero || b == Vector3::zero) return identity;
    auto cosine = Vector3::Dot(a, b);
    if (cosine < -0.999999f) {   // opposite: any perpendicular axis will do
        auto axis = Vector3::Cross(a, std::abs(a.x) < 0.9f ? Vector3::right : Vector3::up);
        return AngleAxis(180, axis);
    }
    auto axis = Vector3::Cross(a, b);
    // Adding 1 to the cosine halves the angle without trigonometry: at 90 degrees the axis has
    // length 1 and w is 1, which normalises to the sine and cosine of 45.
    return Quaternion{axis.x, axis.y, axis.z, 1 + cosine}.Normalized();
}

Quaternion Quaternion::Normalized() const {
    auto length = std::sqrt(Dot(*this, *this));
    return length > Mathf::Epsilon ? Quaternion{x / length, y / length, z / length, w / length} : identity;
}

float Quaternion::Angle(const Quaternion& a, const Quaternion& b) {
    auto turn = Inverse(a) * b;
    // The absolute value treats q and -q alike, so the result is 0 to 180.
    return 2 * std::atan2(Vector3(turn.x, turn.y, turn.z).Magnitude(), std::abs(turn.w)) * Mathf::Rad2Deg;
}

static Quaternion Blend(const Quaternion& a, float shareA, const Quaternion& b, float shareB) {
    return Quaternion{a.x * shareA + b.x * shareB, a.y * shareA + b.y * shareB, a.z * shareA + b.z * shareB, a.w * shareA + b.w * shareB}
        .Normalized();
}

Quaternion Quaternion::Lerp(const Quaternion& a, const Quaternion& b, float t) {
    t = Mathf::Clamp01(t);
    return Blend(a, 1 - t, b, Dot(a, b) < 0 ? -t : t);
}

Quaternion Quaternion::Slerp(const Quaternion& a, const Quaternion& b, float t) {
    t = Mathf::Clamp01(t);
    auto half = Angle(a, b) * Mathf::Deg2Rad / 2;
    // For equal rotations sin(half) is 0 and the shares below would be 0 / 0.
    if (half < 0.001f) return Lerp(a, b, t);
    // For a turn of 90 degrees and t = 0.5, both shares are sin(22.5) / sin(45) = 0.541.
    auto shareB = std::sin(half * t) / std::sin(half);
    return Blend(a, std::sin(half * (1 - t)) / std::sin(half), b, Dot(a, b) < 0 ? -shareB : shareB);
}

Quaternion Quaternion::RotateTowards(const Quaternion& from, const Quaternion& to, float maxAngle) {
    auto angle = Angle(from, to);
    // With a limit of 0 or more, an angle of 0 returns early and is not divided by. A negative
    // limit gives a negative share, which `Slerp` clamps to 0, so the rotation stays at `from`.
    return angle <= maxAngle ? to : Slerp(from, to, maxAngle / angle);
}

}
