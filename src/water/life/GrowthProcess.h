#pragma once
#include "water/standing/StandingProcess.h"

namespace game {

/// The plants grow: they turn carbon dioxide into oxygen, eat ammonia and nitrate, and drop leaves. How far each food suffices
/// is kept in parameters of the water.
extern const StandingFacts GrowthProcess;

/// What all plants change in all of the water in an hour, at best, in milligrams.
struct GrowthRates {
    double oxygen = 0;
    double carbonDioxideTaken = 0;
    double waste = 0;
    double ammoniaTaken = 0;
    double nitrateTaken = 0;
};
GrowthRates HourlyGrowth(const WaterBody& water);

}
