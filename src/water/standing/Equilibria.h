#pragma once
#include "water/standing/StandingProcess.h"

namespace game {

// Processes that move a parameter toward its equilibrium with the air, the room or other parameters
extern const StandingFacts PhEquilibrium, CarbonDioxideEquilibrium, OxygenExchange, CarbonDioxideExchange, TemperatureExchange,
    AmmoniaExchange, ChlorineExchange, TanninBalance;

/// The fraction of oxygen saturation that gas exchange reaches.
inline constexpr double OxygenShareUnderAir = 0.75;

}
