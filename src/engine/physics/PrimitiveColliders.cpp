/*
 * Turns centres, sizes, radii and heights in the object's own units into Bullet geometry at the
 * object's scale. The setters store the unscaled value and invalidate the geometry, and
 * `BuildGeometry` combines the stored values with the scale it is given. A number that isn't
 * finite leaves the old value and geometry in place.
 */
#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/InputChecks.h"
#include "engine/physics/bullet/Geometry.h"

namespace engine {

using namespace bullet;

void PrimitiveCollider::SetCenter(const Vector3& center) {
    if (!AcceptFinite(center, "A collider's centre")) return;
    center_ = center;
    InvalidateGeometry();
}

void BoxCollider::SetSize(const Vector3& size) {
    if (!AcceptFinite(size, "A box's size")) return;
    size_ = size;
    InvalidateGeometry();
}

std::unique_ptr<Geometry> BoxCollider::BuildGeometry(const Vector3& scale) const {
    return BoxGeometry(ToBullet(Center()) * ToBullet(scale), ToBullet(size_) * ToBullet(scale) / 2);
}

void SphereCollider::SetRadius(float radius) {
    if (!AcceptFinite(radius, "A sphere's radius")) return;
    radius_ = radius;
    InvalidateGeometry();
}

std::unique_ptr<Geometry> SphereCollider::BuildGeometry(const Vector3& scale) const {
    auto stretch = ToBullet(scale).absolute();
    // `maxAxis` gives the index of the largest component. A scale of (1, -3, 2) becomes (1, 3, 2),
    // so a radius of 0.5 grows to 1.5.
    return SphereGeometry(ToBullet(Center()) * ToBullet(scale), radius_ * stretch[stretch.maxAxis()]);
}

void CapsuleCollider::SetRadius(float radius) {
    if (!AcceptFinite(radius, "A capsule's radius")) return;
    radius_ = radius;
    InvalidateGeometry();
}

void CapsuleCollider::SetHeight(float height) {
    if (!AcceptFinite(height, "A capsule's height")) return;
    height_ = height;
    InvalidateGeometry();
}

void CapsuleCollider::SetDirection(CapsuleDirection direction) {
    direction_ = direction;
    InvalidateGeometry();
}

std::unique_ptr<Geometry> CapsuleCollider::BuildGeometry(const Vector3& scale) const {
    auto stretch = ToBullet(scale).absolute();
    auto axis = int(direction_);
    // The remainders pick the two axes across the capsule: for Y, which is 1, they are 2 and 0. At
    // scale (2, 3, 1), radius 0.5 becomes 1 and height 1 becomes 3.
    auto across = std::max(stretch[(axis + 1) % 3], stretch[(axis + 2) % 3]);
    return CapsuleGeometry(ToBullet(Center()) * ToBullet(scale), UnitVector(axis), radius_ * across, height_ * stretch[axis]);
}

}
