/*
 * Turns openings and gazes into poses of the jaw, throat and eye bones, and into the weight of the
 * gill shape. Mouth and gills remember how far open they are and approach their target with each
 * call, while a gaze takes effect at once. The kind of mouth in the design picks the jaw movement.
 * The design and the skeleton are held by reference and must outlive the face.
 */
#include "creatures/fish/body/BodyFace.h"
#include "creatures/fish/body/Skeleton.h"
#include "creatures/fish/look/CreatureSkin.h"
#include "engine/scene/Time.h"
#include "genome/FishDesign.h"

namespace game {

using namespace engine;

static constexpr float OpeningsPerSecond = 2;
static constexpr float GillSmoothing = 0.25f;
static constexpr float GazeShare = 0.35f;   ///< of the angle across the eye's visible cap

BodyFace::BodyFace(const FishDesign& design, const Skeleton& skeleton, float modelScale)
    : design_(design),
      skeleton_(skeleton),
      modelScale_(modelScale),
      gazeAngle_(design.eye.pose.value().capAngle * GazeShare * Mathf::Rad2Deg) {}

void BodyFace::UpdateMouth(float target) {
    mouthOpen_ = Mathf::MoveTowards(mouthOpen_, Mathf::Clamp01(target), OpeningsPerSecond * Time::DeltaTime());
    std::visit([&](auto& mouth) { PoseJaws(mouth); }, design_.mouth);
}

void BodyFace::UpdateGills(float target, const CreatureSkin& skin) {
    // The step is a share of what remains: from 0 towards 1 it goes to 0.25, then to 0.4375.
    gillsOpen_ = Mathf::Lerp(gillsOpen_, Mathf::Clamp01(target), GillSmoothing);
    if (auto shape = skin.GillShape()) skin.GetSkinnedRenderer().SetBlendShapeWeight(*shape, gillsOpen_);
}

void BodyFace::SetLeftGaze(const Vector2& gaze) {
    leftGaze_ = gaze;
    skeleton_.GetBone(Bone::LeftEye).SetLocalEulerAngles(Vector3(gaze) * gazeAngle_);
}

void BodyFace::SetRightGaze(const Vector2& gaze) {
    rightGaze_ = gaze;
    skeleton_.GetBone(Bone::RightEye).SetLocalEulerAngles(Vector3(gaze) * -gazeAngle_);
}

void BodyFace::PoseJaws(const HingedMouth& mouth) const {
    // The rest angle stays when the mouth is shut. With an open angle of 30 and a rest angle of 5,
    // a half-open mouth gives 20 degrees.
    Vector3 lowerAngles(0, 0, mouthOpen_ * mouth.lowerOpenAngle + mouth.restAngle);
    skeleton_.GetBone(Bone::UpperJaw).SetLocalEulerAngles({0, 0, -mouthOpen_ * mouth.upperOpenAngle});
    skeleton_.GetBone(Bone::LowerJaw).SetLocalEulerAngles(lowerAngles);

    auto& throat = skeleton_.GetBone(Bone::Throat);
    // The throat turns with the lower jaw, so the two stay in line as the mouth opens.
    throat.SetLocalEulerAngles(lowerAngles);
    throat.SetLocalScale(Vector3::Lerp(Vector3::one, mouth.openScale, mouthOpen_));
    throat.SetLocalPosition(Vector3(mouth.openShift) * (modelScale_ * mouthOpen_));
}

void BodyFace::PoseJaws(const SlidingMouth& mouth) const {
    // Slides are scaled like the body: a slide of 4 at a model scale of 0.2 and half open moves a
    // jaw by 0.4.
    float reach = mouthOpen_ * modelScale_;
    skeleton_.GetBone(Bone::UpperJaw).SetLocalPosition({-mouth.upperSlide * reach, 0, 0});
    skeleton_.GetBone(Bone::LowerJaw).SetLocalPosition({mouth.lowerSlide * reach + mouth.lowerJawOffset, 0, 0});
}

}
