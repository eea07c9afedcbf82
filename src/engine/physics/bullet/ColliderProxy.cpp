/*
 * Ties a collider to the actor that simulates it. Attach chooses that actor, and each rebuild of
 * the actor calls Prepare, which copies layers, trigger flag and pose and renews the shape if
 * needed. Contact filters and casts work on these copies, so a changed setting takes effect only
 * after InvalidateActor or InvalidateGeometry has led to a rebuild; PlaceNow forces pending ones
 * through first. Ignored pairs are stored on both sides and must be added and erased together.
 */
#include "engine/physics/bullet/ColliderProxy.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/physics/bullet/Actor.h"

namespace engine::bullet {

static Rigidbody* FindBody(const Collider& collider) {
    if (dynamic_cast<const TerrainCollider*>(&collider)) return nullptr;
    for (auto transform = &collider.GetTransform(); transform; transform = transform->Parent()) {
        auto body = transform->GetGameObject().GetComponent<Rigidbody>();
        // A disabled body is passed over, so the collider may join one further up or become
        // static.
        if (body && body->IsActiveAndEnabled()) return body.Get();
    }
    return nullptr;
}

ColliderProxy::ColliderProxy(Collider& collider) : collider(collider) {}
ColliderProxy::~ColliderProxy() { Release(); }

void ColliderProxy::Attach() {
    auto body = FindBody(collider);
    // A static actor's owner is null, so a collider that stays static matches here and keeps its
    // actor.
    if (actor_ && actor_->Owner() == body) return actor_->Invalidate();
    Detach();
    // The id is drawn once and survives detaching, so contact pairs keep their key.
    if (!id_) id_ = PhysicsSystem::Current().NextId();
    auto& transform = collider.GetTransform();
    if (!body) {
        staticActor_ = std::make_unique<Actor>(transform, nullptr);
        staticActor_->Enable();
    }
    actor_ = body ? &body->GetActor() : staticActor_.get();
    actor_->AddCollider(*this);
    childTransform_ = &actor_->GetTransform() == &transform ? nullptr : &transform;
}

void ColliderProxy::Detach() {
    if (!actor_) return;
    std::exchange(actor_, nullptr)->RemoveCollider(*this);
    // RemoveCollider has just queued a rebuild of this actor; Disable cancels it before the actor
    // is destroyed.
    if (staticActor_) staticActor_->Disable();
    staticActor_.reset();
    childTransform_ = nullptr;
}

void ColliderProxy::Release() {
    // The others must forget this proxy as well, or their lists would point to one that may be
    // gone.
    for (auto other : std::exchange(ignored_, {})) std::erase(other->ignored_, this);
    // The actor's compound holds a bare pointer to this shape, so the proxy must have been
    // detached before.
    geometry_.reset();
    geometryIsStale_ = true;
}

void ColliderProxy::InvalidateActor() {
    if (actor_) actor_->Invalidate();
}

void ColliderProxy::InvalidateGeometry() {
    geometryIsStale_ = true;
    InvalidateActor();
}

/// Multiplies the local poses up to the actor, which unlike world poses don't pick up rounding errors as the actor moves.
Pose ColliderProxy::MeasurePoseInActor() const {
    Pose pose;
    if (!childTransform_) return pose;
    auto& top = actor_->GetTransform();
    for (auto transform = childTransform_; transform && transform != &top; transform = transform->Parent()) {
        pose.position = transform->LocalPosition() + transform->LocalRotation() * Vector3::Scale(transform->LocalScale(), pose.position);
        pose.rotation = transform->LocalRotation() * pose.rotation;
    }
    // The loop stops below the actor's transform, so its scale is applied here: a child at (1, 0,
    // 0) on an actor scaled by 2 lies at (2, 0, 0).
    pose.position = Vector3::Scale(pose.position, top.LossyScale());
    return pose;
}

bool ColliderProxy::HasMovedInActor() {
    if (!childTransform_ || childTransform_->Version() == childVersion_) return false;
    // The version is accepted before the comparison, so a change is reported just once and the
    // caller has to queue the rebuild.
    FollowActor();
    auto pose = MeasurePoseInActor();
    // As matrices, a quaternion and its negative count as the same turn. The exact comparison
    // works because local rotations don't change when the actor moves.
    auto basis = btMatrix3x3(ToBullet(pose.rotation));
    return !NearlyEqual(pose.position, FromBullet(poseInActor_.getOrigin())) || !(basis == poseInActor_.getBasis()) ||
           !NearlyEqual(childTransform_->LossyScale(), geometryScale_);
}

void ColliderProxy::FollowActor() {
    if (childTransform_) childVersion_ = childTransform_->Version();
}

void ColliderProxy::Prepare() {
    auto layer = collider.GetGameObject().Layer();
    layer_ = LayerMask::Of({layer});
    wantedLayers_ = PhysicsSystem::Current().LayersCollidingWith(layer) | collider.includeLayers_;
    // A body that detects no collisions excludes all layers, so Meets fails for its colliders,
    // triggers included.
    excludedLayers_ = actor_->settings.detectCollisions ? collider.excludeLayers_ | actor_->settings.excludeLayers : LayerMask::All();
    isTrigger_ = collider.isTrigger_;
    poseInActor_ = ToBullet(MeasurePoseInActor());
    FollowActor();
    RefreshGeometry();
}

void ColliderProxy::RefreshGeometry() {
    auto scale = collider.GetTransform().LossyScale();
    auto isOnBody = actor_ && actor_->Owner();
    // The shape outlives rebuilds of the actor as long as the scale and the kind of actor stay the
    // same.
    if (!geometryIsStale_ && isOnBody == geometryIsForBody_ && NearlyEqual(scale, geometryScale_)) return;
    // With a scale that is infinite or NaN there is no shape, and the actor leaves the collider
    // out of its parts.
    geometry_ = std::isfinite(scale.Sum()) ? collider.BuildGeometry(scale) : nullptr;
    if (geometry_) geometry_->shape->setUserPointer(this);
    geometryScale_ = scale;
    geometryIsForBody_ = isOnBody;
    geometryIsStale_ = false;
}

PlacedShape ColliderProxy::Placed() const {
    // The actor's pose is the simulated one; the transform may show an interpolated pose instead.
    if (actor_) return geometry_->At(childTransform_ ? actor_->ObjectPose() * poseInActor_ : actor_->ObjectPose());
    auto& transform = collider.GetTransform();
    return geometry_->At(ToBullet(Pose{transform.Position(), transform.Rotation()}));
}

std::optional<PlacedShape> ColliderProxy::PlaceNow() {
    if (actor_) actor_->Refresh();
    else RefreshGeometry();
    if (!geometry_) return {};
    return Placed();
}

std::optional<RaycastHit> ColliderProxy::Cast(const Sweep& sweep) const {
    auto touch = FindTouch(sweep, Placed());
    if (!touch) return {};
    return RaycastHit{&collider, FromBullet(touch->point), FromBullet(touch->normal), float(touch->distance)};
}

bool ColliderProxy::IsFoundBy(QueryTriggerInteraction triggers) const {
    return (!isTrigger_ || triggers == QueryTriggerInteraction::Collide) && !collider.IsDestroyed();
}

void ColliderProxy::Ignore(ColliderProxy& other, bool ignore) {
    auto isIgnored = std::find(ignored_.begin(), ignored_.end(), &other) != ignored_.end();
    if (&other == this || isIgnored == ignore) return;
    if (ignore) {
        ignored_.push_back(&other);
        other.ignored_.push_back(this);
    } else {
        std::erase(ignored_, &other);
        std::erase(other.ignored_, this);
    }
    InvalidateActor();   // drops the contacts that the pair already has
}

bool ColliderProxy::Meets(const ColliderProxy& other) const {
    // It is enough if one side wants the other, and also enough if one side excludes the other;
    // exclusion wins.
    if (!other.IsOnLayer(wantedLayers_) && !IsOnLayer(other.wantedLayers_)) return false;
    if (other.IsOnLayer(excludedLayers_) || IsOnLayer(other.excludedLayers_)) return false;
    // a wall may be ignored by hundreds of colliders, so the shorter list is searched
    auto [owner, sought] = ignored_.size() <= other.ignored_.size() ? std::pair(this, &other) : std::pair(&other, this);
    return std::find(owner->ignored_.begin(), owner->ignored_.end(), sought) == owner->ignored_.end();
}

}
