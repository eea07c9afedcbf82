/*
 * Moves the rigid body by forces and torques so that it hovers over the ground at standing height.
 * `Walk` or `SlowDown` first sets the sideways displacement per step and the pending turn;
 * `GroundAndContacts` then measures the ground with two rings of rays and applies both, together
 * with the corrections for height and tilt. Contacts feed back into the steering, since avoiding
 * one replaces the target that `Walk` follows next.
 */
#include "creatures/walkers/WalkerLocomotion.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "geometry/QuaternionPid.h"

namespace game {

using namespace engine;

namespace {

constexpr float TurnSpeed = 500;   // degrees a second
constexpr float TorqueGain = 50;
/// A face whose normal rises less than this is upright.
constexpr float MaxWallNormalRise = 0.1f;

// Index 0 points forward and the ring goes on towards the right: index 1 of 4 gives (1, 0, 0).
Vector3 AroundRing(std::size_t index, std::size_t count) {
    auto angle = float(index) * 2 * Mathf::PI / float(count);
    return {std::sin(angle), 0, std::cos(angle)};
}

}

WalkerLocomotion::WalkerLocomotion(const WalkerBody& body, float legReach) : body_(body), legReach_(legReach) { BuildSensorRings(); }

// The rays are kept in the root's frame and placed in the world at each use, so they follow the
// body as it moves and grows. The hull must exist by now.
void WalkerLocomotion::BuildSensorRings() {
    constexpr float GroundRingRadius = 0.4f;
    constexpr float GroundAimRadius = 0.2f;
    constexpr float ContactAimRadius = 2;
    auto below = Vector3::down * 2 * (body_.settings.bodyHeight + body_.settings.moveLift);
    for (std::size_t i = 0; i < groundRays_.size(); ++i) {
        auto outwards = AroundRing(i, groundRays_.size());
        // The point sought lies above the shell, so the ray starts at its upper side, just under
        // the surface, where it doesn't hit the hull itself.
        auto origin = body_.ClosestOnHull(outwards * GroundRingRadius + Vector3::up) + Vector3::down * 0.01f;
        groundRays_[i] = {origin, below + outwards * GroundAimRadius - origin};
    }
    for (std::size_t i = 0; i < contactRays_.size(); ++i) {
        auto outwards = AroundRing(i, contactRays_.size());
        // A point far outside finds the rim of the hull. From there the rays spread to a radius of
        // 2, while the ground rays draw together under the body.
        auto origin = body_.ClosestInsideHull(outwards * 10);
        contactRays_[i] = {origin, below + outwards * ContactAimRadius - origin};
    }
}

// The target is a world direction, so it doesn't turn with the body. Avoiding a contact also
// restarts the timer and thus keeps the new course for at least five seconds.
void WalkerLocomotion::PickTarget(const std::optional<Vector3>& direction) {
    targetDirection_ = direction ? *direction : body_.root->Rotation() * Vector3{Random::Range(-1.f, 1.f), 0, Random::Range(-1.f, 1.f)};
    targetTimer_ = Random::Range(5.f, 10.f);
}

void WalkerLocomotion::Walk(float paceFactor) {
    auto seconds = Time::DeltaTime();
    targetTimer_ -= seconds;
    if (targetTimer_ <= 0) PickTarget();
    auto target = ProjectOnBodyPlane(targetDirection_);
    // Little is left of a target that is short or points along the body's up axis. The zeroed
    // timer makes the next call pick another.
    if (target.Magnitude() <= 0.1f) {
        targetTimer_ = 0;
        return SlowDown();
    }

    auto paceScale = std::sqrt(2 * body_.scale) * 10;
    // The longest displacement for one step. With steps of 0.02 seconds, a reach of 1, a scale of
    // 0.5 and a pace of 0.5 it is 0.02 * 1 * 10 * 0.5 = 0.1, or 5 units a second.
    auto budget = seconds * legReach_ * paceScale * paceFactor;
    auto right = body_.root->Right();
    auto side = Vector3::Dot(right, target) > 0 ? 1.f : -1.f;
    // Thrust acts only along the body's right axis, in either direction. At 3 percent of the
    // budget a step, a walker at rest passes the limit after 34 steps.
    stepVelocity_ += right * budget * side * 0.03f;
    // Falling back below the limit makes the walker go in spurts.
    if (auto speed = stepVelocity_.Magnitude(); speed > budget) stepVelocity_ *= budget * paceFactor / speed;

    // It turns its leading side to the target.
    auto turnsRight = Vector3::Dot(body_.root->Forward(), target) * side < 0;
    spin_ += (turnsRight ? TurnSpeed : -TurnSpeed) * seconds;
}

// Halves the displacement in about 14 calls.
void WalkerLocomotion::SlowDown() { stepVelocity_ *= 0.95f; }

void WalkerLocomotion::GroundAndContacts() {
    // Comes first because `MeasureHeight` falls back on it when no ray hits.
    currentBodyHeight_ = (body_.settings.bodyHeight + (IsMoving() ? body_.settings.moveLift : 0)) * body_.scale;
    auto height = MeasureHeight();
    auto normal = FeelSurroundings();

    auto& rigidBody = *body_.rigidBody;
    auto rotation = body_.root->Rotation();
    auto tilted = Quaternion::FromToRotation(body_.root->Up(), normal) * rotation;
    // Taking the spin out here means that a step without `Walk` adds no further turn.
    auto turned = rotation * Quaternion::Euler(0, std::exchange(spin_, 0), 0);
    QuaternionPid pid(TorqueGain, 0, TorqueGain * 0.001f);
    for (const auto& target : {tilted, turned})
        rigidBody.AddTorque(pid.ComputeTorque(rotation, target, rigidBody.AngularVelocity(), Time::FixedDeltaTime()),
                            ForceMode::Acceleration);
    // The height error joins the displacement: with 0.5 wanted and 0.4 measured, 0.1 is added
    // along the normal.
    Push(stepVelocity_ + normal * (currentBodyHeight_ - height));
}

// Averaging the mean with the least height lets a bump lift the body more than its share: heights
// of 1, 1 and 0.4 give (0.8 + 0.4) / 2 = 0.6.
float WalkerLocomotion::MeasureHeight() const {
    auto position = body_.rigidBody->Position();
    auto up = body_.root->Up();
    auto least = std::numeric_limits<float>::max();
    float sum = 0;
    int hits = 0;
    for (const auto& sensor : groundRays_) {
        auto hit = body_.CastToGround(InWorld(sensor), RayLength());
        if (!hit) continue;
        auto height = Vector3::Dot(position - hit->point, up);
        least = std::min(least, height);
        sum += height;
        ++hits;
    }
    // Without ground the body is always one unit too high, so it sinks.
    return hits > 0 ? (sum / float(hits) + least) / 2 : currentBodyHeight_ + 1;
}

Vector3 WalkerLocomotion::FeelSurroundings() {
    Vector3 sum;
    int hits = 0;
    for (const auto& sensor : contactRays_) {
        auto hit = body_.CastToGround(InWorld(sensor), RayLength());
        if (!hit || !React(*hit)) continue;
        sum += hit->normal;
        ++hits;
    }
    return hits > 0 ? sum / float(hits) : Vector3::up;
}

// Returns whether the surface may tilt the body. Upright walls never do. Other obstacles ahead are
// avoided and left out, but creatures still count, and a lighter one isn't avoided, so the walker
// climbs over it.
bool WalkerLocomotion::React(const RaycastHit& hit) {
    auto layer = hit.collider->GetGameObject().Layer();
    auto isAhead = Vector3::Dot(body_.rigidBody->Velocity(), hit.normal) < 0;
    if (body_.wallMask.Contains(layer) && hit.normal.y < MaxWallNormalRise) {
        if (isAhead) AvoidContact(hit.normal);
        return false;
    }
    if (!isAhead || !body_.obstacleMask.Contains(layer)) return true;

    auto isCreature = layer == body_.root->GetGameObject().Layer();
    auto other = isCreature ? hit.collider->AttachedRigidbody() : nullptr;
    if (!other || other->Mass() >= body_.rigidBody->Mass()) AvoidContact(hit.normal);
    return isCreature;
}

void WalkerLocomotion::AvoidContact(const Vector3& normal) {
    auto away = ProjectOnBodyPlane(normal);
    Push(away * body_.scale * 0.5f);
    // If the normal is almost the body's up axis, `away` is very short, and `Walk` soon replaces
    // it with a random target.
    PickTarget(away);
}

// The displacement is what the body should cover in one fixed step. As an acceleration, the
// difference in velocity is made up over about a second, not at once: 0.1 at 0.02 seconds asks for
// 5 units a second, and the first step from rest adds 0.1 of them.
void WalkerLocomotion::Push(const Vector3& displacement) {
    body_.rigidBody->AddForce(displacement / Time::FixedDeltaTime() - body_.rigidBody->Velocity(), ForceMode::Acceleration);
}

Vector3 WalkerLocomotion::ProjectOnBodyPlane(const Vector3& vector) const { return Vector3::ProjectOnPlane(vector, body_.root->Up()); }

// The origin takes on the root's scale, the direction only its rotation.
Ray WalkerLocomotion::InWorld(const Ray& sensor) const {
    return {body_.root->TransformPoint(sensor.origin), body_.root->TransformDirection(sensor.direction)};
}

void WalkerLocomotion::DrawSensorRays(LineDrawer draw) const {
    constexpr Color Yellow{1, 0.92156863f, 0.015686275f};
    for (auto ring : {std::span<const Ray>(groundRays_), std::span<const Ray>(contactRays_)})
        for (const auto& sensor : ring) {
            auto ray = InWorld(sensor);
            draw(ray.origin, ray.GetPoint(RayLength()), Yellow);
        }
}

}
