/*
 * Turns a wanted body rotation into the target that a configurable joint takes: the inverse of the
 * change since the start pose, seen in the joint's own axes. The two setters differ in the order
 * in which they form that change, and share one conversion.
 */
#include "creatures/chains/JointTargetRotation.h"
#include "engine/system/Debug.h"

namespace game::JointTargetRotation {

using namespace engine;

/// Sets the target to `delta`, expressed in the joint's axes.
static void Apply(ConfigurableJoint& joint, const Quaternion& delta) {
    // The secondary axis need not be at a right angle to the axis; two cross products rebuild a
    // square frame around the axis.
    auto forward = Vector3::Cross(joint.Axis(), joint.SecondaryAxis()).Normalized();
    auto up = Vector3::Cross(forward, joint.Axis()).Normalized();
    auto frame = Quaternion::LookRotation(forward, up);
    joint.SetTargetRotation(Quaternion::Inverse(frame) * delta * frame);
}

void SetLocal(ConfigurableJoint& joint, const Quaternion& target, const Quaternion& start) {
    if (joint.IsConfiguredInWorldSpace()) Debug::LogError("A joint that is configured in world space was given a local target.");
    // A target equal to the start gives the identity, which is the pose at connection.
    Apply(joint, Quaternion::Inverse(target) * start);
}

void SetWorld(ConfigurableJoint& joint, const Quaternion& target, const Quaternion& start) {
    if (!joint.IsConfiguredInWorldSpace()) Debug::LogError("A joint that is configured in local space was given a world target.");
    Apply(joint, start * Quaternion::Inverse(target));
}

void ConfigureLimitedSlerp(ConfigurableJoint& joint) {
    using enum ConfigurableJointMotion;
    joint.SetAngularMotion(Limited, Limited, Limited);
    auto drive = joint.SlerpDrive();
    drive.maximumForce = JointDrive().maximumForce;
    joint.SetSlerpDrive(drive);
}

}
