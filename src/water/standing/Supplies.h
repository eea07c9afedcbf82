#pragma once
#include "water/standing/StandingProcess.h"

namespace game {

// What devices blow into the water
extern const StandingFacts CarbonDioxideFeedProcess, OxygenFeedProcess;
/// Waste decays into ammonia.
extern const StandingFacts WasteConversionProcess;

}
