#include "water/treatments/WaterChange.h"

namespace game {

namespace {
constexpr std::array Outputs = [] {
    using enum ParameterKind;
    // clang-format off
    return std::array{
        CarbonateHardness, GeneralHardness, Oxygen, CarbonDioxide, Salinity, Ph, Ammonia, Waste, Nitrite, Nitrate, Calcium, Magnesium,
        Temperature, Chlorine, Chloramine, Tannin, WaterAlgae,
    };
    // clang-format on
}();
}

constinit const ProcessFacts WaterChange::ProcessKind{
    .source = SourceKind::WaterChange,
    .feature = WaterFeature::WaterChange,
    .outputs = Outputs,
};

WaterChange::WaterChange(WaterRecipe recipe, const WaterPortion& portion, const ProcessPeriod& period, IProcessMonitor* monitor)
    : TimedProcess(ProcessKind, period, monitor), recipe_(recipe), portion_(portion) {}

void WaterChange::BuildChanges(WaterBody& water, const WaterStep&, ChangeList& changes) {
    auto litres = water.Litres();
    if (!IsPeriodStart() || !(litres > 0)) return;
    auto fresh = recipe_(water, portion_);
    auto share = std::min(portion_.litres, litres) / litres;
    for (auto& part : NewWater::Parts) changes.Add(Facts().source, part.kind, (fresh.*part.value - water.Value(part.kind)) * share);
}

Ref<WaterChange> StartWaterChange(WaterBody& water, WaterRecipe recipe, const WaterPortion& portion, double hours, double elapsedHours,
                                  IProcessMonitor* monitor) {
    if (!recipe || !(portion.litres > 0) || !std::isfinite(portion.targetSalinity) || !(hours >= 0)) return {};
    ProcessPeriod period;
    if (hours > 0) {
        auto seconds = std::max(ProcessPeriod::SecondsOf(hours), 1);
        auto elapsed = std::clamp(ProcessPeriod::ElapsedSecondsOf(elapsedHours), 0, seconds - 1);
        period = {.seconds = seconds, .repeats = true, .elapsedSeconds = elapsed};
    }
    auto process = New<WaterChange>(recipe, portion, period, monitor);
    water.AddProcess(process);
    return process;
}

}
