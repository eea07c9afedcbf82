#pragma once
#include "creatures/walkers/limbs/IkJoint.h"

namespace game {

/// Angles are degrees from the rest pose. The two axes are different ones of the bone's own three.
struct HingeSettings {
    float lowerLimit = -70;
    float upperLimit = 90;
    float rollLimit = 20;     ///< to either side
    float gain = 1;           ///< the fraction of a wanted turn that is made
    float initialAngle = 0;   ///< the bend after `ResetPose`
    bool limited = true;
    engine::Vector3 bendAxis = engine::Vector3::right;
    engine::Vector3 rollAxis = engine::Vector3::forward;
};

/// Bends about one axis between two limits, and rolls a little about another.
class LimitedIkHinge final : public IkJoint {
public:
    LimitedIkHinge(engine::Transform& bone, const HingeSettings& settings) : IkJoint(bone), settings_(settings) {}

    float BendAngle() const { return bendAngle_; }
    float RollAngle() const { return rollAngle_; }
    bool IsAtLimit() const { return bendAngle_ >= settings_.upperLimit || bendAngle_ <= settings_.lowerLimit; }

    void RotateToward(const engine::Vector3& from, const engine::Vector3& to) override;
    void ResetPose() override;

private:
    float TurnAbout(const engine::Vector3& localAxis, const engine::Vector3& from, const engine::Vector3& to) const;

    const HingeSettings settings_;
    float bendAngle_ = 0;
    float rollAngle_ = 0;
};

}
