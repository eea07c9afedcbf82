/*
 * Passes the component's settings, poses and pushes on to a Bullet `Actor`. Settings that go
 * through `Change` invalidate the actor when they differ, while the others are simply stored in
 * its settings. Velocities are written to the body at once, but forces gather in `actor.loads` for
 * the next step. Enabling and disabling also decide which body the colliders at and below the
 * object belong to.
 */
#include "engine/physics/Rigidbody.h"
#include "engine/physics/Collider.h"
#include "engine/physics/InputChecks.h"
#include "engine/physics/bullet/Simulation.h"
#include "engine/scene/GameObject.h"

namespace engine {

using namespace bullet;

Rigidbody::Rigidbody() = default;
// Defined here because `unique_ptr` needs the complete `Actor` type to delete it, and the header
// merely declares that type.
Rigidbody::~Rigidbody() = default;

Actor& Rigidbody::GetActor() const {
    // The transform is fetched even if the actor exists. After `OnDestroy` has reset the actor, a
    // torn-down component must fail here, not receive a new one.
    auto& transform = GetTransform();
    if (!actor_) actor_ = std::make_unique<Actor>(transform, const_cast<Rigidbody*>(this));
    return *actor_;
}

/// Changes a setting that takes effect only when the actor is rebuilt.
template <class T> static void Change(Actor& actor, T BodySettings::*setting, const std::type_identity_t<T>& value) {
    // Setting the same value again, perhaps in every frame, costs no rebuild.
    if (actor.settings.*setting != value) {
        actor.settings.*setting = value;
        actor.Invalidate();
    }
}

float Rigidbody::Mass() const { return GetActor().settings.mass; }
void Rigidbody::SetMass(float mass) {
    if (AcceptAmount(mass, "A mass")) Change(GetActor(), &BodySettings::mass, mass);
}
void Rigidbody::SetDrag(float drag) {
    if (AcceptLimit(drag, "A drag")) GetActor().settings.drag = drag;
}
void Rigidbody::SetAngularDrag(float drag) {
    if (AcceptLimit(drag, "An angular drag")) GetActor().settings.angularDrag = drag;
}
void Rigidbody::SetUseGravity(bool useGravity) { Change(GetActor(), &BodySettings::useGravity, useGravity); }
void Rigidbody::SetCenterOfMass(const Vector3& center) {
    if (AcceptFinite(center, "A centre of mass")) Change(GetActor(), &BodySettings::centerOfMass, center);
}
void Rigidbody::SetMaxLinearVelocity(float speed) {
    if (AcceptAmount(speed, "A maximum velocity")) GetActor().settings.maxLinearVelocity = speed;
}
void Rigidbody::SetMaxAngularVelocity(float speed) {
    if (AcceptAmount(speed, "A maximum angular velocity")) GetActor().settings.maxAngularVelocity = speed;
}
void Rigidbody::SetMaxDepenetrationVelocity(float speed) {
    if (AcceptLimit(speed, "A maximum depenetration velocity")) GetActor().settings.maxDepenetrationVelocity = speed;
}
void Rigidbody::SetInterpolation(RigidbodyInterpolation interpolation) { GetActor().settings.interpolation = interpolation; }

bool Rigidbody::IsKinematic() const { return GetActor().settings.isKinematic; }
void Rigidbody::SetKinematic(bool isKinematic) {
    // Not left to the queued rebuild, since `Velocity` reads the body directly and doesn't wait
    // for pending changes.
    if (isKinematic) GetActor().Stop();
    Change(GetActor(), &BodySettings::isKinematic, isKinematic);
}
void Rigidbody::SetDetectCollisions(bool detect) { Change(GetActor(), &BodySettings::detectCollisions, detect); }
void Rigidbody::SetExcludeLayers(LayerMask layers) { Change(GetActor(), &BodySettings::excludeLayers, layers); }

Vector3 Rigidbody::Position() const { return GetActor().CurrentPose().position; }
Quaternion Rigidbody::Rotation() const { return GetActor().CurrentPose().rotation; }
Vector3 Rigidbody::WorldCenterOfMass() const {
    auto& actor = GetActor();
    // Pending changes to the colliders or the chosen centre can shift the result, so they must be
    // applied before the body is read.
    actor.Refresh();
    return FromBullet(actor.Body().getCenterOfMassPosition());
}
void Rigidbody::SetPosition(const Vector3& position) {
    // `Teleport` takes a whole pose, so the rotation is read back and passed along unchanged.
    if (AcceptFinite(position, "A body's position")) GetActor().Teleport({position, Rotation()});
}
void Rigidbody::SetRotation(const Quaternion& rotation) {
    if (AcceptFinite(rotation, "A body's rotation")) GetActor().Teleport({Position(), rotation.Normalized()});
}

Vector3 Rigidbody::Velocity() const { return FromBullet(GetActor().Body().getLinearVelocity()); }
Vector3 Rigidbody::AngularVelocity() const { return FromBullet(GetActor().Body().getAngularVelocity()); }

/// Returns whether a velocity or force is to be applied to the actor, and wakes the actor unless the value is zero.
static bool AcceptPush(Actor& actor, const Vector3& value, std::string_view subject) {
    // The value is checked first, so a bad one is logged even for a kinematic body.
    if (!AcceptFinite(value, subject) || !actor.IsDynamic()) return false;
    // A zero still counts as accepted and is applied, but code that sets it in every frame doesn't
    // keep a resting body awake.
    if (value != Vector3::zero) actor.Wake();
    return true;
}

void Rigidbody::SetVelocity(const Vector3& velocity) {
    auto& actor = GetActor();
    if (AcceptPush(actor, velocity, "A velocity")) actor.Body().setLinearVelocity(ToBullet(velocity));
}
void Rigidbody::SetAngularVelocity(const Vector3& velocity) {
    auto& actor = GetActor();
    if (AcceptPush(actor, velocity, "An angular velocity")) actor.Body().setAngularVelocity(ToBullet(velocity));
}
void Rigidbody::AddForce(const Vector3& force, ForceMode mode) {
    auto& actor = GetActor();
    // Unlike a velocity, a force is dropped while the component is disabled, as it would otherwise
    // be left waiting in `loads`. Calls between two steps add up: forces of 3 and 4 along one axis
    // act as 7.
    if (!IsActiveAndEnabled() || !AcceptPush(actor, force, "A force")) return;
    (mode == ForceMode::Force ? actor.loads.force : actor.loads.acceleration) += ToBullet(force);
}
void Rigidbody::AddTorque(const Vector3& torque, ForceMode mode) {
    auto& actor = GetActor();
    // Torques and angular accelerations are summed apart, because just the torques must still be
    // divided by the inertia.
    if (!IsActiveAndEnabled() || !AcceptPush(actor, torque, "A torque")) return;
    (mode == ForceMode::Force ? actor.loads.torque : actor.loads.angularAcceleration) += ToBullet(torque);
}
// The rotation turns the torque from the body's axes into world space, as `AddTorque` expects. For
// a body turned by 180 degrees about Y, (1, 0, 0) becomes (-1, 0, 0).
void Rigidbody::AddRelativeTorque(const Vector3& torque, ForceMode mode) { AddTorque(Rotation() * torque, mode); }

void Rigidbody::SetSteadyAcceleration(const Vector3& acceleration) {
    auto& actor = GetActor();
    // Comparing first lets a caller repeat the same value in each frame without waking the body.
    // NaN equals nothing, so it still reaches the check and is logged.
    if (acceleration == actor.settings.steadyAcceleration || !AcceptFinite(acceleration, "A steady acceleration")) return;
    actor.settings.steadyAcceleration = acceleration;
    actor.Wake();
}
void Rigidbody::AddPassiveAcceleration(const Vector3& acceleration) {
    auto& actor = GetActor();
    // Wakefulness is a condition here, not a result: calling `Wake` instead, as `AddForce` does,
    // would keep a resting body from ever falling asleep under a steady stream of calls.
    if (IsActiveAndEnabled() && actor.IsAwake() && AcceptFinite(acceleration, "An acceleration"))
        actor.loads.acceleration += ToBullet(acceleration);
}

void Rigidbody::SetSleepThreshold(float threshold) {
    if (AcceptAmount(threshold, "A sleep threshold")) Change(GetActor(), &BodySettings::sleepThreshold, threshold);
}
bool Rigidbody::IsSleeping() const {
    auto& actor = GetActor();
    actor.Refresh();
    return !actor.IsAwake();
}

std::optional<RaycastHit> Rigidbody::SweepTest(const Vector3& direction, float maxDistance, QueryTriggerInteraction triggers) const {
    auto& actor = GetActor();
    actor.Refresh();
    std::optional<RaycastHit> nearest;
    for (auto part : actor.Parts()) {
        // Each sweep reaches just as far as the nearest hit so far, so a new hit can replace the
        // old one without a comparison. With a limit of 10 and a first hit at 8, the next part is
        // swept over 8; if that hits at 5, the one after is swept over 5.
        auto sweep = Sweep::Of(part->Placed(), direction, nearest ? nearest->distance : maxDistance);
        if (!sweep || part->IsTrigger()) continue;
        if (auto hit = actor.GetSimulation()->SweepCollider(*part, *sweep, triggers)) nearest = std::move(hit);
    }
    return nearest;
}

void Rigidbody::OnEnable() {
    // Enabled before the colliders attach, because attaching looks for a body that can take them.
    GetActor().Enable();
    for (auto& collider : GetGameObject().GetComponentsInChildren<Collider>())
        if (collider->IsActiveAndEnabled()) collider->Proxy().Attach();
}

void Rigidbody::OnDisable() {
    auto& actor = GetActor();
    // Must come before the loop. If this body were still enabled, `Attach` could choose it again
    // and the list would never become empty. The loop takes the front collider each time because
    // attaching removes it from the list.
    actor.Disable();
    // each collider moves on to a body further up, or becomes static
    while (!actor.Colliders().empty()) actor.Colliders().front()->Attach();
}

void Rigidbody::OnDestroy() { actor_.reset(); }
// The object may now be in another scene, and the rebuild moves the actor to that scene's
// simulation.
void Rigidbody::OnHierarchyChanged() { GetActor().Invalidate(); }

}
