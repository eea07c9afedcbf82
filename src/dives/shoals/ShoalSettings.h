#pragma once
#include "engine/math/Shapes.h"

namespace game {

/// One school of small fish in the background.
struct ShoalSettings {
    float fishSize = 0;   ///< the longest side of one fish
    int count = 0;
    float swayRadius = 0;             ///< how far each fish drifts from its place in the school
    float speed = 0;                  ///< along the path, in units a second
    engine::Bounds packingBox = {};   ///< where the fish are, in the school's own space
};

}
