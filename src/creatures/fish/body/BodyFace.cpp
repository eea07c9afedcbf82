#include "creatures/fish/body/BodyFace.h"
#include "creatures/fish/body/Skeleton.h"
#include "engine/scene/Time.h"
#include "genome/FishDesign.h"

namespace game {

using namespace engine;

static constexpr float OpeningsPerSecond = 2;

void BodyFace::UpdateMouth(float target) {
    mouthOpen_ = Mathf::MoveTowards(mouthOpen_, Mathf::Clamp01(target), OpeningsPerSecond * Time::DeltaTime());
    std::visit([&](auto& mouth) { PoseJaws(mouth); }, design_.mouth);
}

void BodyFace::PoseJaws(const HingedMouth& mouth) const {
    Vector3 lowerAngles(0, 0, mouthOpen_ * mouth.lowerOpenAngle + mouth.restAngle);
    skeleton_.GetBone(Bone::UpperJaw).SetLocalEulerAngles({0, 0, -mouthOpen_ * mouth.upperOpenAngle});
    skeleton_.GetBone(Bone::LowerJaw).SetLocalEulerAngles(lowerAngles);

    auto& throat = skeleton_.GetBone(Bone::Throat);
    throat.SetLocalEulerAngles(lowerAngles);
    throat.SetLocalScale(Vector3::Lerp(Vector3::one, mouth.openScale, mouthOpen_));
    throat.SetLocalPosition(Vector3(mouth.openShift) * (modelScale_ * mouthOpen_));
}

void BodyFace::PoseJaws(const SlidingMouth& mouth) const {
    float reach = mouthOpen_ * modelScale_;
    skeleton_.GetBone(Bone::UpperJaw).SetLocalPosition({-mouth.upperSlide * reach, 0, 0});
    skeleton_.GetBone(Bone::LowerJaw).SetLocalPosition({mouth.lowerSlide * reach + mouth.lowerJawOffset, 0, 0});
}

}
