#include "creatures/walkers/limbs/LimitedIkHinge.h"

namespace game {

using namespace engine;

float LimitedIkHinge::TurnAbout(const Vector3& localAxis, const Vector3& from, const Vector3& to) const {
    auto axis = bone_->TransformDirection(localAxis);
    return WrapAngle(Vector3::SignedAngle(Vector3::ProjectOnPlane(from, axis), Vector3::ProjectOnPlane(to, axis), axis) * settings_.gain);
}

void LimitedIkHinge::RotateToward(const Vector3& from, const Vector3& to) {
    bendAngle_ += TurnAbout(settings_.bendAxis, from, to);
    rollAngle_ += TurnAbout(settings_.rollAxis, from, to);
    if (settings_.limited) {
        bendAngle_ = Mathf::Clamp(bendAngle_, settings_.lowerLimit, settings_.upperLimit);
        rollAngle_ = Mathf::Clamp(rollAngle_, -settings_.rollLimit, settings_.rollLimit);
    }
    bone_->SetLocalRotation(restLocalRotation_ * Quaternion::Euler(settings_.bendAxis * bendAngle_ + settings_.rollAxis * rollAngle_));
}

void LimitedIkHinge::ResetPose() {
    bendAngle_ = settings_.initialAngle;
    rollAngle_ = 0;
    bone_->SetLocalPositionAndRotation(restLocalPosition_, Quaternion::Euler(settings_.bendAxis * bendAngle_) * restLocalRotation_);
}

}
