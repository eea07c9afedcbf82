#include "modules/decorations/DecorationGroup.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "modules/fish/FishSorting.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "state/GameState.h"
#include "water/VesselShape.h"
#include <cstdio>

namespace game {

namespace {
using enum ParameterKind;

/// The keys of the catalogue entries that are bought. All live in fresh water, and the first two species breed.
constexpr const char* ShownSpecies[]{"12", "15", "6"};
constexpr const char* PlantKeys[]{"3", "6"};

/// The values at which the water is held.
struct Condition {
    const char* title;
    double ph, nitrate;
    double plantFood;   ///< how far each nutrient suffices for the plants, from 0 to 1
};
constexpr Condition GoodWater{.title = "good", .ph = 7, .nitrate = 8, .plantFood = 1};
constexpr Condition BadWater{.title = "bad", .ph = 7, .nitrate = 40, .plantFood = 0.5};

/// The fish and plants of one tank.
struct Stock {
    explicit Stock(ServiceContainer& services) : fish(services, fishRule, fishRule), plants(services, plantRule, plantRule) {}

    OpenRule<FishModule> fishRule;
    OpenRule<DecorationModule> plantRule;
    FishSet fish;
    DecorationSet plants;
};

/// Lets the water act on its inhabitants in every step.
struct Inhabitants final : IWaterBodySource {
    void Step(WaterBody& water, std::uint32_t seconds) override {
        for (auto& accumulator : stress) accumulator.Step(water, seconds);
    }
    void Refresh(WaterBody&) override {}

    std::vector<StressAccumulator> stress;
};

template <class Set, class Record> void BuySmall(Set& set, const Ref<Record>& record, const VesselShape& vessel) {
    RequireDone(set.Buy(record));
    MakeSmallest(*record, vessel);
}

void BuyStock(Stock& stock, const Ref<IGameState>& game, const VesselShape& vessel) {
    for (auto key : ShownSpecies) {
        auto species = GetFishLink(*game, {FishModule::Source, key});
        BuySmall(stock.fish, New<Fish>(game, FishSeed::Of(species, 0, vessel), vessel), vessel);
    }
    for (auto key : PlantKeys) {
        auto model = FindDecorationLink(*game, {DecorationModule::Source, key});
        BuySmall(stock.plants, New<Decoration>(game, DecorationSeed::Of(model, 0, vessel), vessel), vessel);
    }
    std::printf("Bought %d fish and %d plants for a tank of %.0f litres.\n", stock.fish.Items().Count(), stock.plants.Items().Count(),
                vessel.Litres());
}

void BreedFirstTwo(FishSet& fish, const VesselShape& vessel) {
    auto mother = fish.Items()[0], father = fish.Items()[1];
    auto [status, young] = mother->TryBreedAndCreate(*father, vessel);
    RequireDone(status);
    RequireDone(young->Name().TrySetText(TextFactory::FromPlainString("Pip")));
    RequireDone(fish.AddRecord(young));
    std::printf("Bred: %s with %s. The young fish is named %s.\n", mother->GetLink()->GetDisplayName().c_str(),
                father->GetLink()->GetDisplayName().c_str(), young->Name().GetText()->GetString().c_str());
}

template <class Record> void PrintRows(const std::vector<Ref<Record>>& records) {
    for (auto& record : records)
        std::printf("  %-16s%-12ssize %5.2f   stress %.2f\n", record->GetLink()->GetDisplayName().c_str(),
                    record->Name().GetText()->GetString().c_str(), record->Size(), record->Stress());
}

/// Prints the fish sorted by size, then the plants.
void PrintStock(const Stock& stock, ServiceContainer& services) {
    auto fish = stock.fish.Items().ToArray();
    SortFish(fish, SortCode::SizeAscending, services);
    PrintRows(fish);
    PrintRows(stock.plants.Items().ToArray());
}

/// The water's own processes are not started, so it keeps the values of the condition.
void StandForAWeek(Stock& stock, const Condition& condition, const VesselShape& vessel) {
    WaterBody water(vessel, WaterType::Fresh);
    water.Parameter(Ph).SetValue(condition.ph);
    water.Parameter(Nitrate).SetValue(condition.nitrate);
    for (auto nutrient : {CarbonDioxideSufficiency, AmmoniaSufficiency, NitrateSufficiency})
        water.Parameter(nutrient).SetValue(condition.plantFood);

    Inhabitants inhabitants;
    for (auto& fish : stock.fish.Items()) inhabitants.stress.emplace_back(*fish, WaterFeature::Metabolism, water);
    for (auto& plant : stock.plants.Items()) inhabitants.stress.emplace_back(*plant, WaterFeature::PlantGrowth, water);
    water.AddSource(inhabitants);
    water.Advance(7 * WaterBody::SecondsPerDay);
    water.RemoveSource(inhabitants);
    std::printf("After a week in %s water (pH %.1f, nitrate %.0f, plant food %.0f %%):\n", condition.title, water.Value(Ph),
                water.Value(Nitrate), 100 * water.Value(NitrateSufficiency));
}
}

void PlayFishDemo(ServiceContainer& services) {
    auto game = New<GameState>(services, GameKind::Simulation);
    auto vessel = VesselShape::Box(120, 50, 50);
    Stock bought(services);
    BuyStock(bought, game, vessel);
    BreedFirstTwo(bought.fish, vessel);
    PrintStock(bought, services);

    for (auto& condition : {GoodWater, BadWater}) {
        Stock copy(services);
        copy.fish.LoadSnapshots(game, bought.fish.ToSnapshots(), vessel);
        copy.plants.LoadSnapshots(game, bought.plants.ToSnapshots(), vessel);
        StandForAWeek(copy, condition, vessel);
        PrintStock(copy, services);
    }
}

}
