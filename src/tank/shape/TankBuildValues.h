#pragma once
#include "engine/math/Color.h"

namespace game {

class ITankColourDefinition;
class VesselShape;
struct RangeSettings;

// The values of a tank's build that only its scene reads. In both, NaN equals NaN, so that a value always equals its copy.

/// The thickness of a tank's base, and a value without an effect.
struct TankValuePair {
    float spare = 0;   ///< stored, and read by nothing
    float baseThickness = 0;

    static TankValuePair FromDefinition(const RangeSettings& definition);
    bool operator==(const TankValuePair& other) const;
};

/// The glass of a tank.
struct TankColourValues {
    float glassThickness = 0;
    float tintStrength = 0;
    engine::Color32 colour{0, 0, 0, 0};

    static TankColourValues FromDefinition(const ITankColourDefinition& definition, const VesselShape& shape);
    bool operator==(const TankColourValues& other) const;
};

}
