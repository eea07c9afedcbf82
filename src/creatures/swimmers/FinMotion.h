#pragma once
#include "creatures/swimmers/BoneAttachments.h"
#include <array>

namespace game {

/// The rotations of a fin's first and second bone.
using FinPose = std::array<engine::Quaternion, 2>;

struct FinPoses {
    FinPose rest;
    FinPose forward;   ///< the two ends of a stroke
    FinPose back;
};

/// Moves one fin of two bones between its poses, by at most 90 degrees a second.
class FinMotion {
public:
    enum class Mode : std::uint8_t { Idle, Flapping, Held };

    Mode mode = Mode::Idle;
    float rate = 1;   ///< of the stroke, in radians a second

    FinMotion(Ref<TwoParentBlend> rootBlend, Ref<engine::Transform> secondBone, const FinPoses& poses)
        : rootBlend_(std::move(rootBlend)), secondBone_(std::move(secondBone)), poses_(poses) {}

    void Update(float seconds);
    /// Returns the sine of x, brought into the range.
    static float SinRange(float x, float low, float high) { return low + (std::sin(x) + 1) / 2 * (high - low); }

private:
    void AimBetween(const FinPose& from, const FinPose& to, float share);

    Ref<TwoParentBlend> rootBlend_;
    Ref<engine::Transform> secondBone_;
    FinPoses poses_;
    FinPose target_;
    float phase_ = 0;
};

}
