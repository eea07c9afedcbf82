#pragma once
#include "water/standing/StandingProcess.h"

namespace game {

// Devices that feed gas into the water
extern const StandingFacts CarbonDioxideFeedProcess, OxygenFeedProcess;
/// Waste decays into ammonia.
extern const StandingFacts WasteConversionProcess;

}
