#include "water/life/BacteriaColony.h"
#include "water/chemistry/WaterChemistry.h"
#include "water/filters/FilterProcess.h"
#include "water/life/BacteriaFood.h"
#include "water/life/GrowthRate.h"

namespace game {

namespace {
using enum ParameterKind;

// In degrees Celsius. All bacteria die outside the outer two, and grow best between the inner two.
constexpr DoubleRange Survivable{0, 49}, BestForGrowth{24, 29};
constexpr double LeastTemperature = 5;   // below it they rest
constexpr double GrowthFoodPerDay = 2;   // what a newly grown unit of the colony takes from all of the water
constexpr double CarbonDioxidePerGrowthFood = 0.2;

constexpr std::array Inputs{Temperature, Ph, Oxygen, Salinity};
constexpr std::array AmmoniaOutputs{Ammonia, Nitrite, Oxygen, CarbonDioxide};
constexpr std::array NitriteOutputs{Nitrite, Nitrate, Oxygen, CarbonDioxide};
constexpr std::array NitrateOutputs{Nitrate, CarbonDioxide};

/// They die back to the few that always survive.
constexpr double Survivors = 1;
}

constinit const BacteriaFacts AmmoniaBacteriaColony{
    .process = {SourceKind::AmmoniaBacteria, WaterFeature::AmmoniaBacteria, AmmoniaOutputs, Inputs},
    .colony = AmmoniaBacteria,
    .food = Ammonia,
    .product = Nitrite,
    .phOptimum = 7.9,
    .phTolerance = 1.7,
    .doublingHours = 7,
    .leastOxygen = 2,
    .fullOxygen = 0.8f,
    .oxygenPerFood = 0.1,
    .growthFood = 1,
    .fullGrowthFood = 2};
constinit const BacteriaFacts NitriteBacteriaColony{
    .process = {SourceKind::NitriteBacteria, WaterFeature::NitriteBacteria, NitriteOutputs, Inputs},
    .colony = NitriteBacteria,
    .food = Nitrite,
    .product = Nitrate,
    .phOptimum = 7.4,
    .phTolerance = 1.4,
    .doublingHours = 13,
    .leastOxygen = 2,
    .fullOxygen = 0.8f,
    .oxygenPerFood = 0.1,
    .growthFood = 1,
    .fullGrowthFood = 2};
/// They live without oxygen, deep in the ground and in porous stone, and give off nitrogen.
constinit const BacteriaFacts NitrateBacteriaColony{
    .process = {SourceKind::NitrateBacteria, WaterFeature::NitrateBacteria, NitrateOutputs, Inputs},
    .colony = NitrateBacteria,
    .food = Nitrate,
    .phOptimum = 8.25,
    .phTolerance = 2,
    .doublingHours = 13,
    .growthFood = 3,
    .fullGrowthFood = 5,
    .appetite = NitrateRemovalStrength};

BacteriaColony::BacteriaColony(const BacteriaFacts& facts)
    : WaterProcess(facts.process), bacteria_(facts), growthPerSecond_(GrowthPerSecond(2, facts.doublingHours)) {}

void BacteriaColony::Step(WaterBody& water, const WaterStep& step, ChangeList& changes) {
    if (step.isLiveTick) return;
    if (!water.Features().IsOn(Facts().feature)) {
        status_ = ColonyStatus::Idle;
        return;
    }
    if (step.seconds == 0 || !(water.Litres() > 0)) return;

    auto source = Facts().source;
    if (!Survivable.Contains(water.Value(Temperature))) {
        status_ = ColonyStatus::Temperature;
        changes.Add(source, bacteria_.colony, Survivors, ChangeMode::Set);
        return;
    }
    status_ = Hindrance(water);
    if (status_ != ColonyStatus::Feeding) return;

    auto meal = Eat(water, step.seconds);
    auto eaten = meal.Eaten();
    status_ = meal.Status();
    if (auto growth = std::min(meal.growth, Room(water).Capacity() - Size(water)); growth != 0)
        changes.Add(source, bacteria_.colony, growth);
    changes.Add(source, bacteria_.food, -eaten);
    if (bacteria_.product != None) changes.Add(source, bacteria_.product, eaten);
    if (bacteria_.oxygenPerFood > 0) changes.Add(source, Oxygen, -eaten * bacteria_.oxygenPerFood);
    if (meal.growthFood > 0) changes.Add(source, CarbonDioxide, -meal.growthFood * CarbonDioxidePerGrowthFood);
}

void BacteriaColony::Refresh(WaterBody& water) {
    if (!water.Features().IsOn(Facts().feature)) {
        status_ = ColonyStatus::Idle;
        return;
    }
    auto capacity = Room(water).Capacity();
    if (Size(water) > capacity) water.Parameter(bacteria_.colony).SetValue(capacity);
    status_ = Hindrance(water);
    if (status_ == ColonyStatus::Feeding && water.Litres() > 0) status_ = Eat(water, 1).Status();
}

double BacteriaColony::OxygenDemand(const WaterBody& water) const {
    return BacteriaFood::Upkeep(water, bacteria_.colony) * bacteria_.oxygenPerFood;
}

ColonyStatus BacteriaColony::Hindrance(const WaterBody& water) const {
    if (water.Value(Oxygen) < bacteria_.leastOxygen) return ColonyStatus::Oxygen;
    if (std::abs(water.Value(Ph) - bacteria_.phOptimum) >= bacteria_.phTolerance) return ColonyStatus::Ph;
    auto temperature = water.Value(Temperature);
    if (temperature <= LeastTemperature || temperature > Survivable.maximum) return ColonyStatus::Temperature;
    if (water.Value(bacteria_.food) <= 0) return ColonyStatus::Food;
    return ColonyStatus::Feeding;
}

/// Growth gets what upkeep leaves: of the food, of carbon dioxide, and of the oxygen above the least that they need.
BacteriaColony::Meal BacteriaColony::Eat(const WaterBody& water, std::uint32_t seconds) const {
    auto days = double(seconds) / WaterBody::SecondsPerDay;
    auto food = water.Value(bacteria_.food);
    Meal meal;
    meal.upkeep = std::min(food, BacteriaFood::Upkeep(water, bacteria_.colony) * days);
    if (bacteria_.appetite) meal.upkeep *= bacteria_.appetite(water);
    meal.growth = Growth(water, seconds);
    meal.growthFood = GrowthFoodPerDay * days * meal.growth / water.Litres();

    meal.ShrinkGrowth(meal.growthFood, food - meal.upkeep);
    meal.ShrinkGrowth(meal.growthFood * CarbonDioxidePerGrowthFood, water.Value(CarbonDioxide));
    if (bacteria_.oxygenPerFood > 0) {
        auto oxygen = water.Value(Oxygen) - bacteria_.leastOxygen;
        meal.upkeep = std::min(meal.upkeep, oxygen / bacteria_.oxygenPerFood);
        meal.ShrinkGrowth(meal.growthFood, oxygen / bacteria_.oxygenPerFood - meal.upkeep);
    }
    return meal;
}

ColonyStatus BacteriaColony::Meal::Status() const {
    return growth > 0 ? ColonyStatus::Growing : Eaten() > 0 ? ColonyStatus::Feeding : ColonyStatus::Idle;
}

void BacteriaColony::Meal::ShrinkGrowth(double need, double left) {
    if (need <= left) return;
    auto share = std::max(left, 0.0) / need;
    growth *= share;
    growthFood *= share;
}

/// By how much the colony would grow if nothing ran out.
double BacteriaColony::Growth(const WaterBody& water, std::uint32_t seconds) const {
    auto size = Size(water), left = Room(water).Capacity() - size;
    auto food = (water.Value(bacteria_.food) - bacteria_.growthFood) / (bacteria_.fullGrowthFood - bacteria_.growthFood);
    if (left <= 0 || food <= 0) return 0;

    auto temperature = water.Value(Temperature);
    auto rate = growthPerSecond_ * (1 - std::abs(water.Value(Ph) - bacteria_.phOptimum) / bacteria_.phTolerance);
    if (bacteria_.fullOxygen > 0) {
        auto full = bacteria_.fullOxygen * WaterChemistry::OxygenSaturation(temperature, water.Value(Salinity));
        rate *= std::min(1.0, water.Value(Oxygen) / full);
    }
    if (temperature < BestForGrowth.minimum) rate *= (temperature - LeastTemperature) / (BestForGrowth.minimum - LeastTemperature);
    if (temperature > BestForGrowth.maximum) rate *= (Survivable.maximum - temperature) / (Survivable.maximum - BestForGrowth.maximum);

    auto active = std::max(1.0, size * Room(water).ActiveShare());
    auto growth = (std::pow(1 + rate, seconds) - 1) * active;
    if (food < 1) growth *= food * food;
    return std::min(growth, left);
}

}
