#pragma once
#include "engine/math/Vector.h"
#include <optional>

namespace engine {

struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    constexpr bool operator==(const Rect&) const = default;
    constexpr float XMax() const { return x + width; }
    constexpr float YMax() const { return y + height; }
    constexpr Vector2 Position() const { return {x, y}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    /// The far edges belong to the next rectangle.
    constexpr bool Contains(const Vector2& p) const { return p.x >= x && p.x < XMax() && p.y >= y && p.y < YMax(); }
    constexpr bool Overlaps(const Rect& o) const { return o.XMax() > x && o.x < XMax() && o.YMax() > y && o.y < YMax(); }
};

/// A rectangle of whole pixels; `y` counts from the lowest row.
struct RectInt {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;

    constexpr bool operator==(const RectInt&) const = default;
    constexpr bool IsEmpty() const { return width <= 0 || height <= 0; }
};

/// A ray's direction always has length 1.
struct Ray {
    Vector3 origin;
    Vector3 direction;

    Ray() = default;
    Ray(const Vector3& origin, const Vector3& direction) : origin(origin), direction(direction.Normalized()) {}
    constexpr bool operator==(const Ray&) const = default;
    constexpr Vector3 GetPoint(float distance) const { return origin + direction * distance; }
};

/// The points p with dot(normal, p) + distance = 0.
struct Plane {
    Vector3 normal;
    float distance = 0;

    Plane() = default;
    Plane(const Vector3& normal, const Vector3& point) : normal(normal.Normalized()), distance(-Vector3::Dot(this->normal, point)) {}
    constexpr bool operator==(const Plane&) const = default;
    /// Positive on the side to which the normal points.
    constexpr float GetDistanceToPoint(const Vector3& p) const { return Vector3::Dot(normal, p) + distance; }
    constexpr Vector3 ClosestPointOnPlane(const Vector3& p) const { return p - normal * GetDistanceToPoint(p); }
    /// Returns the distance to the hit, or nothing when the ray is parallel to the plane or points away from it.
    std::optional<float> Raycast(const Ray& ray) const {
        auto approach = Vector3::Dot(ray.direction, normal);
        if (Mathf::Approximately(approach, 0)) return {};
        auto along = -GetDistanceToPoint(ray.origin) / approach;
        return along > 0 ? std::optional(along) : std::nullopt;
    }
};

/// A box along the axes.
struct Bounds {
    Vector3 center;
    Vector3 extents;   ///< half the size

    constexpr bool operator==(const Bounds&) const = default;
    static constexpr Bounds FromMinMax(const Vector3& min, const Vector3& max) { return {(min + max) / 2, (max - min) / 2}; }
    constexpr Vector3 Min() const { return center - extents; }
    constexpr Vector3 Max() const { return center + extents; }
    constexpr Vector3 Size() const { return extents * 2; }
    constexpr bool Contains(const Vector3& p) const { return ClosestPoint(p) == p; }
    constexpr bool Intersects(const Bounds& o) const {
        auto gap = Vector3::Max(Min(), o.Min()) - Vector3::Min(Max(), o.Max());
        return gap.x <= 0 && gap.y <= 0 && gap.z <= 0;
    }
    constexpr Vector3 ClosestPoint(const Vector3& p) const { return Vector3::Min(Vector3::Max(p, Min()), Max()); }
    constexpr void Encapsulate(const Vector3& p) { *this = FromMinMax(Vector3::Min(Min(), p), Vector3::Max(Max(), p)); }
    constexpr void Encapsulate(const Bounds& o) { *this = FromMinMax(Vector3::Min(Min(), o.Min()), Vector3::Max(Max(), o.Max())); }
    /// Grows the size by `amount` on every axis, half of it on each side.
    constexpr void Expand(float amount) { extents += Vector3::one * (amount / 2); }
};

}
