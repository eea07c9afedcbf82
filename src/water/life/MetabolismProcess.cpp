#include "water/life/MetabolismProcess.h"

namespace game {

namespace {
using enum ParameterKind;
constexpr std::array MetabolismOutputs{Oxygen, CarbonDioxide, Waste, Ammonia};

void Breathe(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) {
    auto litres = water.Litres();
    if (!(litres > 0)) return;
    auto rates = HourlyMetabolism(water);
    auto scale = step.hours / litres;
    changes.Add(source, Oxygen, -rates.oxygenTaken * scale);
    changes.Add(source, CarbonDioxide, rates.carbonDioxide * scale);
    changes.Add(source, Waste, rates.waste * scale);
    changes.Add(source, Ammonia, rates.ammonia * scale);
}
}

constinit const StandingFacts MetabolismProcess{
    .process = {.source = SourceKind::Metabolism, .feature = WaterFeature::Metabolism, .outputs = MetabolismOutputs},
    .step = Breathe,
    .priority = 10,
};

MetabolismRates HourlyMetabolism(const WaterBody& water) {
    auto& rates = water.Coefficients();
    auto& fish = water.Inputs().fish;
    auto oxygen = fish.breath * rates.fishOxygenRate;
    return {
        .oxygenTaken = oxygen,
        .carbonDioxide = oxygen * rates.fishCarbonDioxideRatio,
        .waste = fish.waste * rates.fishWasteRate,
        .ammonia = fish.waste * rates.fishAmmoniaRate,
    };
}

}
