#include "water/life/BacteriaColony.h"
#include "water/chemistry/WaterChemistry.h"
#include "water/filters/FilterProcess.h"
#include "water/life/BacteriaFood.h"
#include "water/life/GrowthRate.h"

namespace game {

namespace {
using enum ParameterKind;

// In degrees Celsius. All bacteria die outside the first range and grow fastest inside the second.
constexpr DoubleRange Survivable{0, 49}, BestForGrowth{24, 29};
constexpr double MinTemperature = 5;     // at or below this they are inactive
constexpr double GrowthFoodPerDay = 2;   // per unit of growth, for the whole volume
constexpr double CarbonDioxidePerGrowthFood = 0.2;

constexpr std::array BacteriaInputs{Temperature, Ph, Oxygen, Salinity};
constexpr std::array AmmoniaOutputs{Ammonia, Nitrite, Oxygen, CarbonDioxide};
constexpr std::array NitriteOutputs{Nitrite, Nitrate, Oxygen, CarbonDioxide};
constexpr std::array NitrateOutputs{Nitrate, CarbonDioxide};

/// The colony size that remains after lethal temperatures.
constexpr double Survivors = 1;
}

constinit const BacteriaFacts AmmoniaBacteriaColony{
    .process = {.source = SourceKind::AmmoniaBacteria,
                .feature = WaterFeature::AmmoniaBacteria,
                .outputs = AmmoniaOutputs,
                .inputs = BacteriaInputs},
    .colony = AmmoniaBacteria,
    .food = Ammonia,
    .product = Nitrite,
    .phOptimum = 7.9,
    .phTolerance = 1.7,
    .doublingHours = 7,
    .minOxygen = 2,
    .fullOxygen = 0.8f,
    .oxygenPerFood = 0.1,
    .growthFood = 0.01,   // fish suffer from 0.04 on
    .fullGrowthFood = 0.05,
};
constinit const BacteriaFacts NitriteBacteriaColony{
    .process = {.source = SourceKind::NitriteBacteria,
                .feature = WaterFeature::NitriteBacteria,
                .outputs = NitriteOutputs,
                .inputs = BacteriaInputs},
    .colony = NitriteBacteria,
    .food = Nitrite,
    .product = Nitrate,
    .phOptimum = 7.4,
    .phTolerance = 1.4,
    .doublingHours = 13,
    .minOxygen = 2,
    .fullOxygen = 0.8f,
    .oxygenPerFood = 0.1,
    .growthFood = 0.1,
    .fullGrowthFood = 0.2,
};
/// Nitrate bacteria need no oxygen, and their product leaves the water as nitrogen gas.
constinit const BacteriaFacts NitrateBacteriaColony{
    .process = {.source = SourceKind::NitrateBacteria,
                .feature = WaterFeature::NitrateBacteria,
                .outputs = NitrateOutputs,
                .inputs = BacteriaInputs},
    .colony = NitrateBacteria,
    .food = Nitrate,
    .phOptimum = 8.25,
    .phTolerance = 2,
    .doublingHours = 13,
    .growthFood = 3,
    .fullGrowthFood = 5,
    .appetite = NitrateRemovalStrength,
};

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
    status_ = LimitingCondition(water);
    if (status_ != ColonyStatus::Feeding) return;

    auto consumption = Consume(water, step.seconds);
    auto eaten = consumption.Eaten();
    status_ = consumption.Status();
    if (auto growth = std::min(consumption.growth, Room(water).Capacity() - Size(water)); growth != 0)
        changes.Add(source, bacteria_.colony, growth);
    changes.Add(source, bacteria_.food, -eaten);
    if (bacteria_.product != None) changes.Add(source, bacteria_.product, eaten);
    if (bacteria_.oxygenPerFood > 0) changes.Add(source, Oxygen, -eaten * bacteria_.oxygenPerFood);
    if (consumption.growthFood > 0) changes.Add(source, CarbonDioxide, -consumption.growthFood * CarbonDioxidePerGrowthFood);
}

void BacteriaColony::Refresh(WaterBody& water) {
    if (!water.Features().IsOn(Facts().feature)) {
        status_ = ColonyStatus::Idle;
        return;
    }
    auto capacity = Room(water).Capacity();
    if (Size(water) > capacity) water.Parameter(bacteria_.colony).SetValue(capacity);
    status_ = LimitingCondition(water);
    if (status_ == ColonyStatus::Feeding && water.Litres() > 0) status_ = Consume(water, 1).Status();
}

double BacteriaColony::OxygenDemand(const WaterBody& water) const {
    return BacteriaFood::Upkeep(water, bacteria_.colony) * bacteria_.oxygenPerFood;
}

ColonyStatus BacteriaColony::LimitingCondition(const WaterBody& water) const {
    if (water.Value(Oxygen) < bacteria_.minOxygen) return ColonyStatus::Oxygen;
    if (std::abs(water.Value(Ph) - bacteria_.phOptimum) >= bacteria_.phTolerance) return ColonyStatus::Ph;
    auto temperature = water.Value(Temperature);
    if (temperature <= MinTemperature || temperature > Survivable.maximum) return ColonyStatus::Temperature;
    if (water.Value(bacteria_.food) <= 0) return ColonyStatus::Food;
    return ColonyStatus::Feeding;
}

/// Upkeep is served first. Growth is limited by the remaining food, the carbon dioxide, and the oxygen above the colony's minimum.
BacteriaColony::Consumption BacteriaColony::Consume(const WaterBody& water, std::uint32_t seconds) const {
    auto days = double(seconds) / WaterBody::SecondsPerDay;
    auto food = water.Value(bacteria_.food);
    Consumption consumption;
    consumption.upkeep = std::min(food, BacteriaFood::Upkeep(water, bacteria_.colony) * days);
    if (bacteria_.appetite) consumption.upkeep *= bacteria_.appetite(water);
    consumption.growth = Growth(water, seconds);
    consumption.growthFood = GrowthFoodPerDay * days * consumption.growth / water.Litres();

    consumption.ShrinkGrowth(consumption.growthFood, food - consumption.upkeep);
    consumption.ShrinkGrowth(consumption.growthFood * CarbonDioxidePerGrowthFood, water.Value(CarbonDioxide));
    if (bacteria_.oxygenPerFood > 0) {
        auto oxygen = water.Value(Oxygen) - bacteria_.minOxygen;
        consumption.upkeep = std::min(consumption.upkeep, oxygen / bacteria_.oxygenPerFood);
        consumption.ShrinkGrowth(consumption.growthFood, oxygen / bacteria_.oxygenPerFood - consumption.upkeep);
    }
    return consumption;
}

ColonyStatus BacteriaColony::Consumption::Status() const {
    return growth > 0 ? ColonyStatus::Growing : Eaten() > 0 ? ColonyStatus::Feeding : ColonyStatus::Idle;
}

void BacteriaColony::Consumption::ShrinkGrowth(double need, double left) {
    if (need <= left) return;
    auto share = std::max(left, 0.0) / need;
    growth *= share;
    growthFood *= share;
}

/// Returns the growth of the colony before it is limited by what it consumes.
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
    if (temperature < BestForGrowth.minimum) rate *= (temperature - MinTemperature) / (BestForGrowth.minimum - MinTemperature);
    if (temperature > BestForGrowth.maximum) rate *= (Survivable.maximum - temperature) / (Survivable.maximum - BestForGrowth.maximum);

    auto active = std::max(1.0, size * Room(water).ActiveShare());
    auto growth = (std::pow(1 + rate, seconds) - 1) * active;
    if (food < 1) growth *= food * food;
    return std::min(growth, left);
}

}
