#pragma once
#include "water/standing/StandingProcess.h"

namespace game {

/// The combined effect of the devices that are active at the current temperature.
struct TemperatureDrive {
    double degreesPerDay = 0;   ///< positive when they heat
    double limit = 0;           ///< the temperature at which they stop
};
TemperatureDrive HeatingOf(const WaterBody& water);
TemperatureDrive CoolingOf(const WaterBody& water);
TemperatureDrive ThermostatsOf(const WaterBody& water);

// The processes that apply these drives
extern const StandingFacts HeatingProcess, CoolingProcess, ThermostatProcess;

}
