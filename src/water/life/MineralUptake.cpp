#include "water/life/MineralUptake.h"
#include "water/parameters/ParameterFacts.h"

namespace game {

MineralUptake MineralUptake::Of(double surface, double magnesiumShare, const WaterCoefficients& rates) {
    constexpr double MagnesiumWeight = 24.31, CalciteWeight = 100.0869;
    constexpr double MagnesiumPerCalcium = 0.60775;   // the ratio of their atomic weights
    auto minerals = surface * rates.calciumUptakeRate;
    auto calcium = std::max(0.0, 1 - magnesiumShare * CalciteWeight / MagnesiumWeight) * minerals;
    return {surface * rates.carbonateUptakeRate, calcium, (minerals - calcium) * MagnesiumPerCalcium};
}

double MineralSufficiency(const WaterBody& water) {
    using enum ParameterKind;
    double product = 1;
    for (auto kind : {Magnesium, Calcium, Ph, CarbonateHardness})
        product *= std::min(1.0, water.Value(kind) / FactsOf(kind).preferred[WaterPreset::SaltWater].maximum);
    return product < 1 ? std::pow(product, 1.6) : 1;
}

}
