#pragma once
#include "engine/scene/Component.h"
#include "geometry/TransformPair.h"

namespace game {

/// Keeps its object between two parents, as a fin sits between two segments.
class TwoParentBlend : public engine::Component {
public:
    enum class Follows : std::uint8_t {
        Position,
        Pose,              ///< it turns with the parents
        PoseFromPresent,   ///< it turns only by what the parents turn from now on
    };

    /// Its rotation against the blended parents; at first its local rotation. Other components drive it.
    engine::Quaternion baseRotation;

    /// `blend` is 0 at the first parent and 1 at the second. Call it while the parents are unturned and unscaled.
    void Init(engine::Transform& first, engine::Transform& second, float blend, Follows follows);
    engine::Transform& GetDominantParent() const { return parents_.blend > 0.5f ? *parents_.second.Lock() : *parents_.first.Lock(); }

    void LateUpdate() override;

private:
    engine::Quaternion BlendedRotation() const { return parents_.Between(&engine::Transform::Rotation); }

    TransformPair parents_;
    Follows follows_ = Follows::Pose;
    engine::Vector3 firstOffset_;
    engine::Vector3 secondOffset_;
    engine::Quaternion rotationCorrection_;
};

/// Turns a hinged part, such as a jaw, about its x axis by at most 20 degrees a second.
class AngleServo : public engine::Component {
public:
    /// With a blend, the servo drives that one's base rotation instead of its own transform.
    explicit AngleServo(float baseAngle, Ref<TwoParentBlend> jointBlend = {}) : baseAngle_(baseAngle), jointBlend_(std::move(jointBlend)) {}

    /// Aims at that share of the base angle, from 0 to 1.
    void SetAmount(float amount) { targetAngle_ = engine::Mathf::Clamp01(amount) * baseAngle_; }
    float GetTargetAngle() const { return targetAngle_; }

    void Update() override;

private:
    const float baseAngle_;
    const Ref<TwoParentBlend> jointBlend_;
    float targetAngle_ = 0;
};

/// Keeps one transform at a fixed offset from another, and eases its local angles towards the leader's.
class TransformFollower : public engine::Component {
public:
    TransformFollower(engine::Transform& leader, engine::Transform& follower) : leader_(&leader), follower_(&follower) {}

    void Start() override;
    void Update() override;

private:
    WeakRef<engine::Transform> leader_;
    WeakRef<engine::Transform> follower_;
    engine::Vector3 offset_;
    engine::Vector3 smoothedStep_;
};

}
