#pragma once
#include "water/standing/StandingProcess.h"

namespace game {

// Values that drift to where they come to rest: the gases to what the air holds, pH and carbon dioxide to each other, ...
extern const StandingFacts PhEquilibrium, CarbonDioxideEquilibrium, OxygenExchange, CarbonDioxideExchange, TemperatureExchange,
    AmmoniaExchange, ChlorineExchange, TanninBalance;

/// The share of the oxygen under air that water reaches by itself.
inline constexpr double OxygenShareUnderAir = 0.75;

}
