#include "creatures/walkers/limbs/IkJoint.h"

namespace game {

using namespace engine;

IkJoint::IkJoint(Transform& bone) : bone_(&bone), restLocalRotation_(bone.LocalRotation()), restLocalPosition_(bone.LocalPosition()) {}

void IkJoint::ResetPose() { bone_->SetLocalPositionAndRotation(restLocalPosition_, restLocalRotation_); }

float IkJoint::WrapAngle(float degrees) {
    auto angle = std::fmod(degrees, 360.f);
    if (angle > 180) return angle - 360;
    return angle <= -180 ? angle + 360 : angle;
}

void FreeIkJoint::RotateToward(const Vector3& from, const Vector3& to) {
    bone_->SetRotation(Quaternion::FromToRotation(from, to) * bone_->Rotation());
}

}
