#pragma once
#include "tank/ITank.h"
#include "tank/collections/TankRecordValues.h"

namespace game {

/// Returns the middle of what all inhabitants of the tank prefer, in degrees Celsius. For an empty tank that is what suits most fish.
float PreferredTemperature(const ITank& tank);

/// Returns the seed of a new record for this tank. A heater, chiller or thermostat comes set to the preferred temperature.
template <class Record> SeedOf<Record> SeedForTank(const ITank& tank, const Ref<typename Record::Link>& link) {
    auto seed = NewSeed<Record>(link, 0, tank.Shape());
    if constexpr (std::is_same_v<Record, Regulator>)
        for (auto& setpoint : seed.values.setpoints) setpoint = PreferredTemperature(tank);
    return seed;
}

}
