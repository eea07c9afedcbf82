#pragma once
#include "engine/physics/Joint.h"

namespace engine {

/// A ball joint whose three rotations are each free, limited or locked, with a drive. Angles are in degrees.
class ConfigurableJoint : public Joint {
public:
    ConfigurableJoint() : Joint({}) {}

    /// The joint's x axis. The secondary axis gives its y axis. Both are local to the object.
    const Vector3& Axis() const { return Settings().axis; }
    void SetAxis(const Vector3& axis);
    const Vector3& SecondaryAxis() const { return Settings().secondaryAxis; }
    void SetSecondaryAxis(const Vector3& axis);
    /// Whether the two axes are instead in world space, as of the rest pose.
    bool IsConfiguredInWorldSpace() const { return Settings().configuredInWorldSpace; }
    void SetConfiguredInWorldSpace(bool inWorldSpace) { Change(&JointSettings::configuredInWorldSpace, inWorldSpace); }

    /// All three are free at first.
    void SetAngularMotion(ConfigurableJointMotion x, ConfigurableJointMotion y, ConfigurableJointMotion z);
    void SetAngularXLimits(float low, float high);
    /// These two apply to either side.
    void SetAngularYLimit(float limit);
    void SetAngularZLimit(float limit);

    const JointDrive& SlerpDrive() const { return Settings().slerpDrive; }
    void SetSlerpDrive(const JointDrive& drive);
    /// The inverse of the rotation from the rest pose that the drive aims at, in the joint's axes.
    void SetTargetRotation(const Quaternion& rotation);

    /// Projection moves the joint's own body back when the anchors are further apart than the distance,
    /// or a limit is exceeded by more than the angle.
    void SetProjectionMode(JointProjectionMode mode) { Change(&JointSettings::projectionMode, mode); }
    void SetProjectionDistance(float distance);
    void SetProjectionAngle(float angle);
};

}
