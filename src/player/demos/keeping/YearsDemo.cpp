/*
 * Runs many tanks through simulated time and prints three tables that compare ways of keeping
 * them. Years, Keepers and Companies hold the cases as data: titles, numbers and functions that
 * set up, stock or tend a tank. A matching function plays each row: it builds the tank, does the
 * day's work, advances one day and keeps the worst values seen. The rows share one game but each
 * gets a tank of its own.
 */
#include "api/IGameState.h"
#include "models/FixedNames.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "player/demos/keeping/TankCare.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/TankModel.h"
#include "tank/definition/TankData.h"
#include "tank/lighting/TankLighting.h"
#include "tank/setup/TankConfig.h"
#include "tank/time/TankEquipment.h"
#include "water/treatments/DoseProcess.h"
#include <cstdio>

namespace game {

namespace {

using Keys = std::initializer_list<const char*>;

// Every tank built from parts here starts from this one: a heater, the bar light at 0.5 for fresh
// or 0.9 for salt water, and as yet no filter, decoration or fish bought.
Ref<ITank> NewTank(const Ref<IGameState>& game, const BoxDimensions& size, WaterType type = WaterType::Fresh) {
    auto config = NewTankConfig(game, EntryNamed<TankModule>(game->Context(), TankNames::Classic));
    config.shape = TankShape(size);
    config.waterType = type;
    auto tank = TankModel::Create(game, config);
    Buy(*tank, tank->GetRegulators(), "Heater");
    RequireDone(tank->GetLighting().GetBarLight().level.Set(type == WaterType::Fresh ? 0.5f : 0.9f));
    return tank;
}

void AddFilter(const ITank& tank, const char* key, Keys media) {
    auto filter = Buy(tank, tank.GetWaterFilters(), key);
    // Media go into the filter's places in the order of the list, so the first key fills entry 0.
    // The list must not be longer than the filter has entries.
    for (int slot = 0; auto medium : media)
        RequireDone(filter->ReplaceEntry(filter->Entries()[slot++], LinkWithKey(filter->FittingMedia(), medium)));
}

void Furnish(const ITank& tank, Keys models) {
    // A key that is listed twice is bought twice, as with the two TapeGrass of PlantedTank.
    for (auto model : models) Buy(tank, tank.GetDecorations(), model);
}

void AddFish(const ITank& tank, const char* species, int count) {
    // Counts its own copy down to zero, so a count of zero or less buys nothing.
    for (; count > 0; --count) Buy(tank, tank.GetFish(), species);
}

/// As in a tank that has been running for months.
void SettleBacteria(const ITank& tank) {
    constexpr double SettledShare = 0.4;
    auto& water = WaterOf(tank);
    // The capacity is read from the tank as it stands, so filters and decorations have to be in
    // place before this is called.
    for (auto kind : {ParameterKind::AmmoniaBacteria, ParameterKind::NitriteBacteria, ParameterKind::NitrateBacteria})
        water.Parameter(kind).SetValue(SettledShare * water.Inputs().RoomOf(kind).Capacity());
}

// 60 x 30 x 34 cm are 61.2 litres, the "60 l" of the titles. SmallTank has the same measures, so
// the two differ only in filter, driftwood and plants.
Ref<ITank> BareTank(const Ref<IGameState>& game) { return NewTank(game, {.length = 60, .width = 30, .height = 34}); }

// The base of PlantedTank, and also used alone by the keepers without plants, so that such pairs
// of rows differ in the plants only.
Ref<ITank> FilteredTank(const Ref<IGameState>& game, const BoxDimensions& size) {
    auto tank = NewTank(game, size);
    AddFilter(*tank, "CanisterFilter", {"CoarsePad", "CeramicRings", "FinePad"});
    Furnish(*tank, {"Driftwood"});
    return tank;
}

Ref<ITank> PlantedTank(const Ref<IGameState>& game, const BoxDimensions& size) {
    auto tank = FilteredTank(game, size);
    Furnish(*tank, {"TapeGrass", "TapeGrass", "Waterweed", "SwordPlant", "RedLudwigia", "DwarfGrass"});
    return tank;
}

Ref<ITank> SmallTank(const Ref<IGameState>& game) { return PlantedTank(game, {.length = 60, .width = 30, .height = 34}); }

Ref<ITank> ReefTank(const Ref<IGameState>& game) {
    auto tank = NewTank(game, {.length = 100, .width = 50, .height = 50}, WaterType::Salt);
    AddFilter(*tank, "ProteinSkimmer", {"LimeGranules"});
    AddFilter(*tank, "PowerFilter", {"ActivatedCarbon"});
    Furnish(*tank, {"LiveRock", "LiveRock", "LiveRock", "LiveRock"});
    return tank;
}

// Buys 13 fish in all. The days are compared for equality, so a caller can shift the schedule by
// passing a smaller number, and negative days buy nothing. It has the signature of Year::care,
// which lets one row use it directly, with no other care.
void StockSlowly(const ITank& tank, int day) {
    if (day == 7 || day == 35) AddFish(tank, "LanternTetra", 4);
    if (day == 49) AddFish(tank, "MaskedCatfish", 4);
    if (day == 63) AddFish(tank, "SilkFighter", 1);
}

/// Feeds the bacteria for three weeks, and then changes most of the water.
void CycleWithoutFish(const ITank& tank, int day) {
    // One dose on each of days 0 to 20 makes 21. The large change on day 27 comes a week after the
    // last of them, and before the callers add the first fish on day 35.
    if (day < 21) StartDose(WaterOf(tank), {TreatmentKind::Ammonia, 2, 1}, Repetition::Once, nullptr);
    if (day == 27) ChangeWater(tank, 0.6);
}

// Both members are plain function pointers, so the lambdas in the table can't capture anything;
// what they need comes in through the arguments.
struct Year {
    const char* title;
    Ref<ITank> (*setUp)(const Ref<IGameState>& game);
    /// What the keeper does on that day, from 0 on.
    void (*care)(const ITank& tank, int day);
};

// Each care function buys first and then calls CareFor, if at all, so new fish go through that
// day's water change, too.
constexpr Year Years[]{
    {"60 l, stocked slowly", SmallTank,
     [](auto& tank, int day) {
         StockSlowly(tank, day);
         CareFor(tank, day);
     }},
    {"60 l, fed with ammonia for three weeks, then stocked slowly", SmallTank,
     [](auto& tank, int day) {
         CycleWithoutFish(tank, day);
         // Shifted by four weeks: the first fish, due on day 7, arrive on day 35, and the last on
         // day 91. Before day 28 the number is negative and nothing matches.
         StockSlowly(tank, day - 28);
         // Day 28 itself is left out, as the water was changed on day 27. Regular care thus starts
         // on day 35, and the filters are first serviced on day 56.
         if (day > 28) CareFor(tank, day);
     }},
    {"60 l, stocked slowly, without new water", SmallTank, StockSlowly},
    {"60 l, stocked slowly, without a filter and plants", BareTank,
     [](auto& tank, int day) {
         StockSlowly(tank, day);
         CareFor(tank, day);
     }},
    {"60 l, 48 fish on the first day", SmallTank,
     [](auto& tank, int day) {
         if (day == 0) {
             AddFish(tank, "RubyTetra", 40);
             AddFish(tank, "MaskedCatfish", 6);
             AddFish(tank, "MoonAngel", 2);
         }
         CareFor(tank, day);
     }},
    {"180 l, thirty small fish and two angels over ten weeks",
     [](auto& game) { return PlantedTank(game, {.length = 100, .width = 40, .height = 45}); },
     [](auto& tank, int day) {
         if (day == 14) AddFish(tank, "RubyTetra", 10);
         if (day == 35) AddFish(tank, "LanternTetra", 12);
         if (day == 56) AddFish(tank, "MaskedCatfish", 6);
         if (day == 70) {
             AddFish(tank, "RibbonLoach", 2);
             AddFish(tank, "MoonAngel", 2);
         }
         CareFor(tank, day);
     }},
    {"240 l, fed with ammonia, then six discus", [](auto& game) { return PlantedTank(game, {.length = 120, .width = 40, .height = 50}); },
     [](auto& tank, int day) {
         CycleWithoutFish(tank, day);
         if (day == 35) AddFish(tank, "SunDiscus", 6);
         // Changes 40 % a week instead of the usual 25 %.
         if (day > 28) CareFor(tank, day, 0.4);
     }},
    {"250 l of reef, with corals from the sixth week on", ReefTank,
     [](auto& tank, int day) {
         if (day == 28) AddFish(tank, "EmberClown", 2);
         if (day == 42) Furnish(tank, {"DomeCoral", "PlateCoral", "TubeCoral", "LeatherCoral"});
         if (day == 70) AddFish(tank, "SapphireTang", 1);
         CareFor(tank, day);
     }},
    {"The reef that comes with the game", [](auto& game) { return StartingTanks::GiveCopy(game, TankDesigns::Reef); },
     [](auto& tank, int day) { CareFor(tank, day); }},
    {"The same, left alone", [](auto& game) { return StartingTanks::GiveCopy(game, TankDesigns::Reef); }, [](auto&, int) {}},
};

// Prints the highest ammonia, nitrite and stress of one year. Stress is the mean over the tank's
// fish here, while the other two tables take the fish that is worst off, so the figures can't be
// compared directly.
void Play(const Year& year, const Ref<IGameState>& game) {
    auto tank = year.setUp(game);
    double ammonia = 0, nitrite = 0, stress = 0;
    for (int day = 0; day < DaysPerYear; ++day) {
        year.care(*tank, day);
        // The care comes before the step and the readings after it, so each reading includes what
        // the keeper did that day.
        tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
        ammonia = std::max(ammonia, WaterOf(*tank).Value(ParameterKind::Ammonia));
        nitrite = std::max(nitrite, WaterOf(*tank).Value(ParameterKind::Nitrite));
        stress = std::max(stress, MeanStress(*tank));
    }
    std::printf("%-62s%8.2f%8.2f%8.2f\n", year.title, ammonia, nitrite, stress);
    RunDemoFor(DemoFrameSeconds);   // the water follows the last changes of the records in the next frame
}

constexpr BoxDimensions MediumTank{.length = 85, .width = 40, .height = 40};

/// A player who begins with a new tank of 136 l, and how its half year goes.
struct Keeper {
    const char* title;
    void (*change)(const ITank& tank, double share);   ///< the water, each week
    double changedShare;
    // A row that names no tank gets a planted one. Both setups take the size, so that all keepers
    // start with MediumTank.
    Ref<ITank> (*setUp)(const Ref<IGameState>& game, const BoxDimensions& size) = PlantedTank;
    // The schedule of a row that names none: 19 fish, bought on three days far apart.
    void (*stock)(const ITank& tank, int day) = [](auto& tank, int day) {
        if (day == 10) AddFish(tank, "RubyTetra", 6);
        if (day == 53) AddFish(tank, "MaskedCatfish", 5);
        if (day == 110) AddFish(tank, "LanternTetra", 8);
    };
};

// Neighbouring rows mostly change one thing, such as the share or the plants, so that a difference
// in the results can be put down to it.
constexpr Keeper Keepers[]{
    {"Stocks slowly, matched water, 10 % a week", ChangeForMatchedWater, 0.1},
    {"The same, 50 % a week", ChangeForMatchedWater, 0.5},
    {"The same, 10 % a week, without plants", ChangeForMatchedWater, 0.1, FilteredTank},
    {"Stocks slowly, dechlorinated tap water, 25 % a week", ChangeWater, 0.25},
    {"The same, without plants", ChangeWater, 0.25, FilteredTank},
    {"Buys 44 fish on the first day, tap water, 25 % a week", ChangeWater, 0.25, PlantedTank,
     [](auto& tank, int day) {
         // All 44 fish come on day 0; on later days there is nothing to buy.
         if (day > 0) return;
         AddFish(tank, "RubyTetra", 20);
         AddFish(tank, "LanternTetra", 18);
         AddFish(tank, "MaskedCatfish", 6);
     }},
};

// Plays half a year, days 0 to 181, for one keeper. It counts the days on which ammonia was too
// high instead of keeping the peak, so a long mild problem weighs more than a short one.
void Play(const Keeper& keeper, const Ref<IGameState>& game) {
    constexpr double FishBear = 0.04;
    auto tank = keeper.setUp(game, MediumTank);
    int daysWithAmmonia = 0;
    double fish = 0, plants = 0;
    for (int day = 0; day < HalfYear; ++day) {
        keeper.stock(*tank, day);
        CareFor(*tank, day, keeper.changedShare, keeper.change);
        tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
        // The comparison adds one for a day above the limit and zero otherwise; exactly 0.04
        // doesn't count.
        daysWithAmmonia += WaterOf(*tank).Value(ParameterKind::Ammonia) > FishBear;
        fish = std::max(fish, WorstStress(*tank));
        // Keeps the highest level that any single decoration reached on any day, so one ailing
        // plant is enough to raise the figure.
        for (auto& item : tank->GetDecorations().Items()) plants = std::max(plants, double(item->Requirements().Level()));
    }
    std::printf("%-54s%8d%8.0f %%%8.0f %%\n", keeper.title, daysWithAmmonia, 100 * fish, 100 * plants);
    RunDemoFor(DemoFrameSeconds);
}

/// Fish that live together.
struct Company {
    const char* title;
    // The list only refers to its pairs. Their array lasts as long as Companies, which is
    // initialized with it; a list copied from a temporary one would be left dangling.
    std::initializer_list<std::pair<const char*, int>> fish;
    WaterType water = WaterType::Fresh;
};

// Only the company in salt water names its water; the others use the default.
constexpr Company Companies[]{
    {"Ruby tetras", {{"RubyTetra", 10}}},
    {"Lantern tetras", {{"LanternTetra", 12}}},
    {"Guppies", {{"VeilGuppy", 12}}},
    {"A fighter and catfish", {{"SilkFighter", 1}, {"MaskedCatfish", 6}}},
    {"Angels and ruby tetras", {{"MoonAngel", 2}, {"RubyTetra", 8}}},
    {"Discus", {{"SunDiscus", 2}}},
    {"Loaches and discus", {{"RibbonLoach", 5}, {"SunDiscus", 2}}},
    {"Ruby and lantern tetras with discus", {{"RubyTetra", 8}, {"LanternTetra", 10}, {"SunDiscus", 2}}},
    {"Clownfish and a tang", {{"EmberClown", 2}, {"SapphireTang", 1}}, WaterType::Salt},
};

/// Changes half of the water each week for water that is prepared to suit the fish.
void LiveInMatchedWater(const Company& company, const Ref<IGameState>& game) {
    constexpr int Settled = 4 * 7;
    constexpr double HalfTheWater = 0.5;
    // Salt water gets the whole reef of 250 litres, fresh water the planted tank of 136, so the
    // last row isn't measured in the same volume as the others.
    auto tank = company.water == WaterType::Salt ? ReefTank(game) : PlantedTank(game, MediumTank);
    for (auto& [species, count] : company.fish) AddFish(*tank, species, count);
    // Without this the fish, which all arrive at once, would meet a filter with few bacteria, and
    // the table would show a new tank's troubles instead of how the company gets on.
    SettleBacteria(*tank);
    // The lowest pH is wanted, so the search starts at 14, the top of the usual scale; the other
    // values look for a maximum and start at zero.
    double ph = 14, carbonDioxide = 0, nitrate = 0, stress = 0;
    for (int day = 0; day < HalfYear; ++day) {
        CareFor(*tank, day, HalfTheWater, ChangeForMatchedWater);
        tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
        stress = std::max(stress, WorstStress(*tank));
        // Water values count from day 28 on, when the tank has had time to settle. Stress is taken
        // before this line and so counts from the first day.
        if (day < Settled) continue;
        auto& water = WaterOf(*tank);
        ph = std::min(ph, water.Value(ParameterKind::Ph));
        carbonDioxide = std::max(carbonDioxide, water.Value(ParameterKind::CarbonDioxide));
        nitrate = std::max(nitrate, water.Value(ParameterKind::Nitrate));
    }
    std::printf("%-54s%8.2f%8.0f%8.0f%8.2f\n", company.title, ph, carbonDioxide, nitrate, stress);
    RunDemoFor(DemoFrameSeconds);
}

}

// Prints the tables one after another. The widths in each heading have to match those in the
// function that prints the rows: the "%10s" of the keepers covers "%8.0f %%", which is eight
// places, a space and the sign.
void PlayYearsDemo(ServiceContainer& services) {
    auto game = BeginPicturedGame(services);
    std::printf("%-62s%8s%8s%8s\n", "The worst of a year", "ammonia", "nitrite", "stress");
    for (auto& year : Years) Play(year, game);
    std::printf("\n%-54s%8s%10s%10s\n", "Six keepers: days with too much ammonia, worst stress", "days", "fish", "plants");
    for (auto& keeper : Keepers) Play(keeper, game);
    std::printf("\n%-54s%8s%8s%8s%8s\n", "The worst of half a year with matched water", "pH", "CO2", "nitrate", "stress");
    for (auto& company : Companies) LiveInMatchedWater(company, game);
}

}
