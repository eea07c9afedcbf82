#include "Allocations.h"
#include "Ratio.h"
#include "content/DefinitionRegistry.h"
#include "support/TankFixture.h"

using namespace game;

namespace {

constexpr int HoursPerYear = 365 * 24, UsualFishCount = 20, PlantCount = 20;

void PassHours(WaterBody& water, int hours) {
    for (; hours > 0; --hours) water.AdvanceBySpan(TimeSpanKind::HourStep);
}

/// A tank with fish, plants, one device of every model, a daily dose and a weekly water change.
struct StockedTank : TankFixture {
    explicit StockedTank(int fishCount) {
        auto isFresh = [](const LivingData& data) { return data.waterTypes == WaterTypes::Fresh; };
        for (int i = 0; i < fishCount; ++i) Add(tank->GetFish(), FirstLink<FishModule>(isFresh));
        for (int i = 0; i < PlantCount; ++i) Add(tank->GetDecorations(), FirstLink<DecorationModule>(isFresh));
        AddEveryModel(tank->GetWaterFilters());
        AddEveryModel(tank->GetRegulators());
        AddEveryModel(tank->GetDosingUnits());
        AddEveryModel(tank->GetWaterChangers());

        auto unit = tank->GetDosingUnits().Items()[0];
        unit->AddChannel(New<DosingChannel>(Links().Get(unit->GetData().FindTreatment(TreatmentKind::Nitrate))));
        auto changer = tank->GetWaterChangers().Items()[0];
        changer->AddItem(New<WaterChangerPlan>(changer->GetItemChoices().at(0), tank->Shape().Litres()));
        Pass(24);   // buffers are allocated during the first day
    }

    /// Bypasses the tank's limits. The water doesn't exist yet, and finds the record when it is created.
    template <class M> void Add(KeyedRecordSet<M>& set, const Ref<ModuleLink<typename M::Data>>& link) {
        set.AddUnchecked(NewRecord<M>(*tank, link));
    }
    template <class M> void AddEveryModel(KeyedRecordSet<M>& set) {
        for (auto& link : Links().List<M>()) Add(set, link);
    }

    void Pass(int hours) {
        for (; hours > 0; --hours) tank->GetEquipment().AdvanceStep(TimeSpanKind::HourStep);
    }

    Ref<ITank> tank = EmptyTank();
};

/// Advances one tank hour by hour, as the game does. Each further fish should cost the same.
void HourOfTank(benchmark::State& state) {
    StockedTank stocked(int(state.range(0)));
    long before = allocations;
    for (auto _ : state) stocked.Pass(1);
    state.counters["allocations"] = double(allocations - before);
}
BENCHMARK(HourOfTank)->ArgName("fish")->Arg(0)->Arg(UsualFishCount)->Arg(50)->Arg(100)->Unit(benchmark::kMicrosecond);

/// The water alone has the inputs of the tank's second day and the standing processes, but no records.
void YearBesideWaterAlone(benchmark::State& state) {
    StockedTank stocked(UsualFishCount);
    auto& tankWater = stocked.tank->GetEquipment().GetWaterBody();
    WaterBody alone(stocked.tank->Shape(), WaterType::Fresh);
    alone.Inputs() = tankWater.Inputs();
    alone.SetFlow(tankWater.Inputs().flow);
    alone.SetLightPerLitre(tankWater.Value(ParameterKind::TotalLight) / tankWater.Litres());
    alone.StartStandingProcesses();
    PassHours(alone, 24);

    MeasureBeside(
        state, "the water alone", [&] { stocked.Pass(HoursPerYear); }, [&] { PassHours(alone, HoursPerYear); });
}
BENCHMARK(YearBesideWaterAlone)->Unit(benchmark::kMillisecond);

}
