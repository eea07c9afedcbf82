#pragma once
#include "engine/math/Color.h"

namespace game {

class ITankColourDefinition;
class VesselShape;
struct RangeSettings;

// The values of a tank's build that only its scene reads. In both, NaN equals NaN, so that a value always equals its copy.

struct TankValuePair {
    float first = 0, second = 0;

    static TankValuePair FromDefinition(const RangeSettings& definition);
    bool operator==(const TankValuePair& other) const;
};

struct TankColourValues {
    float first = 0, second = 0;
    engine::Color32 colour{0, 0, 0, 0};

    static TankColourValues FromDefinition(const ITankColourDefinition& definition, const VesselShape& shape);
    bool operator==(const TankColourValues& other) const;
};

}
