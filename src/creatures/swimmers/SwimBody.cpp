#include "creatures/swimmers/SwimBody.h"
#include "creatures/swimmers/FishBody.h"
#include "creatures/swimmers/SwimWander.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

namespace {

constexpr float SwimPower = 25;
constexpr float HeadPull = 20;   // times that on a segment

}

SwimBody::SwimBody(FishBody& fish, SwimBodyParts parts) : fish_(fish), parts_(std::move(parts)) {}

SwimBody::~SwimBody() = default;

Rigidbody& SwimBody::Head() const { return *parts_.segmentBodies.at(0); }

Vector3 SwimBody::MiddlePosition() const { return parts_.segments.at(std::size_t(parts_.segmentCount / 2))->Position(); }

std::optional<RaycastHit> SwimBody::CastAtObstacles(const Ray& ray, float length) const {
    return Physics::Raycast(ray, length, {obstacleMask, QueryTriggerInteraction::Ignore});
}

Vector3 SwimBody::RequiredAcceleration(const Vector3& target, const Vector3& position, const Vector3& velocity) {
    auto step = Time::FixedDeltaTime();
    return (target - position - velocity * step) / step;
}

float SwimBody::SignedTurnAngle(const Vector3& from, const Vector3& to, const Vector3& axis) {
    return Vector3::Angle(from, to) * Vector3::Dot(axis, Vector3::Cross(from, to));
}

void SwimBody::Start() {
    for (auto& joint : parts_.joints)
        if (As<FixedJoint>(joint)) attachedBodies_.push_back(joint->GetGameObject().GetComponent<Rigidbody>());
    if (!attachedBodies_.empty()) turnGain_ /= 2;
}

void SwimBody::FixedUpdate() {
    if (frozen_) return;
    auto step = Time::FixedDeltaTime();
    auto& wander = fish_.Wander();
    turning_.Aim(Head().GetTransform(), wander.direction);
    if (wander.resting) {
        Sink();
    } else {
        ApplySwimForce(SwimPower * wander.Activity() * step * fish_.GrowthCurve());
        BeatFins();
    }
    Turn();
}

void SwimBody::ApplySwimForce(float thrust) {
    auto& head = Head();
    auto target = head.Position() + Vector3::Slerp(turning_.GetHeading(), head.GetTransform().Forward(), 0.5f) * thrust;
    target.y = std::min(target.y, surfaceHeight - fish_.GetSize() / 10);
    auto pull = RequiredAcceleration(target, head.Position(), head.Velocity());
    for (auto& body : parts_.segmentBodies) body->AddForce(body.Get() == &head ? pull * HeadPull : pull, ForceMode::Acceleration);
}

void SwimBody::BeatFins() {
    auto& head = Head().GetTransform();
    auto turn = SignedTurnAngle(head.Forward(), fish_.Wander().direction, head.Up());
    auto rate = std::sqrt(fish_.Wander().Activity()) * 5;
    const float sideRates[] = {turn > 10 ? (turn / 100 + 1) * rate : rate, turn < -10 ? turn / 100 * rate : rate};
    auto fins = fish_.Fins();
    for (std::size_t i = 0; i < fins.size(); ++i) {
        fins[i].mode = FinMotion::Mode::Flapping;
        fins[i].rate = sideRates[i % 2];
    }
}

void SwimBody::Sink() {
    constexpr float RayLength = 100;
    for (auto& body : parts_.segmentBodies) {
        auto hit = CastAtObstacles({body->WorldCenterOfMass(), Vector3::down}, RayLength);
        auto height = Mathf::Clamp(hit ? hit->distance : RayLength, 9, 50);
        body->AddForce(Vector3::down * height * fish_.GrowthCurve(), ForceMode::Acceleration);
    }
    for (auto& fin : fish_.Fins()) fin.mode = FinMotion::Mode::Idle;
}

void SwimBody::Turn() {
    turning_.TurnHead(parts_.segmentBodies, turnGain_);
    for (auto& body : attachedBodies_) turning_.TurnWithHead(*body, turnGain_ / 4, turnGain_);
    turning_.AlignSegments(parts_.segmentBodies);
}

void SwimBody::Resize() {
    // The joints' anchors follow the scale by themselves. Connecting them again would make a bent pose the rest pose.
    parts_.segments.at(0)->SetLocalScale(Vector3::one * fish_.GetSize());
    auto& bodies = parts_.segmentBodies;
    for (std::size_t i = 0; i < bodies.size(); ++i)
        bodies[i]->SetMass((1 - float(i) / float(bodies.size())) * 2 * MassForSize(fish_.GetSize()));
}

void SwimBody::SetFrozen(bool frozen) {
    frozen_ = frozen;
    parts_.SetKinematic(frozen);
}

void SwimBody::SetKinematic(bool kinematic) {
    parts_.SetKinematic(kinematic);
    for (auto& body : parts_.segmentBodies) body->SetDetectCollisions(!kinematic);
}

void SwimBody::MoveHead(const std::function<void(Rigidbody&)>& move) {
    auto& head = Head();
    const bool wasKinematic = head.IsKinematic();
    head.SetKinematic(true);
    move(head);
    head.SetKinematic(wasKinematic);
    Physics::SyncTransforms();
}

void SwimBody::TeleportPosition(const Vector3& position) {
    MoveHead([&](Rigidbody& head) { head.SetPosition(position); });
}

void SwimBody::TeleportRotation(const Quaternion& rotation) {
    MoveHead([&](Rigidbody& head) { head.SetRotation(rotation); });
}

}
