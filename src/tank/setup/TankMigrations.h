#pragma once
#include <cstdint>

namespace game {

class ITank;

/// Older files may hold several devices where one now does their work.
inline constexpr std::uint16_t FirstVersionWithMergedDevices = 12;

/// Runs the four migrations below, in their order. They change the tank's lists under its rules, without payment.
void MigrateAll(ITank& tank);

/// Replaces all heaters and chillers by one thermostat with the level and the setpoint of the strongest.
/// Does nothing if the catalogue has no thermostat.
void ReplaceByThermostat(ITank& tank);
/// Leaves one air pump and one carbon dioxide feeder, each with the summed level of its kind as far as its range allows.
void MergeGasFeeds(ITank& tank);
// Both move what the later devices hold into the first one, and remove them. A device stays if some of its load finds no room.
void MergeWaterChangers(ITank& tank);
void MergeDosingUnits(ITank& tank);

}
