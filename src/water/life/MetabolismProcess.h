#pragma once
#include "water/standing/StandingProcess.h"

namespace game {

/// The fish breathe, and give off waste and ammonia. They don't stop while the water only settles.
extern const StandingFacts MetabolismProcess;

/// What all fish change in all of the water in an hour, in milligrams.
struct MetabolismRates {
    double oxygenTaken = 0;
    double carbonDioxide = 0;
    double waste = 0;
    double ammonia = 0;
};
MetabolismRates HourlyMetabolism(const WaterBody& water);

}
