/*
 * Checks the values given to a joint and passes accepted ones to `Change`, which stores a setting
 * and reconfigures the joint only if it differs. A rejected value leaves the settings as they
 * were.
 */
#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/InputChecks.h"

namespace engine {

void ConfigurableJoint::SetAxis(const Vector3& axis) {
    if (AcceptFinite(axis, "A joint's axis")) Change(&JointSettings::axis, axis);
}
void ConfigurableJoint::SetSecondaryAxis(const Vector3& axis) {
    if (AcceptFinite(axis, "A joint's secondary axis")) Change(&JointSettings::secondaryAxis, axis);
}

void ConfigurableJoint::SetAngularMotion(ConfigurableJointMotion x, ConfigurableJointMotion y, ConfigurableJointMotion z) {
    // Each axis is compared separately, so one call can reconfigure the joint up to three times.
    Change(&JointSettings::angularXMotion, x);
    Change(&JointSettings::angularYMotion, y);
    Change(&JointSettings::angularZMotion, z);
}
void ConfigurableJoint::SetAngularXLimits(float low, float high) {
    // Checking the difference covers order and finiteness at once: -20 to 45 gives 65 and passes,
    // 45 to -20 gives -65 and fails, and an infinite end gives an infinite or NaN range.
    if (!AcceptAmount(high - low, "A joint's range")) return;
    Change(&JointSettings::lowAngularXLimit, low);
    Change(&JointSettings::highAngularXLimit, high);
}
void ConfigurableJoint::SetAngularYLimit(float limit) {
    if (AcceptAmount(limit, "A joint's limit")) Change(&JointSettings::angularYLimit, limit);
}
void ConfigurableJoint::SetAngularZLimit(float limit) {
    if (AcceptAmount(limit, "A joint's limit")) Change(&JointSettings::angularZLimit, limit);
}

void ConfigurableJoint::SetSlerpDrive(const JointDrive& drive) {
    // The maximum force may be infinite, while spring and damper must be finite. The first
    // unusable value ends the check, so only that one is logged.
    if (AcceptAmount(drive.positionSpring, "A drive's spring") && AcceptAmount(drive.positionDamper, "A drive's damper") &&
        AcceptLimit(drive.maximumForce, "A drive's maximum force"))
        Change(&JointSettings::slerpDrive, drive);
}
void ConfigurableJoint::SetTargetRotation(const Quaternion& rotation) {
    // Normalized before `Change` compares it, so the length of the caller's quaternion isn't
    // stored.
    if (AcceptFinite(rotation, "A joint's target rotation")) Change(&JointSettings::targetRotation, rotation.Normalized());
}

void ConfigurableJoint::SetProjectionDistance(float distance) {
    if (AcceptAmount(distance, "A projection distance")) Change(&JointSettings::projectionDistance, distance);
}
void ConfigurableJoint::SetProjectionAngle(float angle) {
    if (AcceptAmount(angle, "A projection angle")) Change(&JointSettings::projectionAngle, angle);
}

}
