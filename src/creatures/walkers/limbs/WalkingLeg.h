#pragma once
#include "creatures/walkers/WalkerBody.h"
#include "creatures/walkers/limbs/IkChain.h"
#include "creatures/walkers/limbs/LimitedIkHinge.h"

namespace game {

/// One leg of a walker that moves sideways. Its foot stays where it was put down, and steps along a line that leads away from the hip:
/// the stride, from 0 at its near end to 1 at its far end.
class WalkingLeg {
public:
    static constexpr std::size_t BoneCount = 4;
    /// Hip, two middle bones and foot, stretched out. Each bends downwards about its x axis.
    using Bones = std::span<const Ref<engine::Transform>, BoneCount>;
    /// Neighbouring legs rest at different points of their strides.
    enum class Stance : std::uint8_t { Narrow, Wide };

    WalkingLeg(Bones bones, const WalkerBody& body, WalkerSide side, Stance stance);
    WalkingLeg(const WalkingLeg&) = delete;

    /// Once a frame: moves the foot and bends the leg to it.
    void Update();
    /// Starts a step and returns the hip's position. While one is running, changes nothing and returns zero.
    engine::Vector3 BeginStep(float duration);
    /// Puts the foot at its rest point, from where the next update seeks the ground. Does nothing during a step.
    void PlaceFootAtRest();

    bool IsStepping() const { return stepRemaining_ > 0; }
    /// Whether the last search for ground found some.
    bool IsGrounded() const { return grounded_; }
    bool IsNearRest() const { return std::abs(strideFraction_ - restFraction_) < 0.2f; }
    /// How much of its stride the leg has used up while the body moves towards that side.
    float StrideFor(WalkerSide heading) const { return heading == side_ ? 1 - strideFraction_ : strideFraction_; }
    /// How far the foot has swung out of the leg's plane, in units of 20 degrees.
    float SwingFor(bool flip) const { return flip ? -swing_ : swing_; }
    /// The distance by which the foot misses its target.
    float ReachError() const { return chain_.LastDistance(); }
    engine::Vector3 FootPosition() const { return foot_->Position(); }
    /// Unscaled.
    float LegLength() const { return legLength_; }

private:
    void Measure();
    void Step();
    void Stand();
    void AdvanceStep();
    /// Returns the point of the stride that the step heads for, or nothing unless the hip moves sideways.
    std::optional<float> StrideEndAhead() const;
    std::optional<engine::RaycastHit> SearchGround() const;
    void StandOn(const engine::RaycastHit& hit);
    void KeepFootInReach();
    void UpdateStride();
    engine::Vector3 RestPoint() const;
    engine::Vector3 Anchor() const;

    const WalkerBody& body_;
    const WalkerSide side_;
    const float restFraction_;
    const Ref<engine::Transform> hip_;
    const Ref<engine::Transform> foot_;
    std::array<LimitedIkHinge, 3> joints_;
    IkChain chain_;

    // In the body's local frame.
    engine::Vector3 legDirection_;
    engine::Vector3 nearPoint_;
    engine::Vector3 farPoint_;
    engine::Vector3 hipAnchor_;   ///< where the searches for ground start
    float legLength_ = 0;
    float stride_ = 0;

    float stepDuration_ = 0;
    float stepRemaining_ = 0;
    float stepFraction_ = 0;
    engine::Vector3 stepOrigin_;   ///< the hip's position in the step's previous frame
    float lift_ = 0;

    engine::Vector3 groundPoint_;
    engine::Vector3 groundNormal_;
    engine::Vector3 footTarget_;   ///< follows `groundPoint_` smoothly
    bool grounded_ = false;
    bool onTerrain_ = false;
    float strideFraction_ = 0;
    float swing_ = 0;
};

}
