#pragma once
#include "api/kinds/ItemFunction.h"
#include "water/inputs/AlgaeRoom.h"
#include "water/inputs/BacteriaRoom.h"
#include "water/inputs/StressLevel.h"
#include "water/inputs/TankLoad.h"
#include "water/inputs/TanninSources.h"
#include "water/inputs/TemperatureDevices.h"
#include "water/inputs/WaterFlow.h"
#include <vector>

namespace game {

/// What lives, stands and runs in the tank, as its water feels it. The tank keeps it up to date, the water's processes read it.
struct WaterInputs {
    // Living things

    FishLoad fish;
    TankLoad<PlantLoad> plants;
    TankLoad<WeightedAmount> corals;   ///< their surface, and the share of magnesium in what they build
    StressLevel fishStress, plantStress, coralStress;

    // Surfaces

    BacteriaRoom nitrifyingRoom;     ///< for ammonia and nitrite bacteria
    BacteriaRoom denitrifyingRoom;   ///< for nitrate bacteria
    TotalAlgaeRoom algaeRoom;
    TanninSources tannin;

    // Devices

    WaterFlow flow;
    /// The change a day that the media of all filters bring together, by function; never negative.
    std::array<double, ItemFunctionCount> filtration{};
    double carbonDioxideFeedRate = 0;   ///< mg/l a day
    double oxygenFeedRate = 0;          ///< mg/l a day
    std::vector<HeatingEntry> heaters;
    std::vector<CoolingEntry> coolers;
    std::vector<ThermostatEntry> thermostats;

    double Filtration(ItemFunction function) const { return filtration[std::size_t(function)]; }
    /// Ammonia and nitrite bacteria share theirs.
    const BacteriaRoom& RoomOf(ParameterKind bacteria) const {
        return bacteria == ParameterKind::NitrateBacteria ? denitrifyingRoom : nitrifyingRoom;
    }
};

}
