#include "motion/movers/PoseBlendFollower.h"

namespace game {

using namespace engine;

void PoseBlendFollower::Setup(Transform& first, Transform& second, float blend) {
    first_ = &first;
    second_ = &second;
    blend_ = blend;
    auto& own = GetTransform();
    offset_ = own.Position() - Vector3::Lerp(first.Position(), second.Position(), blend);
    rotationOffset_ = own.LocalRotation();
}

void PoseBlendFollower::LateUpdate() {
    if (!Alive(first_) || !Alive(second_)) return;
    auto& own = GetTransform();
    auto rotation = Quaternion::Lerp(first_->Rotation(), second_->Rotation(), blend_);
    auto position = Vector3::Lerp(first_->Position(), second_->Position(), blend_);
    own.SetPositionAndRotation(position + rotation * Vector3::Scale(offset_, own.LossyScale()), rotation * rotationOffset_);
}

}
