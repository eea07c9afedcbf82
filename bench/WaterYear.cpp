/*
 * Measures how fast bodies of water advance. One benchmark moves a number of equal tanks on by an
 * hour per iteration and reports allocations and the time per tank. The other runs a dosed tank
 * for whole years beside BareWater, which does the arithmetic minute by minute, and then checks
 * that both have arrived at the same values.
 */
#include "Allocations.h"
#include "BareWater.h"
#include "Ratio.h"
#include "water/VesselShape.h"

using namespace game;

namespace {

constexpr int HoursPerYear = 365 * 24;

/// A tank with fish, plants, corals, algae and filters, so that every process has work to do.
struct Tank {
    // Declared before water, whose initialiser uses it.
    VesselShape vessel = VesselShape::Box(100, 40, 50);
    WaterBody water{vessel, WaterType::Salt};

    // Sets all inputs, the flow and the light before the standing processes start, so the first
    // day already runs under the full load.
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
        Pass(24);   // buffers are allocated during the first day
    }
    void Pass(int hours) {
        for (; hours > 0; --hours) water.AdvanceBySpan(TimeSpanKind::HourStep);
    }
};

/// Advances all tanks hour by hour, as the game does. The cost per tank should not depend on their number.
void HourOfTanks(benchmark::State& state) {
    std::vector<std::unique_ptr<Tank>> tanks;
    // Each tank is held by pointer and keeps its address when the vector grows.
    for (auto left = state.range(0); left > 0; --left) tanks.push_back(std::make_unique<Tank>());
    // Read after the tanks are built, so the counter holds only what the measured hours allocate,
    // summed over all iterations.
    long before = allocations;
    for (auto _ : state)
        for (auto& tank : tanks) tank->Pass(1);
    state.counters["allocations"] = double(allocations - before);
    // The inverted rate is time divided by tank hours. If 1,000 iterations with 10 tanks take 0.05
    // seconds, that is 10,000 tank hours of 5 microseconds each.
    state.counters["a tank"] =
        benchmark::Counter(double(state.iterations() * state.range(0)), benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
}
BENCHMARK(HourOfTanks)->Arg(1)->Arg(10)->Arg(100)->Unit(benchmark::kMicrosecond);

/// Compares thirty processes with the bare arithmetic. Algae are off, because their formulas would hide the overhead of the rest.
void YearBesideArithmetic(benchmark::State& state) {
    Tank tank;
    auto& water = tank.water;
    for (auto feature : {WaterFeature::SoftAlgae, WaterFeature::Coralline}) water.Features().Set(feature, false);
    const std::pair<TreatmentKind, double> doses[]{
        {TreatmentKind::Ammonia, DailyDoses.ammonia},
        {TreatmentKind::Nitrate, DailyDoses.nitrate},
        {TreatmentKind::Salt, DailyDoses.salt},
        {TreatmentKind::Calcium, DailyDoses.calcium},
        {TreatmentKind::Magnesium, DailyDoses.magnesium},
        {TreatmentKind::SecondCalcium, DailyDoses.secondCalcium},
        {TreatmentKind::Alkalinity, DailyDoses.alkalinity},
    };
    // Every dose is spread over 24 hours and repeated, so dosing goes on throughout the year.
    for (auto& [kind, amount] : doses) StartDose(water, {.kind = kind, .amount = amount, .hours = 24}, Repetition::Repeated, nullptr);

    // Made only after the features and doses are set, so it starts from the water as the
    // measurement finds it. A change to the water after this line would make the two sides drift
    // apart.
    BareWater bare(water);
    MeasureBeside(
        state, "the bare arithmetic", [&] { tank.Pass(HoursPerYear); },
        [&] {
            // 8,760 hours make 525,600 minutes, the same span as the other side.
            for (int minute = 0; minute < HoursPerYear * 60; ++minute) bare.PassMinute();
        });
    for (auto& part : NewWater::Parts) {
        auto own = water.Value(part.kind), other = bare.now.*part.value;
        // The tolerance is relative above 1 and absolute below: a value of 400 may differ by
        // 0.0004, one of 0.01 by 0.000001. The check also needs both sides to have run the same
        // number of years.
        if (std::abs(own - other) > 1e-6 * std::max(1.0, own)) state.SkipWithError("The bare arithmetic no longer matches the water body.");
    }
}
BENCHMARK(YearBesideArithmetic)->Unit(benchmark::kMillisecond);

}
