#pragma once
#include "world/ground/GroundMaterial.h"

namespace game {

/// How a tank's layout or a dive site describes its ground.
struct GroundEntry {
    Ref<GroundMaterial> firstSource = {};
    Ref<GroundMaterial> secondSource = {};

    /// A tank's hills lie between the two heights, times the slope at the back. A dive site's reach up to `heightHigh`.
    float heightLow = 0;
    float heightHigh = 0;
    float heightSlope = 0;
    float floorValue = 0;   ///< scales the coatings on a dive site's ground

    // Parallel ridges, as waves leave them on a dive site's sand.
    bool ridged = false;
    float ridgeAngle = 0;
    float ridgeAmplitude = 0;
    float ridgeFrequency = 0;   ///< radians per cell

    bool plainShader = false;   ///< in a dive site's first entry: its ground is never tessellated
};

}
