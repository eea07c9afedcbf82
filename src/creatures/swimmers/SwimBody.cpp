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

constexpr float TurnRate = 90;   // degrees a second
constexpr float SwimPower = 25;
constexpr float HeadPull = 20;   // times that on a segment
constexpr float ChainGain = 100;
constexpr float DerivativeShare = 0.001f;   // of the gain of a turn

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
    auto alignment = Vector3::Dot(wander.direction, Head().GetTransform().Forward()) * 0.5f + 0.5f;
    heading_ = Vector3::RotateTowards(heading_, wander.direction, TurnRate * Mathf::Deg2Rad * step, 1);
    if (wander.resting) {
        Sink();
    } else {
        ApplySwimForce(SwimPower * wander.GetActivity() * step * fish_.GetGrowthCurve());
        BeatFins();
    }
    TurnHead();
    straightness_ = alignment > 0.9f ? std::min(straightness_ + step / 2, 1.f) : straightness_ / 2;
    AlignChain();
}

void SwimBody::ApplySwimForce(float thrust) {
    auto& head = Head();
    auto target = head.Position() + Vector3::Slerp(heading_, head.GetTransform().Forward(), 0.5f) * thrust;
    target.y = std::min(target.y, surfaceHeight - fish_.GetSize() / 10);
    travelled_ += thrust / (fish_.GetSize() / 2);
    auto pull = RequiredAcceleration(target, head.Position(), head.Velocity());
    for (auto& body : parts_.segmentBodies) body->AddForce(body.Get() == &head ? pull * HeadPull : pull, ForceMode::Acceleration);
}

void SwimBody::BeatFins() {
    auto& head = Head().GetTransform();
    auto turn = SignedTurnAngle(head.Forward(), fish_.Wander().direction, head.Up());
    auto rate = std::sqrt(fish_.Wander().GetActivity()) * 5;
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
        body->AddForce(Vector3::down * height * fish_.GetGrowthCurve(), ForceMode::Acceleration);
    }
    for (auto& fin : fish_.Fins()) fin.mode = FinMotion::Mode::Idle;
}

void SwimBody::TurnHead() {
    smoothedRotation_ = Quaternion::Lerp(Quaternion::LookRotation(heading_), smoothedRotation_, 0.5f);
    turning_.Turn(Head(), smoothedRotation_, {turnGain_, DerivativeShare});
    turning_.Turn(*parts_.segmentBodies.at(1), smoothedRotation_, {turnGain_, DerivativeShare});
    for (auto& body : attachedBodies_) turning_.Turn(*body, smoothedRotation_, {turnGain_ / 4, 4 * DerivativeShare});
}

void SwimBody::AlignChain() {
    auto& bodies = parts_.segmentBodies;
    for (std::size_t i = 1; i < bodies.size(); ++i) {
        auto towardsNext = Quaternion::LookRotation(bodies[i - 1]->Position() - bodies[i]->Position());
        turning_.Turn(*bodies[i], towardsNext, {(1 - float(i) / float(bodies.size())) * ChainGain, DerivativeShare});
    }
}

void SwimBody::Resize() {
    // The joints' anchors follow the scale by themselves. Connecting them anew would make a bent pose the rest pose.
    parts_.segments.at(0)->SetLocalScale(Vector3::one * fish_.GetSize());
    auto& bodies = parts_.segmentBodies;
    for (std::size_t i = 0; i < bodies.size(); ++i)
        bodies[i]->SetMass((1 - float(i) / float(bodies.size())) * 2 * MassForSize(fish_.GetSize()));
}

void SwimBody::SetFrozen(bool frozen) {
    frozen_ = frozen;
    for (auto& body : parts_.segmentBodies) body->SetKinematic(frozen);
}

void SwimBody::SetKinematic(bool kinematic) {
    for (auto& body : parts_.segmentBodies) {
        body->SetKinematic(kinematic);
        body->SetDetectCollisions(!kinematic);
    }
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

void SwimBody::IgnoreCollisionsWith(std::span<const Ref<Collider>> others) {
    for (auto& own : parts_.colliders)
        for (auto& other : others) Physics::IgnoreCollision(*own, *other, true);
}

}
