/*
 * Gives the three vector types their arithmetic through two base templates that take the derived
 * type as `V`. The bases hold no data: a vector supplies `Each`, which applies a function to
 * matching components, and `Sum`, which adds its own components. Operators build new values
 * through `Each`, while dot products, lengths and distances run through `Scale` and then `Sum`.
 * `V()` must be the zero vector, since `Normalized` returns it as such.
 */
#pragma once
#include "engine/math/Mathf.h"
#include <algorithm>
#include <cmath>

namespace engine {

/// Arithmetic of values made of floats. `V::Each` builds a value by applying a function to each component.
template <class V> struct Components {
    // As friends defined inside the class, these operators are found only through an argument that
    // has this base, so they stay out of unrelated expressions.
    friend constexpr V operator+(const V& a, const V& b) {
        return V::Each([](float x, float y) { return x + y; }, a, b);
    }
    friend constexpr V operator-(const V& a, const V& b) {
        return V::Each([](float x, float y) { return x - y; }, a, b);
    }
    friend constexpr V operator*(const V& a, float f) {
        return V::Each([f](float x) { return x * f; }, a);
    }
    friend constexpr V operator*(float f, const V& a) { return a * f; }
    // A zero divisor doesn't throw: it gives infinite or NaN components, so callers check a length
    // before dividing by it.
    friend constexpr V operator/(const V& a, float f) {
        return V::Each([f](float x) { return x / f; }, a);
    }
    friend constexpr V& operator+=(V& a, const V& b) { return a = a + b; }
    friend constexpr V& operator-=(V& a, const V& b) { return a = a - b; }
    friend constexpr V& operator*=(V& a, float f) { return a = a * f; }
    friend constexpr V& operator/=(V& a, float f) { return a = a / f; }

    /// Component by component.
    static constexpr V Scale(const V& a, const V& b) {
        return V::Each([](float x, float y) { return x * y; }, a, b);
    }
    // At t = 1 rounding can miss `b`: from 1e8 to 1, `b - a` rounds to -1e8 and the result is 0.
    static constexpr V LerpUnclamped(const V& a, const V& b, float t) { return a + (b - a) * t; }
    static constexpr V Lerp(const V& a, const V& b, float t) { return LerpUnclamped(a, b, Mathf::Clamp01(t)); }
    /// Whether the distance is below 1e-5.
    static constexpr bool Approximately(const V& a, const V& b) { return Scale(a - b, a - b).Sum() < 9.9999994e-11f; }
};

/// The further operations of directions and positions.
template <class V> struct VectorOperations : Components<V> {
    friend constexpr V operator-(const V& a) {
        return V::Each([](float x) { return -x; }, a);
    }

    // For (1, 2, 3) and (4, 5, 6) this is 4 + 10 + 18 = 32.
    static constexpr float Dot(const V& a, const V& b) { return V::Scale(a, b).Sum(); }
    // A NaN component of `a` stays, while one of `b` gives way to `a`, because `std::min` returns
    // its first argument when the comparison fails. `Max` behaves likewise.
    static constexpr V Min(const V& a, const V& b) {
        return V::Each([](float x, float y) { return std::min(x, y); }, a, b);
    }
    static constexpr V Max(const V& a, const V& b) {
        return V::Each([](float x, float y) { return std::max(x, y); }, a, b);
    }
    static float Distance(const V& a, const V& b) { return (a - b).Magnitude(); }

    // Spares the root where lengths are only compared. Components beyond about 1.8e19 overflow to
    // infinity when squared.
    constexpr float SqrMagnitude() const { return Dot(Self(), Self()); }
    float Magnitude() const { return std::sqrt(SqrMagnitude()); }
    /// With length 1; the zero vector when it is too short to have a direction.
    V Normalized() const {
        auto length = Magnitude();
        // The test also fails for a NaN length, so such a vector becomes zero too.
        return length > 0.00001f ? Self() / length : V();
    }
    static V Normalize(const V& a) { return a.Normalized(); }

    /// Degrees between the directions, 0 to 180; 0 when either is zero.
    static float Angle(const V& a, const V& b) {
        // Multiplying the roots keeps the product in range: squares of 1e30 each would overflow a
        // float at 1e60, but their roots give 1e30.
        auto lengths = std::sqrt(a.SqrMagnitude()) * std::sqrt(b.SqrMagnitude());
        // Rounding can push the quotient just past 1, where `acos` would return NaN, hence the
        // clamp. The threshold also gives 0 for very short vectors, such as two of length 1e-8.
        return lengths < 1e-15f ? 0 : std::acos(Mathf::Clamp(Dot(a, b) / lengths, -1, 1)) * Mathf::Rad2Deg;
    }
    static V MoveTowards(const V& current, const V& target, float maxDistance) {
        auto distance = Distance(current, target);
        // Going from 0 towards 10 by at most 4 scales the difference by 4 / 10. Within reach,
        // `target` itself is returned, so the end is exact. The test for 0 prevents a division by
        // zero when `maxDistance` is negative.
        return distance <= maxDistance || distance == 0 ? target : current + (target - current) * (maxDistance / distance);
    }
    // Expects `maxLength` to be at least 0; a zero vector then fails the test and isn't divided by
    // its length. (3, 4) limited to 1 is scaled by 0.2 to (0.6, 0.8).
    static V ClampMagnitude(const V& a, float maxLength) {
        auto length = a.Magnitude();
        return length > maxLength ? a * (maxLength / length) : a;
    }

private:
    // The cast is valid only because each vector passes itself as `V`.
    constexpr const V& Self() const { return static_cast<const V&>(*this); }
};

struct Vector2 : VectorOperations<Vector2> {
    float x = 0;
    float y = 0;

