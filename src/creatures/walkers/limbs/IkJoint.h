#pragma once
#include "engine/scene/Transform.h"

namespace game {

/// A bone that an `IkChain` turns. Its kind decides how far it may turn.
class IkJoint {
public:
    /// Records the bone's present local pose as its rest pose.
    explicit IkJoint(engine::Transform& bone);
    virtual ~IkJoint() = default;

    engine::Transform& GetTransform() const { return *bone_; }
    /// Turns the bone so that the one world direction comes closer to the other.
    virtual void RotateToward(const engine::Vector3& from, const engine::Vector3& to) = 0;
    virtual void ResetPose();

    /// Returns the same angle in (-180, 180].
    static float WrapAngle(float degrees);

protected:
    const Ref<engine::Transform> bone_;
    const engine::Quaternion restLocalRotation_;
    const engine::Vector3 restLocalPosition_;
};

/// Turns all the way, about any axis.
class FreeIkJoint final : public IkJoint {
public:
    using IkJoint::IkJoint;
    void RotateToward(const engine::Vector3& from, const engine::Vector3& to) override;
};

}
