#pragma once
#include "api/kinds/UnitChoices.h"

namespace game {

// What a filter, pump or skimmer of a strength from 0 to 1 moves: at full strength so many times the litres of its tank class an hour.
// Where `showsFlow` is off, the bare strength is shown and typed.

/// How many times an hour a skimmer's air would fill the tank.
inline constexpr float AirFillsPerHour = 10;

float FlowFromStrength(bool showsFlow, float strength, float litres, float fillsPerHour, VolumeUnit unit);
float StrengthFromFlow(bool showsFlow, float flow, float litres, float fillsPerHour, VolumeUnit unit);

}