    constexpr Vector2() = default;
    constexpr Vector2(float x, float y) : x(x), y(y) {}
    // Calls `f` once per component, with that component of every argument: `a + b` becomes {f(a.x,
    // b.x), f(a.y, b.y)}. The braces forbid narrowing, so `f` can't return a double.
    template <class F, class... V> static constexpr Vector2 Each(F f, const V&... v) { return {f(v.x...), f(v.y...)}; }
    constexpr float Sum() const { return x + y; }
    // Compares exactly; `Approximately` allows for rounding.
    constexpr bool operator==(const Vector2& o) const { return x == o.x && y == o.y; }

    // Only declared here, because the type is still incomplete inside its own body. The inline
    // definitions below can be included in many sources.
    static const Vector2 zero, one, up, right;
};
inline constexpr Vector2 Vector2::zero{0, 0}, Vector2::one{1, 1}, Vector2::up{0, 1}, Vector2::right{1, 0};

/// Left-handed: x to the right, y up, z forward.
struct Vector3 : VectorOperations<Vector3> {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr explicit Vector3(const Vector2& v) : x(v.x), y(v.y) {}
    constexpr explicit operator Vector2() const { return {x, y}; }
    template <class F, class... V> static constexpr Vector3 Each(F f, const V&... v) { return {f(v.x...), f(v.y...), f(v.z...)}; }
    constexpr float Sum() const { return x + y + z; }
    constexpr bool operator==(const Vector3& o) const { return x == o.x && y == o.y && z == o.z; }

    static constexpr Vector3 Cross(const Vector3& a, const Vector3& b) {
        // Right cross up gives (0, 0, 1), which is forward. Swapping the arguments flips the sign,
        // and parallel vectors give zero.
        return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
    }
    /// The part of the vector that lies along the direction; zero when there is no direction.
    static Vector3 Project(const Vector3& vector, const Vector3& direction);
    // For (3, 4, 0) and the normal (0, 1, 0), taking away (0, 4, 0) leaves (3, 0, 0). A zero
    // normal leaves the vector unchanged.
    static Vector3 ProjectOnPlane(const Vector3& vector, const Vector3& normal) { return vector - Project(vector, normal); }
    /// Degrees between the directions, negative when the turn runs against the axis.
    static float SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis);
    /// Rotates by at most `maxRadians` and changes the length by at most `maxGrowth`.
    static Vector3 RotateTowards(const Vector3& current, const Vector3& target, float maxRadians, float maxGrowth);
    /// Turns evenly from one direction to the other while the length changes evenly.
    static Vector3 Slerp(const Vector3& a, const Vector3& b, float t);

    static const Vector3 zero, one, up, down, right, left, forward, back;
};
inline constexpr Vector3 Vector3::zero{0, 0, 0}, Vector3::one{1, 1, 1}, Vector3::up{0, 1, 0}, Vector3::down{0, -1, 0},
    Vector3::right{1, 0, 0}, Vector3::left{-1, 0, 0}, Vector3::forward{0, 0, 1}, Vector3::back{0, 0, -1};

struct Vector4 : VectorOperations<Vector4> {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 0;

    constexpr Vector4() = default;
    constexpr Vector4(float x, float y, float z = 0, float w = 0) : x(x), y(y), z(z), w(w) {}
    constexpr explicit Vector4(const Vector2& v) : x(v.x), y(v.y) {}
    constexpr explicit Vector4(const Vector3& v, float w = 0) : x(v.x), y(v.y), z(v.z), w(w) {}
    constexpr explicit operator Vector2() const { return {x, y}; }
    constexpr explicit operator Vector3() const { return {x, y, z}; }
    template <class F, class... V> static constexpr Vector4 Each(F f, const V&... v) {
        return {f(v.x...), f(v.y...), f(v.z...), f(v.w...)};
    }
    // Includes w, so lengths and dot products span four components: (1, 2, 2, 4) has length 5.
    constexpr float Sum() const { return x + y + z + w; }
    constexpr bool operator==(const Vector4& o) const { return x == o.x && y == o.y && z == o.z && w == o.w; }
};

}
