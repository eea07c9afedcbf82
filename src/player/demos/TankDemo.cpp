#include "persistence/streams/Serializer.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "state/GameState.h"
#include "tank/TankModel.h"
#include "tank/collections/TankCollections.h"
#include "tank/definition/TankData.h"
#include "tank/setup/TankConfig.h"
#include "tank/storage/TankSaveHolder.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include <cstdio>

namespace game {

namespace {
using enum ParameterKind;

// The keys of the catalogue entries that are bought. The fish and the plants live in fresh water.
constexpr const char* SpeciesKeys[]{"3", "3", "3", "3", "3", "3", "12", "12", "12", "15", "24", "24"};
constexpr const char* PlantKeys[]{"3", "6", "6"};
constexpr auto FreshWaterTank = "3", CanisterFilter = "6", Heater = "2", Reservoir = "01", TripleDosingUnit = "01";
constexpr auto SinteredGlass = "14", FinePad = "5", PureWater = "2";

constexpr float Celsius = 25;
constexpr double StarterAmmonia = 4;
/// Each week pure water replaces this share. The daily doses put back its hardness, and as much nitrate as the fish want.
constexpr double ChangedShare = 0.25, DailyAlkalinity = 3, DailyNitrate = 0.2;
constexpr int RunInDays = 28, DaysPerYear = 365, MonthsPerYear = 12;

TankWaterModel& WaterOf(const ITank& tank) { return tank.GetEquipment().GetWaterBody(); }

/// What a keeper does by hand once a week.
void Clean(const ITank& tank) {
    WaterOf(tank).CleanGlass();
    WaterOf(tank).CleanHardscapeAndPlants();
    for (auto& filter : tank.GetWaterFilters().Items()) {
        filter->MarkServiced();
        for (auto& medium : filter->Entries().ToArray()) RequireDone(filter->RefreshEntry(medium));
    }
}

enum class Care { None, Weekly };

void PassDay(const ITank& tank, int day, Care care) {
    if (care == Care::Weekly && day % 7 == 0) Clean(tank);
    tank.GetEquipment().AdvanceStep(TimeSpanKind::Day);
}

/// Returns a new tank with a filter, a heater and a dosing unit, and nothing alive.
Ref<ITank> SetUpTank(const Ref<IGameState>& game) {
    auto config = NewTankConfig(game, EntryNamed<TankModule>(game->Context(), FreshWaterTank));
    config.shape = TankShape(BoxDimensions{.length = 60, .width = 30, .height = 35});
    config.seeds.fish.clear();
    config.seeds.decorations.clear();
    auto tank = TankModel::Create(game, config);

    RequireDone(Buy(*tank, tank->GetRegulators(), Heater)->setpoints.Set(Celsius, 0));
    auto filter = Buy(*tank, tank->GetWaterFilters(), CanisterFilter);
    RequireDone(filter->ReplaceEntry(filter->Entries()[0], LinkWithKey(filter->FittingMedia(), FinePad)));
    RequireDone(filter->ReplaceEntry(filter->Entries()[1], LinkWithKey(filter->FittingMedia(), SinteredGlass)));
    Buy(*tank, tank->GetDosingUnits(), TripleDosingUnit);
    return tank;
}

/// The amount is per litre, and is spread over a day.
void AddDose(const ITank& tank, TreatmentKind kind, double amount, Repetition repetition) {
    auto unit = tank.GetDosingUnits().Items()[0];
    auto channel = New<DosingChannel>(tank.Context().Resolve<ModuleLinks>().Get(unit->GetData().FindTreatment(kind)));
    channel->SetAmount(amount);
    channel->SetDaily(repetition == Repetition::Repeated);
    RequireDone(unit->AddChannel(channel));
}

/// Feeds the filter's bacteria with ammonia, and buys young fish and plants once they have used it up.
void RunInAndStock(const ITank& tank) {
    AddDose(tank, TreatmentKind::Ammonia, StarterAmmonia, Repetition::Once);
    for (int day = 0; day < RunInDays; ++day) PassDay(tank, day, Care::Weekly);
    for (auto key : SpeciesKeys) MakeSmallest(*Buy(tank, tank.GetFish(), key), tank.Shape());
    for (auto key : PlantKeys) MakeSmallest(*Buy(tank, tank.GetDecorations(), key), tank.Shape());
}

/// Adds the daily doses and the weekly water change.
void AutomateCare(const ITank& tank) {
    AddDose(tank, TreatmentKind::Alkalinity, DailyAlkalinity, Repetition::Repeated);
    AddDose(tank, TreatmentKind::Nitrate, DailyNitrate, Repetition::Repeated);
    auto changer = Buy(tank, tank.GetWaterChangers(), Reservoir);
    auto plan = New<WaterChangerPlan>(LinkWithKey(changer->GetItemChoices(), PureWater), tank.Shape().Litres());
    plan->SetPortion(ChangedShare * tank.Shape().Litres());
    RequireDone(changer->AddItem(plan));
}

/// Stress and size are the averages of the fish.
void PrintColumns(const ITank& tank) {
    auto& fish = tank.GetFish().Items();
    double stress = 0, size = 0;
    for (auto& one : fish) {
        stress += one->Stress() / fish.Count();
        size += one->Size() / fish.Count();
    }
    auto& water = WaterOf(tank);
    std::printf(" |%8.3f%8.1f%6.2f%5.0f %%%7.2f%6.2f", water.Value(Ammonia), water.Value(Nitrate), water.Value(Ph),
                100 * water.Value(AlgaeCoverage), stress, size);
}

void PrintHeading() {
    constexpr auto titles = " | ammonia nitrate    pH  algae stress  size";
    std::printf("      | %-42s| %s\nmonth%s%s\n", "kept", "neglected", titles, titles);
}

/// Two tanks that were equal on day 0.
struct Twins {
    /// Prints a line for both at the end.
    void LiveUntilMonth(int month) {
        for (; day < month * DaysPerYear / MonthsPerYear; ++day) {
            PassDay(*kept, day, Care::Weekly);
            PassDay(*neglected, day, Care::None);
        }
        std::printf("%5d", month);
        PrintColumns(*kept);
        PrintColumns(*neglected);
        std::puts("");
    }

