#pragma once
#include "engine/physics/ConfigurableJoint.h"
#include "engine/scene/Transform.h"

namespace game {

class CreatureBuildData;

/// One link of a fish's spine.
struct BodySegment {
    Ref<engine::Transform> transform;
    Ref<engine::Rigidbody> body;
    Ref<engine::ConfigurableJoint> joint;   ///< to the body in front
    float swingLimit = 0;                   ///< degrees to either side
    engine::Vector3 restPosition;           ///< local to the root

    /// A locked segment neither bends nor collides.
    void SetLocked(bool locked) const;
    void ResetPose() const;
    /// The torque is an acceleration.
    void AddTorque(const engine::Vector3& torque) const { body->AddTorque(torque, engine::ForceMode::Acceleration); }
};

/// The rigid bodies of a fish's spine: one on its own object for the head, and the segments from the head's end to the tail.
class BodyChain {
public:
    /// Throws `ArgumentRangeError` when the design asks for fewer than two segments.
    BodyChain(engine::Transform& root, const CreatureBuildData& build);

    engine::Transform& Root() const { return *root_; }
    const Ref<engine::Rigidbody>& GetRootBody() const { return rootBody_; }
    /// From front to back.
    const std::vector<BodySegment>& Segments() const { return segments_; }
    /// The segment nearest to five eighths of the length.
    engine::Transform& MidTransform() const { return *segments_[midSegment_].transform; }
    engine::Transform& GetTailTransform() const { return *segments_.back().transform; }
    engine::Rigidbody& GetTailBody() const { return *segments_.back().body; }
    /// From the snout to the first segment, and from one segment to the next; both with the fish's growth.
    float ScaledHeadOffset() const { return headOffset_ * root_->LocalScale().x; }
    float ScaledSpacing() const { return segmentSpacing_ * root_->LocalScale().x; }

    /// Shares the mass equally among root and segments.
    void SetMass(float mass);
    void SetLocked(bool locked);
    void SetKinematic(bool kinematic);
    void SetDetectCollisions(bool detect);
    /// Brakes the head.
    void SetHeavyDrag(bool heavy);
    void StopMotion();
    void ResetPose();

    // These leave out the root.
    void AddForceToSegments(const engine::Vector3& force, engine::ForceMode mode);
    void AddTorqueToSegments(const engine::Vector3& torque, engine::ForceMode mode);
    /// Accelerates each segment towards its own belly.
    void PushAlongDown(float acceleration);

private:
    void AddSegment(float x, float swingLimit, float twistLimit);
    std::size_t FindMidSegment(float size) const;
    template <class Visit> void ForEachBody(Visit visit) const;

    Ref<engine::Transform> root_;
    Ref<engine::Rigidbody> rootBody_;
    std::vector<BodySegment> segments_;
    std::size_t midSegment_ = 0;
    float headOffset_;
    float segmentSpacing_ = 0;
};

}
