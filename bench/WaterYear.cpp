#include "water/ParameterFacts.h"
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
constexpr int Drifts = 30;

struct Vessel final : IVolumeSource {
    float Litres() const override { return 200; }
};

constexpr double Share = 0.01;   // of the way to the target in an hour
constexpr double TargetOf(int kind) { return 0.25 + kind * 0.01; }

constexpr ProcessFacts DriftFacts{.source = SourceKind::OxygenExchange, .feature = WaterFeature::OxygenExchange};

/// The cheapest process that still depends on the water: whatever it costs beyond its arithmetic is the body of water's.
struct Drift final : WaterProcess {
    explicit Drift(int kind) : WaterProcess(DriftFacts), kind(ParameterKind(kind)), target(TargetOf(kind)) {}
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override {
        if (!water.Features().IsOn(DriftFacts.feature)) return;
        changes.Add(DriftFacts.source, kind, (target - water.Value(kind)) * Share * step.Hours());
    }
    ParameterKind kind;
    double target;
};

struct Tank {
    Vessel vessel;
    WaterBody water{vessel, WaterType::Fresh};
    Tank() {
        for (int kind = 0; kind < Drifts; ++kind) water.AddProcess(New<Drift>(kind));
    }
};

void Year(benchmark::State& state) {
    std::vector<Tank> tanks(std::size_t(state.range(0)));
    for (auto& tank : tanks)
        for (int hour = 0; hour < 24; ++hour) tank.water.AdvanceBySpan(TimeSpanKind::HourStep);   // memory is taken on the first day
    long before = allocations;
    for (auto _ : state)
        for (auto& tank : tanks)
            for (int hour = 0; hour < Hours; ++hour) tank.water.AdvanceBySpan(TimeSpanKind::HourStep);
    state.counters["allocations"] = double(allocations - before);
}
BENCHMARK(Year)->Arg(1)->Arg(10)->Arg(100)->Iterations(1)->Unit(benchmark::kMillisecond);

void YearBesideArithmetic(benchmark::State& state) {
    Tank tank;
    double values[Drifts]{};
    MeasureBeside(
        state, "the bare arithmetic",
        [&] { for (int hour = 0; hour < Hours; ++hour) tank.water.AdvanceBySpan(TimeSpanKind::HourStep); },
        [&] {
            for (int minute = 0; minute < Hours * 60; ++minute)
                for (int kind = 0; kind < Drifts; ++kind) {
                    auto& facts = FactsOf(ParameterKind(kind));
                    values[kind] = facts.limits.Clamp(values[kind] + (TargetOf(kind) - values[kind]) * Share * (60 / 3600.0));
                    benchmark::DoNotOptimize(values[kind]);
                }
        });
}
BENCHMARK(YearBesideArithmetic)->Unit(benchmark::kMillisecond);

}
