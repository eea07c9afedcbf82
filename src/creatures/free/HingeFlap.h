#pragma once
#include "creatures/swimmers/BoneAttachments.h"

namespace game {

/// The servo of a free swimmer's jaw, which opens and closes faster than others.
class HingeFlap : public AngleServo {
public:
    /// The blend may be empty.
    explicit HingeFlap(float openAngle, Ref<TwoParentBlend> jointBlend = {}) : AngleServo(openAngle, std::move(jointBlend), 90) {}
};

}
