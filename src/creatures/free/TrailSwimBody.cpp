/*
 * Drives a chain of rigid bodies in fixed steps. The wander's direction is aimed at first, because
 * the stroke takes its heading from there; then the head is pulled, its swaying place goes into
 * the trail, the segments are pulled to their places on it, and the rotations follow. ApplySize
 * must have filled the segment lengths, and Start made the trail, before the first stroke.
 */
#include "creatures/free/TrailSwimBody.h"
#include "core/values/VectorMath.h"
#include "creatures/free/CreatureRoot.h"
#include "creatures/free/CreatureWorld.h"
#include "creatures/free/TrailSwimWander.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

namespace {

constexpr float ThrustPerScale = 50;
constexpr float HeadGain = 50;
constexpr float HeadPull = 20;   // times that on a segment
constexpr float SwayAmplitude = 0.1f;

// The result is a change of velocity, but it is applied as an acceleration. In a step of 0.02 s
// the head thus gets 20 * 0.02 = 0.4 of it, and a segment 0.02.
Vector3 PullTowards(const Vector3& target, const Rigidbody& body) {
    return VelocityChangeToReach(target, body.Position(), body.Velocity(), Time::FixedDeltaTime());
}

}

TrailSwimBody::TrailSwimBody(CreatureRoot& creature, SwimBodyParts parts) : creature_(creature), parts_(std::move(parts)) {}

TrailSwimBody::~TrailSwimBody() = default;

float TrailSwimBody::MassForSize(float size) {
    auto decimetres = 10 * size;
    // Grows with the cube of the length: 2.5 m are 25 dm, and 15625 / 81 * 0.1 is about 19.3.
    return decimetres * decimetres * decimetres / 81 * 0.1f;
}

void TrailSwimBody::Start() {
    trail_.emplace(parts_, creature_.GetScaledSize());
    thrust_ = creature_.GetWorld().scalePercent * ThrustPerScale;
}

void TrailSwimBody::FixedUpdate() {
    if (kinematic_) return;
    auto& wander = creature_.Wander();
    auto& bodies = parts_.segmentBodies;
    turning_.Aim(*parts_.segments.front(), wander.direction);
    Swim(thrust_ * wander.GetSpeed() * Time::FixedDeltaTime());
    turning_.TurnHead(bodies, HeadGain);
    turning_.AlignSegments(bodies);
    if (creature_.GetProfile().undulation != Undulation::UpAndDown) return;
    // Starts at the third body, the first that has one two places ahead to turn to.
    for (std::size_t i = 2; i < bodies.size(); ++i) turning_.Turn(*bodies[i], bodies[i - 2]->Rotation(), turning_.Alignment() * 100);
}

void TrailSwimBody::Swim(float stroke) {
    auto& head = Head();
    auto direction = Vector3::Slerp(turning_.GetHeading(), parts_.segments.front()->Forward(), 0.5f);
    auto pull = PullTowards(head.Position() + direction * stroke, head);
    // Comes before PullSegments, so that the segments sample a trail that ends at the head's
    // present place.
    trail_->Update(Sway(stroke));
    head.AddForce(pull * HeadPull, ForceMode::Acceleration);
    PullSegments(pull, stroke);
    if (dampsUpward_) DampUpward();
    dampsUpward_ = false;
}

Vector3 TrailSwimBody::Sway(float stroke) {
    auto length = creature_.GetScaledSize();
    if (length <= 0) return {};
    // A beat takes pi body lengths of strokes: with 250 units and a stroke of 20, the phase
    // advances by 0.16, so a beat lasts about 39 steps.
    phase_ = Mathf::Repeat(phase_ + stroke / (length / 2), 2 * Mathf::PI);
    auto beat = std::sin(phase_);
    auto speed = Mathf::Clamp01(creature_.Wander().GetSpeed());
    auto reach = std::sqrt(GetBeat()) * length * SwayAmplitude;
    auto& head = *parts_.segments.front();
    if (creature_.GetProfile().undulation == Undulation::Sideways) return head.Right() * (beat * reach * (0.5f + 0.5f * speed));
    // The peak of 1 becomes 0.5, while the trough stays at -1.
    if (beat > 0) beat *= 1 - beat / 2;   // the tail rises less than it falls
    return head.Up() * (beat * reach * (0.66f + 0.34f * speed));
}

void TrailSwimBody::PullSegments(const Vector3& headPull, float stroke) {
    auto& bodies = parts_.segmentBodies;
    const bool beatsSideways = creature_.GetProfile().undulation == Undulation::Sideways;
    // The head is about to move on by a stroke, so the place one segment length behind it lies
    // that much nearer to the present end of the trail.
    auto behind = std::max(0.0f, segmentLengths_.front() - stroke);
    for (std::size_t i = 1; i < bodies.size(); ++i) {
        if (i > 1) behind += segmentLengths_[i - 1];
        // With five bodies the second gets 0.25, or 0.5 after the square root, which brings a
        // sideways beat further forward. The last gets 1 either way.
        auto swayShare = float(i) / float(bodies.size() - 1);
        auto place = trail_->Sample(behind, beatsSideways ? std::sqrt(swayShare) : swayShare);
        bodies[i]->AddForce(Vector3::Slerp(headPull, PullTowards(place, *bodies[i]), trail_->GetBlend()), ForceMode::Acceleration);
    }
}

void TrailSwimBody::DampUpward() {
    for (auto& body : parts_.segmentBodies) {
        auto velocity = body->Velocity();
        // A rise of 4 becomes 1, and one of 1 becomes -0.5. Above 2 it is slowed but not yet
        // turned.
        if (velocity.y > 0) velocity.y = velocity.y / 2 - 1;
        body->SetVelocity(velocity);
    }
}

void TrailSwimBody::ApplySize() {
    auto& bones = parts_.segments;
    auto& bodies = parts_.segmentBodies;
    auto length = creature_.GetScaledSize();
    // The joints' anchors follow the scale by themselves.
    bones.front()->SetLocalScale(Vector3::one * length);
    // Uses the size in metres, not the scaled one, so the scale of the world leaves the masses
    // alone.
    for (auto& body : bodies) body->SetMass(MassForSize(creature_.GetSize()) / float(bodies.size()));
    segmentLengths_.clear();
    // Measured after the root has been scaled, so the lengths are in units of the scene.
    for (std::size_t i = 0; i + 1 < bodies.size(); ++i)
        segmentLengths_.push_back(Vector3::Distance(bones[i]->Position(), bones[i + 1]->Position()));
    // Before Start there is no trail; Start then makes it with the length of that moment.
    if (trail_) trail_->SetBodyLength(length);
}

void TrailSwimBody::SetKinematic(bool kinematic) {
    kinematic_ = kinematic;
    parts_.SetKinematic(kinematic);
}

}
