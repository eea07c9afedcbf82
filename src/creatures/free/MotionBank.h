#pragma once
#include "creatures/swimmers/BoneAttachments.h"

namespace game {

class CreatureRoot;

/// What a part leans into, and how it moves besides.
enum class BankMode : std::uint8_t {
    Sideways,           ///< its motion along its right axis
    Upwards,            ///< its motion along its up axis
    Paddling,           ///< the first, while its tip draws circles
    PaddlingReversed,   ///< the same, with the circles the other way round
};

struct BankSettings {
    float maxAngle = 0;    ///< degrees
    float gain = 0;        ///< degrees for each hundredth of the body's length that it moves in a second
    float smoothing = 0;   ///< the most that it rolls, in degrees a second
    BankMode mode = BankMode::Sideways;
};

/// Has a part of a free swimmer, such as a fin, lean into the creature's motion by rolling about its z axis.
class MotionBank : public engine::Component {
public:
    /// The blend may be empty.
    MotionBank(CreatureRoot& creature, const BankSettings& settings, Ref<TwoParentBlend> jointBlend = {});
    ~MotionBank() override;

    void Start() override;
    void Update() override;

private:
    void Paddle(engine::Vector3& angles, float seconds);

    CreatureRoot& creature_;
    const BankSettings settings_;
    const PartRotation rotation_;
    engine::Vector3 lastPosition_;
    float phase_ = 0;   ///< of the circle, in radians
};

}
