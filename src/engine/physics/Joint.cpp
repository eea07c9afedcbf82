/*
 * Keeps a joint's anchors and rest pose, and creates or drops its constraint. A new anchor or
 * connected body goes through `Unlink`, which destroys the constraint and asks the physics system
 * for new links; `Link` then builds one from the current state if the bodies qualify. Other
 * settings reconfigure the existing constraint in place.
 */
#include "engine/physics/Joint.h"
#include "engine/physics/InputChecks.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/physics/bullet/JointConstraint.h"
#include "engine/physics/bullet/Simulation.h"

namespace engine {

using namespace bullet;

/// Returns the true pose of the component's object: that of its body, if it has one.
static Pose TruePose(const Component& component) {
    if (auto body = component.GetGameObject().GetComponent<Rigidbody>()) return body->GetActor().CurrentPose();
    return {component.GetTransform().Position(), component.GetTransform().Rotation()};
}

Joint::Joint(const JointSettings& settings) : settings_(settings) {}
Joint::~Joint() = default;

FixedJoint::FixedJoint()
    : Joint({.angularXMotion = ConfigurableJointMotion::Locked,
             .angularYMotion = ConfigurableJointMotion::Locked,
             .angularZMotion = ConfigurableJointMotion::Locked}) {}

void Joint::SetConnectedBody(Ref<Rigidbody> body) {
    // Stored first, because the rest pose is read from the new body.
    connectedBody_ = std::move(body);
    TakeRestPose();
}

void Joint::SetAnchor(const Vector3& anchor) {
    if (!AcceptFinite(anchor, "A joint's anchor")) return;
    anchor_ = anchor;
    ConfigureConnectedAnchor();
}

void Joint::SetConnectedAnchor(const Vector3& anchor) {
    if (!AcceptFinite(anchor, "A joint's connected anchor")) return;
    connectedAnchor_ = anchor;
    // Doesn't call `ConfigureConnectedAnchor`, which would overwrite the given anchor in automatic
    // mode.
    Unlink();
}

void Joint::SetAutoConfigureConnectedAnchor(bool automatic) {
    autoConfigureConnectedAnchor_ = automatic;
    ConfigureConnectedAnchor();
}

void Joint::TakeRestPose() {
    restRotation_ = TruePose(*this).rotation;
    connectedRestRotation_ = Alive(connectedBody_) ? connectedBody_->Rotation() : Quaternion::identity;
    ConfigureConnectedAnchor();
}

void Joint::ConfigureConnectedAnchor() {
    // Comes before the early return, since a changed `anchor_` needs a new constraint in manual
    // mode too.
    Unlink();
    if (!autoConfigureConnectedAnchor_) return;
    auto own = TruePose(*this);
    // Scales, rotates, then translates: anchor (1, 0, 0) at scale 2 on an unrotated object at (5,
    // 0, 0) gives (7, 0, 0). For an unrotated connected body at (1, 0, 0) with scale 3, the steps
    // below turn this into (6, 0, 0) and then (2, 0, 0).
    connectedAnchor_ = own.position + own.rotation * Vector3::Scale(anchor_, GetTransform().LossyScale());
    if (!Alive(connectedBody_)) return;
    auto scaled = Quaternion::Inverse(connectedBody_->Rotation()) * (connectedAnchor_ - connectedBody_->Position());
    // A scale of almost 0 gives 0 instead of an infinite or huge anchor.
    auto unscale = [](float length, float scale) { return std::abs(scale) > 1e-20f ? length / scale : 0; };
    connectedAnchor_ = Vector3::Each(unscale, scaled, connectedBody_->GetTransform().LossyScale());
}

void Joint::OnSettingsChanged() {
    if (constraint_) constraint_->Configure();
}

void Joint::Link() {
    if (constraint_) return;
    auto ownBody = GetGameObject().GetComponent<Rigidbody>();
    // A connected body that is set but destroyed keeps the joint idle; treating it as empty would
    // pin the joint to the world.
    if (!ownBody || ownBody == connectedBody_ || (connectedBody_ && !Alive(connectedBody_))) return;
    auto& own = ownBody->GetActor();
    auto connected = connectedBody_ ? &connectedBody_->GetActor() : nullptr;
    if (!own.GetSimulation() || (connected && connected->GetSimulation() != own.GetSimulation())) return;
    // At least one body must be dynamic for a constraint to be made.
    if (own.IsDynamic() || (connected && connected->IsDynamic())) constraint_ = std::make_unique<JointConstraint>(*this, own, connected);
}

void Joint::Unlink() {
    constraint_.reset();
    if (system_) system_->RequestJointLinks();
}

void Joint::Awake() {
    id_ = PhysicsSystem::Current().NextId();
    TakeRestPose();
}

void Joint::OnEnable() {
    system_ = &PhysicsSystem::Current();
    system_->AddJoint(*this);
}

void Joint::OnDisable() {
    // Clears `system_` before `Unlink`, which would otherwise request new links for a joint that
    // is being disabled.
    std::exchange(system_, nullptr)->RemoveJoint(*this);
    Unlink();
}

void Joint::OnDestroy() { connectedBody_ = nullptr; }

}
