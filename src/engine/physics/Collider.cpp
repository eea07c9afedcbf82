/*
 * Links a collider component to the physics proxy that it owns. Changes to settings or layer
 * invalidate the proxy's actor, and changes of shape its geometry; enabling and moving in the
 * hierarchy attach it. The queries call `PlaceNow` first and return a neutral answer when it
 * yields no shape.
 */
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/bullet/Actor.h"
#include "engine/physics/bullet/ColliderProxy.h"

namespace engine {

using namespace bullet;

Collider::Collider() : proxy_(std::make_unique<ColliderProxy>(*this)) {}
// Defined here because destroying the proxy needs its complete type, which the header only
// declares.
Collider::~Collider() = default;

void Collider::SetTrigger(bool isTrigger) {
    if (isTrigger_ != isTrigger) {
        isTrigger_ = isTrigger;
        proxy_->InvalidateActor();
    }
}

void Collider::SetIncludeLayers(LayerMask layers) {
    includeLayers_ = layers;
    proxy_->InvalidateActor();
}

void Collider::SetExcludeLayers(LayerMask layers) {
    excludeLayers_ = layers;
    proxy_->InvalidateActor();
}

Ref<Rigidbody> Collider::AttachedRigidbody() const { return proxy_->GetActor() ? proxy_->GetActor()->Owner() : nullptr; }

Bounds Collider::GetBounds() const {
    auto placed = proxy_->PlaceNow();
    // Without a shape the bounds are a single point at the object's position.
    if (!placed) return {GetTransform().Position(), Vector3::zero};
    auto box = BoundsOf(*placed);
    return Bounds::FromMinMax(FromBullet(box.min), FromBullet(box.max));
}

std::optional<RaycastHit> Collider::Raycast(const Ray& ray, float maxDistance) const {
    auto sweep = Sweep::Along(ray, maxDistance);
    if (!sweep || !proxy_->PlaceNow()) return {};
    return proxy_->Cast(*sweep);
}

Vector3 Collider::ClosestPoint(const Vector3& point) const {
    auto placed = proxy_->PlaceNow();
    // One NaN or infinite component makes the sum non-finite, so a single test covers all three.
    if (!placed || !std::isfinite(point.Sum())) return point;
    // A sphere of radius 0 stands for the point. A gap that isn't positive means the point is
    // inside or touching.
    btSphereShape probe(0);
    auto gap = FindGap({&probe, ToBullet(Pose{point})}, *placed, MaxQueryDistance);
    return gap && gap->distance > 0 ? FromBullet(gap->point) : point;
}

void Collider::OnEnable() { proxy_->Attach(); }
void Collider::OnDisable() { proxy_->Detach(); }
void Collider::OnDestroy() { proxy_->Release(); }
void Collider::OnLayerChanged() { proxy_->InvalidateActor(); }
void Collider::OnHierarchyChanged() { proxy_->Attach(); }
void Collider::InvalidateGeometry() { proxy_->InvalidateGeometry(); }

}
