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

/// The tank's inhabitants, surfaces and devices. The tank keeps them up to date; the water's processes read them.
struct WaterInputs {
    // Living things

    FishLoad fish;
    TankLoad<PlantLoad> plants;
    TankLoad<WeightedAmount> corals;   ///< their surface, and the fraction of magnesium in their skeletons
    StressLevel fishStress, plantStress, coralStress;

    // Surfaces

    BacteriaRoom nitrifyingRoom;     ///< for ammonia and nitrite bacteria
    BacteriaRoom denitrifyingRoom;   ///< for nitrate bacteria
    TotalAlgaeRoom algaeRoom;
    TanninSources tannin;

    // Devices

    WaterFlow flow;
    /// The combined change per day of all filter media, indexed by function; never negative.
    std::array<double, ItemFunctionCount> filtration{};
    double carbonDioxideFeedRate = 0;   ///< mg/l a day
    double oxygenFeedRate = 0;          ///< mg/l a day
    std::vector<HeatingEntry> heaters;
    std::vector<CoolingEntry> coolers;
    std::vector<ThermostatEntry> thermostats;

    double Filtration(ItemFunction function) const { return filtration[std::size_t(function)]; }
    /// Returns the room of a colony. Ammonia and nitrite bacteria share one.
    const BacteriaRoom& RoomOf(ParameterKind bacteria) const {
        return bacteria == ParameterKind::NitrateBacteria ? denitrifyingRoom : nitrifyingRoom;
    }
};

}
