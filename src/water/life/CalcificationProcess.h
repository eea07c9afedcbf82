#pragma once
#include "water/life/MineralUptake.h"
#include "water/standing/StandingProcess.h"

namespace game {

/// The corals build their skeletons.
extern const StandingFacts CalcificationProcess;

/// What they take out of all of the water in an hour, at best.
MineralUptake HourlyCalcification(const WaterBody& water);

}
