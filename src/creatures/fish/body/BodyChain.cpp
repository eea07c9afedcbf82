/*
 * Builds a fish's spine as a row of rigid bodies, each segment a child of the root and jointed to
 * the body in front, and then switches or pushes them as a group. The constructor relies on a root
 * at the origin, unturned and unscaled, because anchors are taken from world positions. Some calls
 * reach every body through ForEachBody, others the segments alone. SetLocked and
 * SetDetectCollisions both write the segments' collision detection, so the later call wins.
 */
#include "creatures/fish/body/BodyChain.h"
#include "creatures/fish/CreatureBuildData.h"
#include "creatures/fish/body/BodyObjects.h"

namespace game {

using namespace engine;

namespace {

constexpr float Drag = 5;
constexpr float AngularDrag = 2;
constexpr float HeavyDrag = 20;
constexpr float HeavyAngularDrag = 50;
constexpr float RollLimit = 2;   ///< degrees
constexpr float MidShare = 0.625f;

/// Returns a segment's part of the swing budget, before normalising. The neck is stiff, and the rest loosens towards the tail.
float SwingWeight(int index, int count) { return index == 0 ? 0.5f : 1 + 2 * float(index) / float(count - 1); }

}

void BodySegment::SetLocked(bool locked) const {
    auto motion = locked ? ConfigurableJointMotion::Locked : ConfigurableJointMotion::Limited;
    joint->SetAngularMotion(motion, motion, motion);
    body->SetDetectCollisions(!locked);
}

// The position is local to the root, so the root's scale stretches it and it holds at any growth.
void BodySegment::ResetPose() const { transform->SetLocalPositionAndRotation(restPosition, Quaternion::identity); }

template <class Visit> void BodyChain::ForEachBody(Visit visit) const {
    visit(*rootBody_);
    for (auto& segment : segments_) visit(*segment.body);
}

BodyChain::BodyChain(Transform& root, const CreatureBuildData& build)
    : root_(&root), headOffset_(build.design.headEnd * build.placement.modelScale) {
    auto& settings = build.design.swimSettings;
    int count = settings.segmentCount;
    // With one segment, the spacing below and SwingWeight would divide by zero.
    if (count < 2) throw ArgumentRangeError("A fish needs two segments or more.");
    // The last segment lands on the body's end: a size of 20 with a head offset of 5 and four
    // segments gives a spacing of 5, and places at 5, 10, 15 and 20.
    segmentSpacing_ = (build.size - headOffset_) / float(count - 1);
    rootBody_ = BodyObjects::AddRigidbody(root.GetGameObject(), build.volume / float(count + 1), Drag, AngularDrag);

    float totalWeight = 0;
    for (int index = 0; index < count; ++index) totalWeight += SwingWeight(index, count);
    for (int index = 0; index < count; ++index) {
        // Dividing by the total makes the limits add up to the budget. Four segments weigh 0.5,
        // 1.67, 2.33 and 3, together 7.5, so a budget of 75 gives 5, 16.7, 23.3 and 30 degrees.
        float swingLimit = SwingWeight(index, count) * (settings.swingBudget / totalWeight);
        AddSegment(headOffset_ + float(index) * segmentSpacing_, swingLimit, settings.twistLimit);
    }
    midSegment_ = FindMidSegment(build.size);
}

void BodyChain::AddSegment(float x, float swingLimit, float twistLimit) {
    auto inFront = segments_.empty() ? rootBody_ : segments_.back().body;
    BodySegment segment;
    segment.swingLimit = swingLimit;
    segment.restPosition = {x, 0, 0};
    segment.transform = BodyObjects::AddChild("Segment", *root_, segment.restPosition);

    auto& object = segment.transform->GetGameObject();
    segment.body = BodyObjects::AddRigidbody(object, rootBody_->Mass(), Drag, AngularDrag);
    // A rest position is local and the other is in the world, so the difference is right only
    // while the root is at the origin, unturned and unscaled. A segment at 10 behind one at 5 gets
    // the anchor 5, 0, 0.
    segment.joint = BodyObjects::AddJoint(object, inFront, segment.restPosition - inFront->GetTransform().Position());
    segment.joint->SetAngularXLimits(-RollLimit, RollLimit);
    segment.joint->SetAngularYLimit(swingLimit);
    segment.joint->SetAngularZLimit(twistLimit);
    // Sets the joint's motion to limited, so that the three limits above take effect.
    segment.SetLocked(false);
    segments_.push_back(std::move(segment));
}

std::size_t BodyChain::FindMidSegment(float size) const {
    // With a size of 20 the goal is 12.5. Segments at 10 and 15 are equally near, and the
    // comparison below lets the one further back win.
    auto distance = [&](std::size_t index) { return std::abs(segments_[index].restPosition.x - size * MidShare); };
    std::size_t nearest = 0;
    for (std::size_t index = 1; index < segments_.size(); ++index)
        if (distance(index) <= distance(nearest)) nearest = index;
    return nearest;
}

void BodyChain::SetMass(float mass) {
    ForEachBody([share = mass / float(segments_.size() + 1)](Rigidbody& body) { body.SetMass(share); });
}

void BodyChain::SetLocked(bool locked) {
    // The root is left out, so the head still collides while the segments are locked.
    for (auto& segment : segments_) segment.SetLocked(locked);
}

void BodyChain::SetKinematic(bool kinematic) {
    ForEachBody([&](Rigidbody& body) { body.SetKinematic(kinematic); });
}

void BodyChain::SetDetectCollisions(bool detect) {
    ForEachBody([&](Rigidbody& body) { body.SetDetectCollisions(detect); });
}

void BodyChain::SetHeavyDrag(bool heavy) {
    rootBody_->SetDrag(heavy ? HeavyDrag : Drag);
    rootBody_->SetAngularDrag(heavy ? HeavyAngularDrag : AngularDrag);
}

void BodyChain::StopMotion() {
    ForEachBody([](Rigidbody& body) {
        body.SetVelocity(Vector3::zero);
        body.SetAngularVelocity(Vector3::zero);
    });
}

void BodyChain::ResetPose() {
    for (auto& segment : segments_) segment.ResetPose();
}

void BodyChain::AddForceToSegments(const Vector3& force, ForceMode mode) {
    for (auto& segment : segments_) segment.body->AddForce(force, mode);
}

void BodyChain::AddTorqueToSegments(const Vector3& torque, ForceMode mode) {
    for (auto& segment : segments_) segment.body->AddTorque(torque, mode);
}

void BodyChain::PushAlongDown(float acceleration) {
    // Each segment uses its own up direction, so a bent body is pushed in several directions.
    // Acceleration mode makes the push independent of mass.
    for (auto& segment : segments_) segment.body->AddForce(-segment.transform->Up() * acceleration, ForceMode::Acceleration);
}

}
