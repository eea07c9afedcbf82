/*
 * Picks a target pose by mode, then turns both bones of the fin towards it at a limited speed.
 * While held, the fin keeps the last target.
 */
#include "creatures/swimmers/FinMotion.h"

namespace game {

using namespace engine;

void FinMotion::AimBetween(const FinPose& from, const FinPose& to, float share) {
    target_ = {Quaternion::Lerp(from[0], to[0], share), Quaternion::Lerp(from[1], to[1], share)};
}

void FinMotion::Update(float seconds) {
    constexpr float DegreesPerSecond = 90;
    if (mode == Mode::Idle) {
        phase_ += seconds;
        auto noise = Mathf::PerlinNoise(phase_, 0);
        // The share stays within half of the way from rest: noise of 0.4 gives 0.3 towards the
        // forward pose.
        AimBetween(poses_.rest, noise < 1 ? poses_.forward : poses_.back, Mathf::Clamp01(std::abs(1 - noise)) / 2);
    } else if (mode == Mode::Flapping) {
        phase_ += seconds * rate;
        AimBetween(poses_.forward, poses_.back, SinRange(phase_, 0, 1));
    }
    // The first bone is turned through its blend, which sets the transform's rotation itself.
    rootBlend_->baseRotation = Quaternion::RotateTowards(rootBlend_->baseRotation, target_[0], DegreesPerSecond * seconds);
    secondBone_->SetLocalRotation(Quaternion::RotateTowards(secondBone_->LocalRotation(), target_[1], DegreesPerSecond * seconds));
}

}
