#pragma once
#include "engine/math/Quaternion.h"
#include <limits>

namespace engine {

enum class ConfigurableJointMotion : std::uint8_t { Locked, Limited, Free };
enum class JointProjectionMode : std::uint8_t { None, PositionAndRotation };

/// A damped spring that turns a joint towards its target rotation. Torques are per radian, and per radian a second.
struct JointDrive {
    float positionSpring = 0;
    float positionDamper = 0;
    float maximumForce = std::numeric_limits<float>::max();
    bool useAcceleration = false;   ///< spring and damper give accelerations, whatever the bodies' inertia
    bool operator==(const JointDrive&) const = default;
};

/// How a joint may turn. `ConfigurableJoint` describes the fields.
struct JointSettings {
    Vector3 axis = Vector3::right;
    Vector3 secondaryAxis = Vector3::up;
    bool configuredInWorldSpace = false;
    ConfigurableJointMotion angularXMotion = ConfigurableJointMotion::Free;
    ConfigurableJointMotion angularYMotion = ConfigurableJointMotion::Free;
    ConfigurableJointMotion angularZMotion = ConfigurableJointMotion::Free;
    float lowAngularXLimit = 0;
    float highAngularXLimit = 0;
    float angularYLimit = 0;
    float angularZLimit = 0;
    JointDrive slerpDrive;
    Quaternion targetRotation;
    JointProjectionMode projectionMode = JointProjectionMode::None;
    float projectionDistance = 0.1f;
    float projectionAngle = 180;
    bool operator==(const JointSettings&) const = default;
};

}
