#include "creatures/walkers/limbs/BlendBone.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

void BlendBone::Update() {
    if (value_ == target) return;
    value_ = Mathf::Clamp01(Mathf::MoveTowards(value_, target, Time::DeltaTime()));
    bone_->SetLocalRotation(Quaternion::Lerp(settings_.blendBoneRest, settings_.blendBoneRaised, value_));
}

}
