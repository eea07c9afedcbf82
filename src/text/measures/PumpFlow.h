#pragma once
#include "api/kinds/UnitChoices.h"

namespace game {

// Converts between the strength (0 to 1) of a filter, pump or skimmer and its flow. At full strength it moves `fillsPerHour` times
// the litres of its tank class an hour. When `showsFlow` is false, the value is returned unchanged.

/// How many times an hour a skimmer's air would fill the tank.
inline constexpr float AirFillsPerHour = 10;

float FlowFromStrength(bool showsFlow, float strength, float litres, float fillsPerHour, VolumeUnit unit);
float StrengthFromFlow(bool showsFlow, float flow, float litres, float fillsPerHour, VolumeUnit unit);

}
