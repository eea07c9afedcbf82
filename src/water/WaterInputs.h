#pragma once
#include "api/ItemFunction.h"
#include "water/BacteriaRoom.h"
#include "water/Loads.h"
#include "water/TanninSources.h"
#include "water/TemperatureDevices.h"
#include "water/WaterFlow.h"
#include "water/WeightedAmount.h"
#include <vector>

namespace game {

/// What lives, stands and runs in the tank, as its water feels it. The tank tells the water body, processes read it.
struct WaterInputs {
    // Living things

    FishLoad fish;
    PlantLoad decorationPlants, dressingPlants;
    PlantLoad plants;   ///< both together
    WeightedAmount decorationCorals, dressingCorals;   ///< their surface, and the share of magnesium in what they build
    WeightedAmount corals;                             ///< both together

    /// 0 is well, 1 worst.
    double fishStress = 0;
    double plantStress = 0;
    double coralStress = 0;

    // Surfaces and movement

    BacteriaRoom nitrifyingRoom;     ///< for ammonia and nitrite bacteria
    BacteriaRoom denitrifyingRoom;   ///< for nitrate bacteria
    TanninSources tannin;
    WaterFlow flow;

    // Devices

    /// The change a day that the media of all filters together bring, by function; always positive.
    std::array<double, ItemFunctionCount> filtration{};
    double carbonDioxideFeedRate = 0;   ///< mg/l a day
    double oxygenFeedRate = 0;          ///< mg/l a day
    std::vector<HeatingEntry> heaters;
    std::vector<CoolingEntry> coolers;
    std::vector<ThermostatEntry> thermostats;
};

}
