/*
 * Times a year in the life of a fully stocked salt water tank of 200 litres, with nothing to
 * compare it to. StockedTank sets the loads and the room for life as fixed inputs, then adds the
 * processes that change the water in each step. The inputs stay as they are set here, so the water
 * changes by its processes alone.
 */
#include "water/WaterBody.h"
#include "water/filters/FilterProcess.h"
#include "water/life/AlgaeProcess.h"
#include "water/life/BacteriaColony.h"
#include "water/life/CalcificationProcess.h"
#include "water/life/GrowthProcess.h"
#include "water/life/MetabolismProcess.h"
#include <benchmark/benchmark.h>

using namespace game;

namespace {

struct Vessel final : IVolumeSource {
    float Litres() const override { return 200; }
};

constexpr ProcessFacts AirFacts{SourceKind::OxygenExchange};

/// An open window: without it everything in the tank would suffocate.
struct Air final : WaterProcess {
    Air() : WaterProcess(AirFacts) {}
    void Step(WaterBody&, const WaterStep&, ChangeList& changes) override {
        // Set, not added: each step puts both gases back to these levels, however much the other
        // processes used or gave off.
        changes.Add(AirFacts.source, ParameterKind::Oxygen, 5, ChangeMode::Set);
        changes.Add(AirFacts.source, ParameterKind::CarbonDioxide, 1, ChangeMode::Set);
    }
};

/// Fish, plants, corals and filters, with all that lives by itself: the dearest water there is.
struct StockedTank {
    // Declared before the water, which is given it on construction.
    Vessel vessel;
    WaterBody water{vessel, WaterType::Salt};

    StockedTank() {
        auto& inputs = water.Inputs();
        for (int i = 0; i < 12; ++i) inputs.fish = inputs.fish + FishLoad::Of(6, 0.5, 0.2);
        for (int i = 0; i < 12; ++i) inputs.plants.SetDecorations(inputs.plants.Decorations() + PlantLoad::Of(5));
        inputs.corals.SetDecorations(WeightedAmount(20, 0.01));
        inputs.nitrifyingRoom.Set(SourceGroup::Ground, 2000);
        inputs.denitrifyingRoom.Set(SourceGroup::Ground, 2000);
        inputs.algaeRoom.Set(AlgaeRoomSource::Glass, AlgaeRoom({.glass = 900, .water = 4000, .hardscape = 500, .plant = 300}));
        // Every kind of filtration gets the amount 1, for the filter processes that are added
        // below.
        for (auto& amount : inputs.filtration) amount = 1;
        water.SetLightPerLitre(40);

        for (auto* bacteria : {&AmmoniaBacteriaColony, &NitriteBacteriaColony, &NitrateBacteriaColony})
            water.AddProcess(New<BacteriaColony>(*bacteria));
        for (auto& algae : AlgaeKinds) water.AddProcess(New<AlgaeProcess>(algae.kind));
        for (auto* filter : {&MechanicalFilter, &ChemicalFilter, &Skimmer}) water.AddProcess(New<FilterProcess>(*filter));
        water.AddProcess(New<GrowthProcess>());
        water.AddProcess(New<CalcificationProcess>());
        water.AddProcess(New<MetabolismProcess>());
        water.AddProcess(New<Air>());
    }
};

/// Aim: a second.
void YearOfAStockedTank(benchmark::State& state) {
    // Each round builds a new tank, so that no year starts with the water the last one left.
    // Building it is timed too, but is small beside the 8760 steps.
    for (auto _ : state) {
        StockedTank tank;
        for (int hour = 0; hour < 365 * 24; ++hour) tank.water.AdvanceBySpan(TimeSpanKind::HourStep);
    }
}
BENCHMARK(YearOfAStockedTank)->Unit(benchmark::kMillisecond);

}
