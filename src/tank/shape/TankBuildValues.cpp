#include "tank/shape/TankBuildValues.h"
#include "tank/definition/ITankColourDefinition.h"
#include "tank/definition/RangeSettings.h"
#include <cmath>

namespace game {

namespace {
bool IsSame(float a, float b) { return a == b || (std::isnan(a) && std::isnan(b)); }
}

TankValuePair TankValuePair::FromDefinition(const RangeSettings& definition) { return {definition.firstValue, definition.secondValue}; }

bool TankValuePair::operator==(const TankValuePair& other) const {
    return IsSame(spare, other.spare) && IsSame(baseThickness, other.baseThickness);
}

TankColourValues TankColourValues::FromDefinition(const ITankColourDefinition& definition, const VesselShape& shape) {
    return {definition.FirstValue(shape), definition.SecondValue(shape), definition.Colour(shape)};
}

bool TankColourValues::operator==(const TankColourValues& other) const {
    return IsSame(glassThickness, other.glassThickness) && IsSame(tintStrength, other.tintStrength) && colour == other.colour;
}

}
