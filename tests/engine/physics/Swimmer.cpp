/*
 * Builds a swimming creature from a head and a chain of jointed segments and steers it by forces
 * and torques. Awake creates the bodies and the first trail, and must have run before FixedUpdate.
 * In each fixed step the head is pulled towards `heading`, its path is kept in `trail_`, the
 * segments are drawn along that path, and torques then align the bodies and add the swimming beat.
 * `trailWeight_` carries over between steps and blends the segments between copying the head's
 * pull and following the trail.
 */
#include "engine/physics/Swimmer.h"

namespace engine {

namespace {

constexpr int SegmentCount = 6;
constexpr float HeadLength = 2;
// Five slices fill the length behind the head, so the sixth segment, the tail fin, starts exactly
// at Length.
constexpr float Spacing = (Swimmer::Length - HeadLength) / (SegmentCount - 1);
constexpr float BodyMass = 2;
constexpr float Stride = 5;   ///< the way for each radian of the beat
// Nodes are added at least Length / 16 apart, so a full trail covers 17/16 of the length and
// reaches past the last segment.
constexpr std::size_t TrailNodes = 18;

/// Turns a body's -x into forward.
const Quaternion FaceForward = Quaternion::AngleAxis(90, Vector3::up);

/// The hull of the body between two distances from the nose, relative to `origin`.
std::vector<Vector3> Slice(float from, float to, float origin) {
    std::vector<Vector3> points{{from - Spacing / 2 - origin, 0, 0}};
    for (auto x : {from, to}) {
        auto girth = std::max(0.22f, std::sin(Mathf::PI * std::pow(x / Swimmer::Length, 0.7f) * 0.97f));
        for (int i = 0; i < 6; ++i) {
            auto angle = float(i) * Mathf::PI / 3;
            points.emplace_back(x - origin, std::cos(angle) * 1.5f * girth, std::sin(angle) * 0.7f * girth);
        }
    }
    return points;
}

Ref<Rigidbody> AddBody(GameObject& object, const std::vector<Vector3>& hull) {
    AddHull(object, hull);
    auto body = object.AddComponent<Rigidbody>();
    body->SetUseGravity(false);
    body->SetMass(BodyMass);
    body->SetDrag(5);
    body->SetAngularDrag(2);
    body->SetInterpolation(RigidbodyInterpolation::Interpolate);
    // Leaves room for the strong accelerations from TurnTowards, which a low limit on the spin
    // would cut off.
    body->SetMaxAngularVelocity(1000);
    body->SetMaxDepenetrationVelocity(200);
    return body;
}

void AddSpineJoint(Rigidbody& body, const Ref<Rigidbody>& previous, float swing) {
    using enum ConfigurableJointMotion;
    auto joint = body.GetGameObject().AddComponent<ConfigurableJoint>();
    joint->SetConnectedBody(previous);
    joint->SetAngularMotion(Limited, Limited, Limited);
    joint->SetAngularXLimits(-2, 2);
    joint->SetAngularYLimit(swing);
    joint->SetProjectionMode(JointProjectionMode::PositionAndRotation);
    joint->SetProjectionAngle(2);
    // Must be off, or the joint would work out the connected anchor itself instead of using the
    // one set next.
    joint->SetAutoConfigureConnectedAnchor(false);
    // This world offset serves as a point in the space of `previous`, so the two must agree: the
    // bodies have to be unrotated and unscaled when joined.
    joint->SetConnectedAnchor(body.Position() - previous->Position());
}

// The change of velocity that would bring the body to the target within one step. Applied as an
// acceleration, it acts for 0.02 s, so a step makes up 2% of it, or 40% with the head's factor of
// 20.
Vector3 PullTowards(const Rigidbody& body, const Vector3& target) { return (target - body.Position()) / StepSeconds - body.Velocity(); }

/// A proportional and derivative controller on the components of the rotation that is still to do.
void TurnTowards(Rigidbody& body, const Quaternion& target, float gain, float damping, float weight) {
    auto q = target * Quaternion::Inverse(body.Rotation());
    // q and -q are the same rotation; a positive w picks the shorter way round.
    if (q.w < 0) q = {-q.x, -q.y, -q.z, -q.w};
    auto spin = body.AngularVelocity();
    auto rate = Quaternion{spin.x, spin.y, spin.z, 0} * q;
    auto output = [&](float error, float change) { return Mathf::Clamp(gain * (error + change / StepSeconds * damping), -1000, 1000); };
    auto turn = Quaternion{output(-q.x, rate.x), output(-q.y, rate.y), output(-q.z, rate.z), output(1 - q.w, rate.w)};
    // Turns the change of the quaternion into one about the world axes, which the factor -2 below
    // makes an angular acceleration. For a resting body 90 degrees short about y and gain 100, the
    // output is y = -70.7 and w = 29.3, the product's y is -70.7, and the result is +141 about y,
    // towards the target.
    turn = turn * Quaternion::Inverse(q);
    body.AddTorque(Vector3(turn.x, turn.y, turn.z) * -2 * weight, ForceMode::Acceleration);
}

}

void Swimmer::Awake() {
    const std::vector<Vector3> flatTail{{0, -0.3f, 0}, {0, 0.3f, 0}, {2.5f, -1.5f, 0}, {2.5f, 1.5f, 0}};
    head = AddBody(GetGameObject(), Slice(HeadLength / 2, HeadLength, 0));
    for (int i = 0; i < SegmentCount; ++i) {
        auto x = HeadLength + float(i) * Spacing;
        auto object = ObjectAt(GetTransform().Position() + Vector3(x, 0, 0), &GetTransform());
        auto segment = AddBody(*object, i == SegmentCount - 1 ? flatTail : Slice(x, x + Spacing, x));
        // The shares 0.5, 1.4, 1.8, 2.2, 2.6 and 3 add up to 11.5, so the swings add up to 180
        // degrees, from about 8 behind the head to 47 at the fin.
        auto swingShare = (i == 0 ? 0.5f : 1 + 0.4f * float(i)) / 11.5f;
        AddSpineJoint(*segment, i == 0 ? head : segments.back(), 180 * swingShare);
        segments.push_back(segment);
    }
    auto colliders = GetGameObject().GetComponentsInChildren<Collider>();
    // Neighbouring hulls overlap by design and would otherwise push each other apart.
    for (auto& collider : colliders)
        for (auto& other : colliders) Physics::IgnoreCollision(*collider, *other);
    // Comes last because it reads the positions of the head and the segments.
    ResetTrail();
}

// Lays the trail through the bodies as they are now, so following it doesn't tug them sideways.
// The weight drops a little per call, taking about 30 steps from 1 to 0.
void Swimmer::ResetTrail() {
    trail_ = {head->Position()};
    for (auto& segment : segments) trail_.push_back(segment->Position());
    trailWeight_ = std::max(0.0f, trailWeight_ - 0.033f);
}

Vector3 Swimmer::AlongTrail(float distance) const {
    auto from = head->Position();
    for (auto& to : trail_) {
        auto length = Vector3::Distance(from, to);
        // The strict comparison also skips nodes of zero length, such as a front node at the head
        // itself, so there is no division by zero. `distance` must not be negative.
        if (distance < length) return Vector3::Lerp(from, to, distance / length);
        distance -= length;
        from = to;
    }
    // Beyond the end of the trail, the last node is the answer.
    return from;
}

void Swimmer::FixedUpdate() {
    auto forward = head->Rotation() * Vector3::left;
    // 1 when facing the heading, 0.5 across it and 0 when facing away. It slows the swimmer while
    // it turns.
    auto alignment = Mathf::Clamp01(Vector3::Dot(forward, heading) / 2 + 0.5f);
    auto stepLength = 220 * speed * StepSeconds * alignment;
    auto travelled = head->Position() - trail_.front();
    // The trail is of use while the head moves within 60 degrees of where it faces. Standing still
    // also resets it, since a zero vector gives a dot product of 0.
    if (Vector3::Dot(forward, travelled.Normalized()) < 0.5f) ResetTrail();
    else trailWeight_ = std::min(1.0f, trailWeight_ + 0.033f);
    if (Vector3::Distance(head->Position(), trail_.front()) >= Length / 16) trail_.push_front(head->Position());
    if (trail_.size() > TrailNodes) trail_.pop_back();

    // Aims halfway between the wanted and the actual direction, which bends the path into a curve.
    auto pull = PullTowards(*head, head->Position() + Vector3::Slerp(heading, forward, 0.5f) * stepLength);
    head->AddForce(pull * 20, ForceMode::Acceleration);
    FollowTrail(pull, stepLength);
    Turn(alignment, stepLength);
}

void Swimmer::FollowTrail(const Vector3& headPull, float stepLength) {
    // A step's length ahead of the first segment's place, because the head moves on by that much.
    // The clamp keeps AlongTrail's precondition at high speed.
    auto distance = std::max(0.0f, HeadLength - stepLength);
    for (auto& segment : segments) {
        segment->AddForce(Vector3::Slerp(headPull, PullTowards(*segment, AlongTrail(distance)), trailWeight_), ForceMode::Acceleration);
        distance += Spacing;
    }
}

void Swimmer::Turn(float alignment, float stepLength) {
    // The weight is 1 when aligned and rises to 50 when facing away, so a large turn gets much
    // more torque.
    TurnTowards(*head, Quaternion::LookRotation(heading) * FaceForward, speed * 100, 1e-4f, 50 - 49 * std::sqrt(alignment));

    beatPhase_ += stepLength / Stride;
    // Grows by 0.01 per step, so a full beat takes 2 s of swimming within about 37 degrees of the
    // heading. Off course it halves per step and dies away quickly.
    beatStrength_ = alignment > 0.9f ? std::min(1.0f, beatStrength_ + StepSeconds / 2) : beatStrength_ / 2;
    auto beat = Quaternion::AngleAxis(std::sin(beatPhase_) * (speed + 1) * 15 * beatStrength_ * alignment, Vector3::up);
    // The target is relative to the current rotation, so this acts as a swinging push and not as a
    // pose to reach.
    for (auto& body : {head, segments[1]}) TurnTowards(*body, body->Rotation() * beat, alignment * 400, 1e-4f, 1);

    auto previous = head;
    for (int i = 0; i < SegmentCount; ++i) {
        auto& segment = segments[std::size_t(i)];
        auto alongBody = Quaternion::LookRotation(previous->Position() - segment->Position()) * FaceForward;
        // The gain falls from 100 at the first segment to about 17 at the fin, which lets the rear
        // trail more loosely.
        TurnTowards(*segment, alongBody, (1 - float(i) / SegmentCount) * 100, 1e-3f, 2);
        previous = segment;
    }
}

}
