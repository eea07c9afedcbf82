#pragma once
#include "engine/math/Vector.h"
#include <optional>
#include <string>

namespace game {

/// A straight line in the plane from `a` to `b`. Everything else follows from the ends, so they may be changed freely.
struct Segment2 {
    using Vector2 = engine::Vector2;

    Vector2 a;
    Vector2 b;

    constexpr Segment2() = default;
    constexpr Segment2(const Vector2& a, const Vector2& b) : a(a), b(b) {}
    constexpr bool operator==(const Segment2&) const = default;
    /// Blends the ends; t is clamped.
    static constexpr Segment2 Lerp(const Segment2& from, const Segment2& to, float t) {
        return {Vector2::Lerp(from.a, to.a, t), Vector2::Lerp(from.b, to.b, t)};
    }

    constexpr Vector2 Min() const { return Vector2::Min(a, b); }
    constexpr Vector2 Max() const { return Vector2::Max(a, b); }
    /// On a tie `b` is the left end, and the low end.
    constexpr Vector2 LeftEnd() const { return b.x > a.x ? a : b; }
    constexpr Vector2 RightEnd() const { return b.x > a.x ? b : a; }
    constexpr Vector2 LowEnd() const { return b.y > a.y ? a : b; }
    constexpr Vector2 HighEnd() const { return b.y > a.y ? b : a; }
    constexpr Vector2 Delta() const { return b - a; }
    constexpr float Width() const { return Max().x - Min().x; }
    constexpr float Height() const { return Max().y - Min().y; }
    constexpr float LengthSquared() const { return Delta().SqrMagnitude(); }
    float Length() const { return Delta().Magnitude(); }

    /// Runs from `a` to `b`; t is not clamped.
    constexpr Vector2 PointAt(float t) const { return a + Delta() * t; }
    /// Returns the nearest point between the ends. `t` receives its parameter before clamping, or 0 when there is no length.
    Vector2 ClosestPoint(const Vector2& point, float& t) const;
    Vector2 ClosestPoint(const Vector2& point) const;
    /// The ends count.
    std::optional<Vector2> PointAtX(float x) const;
    /// The ends do not count.
    std::optional<Vector2> PointAtY(float y) const;
    /// Runs from `LeftEnd` to `RightEnd`, not from `a` to `b`.
    std::optional<float> ParameterAtX(float x) const;
    /// Returns the crossing with the line between p and q. Ends count; parallel lines never cross.
    std::optional<Vector2> Intersect(const Vector2& p, const Vector2& q) const;
    /// Returns whether the point lies on the segment, within 0.001.
    bool Contains(const Vector2& point) const;
    std::string ToText() const;
};

}
