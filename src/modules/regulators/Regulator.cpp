/*
 * Fits a new regulator's level and setpoints to the ranges of its kind, and turns them into
 * heating and cooling effects for a tank. Power in watts becomes degrees per day: heating acts on
 * the full volume, cooling on a figure that grows more slowly.
 */
#include "modules/regulators/Regulator.h"
#include "api/kinds/TimeSpanKind.h"
#include "water/VesselShape.h"
#include <cmath>

namespace game {

namespace {
constexpr double SecondsPerDay = SecondsOf(TimeSpanKind::Day);
constexpr double JoulesPerLitreAndDegree = 4186;

/// Returns the degrees by which this power changes so much water in a day; 0 if there is no water.
double DegreesPerDay(double watts, double litres) { return litres > 0 ? watts * SecondsPerDay / JoulesPerLitreAndDegree / litres : 0; }

double HeatingPerDay(double watts, const VesselShape& tank) { return DegreesPerDay(watts, tank.Litres()); }

/// Cooling is spread over the tank's surface, which grows more slowly than its volume.
double CoolingPerDay(double watts, const VesselShape& tank) { return DegreesPerDay(watts, std::pow(double(tank.Litres()), 0.55) * 10); }
}

// Facts() depends on the model's data, so it can be used here only because the base class is
// initialised first.
Regulator::Regulator(const Ref<IGameState>& owner, const Seed& seed)
    : DatedRecord(owner, seed),
      enabled(*this, seed.values.enabled),
      level(*this, Facts().levelRange.Clamp(seed.values.level)),
      setpoints(*this, FitToRanges(Facts().SetpointRanges(), seed.values.setpoints, Facts().DefaultSetpoints())) {}

RegulatorValues Regulator::GetValues() const {
    return {.level = level.Get(), .setpoints = setpoints.Values().ToArray(), .created = StoredCreation(), .enabled = enabled.Get()};
}

HeatingEntry Regulator::HeaterEffect(const VesselShape& tank) const {
    if (ModelKind() != RegulatorKind::Heater) return {};
    // Index 0 exists because the kind was checked above: each temperature device has one setpoint.
    return {.threshold = setpoints.Values()[0], .amount = HeatingPerDay(level.Get(), tank)};
}

CoolingEntry Regulator::ChillerEffect(const VesselShape& tank) const {
    // No water temperature exceeds this threshold, whereas a threshold of zero would be an
    // ordinary temperature.
    if (ModelKind() != RegulatorKind::Chiller) return {.threshold = std::numeric_limits<double>::max()};
    // For 100 litres the divisor is 100^0.55 * 10, about 126; for 1,000 litres it is about 447,
    // only some 3.5 times as much.
    return {.threshold = setpoints.Values()[0], .amount = CoolingPerDay(level.Get(), tank)};
}

ThermostatEntry Regulator::ThermostatEffect(const VesselShape& tank) const {
    if (ModelKind() != RegulatorKind::Thermostat) return {};
    return {.target = setpoints.Values()[0], .heat = HeatingPerDay(level.Get(), tank), .cool = CoolingPerDay(level.Get(), tank)};
}

}
