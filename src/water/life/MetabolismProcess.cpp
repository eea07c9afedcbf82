#include "water/life/MetabolismProcess.h"

namespace game {

namespace {
using enum ParameterKind;
constexpr std::array Outputs{Oxygen, CarbonDioxide, Waste, Ammonia};
}

constinit const ProcessFacts MetabolismProcess::ProcessKind{SourceKind::Metabolism, WaterFeature::Metabolism, Outputs};

MetabolismProcess::Rates MetabolismProcess::HourlyRates(const WaterBody& water) {
    auto& rates = water.Coefficients();
    auto& fish = water.Inputs().fish;
    auto oxygen = fish.breath * rates.fishOxygenRate;
    return {oxygen, oxygen * rates.fishCarbonDioxideRatio, fish.waste * rates.fishWasteRate, fish.waste * rates.fishAmmoniaRate};
}

void MetabolismProcess::Step(WaterBody& water, const WaterStep& step, ChangeList& changes) {
    auto litres = water.Litres();
    if (!water.Features().IsOn(ProcessKind.feature) || !(litres > 0)) return;
    auto rates = HourlyRates(water);
    auto scale = step.hours / litres;
    changes.Add(SourceKind::Metabolism, Oxygen, -rates.oxygenTaken * scale);
    changes.Add(SourceKind::Metabolism, CarbonDioxide, rates.carbonDioxide * scale);
    changes.Add(SourceKind::Metabolism, Waste, rates.waste * scale);
    changes.Add(SourceKind::Metabolism, Ammonia, rates.ammonia * scale);
}

}
