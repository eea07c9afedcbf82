#pragma once
#include "water/standing/StandingProcess.h"

namespace game {

/// Plants turn carbon dioxide into oxygen, consume ammonia and nitrate, and produce waste. The process also sets the sufficiency
/// parameter of each nutrient.
extern const StandingFacts GrowthProcess;

/// The maximum hourly output and uptake of all plants, in milligrams for the whole volume.
struct GrowthRates {
    double oxygen = 0;
    double carbonDioxideTaken = 0;
    double waste = 0;
    double ammoniaTaken = 0;
    double nitrateTaken = 0;
};
GrowthRates HourlyGrowth(const WaterBody& water);

}
