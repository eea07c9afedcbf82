#pragma once
#include "creatures/walkers/WalkerBody.h"
#include "creatures/walkers/limbs/IkChain.h"

namespace game {

/// What a claw's tip does about the ground below it.
enum class TipGround : std::uint8_t {
    Ignore,
    StayAbove,
    Touch,   ///< also sinks to it, by at most half the body's scale
};

/// A pose for a `ClawArm`, and how it is reached and held.
struct ClawPose {
    ArmRotations pose;
    float duration = 1;
    TipGround ground = TipGround::Ignore;
    engine::Vector3 offsetAmplitude{};   ///< the tip drifts about in the box from zero to this, in the body's local frame
};

/// One clawed arm of a walker: blends into poses, keeps its tip moving and off the ground, and works its pincer.
class ClawArm {
public:
    static constexpr std::size_t BoneCount = 6;
    /// Four posed bones from the shoulder on, the tip, and the pincer.
    using Bones = std::span<const Ref<engine::Transform>, BoneCount>;

    ClawArm(Bones bones, const WalkerBody& body, WalkerSide side);
    ClawArm(const ClawArm&) = delete;

    /// Blends from the bones' present rotations into the pose.
    void StartPose(const ClawPose& pose);
    /// Blends into the pose once the running one and those queued before have been reached.
    void QueuePose(const ClawPose& pose);

    // Speeds are in whole moves a second.
    void OpenPincer(float speed);
    void ClosePincer(float speed);
    /// Opens and closes in turn, `cycles` + 1 moves in all.
    void SnapPincer(float speed, int cycles);
    /// 0 is closed, 1 open.
    float PincerProgress() const { return pincerProgress_; }
    engine::Vector3 TipPosition() const { return Tip().Position(); }

    /// Once in each fixed step.
    void Update();

private:
    engine::Transform& Shoulder() const { return *bones_[0]; }
    engine::Transform& Tip() const { return *bones_[4]; }
    engine::Transform& Pincer() const { return *bones_[5]; }
    void MeasureProbes();
    void PoseStep();
    void PincerStep();
    void DriftStep();
    /// Returns how far the tip has to rise, in the body's local frame.
    float ProbeLift() const;

    const WalkerBody& body_;
    const WalkerSide side_;
    const std::vector<Ref<engine::Transform>> bones_;
    FreeIkJoint joint_;
    IkChain chain_;

    // In the body's local frame.
    engine::Vector3 probeOrigin_;
    std::array<engine::Vector3, 4> probeDirections_;
    float chainLength_ = 0;
    float tipLift_ = 0;

    ClawPose pose_;
    std::vector<ClawPose> poseQueue_;
    ArmRotations startPose_;
    engine::Quaternion baseRotation_;   ///< the shoulder's, before the chain turns it
    float elapsed_ = 0;
    float blendIn_ = 0;
    bool active_ = false;

    float pincerProgress_ = 0;
    float pincerTarget_ = 0;
    float pincerSpeed_ = 0;
    int pincerCycles_ = 0;   ///< the pincer rests below 0

    engine::Vector3 offset_;
    engine::Vector3 offsetStart_;
    engine::Vector3 offsetTarget_;
    float offsetProgress_ = 1;
    float offsetRate_ = 0;
};

}
