#pragma once
#include "engine/math/Color.h"

namespace game {

/// The few numbers that a lookup texture is computed from. Black and white stay as they are.
struct ColourGrade {
    float punch = 0;              ///< the fraction of an S-curve
    engine::Vector3 shadows;      ///< added to dark colours
    engine::Vector3 highlights;   ///< added to bright ones
    float saturation = 1;

    engine::Color Apply(const engine::Vector3& colour) const;
};

}
