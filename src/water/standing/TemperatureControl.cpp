#include "water/standing/TemperatureControl.h"
#include "water/processes/ChangeLimits.h"

namespace game {

namespace {
/// Heaters and coolers are treated as thermostats that work in one direction.
ThermostatEntry AsThermostat(const HeatingEntry& heater) { return {.target = heater.threshold, .heat = heater.amount}; }
ThermostatEntry AsThermostat(const CoolingEntry& cooler) { return {.target = cooler.threshold, .cool = cooler.amount}; }
ThermostatEntry AsThermostat(const ThermostatEntry& thermostat) { return thermostat; }

template <class Device> TemperatureDrive DriveOf(const std::vector<Device>& devices, const WaterBody& water) {
    auto temperature = water.Value(ParameterKind::Temperature);
    double perDay = 0, warmest = std::numeric_limits<double>::lowest(), coldest = std::numeric_limits<double>::max();
    for (auto& device : devices) {
        auto [target, heat, cool] = AsThermostat(device);
        if (temperature < target) {
            perDay += heat;
            warmest = std::max(warmest, target);
        } else if (temperature > target) {
            perDay -= cool;
            coldest = std::min(coldest, target);
        }
    }
    return {perDay, perDay > 0 ? warmest : perDay < 0 ? coldest : 0};
}

template <TemperatureDrive (*DriveOf)(const WaterBody&)>
void DriveTemperature(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) {
    auto drive = DriveOf(water);
    if (drive.degreesPerDay == 0) return;
    auto& change = changes.Add(source, ParameterKind::Temperature, drive.degreesPerDay / 24 * step.hours);
    if (drive.degreesPerDay > 0) clip::Above(water, change, drive.limit);
    else clip::Below(water, change, drive.limit);
}

constexpr std::array HeatingOutputs{ParameterKind::Temperature};
constexpr std::array ThermostatOutputs{ParameterKind::Temperature, ParameterKind::Flow};
}

TemperatureDrive HeatingOf(const WaterBody& water) { return DriveOf(water.Inputs().heaters, water); }
TemperatureDrive CoolingOf(const WaterBody& water) { return DriveOf(water.Inputs().coolers, water); }
TemperatureDrive ThermostatsOf(const WaterBody& water) { return DriveOf(water.Inputs().thermostats, water); }

constinit const StandingFacts HeatingProcess{
    .process = {.source = SourceKind::Heating, .feature = WaterFeature::Heating, .outputs = HeatingOutputs},
    .step = DriveTemperature<HeatingOf>,
    .runsOnLiveTicks = false,
};
constinit const StandingFacts CoolingProcess{
    .process = {.source = SourceKind::Cooling, .feature = WaterFeature::Cooling, .outputs = HeatingOutputs},
    .step = DriveTemperature<CoolingOf>,
    .runsOnLiveTicks = false,
};
constinit const StandingFacts ThermostatProcess{
    .process = {.source = SourceKind::Thermostat, .feature = WaterFeature::Thermostat, .outputs = ThermostatOutputs},
    .step = DriveTemperature<ThermostatsOf>,
    .runsOnLiveTicks = false,
};

}
