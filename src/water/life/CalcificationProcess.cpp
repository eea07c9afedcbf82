#include "water/life/CalcificationProcess.h"
#include "water/chemistry/Hardness.h"

namespace game {

namespace {
using enum ParameterKind;
constexpr std::array CalcificationOutputs{Magnesium, Calcium, CarbonateHardness, Salinity};
constexpr std::array CalcificationInputs{Ph};

void Calcify(const WaterBody& water, const WaterStep& step, SourceKind source, ChangeList& changes) {
    auto litres = water.Litres();
    if (step.seconds == 0 || !(litres > 0)) return;
    if (!water.Inputs().corals.Total().IsNonZero()) {
        changes.Add(source, ParameterKind::MineralSufficiency, 1, ChangeMode::Set);
        return;
    }
    auto uptake = HourlyCalcification(water);
    auto sufficiency = game::MineralSufficiency(water);
    auto scale = sufficiency * step.hours / litres;
    changes.Add(source, Magnesium, -uptake.magnesium * scale);
    changes.Add(source, Calcium, -uptake.calcium * scale);
    changes.Add(source, CarbonateHardness, -uptake.carbonate * scale);
    changes.Add(source, Salinity, -Hardness::Minerals{uptake.calcium, uptake.magnesium}.Salinity() * scale);
    changes.Add(source, ParameterKind::MineralSufficiency, sufficiency, ChangeMode::Set);
}
}

constinit const StandingFacts CalcificationProcess{
    .process = {.source = SourceKind::Calcification,
                .feature = WaterFeature::Calcification,
                .outputs = CalcificationOutputs,
                .inputs = CalcificationInputs},
    .step = Calcify,
    .priority = -10,
    .runsOnLiveTicks = false,
};

MineralUptake HourlyCalcification(const WaterBody& water) {
    auto& corals = water.Inputs().corals.Total();
    return MineralUptake::Of(corals.Amount(), corals.Value(), water.Coefficients());
}

}
