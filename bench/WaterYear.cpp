#include "water/VesselShape.h"
#include "water/WaterBody.h"
#include "Ratio.h"
#include <cstdlib>
#include <new>

using namespace game;

static long allocations = 0;
[[gnu::noinline]] void* operator new(std::size_t size) {
    ++allocations;
    if (auto* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

constexpr int Hours = 365 * 24;

/// Fish, plants, corals, algae and filters, so that no process has an easy time.
struct Tank {
    VesselShape vessel = VesselShape::Box(100, 40, 50);
    WaterBody water{vessel, WaterType::Salt};

    Tank() {
        auto& inputs = water.Inputs();
        for (int i = 0; i < 12; ++i) inputs.fish = inputs.fish + FishLoad::Of(6, 0.5, 0.2);
        for (int i = 0; i < 12; ++i) inputs.plants.SetDecorations(inputs.plants.Decorations() + PlantLoad::Of(5));
        inputs.corals.SetDecorations(WeightedAmount(20, 0.01));
        inputs.nitrifyingRoom.Set(SourceGroup::Ground, 2000);
        inputs.denitrifyingRoom.Set(SourceGroup::Ground, 2000);
        inputs.algaeRoom.Set(AlgaeRoomSource::Glass, AlgaeRoom({.glass = 900, .water = 4000, .hardscape = 500, .plant = 300}));
        inputs.tannin.amounts[0] = 100;
        inputs.filtration.fill(1);
        inputs.thermostats = {{.target = 25, .heat = 10, .cool = 10}};
        inputs.carbonDioxideFeedRate = 1;
        inputs.oxygenFeedRate = 1;
        water.SetFlow({.waterFilters = {0.5}});
        water.SetLightPerLitre(40);
        water.StartStandingProcesses();
        Pass(24);   // memory is taken on the first day
    }
    void Pass(int hours) {
        for (; hours > 0; --hours) water.AdvanceBySpan(TimeSpanKind::HourStep);
    }
};

/// Hour by hour; ten tanks cost ten times one.
void Year(benchmark::State& state) {
    std::vector<Tank> tanks(std::size_t(state.range(0)));
    long before = allocations;
    for (auto _ : state)
        for (auto& tank : tanks) tank.Pass(Hours);
    state.counters["allocations"] = double(allocations - before);
}
BENCHMARK(Year)->Arg(1)->Arg(10)->Iterations(1)->Unit(benchmark::kMillisecond);

/// The same formulas, each result put where it belongs at once, and nothing else.
void YearBesideFormulas(benchmark::State& state) {
    Tank tank, bare;
    ChangeList changes;
    MeasureBeside(
        state, "its bare formulas",
        [&] { tank.Pass(Hours); },
        [&] {
            for (int minute = 0; minute < Hours * 60; ++minute)
                for (auto& process : bare.water.Processes()) {
                    changes.Clear();
                    process->Step(bare.water, {60}, changes);
                    for (auto& change : changes.Items()) bare.water.Parameter(change.kind).Apply(change.amount, change.mode);
                }
        });
}
BENCHMARK(YearBesideFormulas)->Unit(benchmark::kMillisecond);

}
