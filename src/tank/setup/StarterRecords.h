#pragma once

namespace game {

class ITank;

/// Gives the tank, free of charge, those of these devices that it lacks: a carbon dioxide feeder, an air pump and a thermostat, all
/// switched off; a water changer and a dosing unit, switched on but empty; and a supply.
void EnsureStarterRecords(ITank& tank);

}
