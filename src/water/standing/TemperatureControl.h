#pragma once
#include "water/standing/StandingProcess.h"

namespace game {

/// What the devices that run at the water's temperature do together.
struct TemperatureDrive {
    double degreesPerDay = 0;   ///< above 0 they warm the water
    double limit = 0;           ///< where they stop
};
TemperatureDrive HeatingOf(const WaterBody& water);
TemperatureDrive CoolingOf(const WaterBody& water);
TemperatureDrive ThermostatsOf(const WaterBody& water);

// The devices at work
extern const StandingFacts HeatingProcess, CoolingProcess, ThermostatProcess;

}
