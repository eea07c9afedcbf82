#pragma once
#include "engine/physics/bullet/MassMoments.h"
#include "engine/physics/bullet/ShapeQueries.h"
#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/CollisionShapes/btCapsuleShape.h>
#include <BulletCollision/CollisionShapes/btSphereShape.h>
#include <memory>
#include <span>

namespace engine::bullet {

/// Radii and half extents are raised to this, so that every solid has a volume.
inline constexpr btScalar MinExtent = 1e-4;

/// A collider's shape at one scale. A derived class keeps the data that its shape points to.
class Geometry {
public:
    virtual ~Geometry() = default;
    /// Returns the shape as it lies when the collider's object has this pose.
    PlacedShape At(const btTransform& objectPose) const { return {shape.get(), objectPose * offset}; }

    std::unique_ptr<btCollisionShape> shape;
    btTransform offset = btTransform::getIdentity();   ///< from the collider's object to the shape
    MassMoments moments;                               ///< in the shape's frame
};

btBoxShape BoxShape(const btVector3& halfExtents);
/// The pose that turns a capsule shape, which lies along y, into the axis.
btTransform CapsulePose(const btVector3& center, const btVector3& axis);

std::unique_ptr<Geometry> BoxGeometry(const btVector3& center, const btVector3& halfExtents);
std::unique_ptr<Geometry> SphereGeometry(const btVector3& center, btScalar radius);
/// `height` is from tip to tip.
std::unique_ptr<Geometry> CapsuleGeometry(const btVector3& center, const btVector3& axis, btScalar radius, btScalar height);
/// Returns null without points. The points may lie in a plane or on a line.
std::unique_ptr<Geometry> HullGeometry(std::span<const Vector3> points, const Vector3& scale);
/// Returns null without triangles.
std::unique_ptr<Geometry> TriangleGeometry(std::span<const Vector3> vertices, std::span<const std::int32_t> indices, const Vector3& scale);

}
