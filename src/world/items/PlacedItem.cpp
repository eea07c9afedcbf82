#include "world/items/PlacedItem.h"
#include "core/values/SeededRandom.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/view/Camera.h"
#include "world/IGroundPart.h"
#include "world/cameras/CameraRig.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostBoundary.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float DepenetrationSpeed = 4;
constexpr float RestingSpeedSquared = 0.01f;
constexpr float DeepestPenetration = 0.5f;
constexpr float LongestMove = 10;
constexpr float RayLength = 1000;

constexpr int MaxDropAttempts = 100;
constexpr float DropHeight = 1000;   ///< above the host's top
constexpr int MaxTumbleSteps = 10'001;
constexpr float TumbleStep = 0.01f;

constexpr std::array Axes = {&Vector3::x, &Vector3::y, &Vector3::z};

bool IsGround(const Ref<Collider>& collider) { return bool(As<TerrainCollider>(collider)); }

Vector3 WithoutLockedAxes(Vector3 vector, const std::array<bool, 3>& locks) {
    for (std::size_t axis = 0; axis < Axes.size(); ++axis)
        if (locks[axis]) vector.*Axes[axis] = 0;
    return vector;
}

void StopMoving(Rigidbody& body) {
    body.SetVelocity(Vector3::zero);
    body.SetAngularVelocity(Vector3::zero);
}

}

void PlacedItem::SetRecord(const Ref<IGroundPart>& record) { record_ = record; }

void PlacedItem::OnDestroy() {
    OnHostCleared();
    Release();
}

// The body

void PlacedItem::Freeze() {
    if (!Alive(body_)) return;
    if (!body_->IsKinematic()) StopMoving(*body_);
    body_->SetMaxDepenetrationVelocity(DepenetrationSpeed);
    body_->SetKinematic(true);
}

void PlacedItem::Unfreeze() {
    if (!Alive(body_)) return;
    body_->SetKinematic(false);
    StopMoving(*body_);
    body_->SetMaxDepenetrationVelocity(0);
    ClearConstraints();
    CheckBelowGround();
}

void PlacedItem::CheckBelowGround() {
    auto host = GetHost();
    auto ground = host && Alive(host->GetGround()) ? host->GetGround()->GetFirstItemIfReady() : nullptr;
    if (!ground) return;
    for (auto& collider : colliders_) {
        auto centre = collider->GetBounds().center;
        auto groundHit = ground->Raycast({{centre.x, host->GetTopHeight(), centre.z}, Vector3::down}, RayLength);
        if (!groundHit) continue;
        auto underside = collider->Raycast({{centre.x, host->GetFloorHeight(), centre.z}, Vector3::up}, RayLength);
        if (underside && groundHit->point.y > underside->point.y) return Freeze();
    }
}

bool PlacedItem::IsAtRest() const {
    return body_->Velocity().SqrMagnitude() < RestingSpeedSquared && body_->AngularVelocity().SqrMagnitude() < RestingSpeedSquared;
}

void PlacedItem::IgnoreCollisionWith(Collider& other) {
    for (auto& collider : colliders_) Physics::IgnoreCollision(*collider, other);
}

void PlacedItem::HandleCollision(const Collision& collision) {
    if (held_ || !Alive(body_) || body_->IsKinematic()) return;
    if (auto host = GetHost(); host && host->Boundary().Contains(collision.collider)) return;

    // Noted before the test for rest, since an item that lands flat rests from its first contact on.
    if (placing_) restsOnGround_ = std::ranges::all_of(collision.contacts, IsGround, &ContactPoint::otherCollider);
    auto isDeep = [](const ContactPoint& contact) { return -contact.separation > DeepestPenetration; };
    if (IsAtRest() || (!placing_ && std::ranges::any_of(collision.contacts, isDeep))) Freeze();
}

// The pose

Vector3 PlacedItem::GetPosition() const { return IsDestroyed() ? Vector3::zero : GetTransform().Position(); }

