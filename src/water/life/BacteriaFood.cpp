#include "water/life/BacteriaFood.h"
#include <algorithm>
#include <cmath>

namespace game::BacteriaFood {

namespace {
constexpr double PerDay = 1;   // food per unit of the colony, for the whole volume
/// Returns the factor by which abundant food raises consumption.
double UptakeFactor(double food) { return food > 0 ? std::pow(food + 1, 0.15) : 1; }

ParameterKind FoodOf(ParameterKind bacteria) {
    switch (bacteria) {
        case ParameterKind::AmmoniaBacteria: return ParameterKind::Ammonia;
        case ParameterKind::NitriteBacteria: return ParameterKind::Nitrite;
        default: return ParameterKind::Nitrate;
    }
}
}

double Upkeep(const WaterBody& water, ParameterKind bacteria) {
    auto litres = water.Litres();
    if (!(litres > 0)) return 0;
    auto active = water.Inputs().RoomOf(bacteria).ActiveShare() * water.Value(bacteria);
    return UptakeFactor(water.Value(FoodOf(bacteria))) * PerDay * std::max(1.0, active) / litres;
}

double AmmoniaSurplus(const WaterBody& water) {
    auto& rates = water.Coefficients();
    auto& inputs = water.Inputs();
    auto decayed = rates.wasteAmmoniaYield * rates.wasteDecayRate * water.Value(ParameterKind::Waste);
    auto excreted = water.PerLitrePerDay(inputs.fish.waste * rates.fishAmmoniaRate);
    auto eaten = water.PerLitrePerDay(inputs.plants.Total().ammonia * rates.plantAmmoniaRate);
    return std::max(decayed + excreted - eaten - inputs.Filtration(ItemFunction::AmmoniaRemoval), 0.0);
}

double NitrateSurplus(const WaterBody& water, double nitratePerAmmonia) {
    auto& inputs = water.Inputs();
    auto eaten = water.PerLitrePerDay(inputs.plants.Total().nitrate * water.Coefficients().plantNitrateRate);
    return std::max(AmmoniaSurplus(water) * nitratePerAmmonia - eaten - inputs.Filtration(ItemFunction::NitrateRemoval), 0.0);
}

double NeededSize(const WaterBody& water, ParameterKind bacteria) {
    auto upkeep = Upkeep(water, bacteria);
    return AmmoniaSurplus(water) * water.Value(bacteria) / (upkeep != 0 ? upkeep : 0.00001);
}

}