    Ref<ITank> kept, neglected;
    int day = 0;
};

/// Returns the tank that is read from the bytes of this one. Throws if it would be saved differently.
Ref<ITank> SaveAndLoad(const ITank& tank) {
    Serializer serializer(tank.Context(), StreamMode::CompressedEnciphered);
    const TankSaveHolder saved{TankSnapshot::Capture(tank)};
    auto bytes = serializer.SerializeToBytes(saved).Value();
    auto loaded = TankModel::Restore(tank.Owner(), serializer.DeserializeFromBytes<TankSaveHolder>(bytes).Value().snapshot);
    if (!loaded || TankSnapshot::Capture(*loaded) != saved.snapshot)
        throw InvalidOperationError("The loaded tank differs from the saved one.");
    std::printf("The kept tank is saved in %zu bytes and loaded as it was. It goes on:\n", bytes.size());
    return loaded;
}
}

void PlayTankDemo(ServiceContainer& services) {
    auto game = New<GameState>(services, GameKind::Simulation);
    auto tank = SetUpTank(game);
    RunInAndStock(*tank);
    Twins twins{.kept = tank, .neglected = tank->Clone(game, true)};
    AutomateCare(*twins.kept);
    std::printf("A tank of %.0f litres with a filter and a heater runs in for four weeks, gets %d fish and %d plants, and is copied.\n",
                tank->Shape().Litres(), tank->GetFish().Items().Count(), tank->GetDecorations().Items().Count());
    std::puts("One twin gets daily doses, and a weekly water change and cleaning. The fish want nitrate between 7 and 9.");

    PrintHeading();
    for (int month = 0; month <= MonthsPerYear; ++month) twins.LiveUntilMonth(month);
    twins.kept = SaveAndLoad(*twins.kept);
    twins.LiveUntilMonth(MonthsPerYear + 1);
}

}
