#include "water/StandingProcesses.h"
#include "water/filters/FilterProcess.h"
#include "water/life/CalcificationProcess.h"
#include "water/life/GrowthProcess.h"
#include "water/life/MetabolismProcess.h"
#include "water/standing/Equilibria.h"
#include "water/standing/Supplies.h"
#include "water/standing/TemperatureControl.h"

namespace game {

namespace {
// Processes of equal priority run in this order.
// clang-format off
constexpr const StandingFacts* Equilibria[]{
    &WasteConversionProcess, &PhEquilibrium, &CarbonDioxideEquilibrium, &OxygenExchange,
    &CarbonDioxideExchange, &TemperatureExchange, &AmmoniaExchange, &ChlorineExchange,
};
constexpr const StandingFacts* Life[]{&MetabolismProcess, &GrowthProcess, &CalcificationProcess};
constexpr const StandingFacts* Devices[]{
    &HeatingProcess, &ThermostatProcess, &CoolingProcess, &CarbonDioxideFeedProcess, &OxygenFeedProcess,
};
// clang-format on
constexpr const FilterFacts* Filters[]{&MechanicalFilter, &ChemicalFilter, &Skimmer};

template <class Process, class... A> Ref<Process> Start(WaterBody& water, const A&... facts) {
    auto process = New<Process>(facts...);
    water.AddProcess(process);
    return process;
}
}

StandingProcesses::StandingProcesses(WaterBody& water) {
    for (auto* equilibrium : Equilibria) Start<StandingProcess>(water, *equilibrium);
    ammoniaBacteria_ = Start<BacteriaColony>(water, AmmoniaBacteriaColony);
    nitriteBacteria_ = Start<BacteriaColony>(water, NitriteBacteriaColony);
    nitrateBacteria_ = Start<BacteriaColony>(water, NitrateBacteriaColony);
    Start<StandingProcess>(water, TanninBalance);
    for (auto& algae : AlgaeKinds) algae_[std::size_t(algae.kind)] = Start<AlgaeProcess>(water, algae.kind);
    for (auto* life : Life) Start<StandingProcess>(water, *life);
    for (auto* filter : Filters) Start<FilterProcess>(water, *filter);
    for (auto* device : Devices) Start<StandingProcess>(water, *device);
}

}
