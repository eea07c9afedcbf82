/*
 * Swims to a target by bending its segments and pushing them forwards. Start builds the head and
 * the row behind it; each fixed step then measures how far the head points off the target, turns
 * and pitches, levels the segments, applies the collected angles and pushes. Turn and Pitch only
 * add to the pending angles, so commands given between two steps mix with the steering's own. The
 * previous errors are kept from step to step, because the controllers are given their change.
 */
#include "creatures/chains/SteeredChain.h"
#include "core/values/VectorMath.h"
#include "creatures/fish/body/BodyObjects.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/view/DebugLines.h"

namespace game {

using namespace engine;

namespace {

constexpr float FullCommandError = 45;   ///< degrees
constexpr float PitchAngle = 15;         ///< the bend of a segment at a full command

/// Positive when `to` is counter-clockwise of `from`.
float SignedAngle(const Vector2& from, const Vector2& to) {
    auto angle = Vector2::Angle(from, to);
    return Cross(from, to) >= 0 ? angle : -angle;
}

Vector2 Ground(const Vector3& direction) { return Vector2(direction.x, direction.z).Normalized(); }
// The level part is a length and never negative, so this holds the steepness alone, whichever way
// the direction points on the ground.
Vector2 Climb(const Vector3& direction) { return Vector2(std::hypot(direction.x, direction.z), direction.y).Normalized(); }

void AddTorque(const ChainLink& link, const Vector3& torque) { link.body->AddTorque(torque, ForceMode::Acceleration); }

}

void SteeredChain::Start() {
    auto head = BodyObjects::AddChild("Head", GetTransform());
    head_ = ChainBuilder::MakeLink(head->GetGameObject(), 1, DrivenSegment::Facts);
    AddCollider(head_, -1);
    for (std::size_t i = 0; i < settings.segmentWeights.size(); ++i) {
        auto inFront = segments_.empty() ? head_.body : segments_.back().Link().body;
        // The first segment has offset 0 and so shares the head's place; with a spacing of 4 the
        // next ones are at 4 and 8.
        segments_.emplace_back(inFront, Vector3::right * (settings.segmentSpacing * float(i)));
        AddCollider(segments_.back().Link(), 1);
    }
    // The head's own joint has to wait until the first segment's body exists.
    if (!segments_.empty()) head_.joint = ChainBuilder::Join(head->GetGameObject(), segments_.front().Link().body, DrivenSegment::Facts);
}

void SteeredChain::AddCollider(const ChainLink& link, float side) const {
    auto collider = link.transform->GetGameObject().AddComponent<BoxCollider>();
    // With a spacing of 4 the box is centred 2 units ahead of the head's origin, or 2 units behind
    // a segment's, so each origin lies at an end of its box.
    collider->SetCenter(Vector3::right * (settings.segmentSpacing * 0.5f * side));
    collider->SetSize(Vector3(1, 0.5f, 0.25f) * settings.segmentSpacing);
}

void SteeredChain::Turn(float amount) {
    for (std::size_t i = 0; i < segments_.size(); ++i) {
        auto& segment = segments_[i];
        segment.SetDriveStrength(1);
        // A weight of 0.5, a turn angle of 30 and an amount of 1 add 15 degrees.
        segment.pendingAngles.y += settings.segmentWeights[i] * settings.turnAngle * amount;
        AddTorque(segment.Link(), segment.Link().transform->Up() * (-amount * settings.torqueScale));
    }
}

void SteeredChain::Pitch(float amount) {
    for (auto& segment : segments_) {
        segment.SetDriveStrength(1);
        segment.pendingAngles.z -= PitchAngle * amount;
        AddTorque(segment.Link(), segment.Link().transform->Forward() * (amount * settings.torqueScale));
    }
}

void SteeredChain::Roll(float amount) {
    for (auto& segment : segments_) AddTorque(segment.Link(), segment.Link().transform->Right() * amount);
}

void SteeredChain::FixedUpdate() {
    // This comes before the check for a target, so a request also wakes a chain that has none.
    if (picksTarget_) ChooseTarget();
    if (!target) return Straighten();
    auto errors = MeasureErrors();
    Steer(errors);
    KeepLevel();
    for (auto& segment : segments_) segment.ApplyPendingAngles();
    Push(errors);
}

void SteeredChain::ChooseTarget() {
    constexpr float Distance = 500;
    constexpr float MaxHeight = 50;
    picksTarget_ = false;
    // The sphere lies around the world's origin, not the head. Clamping the height can bring the
    // target closer: a point straight up ends at a height of 50 instead of 500.
    target = Random::OnUnitSphere() * Distance;
    target->y = Mathf::Clamp(target->y, -MaxHeight, MaxHeight);
}

void SteeredChain::Straighten() {
    for (auto& segment : segments_) {
        segment.SetDriveStrength(1);
        // Angles commanded since the last step are dropped here, so Turn and Pitch do not bend a
        // chain without a target.
        segment.pendingAngles = {};
        segment.ApplyPendingAngles();
    }
}

SteeredChain::Errors SteeredChain::MeasureErrors() const {
    auto direction = (*target - head_.transform->Position()).Normalized();
    auto ahead = -head_.transform->Right();
    // The pitch swaps its arguments: it is positive when the head points above the target, which
    // matches a positive command to pitch downwards.
    return {.yaw = SignedAngle(Ground(ahead), Ground(direction)), .pitch = SignedAngle(Climb(direction), Climb(ahead))};
}

void SteeredChain::Steer(const Errors& errors) {
    // The gains are copied in each step, so a change to the settings works while the chain swims.
    yawPid_.SetProportionalGain(settings.yawGains.x);
    yawPid_.SetIntegralGain(settings.yawGains.y);
    yawPid_.SetDerivativeGain(settings.yawGains.z);

    auto seconds = Time::FixedDeltaTime();
    // An error of 22.5 degrees gives half a command, and 45 or more a full one.
    auto yaw = Mathf::Clamp(errors.yaw / FullCommandError, -1, 1);
    Turn(yawPid_.Update(yaw, yaw - previousYawError_, seconds));
    previousYawError_ = yaw;

    // It climbs only as far as the heading is right.
    auto pitch = (1 - std::abs(yaw)) * Mathf::Clamp(errors.pitch / FullCommandError, -1, 1);
    Pitch(pitchPid_.Update(pitch, pitch - previousPitchError_, seconds));
    previousPitchError_ = pitch;
}

void SteeredChain::KeepLevel() {
    constexpr float ErrorScale = 20;
    for (auto& segment : segments_) {
        auto& transform = *segment.Link().transform;
        // The height of the sideways axis is 0 when the segment lies level, whichever way it is
        // heading.
        auto error = transform.Forward().y * ErrorScale;
        // One controller serves the whole row, so the previous error is stored with each segment.
        auto torque = levelPid_.Update(error, error - segment.previousLevelError, Time::FixedDeltaTime());
        segment.previousLevelError = error;
        AddTorque(segment.Link(), transform.Right() * torque);
    }
}

void SteeredChain::Push(const Errors& errors) {
    // Errors of 30 and 15 degrees make 45 of 90, a straightness of 0.5 and a quarter of the
    // thrust. From a sum of 90 on there is no push.
    auto straightness = 1 - Mathf::Clamp01((std::abs(errors.pitch) + std::abs(errors.yaw)) / (2 * FullCommandError));
    auto push = [force = straightness * straightness * settings.thrust](const ChainLink& link) {
        link.body->AddForce(-link.transform->Right() * force, ForceMode::Acceleration);
    };
    push(head_);
    for (auto& segment : segments_) push(segment.Link());
}

void SteeredChain::DrawGizmos() const {
    // Before the start there is no head to draw.
    if (!head_.transform) return;
    constexpr Color Yellow{1, 0.92156863f, 0.015686275f};
    constexpr Color Grey{0.5f, 0.5f, 0.5f};
    auto position = head_.transform->Position();
    auto snout = position - head_.transform->Right() * settings.segmentSpacing;
    for (auto& point : {position, (position + snout) / 2, snout, snout + head_.transform->Up()}) DebugLines::DrawSphere(point, 1, Yellow);
    for (auto& segment : segments_) {
        auto& transform = *segment.Link().transform;
        for (auto share : {0.0f, 0.5f, 1.0f})
            DebugLines::DrawSphere(transform.Position() + transform.Right() * (settings.segmentSpacing * share), 1, Grey);
    }
    if (target) DebugLines::Draw({position, *target, Grey});
}

}
