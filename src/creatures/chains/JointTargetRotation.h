#pragma once
#include "engine/physics/ConfigurableJoint.h"

/// Aims a joint's drive at a rotation of its body. `start` is the rotation that the body had when the joint was connected.
namespace game::JointTargetRotation {

/// Takes local rotations. Logs an error, and goes on, when the joint is configured in world space.
void SetLocal(engine::ConfigurableJoint& joint, const engine::Quaternion& target, const engine::Quaternion& start);
/// Takes world rotations. Logs an error, and goes on, when the joint is configured in local space.
void SetWorld(engine::ConfigurableJoint& joint, const engine::Quaternion& target, const engine::Quaternion& start);
/// Limits all three rotations and takes the cap off the drive's force.
void ConfigureLimitedSlerp(engine::ConfigurableJoint& joint);

}