Quaternion PlacedItem::GetRotation() const { return IsDestroyed() ? Quaternion::identity : GetTransform().Rotation(); }

Vector3 PlacedItem::GetEulerAngles() const { return IsDestroyed() ? Vector3::zero : GetTransform().EulerAngles(); }

void PlacedItem::SetPose(const Vector3& position, const Quaternion& rotation) {
    if (!built_) return;
    Freeze();
    MoveTransformAndBody(position, rotation);
    if (Alive(body_)) Physics::SyncTransforms();
}

void PlacedItem::MoveTransformAndBody(const Vector3& position, const Quaternion& rotation) {
    GetTransform().SetPositionAndRotation(position, rotation);
    if (Alive(body_)) {
        body_->SetPosition(position);
        body_->SetRotation(rotation);
    }
}

void PlacedItem::MoveTo(const Vector3& target, const Quaternion& rotation) {
    if (!Alive(body_)) return;
    auto reached = Vector3::MoveTowards(GetPosition(), target, LongestMove);
    auto host = GetHost();
    MoveTransformAndBody(host ? reached + BoundaryCorrection(*host, reached, rotation) : reached, rotation);
    if (host) host->Contents().EvaluateProbes();
}

Vector3 PlacedItem::BoundaryCorrection(const SceneHost& host, const Vector3& target, const Quaternion& rotation) const {
    auto turn = rotation * Quaternion::Inverse(GetRotation());
    Vector3 forwards;
    Vector3 backwards;
    for (auto& wall : host.Boundary().Colliders()) {
        for (auto& collider : colliders_) {
            // The colliders of a composite's members have poses of their own within it.
            auto& pose = collider->GetTransform();
            auto overlap = Physics::ComputePenetration(*collider, target + turn * (pose.Position() - GetPosition()), turn * pose.Rotation(),
                                                       *wall, Vector3::zero, Quaternion::identity);
            if (!overlap) continue;
            forwards = Vector3::Max(forwards, overlap->direction * overlap->distance);
            backwards = Vector3::Min(backwards, overlap->direction * overlap->distance);
        }
    }
    auto correction = forwards + backwards;
    if (host.GetKind() == HostKind::Empty || colliders_.empty()) return correction;

    // An item that doesn't fit between two walls is centred between them.
    auto extents = ColliderBounds().extents;
    for (auto axis : Axes)
        if (extents.*axis > host.GetVolumeBounds().extents.*axis) correction.*axis = -(target.*axis);
    return correction;
}

void PlacedItem::MoveAndRefresh(const Vector3& target, const Quaternion& rotation) {
    MoveTo(target, rotation);
    WorldManager::Instance()->RequestRefresh();
}

void PlacedItem::MoveConstrained(const Vector3& target) {
    auto position = GetPosition();
    MoveAndRefresh(position + WithoutLockedAxes(target - position, locks_.position), GetRotation());
}

void PlacedItem::RotateBy(const Vector3& eulerAngles) {
    auto& camera = WorldManager::Instance()->GetCameraRig().GetCamera().GetTransform();
    auto turn = Quaternion::Euler(camera.TransformVector(WithoutLockedAxes(eulerAngles, locks_.rotation)));
    MoveAndRefresh(GetPosition(), turn * GetRotation());
}

void PlacedItem::SetRotation(const Quaternion& rotation) {
    MoveAndRefresh(GetPosition(), rotation);
    if (auto record = Record()) record->OnPlaced();
}

bool PlacedItem::ApplyPlacement() {
    if (positionOverride_ || rotationOverride_)
        SetPose(positionOverride_.value_or(Vector3::zero), rotationOverride_.value_or(Quaternion::identity));
    auto holder = holder_.Lock();
    if (!Alive(holder)) return false;
    holder->Contents().AddSceneObject(this);
    return true;
}

