#pragma once
#include "water/standing/StandingProcess.h"

namespace game {

/// Fish breathe and excrete waste and ammonia. The process also runs on live ticks.
extern const StandingFacts MetabolismProcess;

/// The hourly uptake and output of all fish, in milligrams for the whole volume.
struct MetabolismRates {
    double oxygenTaken = 0;
    double carbonDioxide = 0;
    double waste = 0;
    double ammonia = 0;
};
MetabolismRates HourlyMetabolism(const WaterBody& water);

}
