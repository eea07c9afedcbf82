#pragma once
#include "water/life/MineralUptake.h"
#include "water/standing/StandingProcess.h"

namespace game {

/// Corals take minerals from the water to build their skeletons.
extern const StandingFacts CalcificationProcess;

/// Returns the corals' maximum uptake per hour, for the whole volume.
MineralUptake HourlyCalcification(const WaterBody& water);

}