Bounds PlacedItem::ColliderBounds() const {
    auto bounds = colliders_.front()->GetBounds();
    for (auto& collider : colliders_) bounds.Encapsulate(collider->GetBounds());
    return bounds;
}

// Placement

bool PlacedItem::TryDropPlace(const PhysicsScene& scene, const DropRequest& request, SeededRandom& random) {
    if (!Alive(body_)) return false;
    auto host = GetHost();
    placing_ = true;
    restsOnGround_ = false;
    auto landed = false;
    for (int attempt = 0; attempt < MaxDropAttempts && !landed; ++attempt) landed = TryLand(*host, request, random);
    auto placed = landed && (request.noSimulation || Tumble(*host, scene, request));
    placing_ = false;
    return placed;
}

/// Makes one attempt to put the item just above a place where it may lie, or into that place if it won't tumble.
bool PlacedItem::TryLand(const SceneHost& host, const DropRequest& request, SeededRandom& random) {
    auto mayLieOnItems = request.belowTopOnly && !request.noSimulation;
    auto place = RandomDropPoint(request.area, size_, random);
    auto top = host.GetTopHeight();
    place.y = top + DropHeight;
    SetPose(place, GetRotation());

    auto hit = SweepDown();
    if (hit && host.Boundary().Contains(hit->collider)) {
        // In the tank's own physics scene its lid is in the way, so the fall starts below that.
        place.y += top - 0.1f - ColliderBounds().Max().y;
        SetPose(place, GetRotation());
        hit = SweepDown();
    }
    if (!hit || !(mayLieOnItems || IsGround(hit->collider)) || host.IsTargetCollider(*hit->collider)) return false;
    place.y -= hit->distance - 1;
    if (mayLieOnItems && !(top - size_ / 2 > place.y)) return false;

    if (request.noSimulation) place.y -= request.depthGround + 1;
    SetPose(place, request.noSimulation ? Quaternion::Euler(0, GetEulerAngles().y, 0) : GetRotation());
    return true;
}

/// Lets the item fall until it rests. Returns whether it may stay there.
bool PlacedItem::Tumble(const SceneHost& host, const PhysicsScene& scene, const DropRequest& request) {
    auto& assets = host.GetWorld().Assets();
    for (auto& collider : colliders_) collider->sharedMaterial = assets.placementPhysicMaterial;
    Unfreeze();
    body_->SetMaxDepenetrationVelocity(DepenetrationSpeed);
    for (int steps = 0; !body_->IsKinematic(); ++steps) {
        if (steps == MaxTumbleSteps) {
            Debug::Log(GetGameObject().name + " didn't come to rest.");
            break;
        }
        scene.Simulate(TumbleStep);
        if (body_->IsSleeping()) break;
    }
    for (auto& collider : colliders_) collider->sharedMaterial = assets.standardPhysicMaterial;

    if (!request.belowTopOnly && !restsOnGround_) return false;
    if (GetPosition().y + size_ / 2 > host.GetTopHeight()) return false;
    SetPose(GetPosition() + Vector3::down * (restsOnGround_ ? request.depthGround : request.depthOther), GetRotation());
    Freeze();
    return true;
}

Vector3 PlacedItem::RandomDropPoint(const Bounds& area, float size, SeededRandom& random) {
    auto room = size <= area.Size().x && size <= area.Size().z ? size : 0;
    Vector3 point;
    for (auto axis : Axes) point.*axis = area.Min().*axis + room / 2 + random.NextFloat01() * (area.Size().*axis - room);
    return point;
}

void PlacedItem::SettleDown() {
    if (!Alive(body_) || body_->IsKinematic()) return;
    if (auto hit = SweepDown()) SetPose(GetPosition() + Vector3::down * (hit->distance + 0.1f), GetRotation());
    Freeze();
}

std::optional<RaycastHit> PlacedItem::SweepDown() const {
    return body_->SweepTest(Vector3::down, Mathf::Infinity, QueryTriggerInteraction::Ignore);
}

}
