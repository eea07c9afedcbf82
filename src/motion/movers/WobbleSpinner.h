#pragma once
#include "engine/scene/Component.h"

namespace game {

/// Spins its object by 100 degrees a second while it lies on its side, and rocks it by one degree.
class WobbleSpinner : public engine::Component {
public:
    void Update() override;

private:
    float wobblePhase_ = 0;   ///< radians
    float spinAngle_ = 0;     ///< degrees
};

}
