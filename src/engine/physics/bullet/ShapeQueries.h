#pragma once
#include "engine/math/Shapes.h"
#include "engine/physics/bullet/Conversions.h"
#include <BulletCollision/CollisionShapes/btCollisionShape.h>
#include <optional>

// Tests between single shapes. They know no scene and no collider.
namespace engine::bullet {

/// The length of an endless ray.
inline constexpr btScalar MaxQueryDistance = 1e7;

struct PlacedShape {
    const btCollisionShape* shape = nullptr;
    btTransform pose;
};

struct Aabb {
    btVector3 min;
    btVector3 max;
};
Aabb BoundsOf(const PlacedShape& placed);

/// The closest approach of a shape to another.
struct Gap {
    btScalar distance = 0;   ///< negative where they overlap
    btVector3 normal;        ///< points out of the other shape
    btVector3 point;         ///< on the other shape
};
/// Returns nothing if both shapes are concave, or if no triangle of a concave one lies within `reach` of the convex one's bounds.
std::optional<Gap> FindGap(const PlacedShape& placed, const PlacedShape& other, btScalar reach);
bool Overlaps(const PlacedShape& placed, const PlacedShape& other);

/// A ray, or a convex shape that moves along a line without turning.
struct Sweep {
    PlacedShape start;   ///< without a shape for a ray
    btVector3 direction;
    btScalar length = 0;
    Aabb extent;                  ///< the shape's bounds, relative to its position
    bool stopsInOverlap = true;   ///< whether a shape that starts inside another hits it even when moving out

    /// `Of` and `Along` return nothing without a direction, for a negative length, and for NaN.
    static std::optional<Sweep> Of(const PlacedShape& start, const Vector3& direction, float length);
    static std::optional<Sweep> Along(const Ray& ray, float length);
    btVector3 PositionAt(btScalar distance) const { return start.pose.getOrigin() + direction * distance; }
};
/// Returns the first touch; its distance is the way travelled.
std::optional<Gap> FindTouch(const Sweep& sweep, const PlacedShape& target);

}
