#pragma once
#include "engine/scene/Component.h"
#include "motion/movers/TransformPair.h"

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

/// The local rotation of a part. With a blend, which would overwrite that of the transform, it is the blend's base rotation.
class PartRotation {
public:
    explicit PartRotation(Ref<TwoParentBlend> blend) : blend_(std::move(blend)) {}

    engine::Vector3 GetAngles(const engine::Component& part) const;
    void SetAngles(const engine::Component& part, const engine::Vector3& angles) const;

private:
    const Ref<TwoParentBlend> blend_;
};

/// Turns a hinged part, such as a jaw, about its x axis.
class AngleServo : public engine::Component {
public:
    /// The blend may be empty.
    explicit AngleServo(float baseAngle, Ref<TwoParentBlend> jointBlend = {}, float degreesPerSecond = 20)
        : baseAngle_(baseAngle), rotation_(std::move(jointBlend)), degreesPerSecond_(degreesPerSecond) {}

    /// Aims at that fraction of the base angle, from 0 to 1.
    void SetAmount(float amount) { targetAngle_ = engine::Mathf::Clamp01(amount) * baseAngle_; }

    void Update() override;

private:
    const float baseAngle_;
    const PartRotation rotation_;
    const float degreesPerSecond_;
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
