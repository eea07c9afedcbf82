/*
 * Follows two newly filled tanks through half a year, one tended from the start and one left alone
 * until MendingDay. Both begin with few bacteria and get their fish from the same list of
 * purchases. KeepCarefully prints a table of the water and the fish, while Neglect prints each new
 * sentence of the trouble sign and takes a picture when a new kind of trouble appears. Time moves
 * only through AdvanceStep, one day per turn of the loops.
 */
#include "api/IGameState.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/interface/Hand.h"
#include "player/demos/keeping/TankCare.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"
#include "ui/service/UiService.h"
#include "ui/views/TankTimeView.h"
#include <cstdio>
#include <set>

namespace game {

namespace {

constexpr double HalfTheWater = 0.5;
/// From then on the neglected twin is looked after, too.
constexpr int MendingDay = 20 * 7;

struct Purchase {
    int day;
    const char* species;
    int count;
};
// 27 fish in all. KeepCarefully follows the days; Neglect ignores them and buys everything at
// once.
constexpr Purchase Purchases[]{{14, "RubyTetra", 5},    {28, "RubyTetra", 5},     {42, "LanternTetra", 6},
                               {56, "LanternTetra", 6}, {70, "MaskedCatfish", 4}, {84, "MoonAngel", 1}};

// Leaves only the part of the capacity that decorations and the wall background provide. If their
// shares were 0.1 and 0.05, the value would be 15 % of the capacity, and the room in other sources
// would start empty.
void ResetBacteria(TankWaterModel& water, ParameterKind bacteria) {
    auto& room = water.Inputs().RoomOf(bacteria);
    water.Parameter(bacteria).SetValue(room.Capacity() *
                                       (room.ShareOf(SourceGroup::Decoration) + room.ShareOf(SourceGroup::WallBackground)));
}

/// Returns a planted tank that has just been filled. It has only the bacteria that its decorations brought along.
Ref<ITank> FillTank(const Ref<IGameState>& game) {
    auto design = TankDesigns::Planted;
    // The design is a local copy, so emptying its fish doesn't touch the stock design.
    design.fish = {};
    auto tank = StartingTanks::GiveCopy(game, design);
    for (auto kind : {ParameterKind::AmmoniaBacteria, ParameterKind::NitriteBacteria, ParameterKind::NitrateBacteria})
        ResetBacteria(WaterOf(*tank), kind);
    return tank;
}

void BuyFish(const ITank& tank, const Purchase& purchase) {
    for (int i = 0; i < purchase.count; ++i) Buy(tank, tank.GetFish(), purchase.species);
}

// Returns an empty string when nothing is wrong. Neglect relies on that to print "All is well."
// instead.
std::string TroubleOf(const ITank& tank) {
    const auto trouble = TankTrouble::WorstOf(tank);
    return trouble.kind == TankTrouble::Kind::None ? "" : trouble.Describe(tank)->GetString();
}

void PrintState(const ITank& tank, int day) {
    using enum ParameterKind;
    auto& water = WaterOf(tank);
    std::printf("%4d%6d%9.3f%9.1f%7.2f%7.1f%7.0f %%  %s\n", day, tank.GetFish().Items().Count(), water.Value(Ammonia), water.Value(Nitrate),
                water.Value(Ph), water.Value(CarbonDioxide), 100 * WorstStress(tank), TroubleOf(tank).c_str());
}

/// Buys fish slowly, and changes half of the water for matched water each week.
void KeepCarefully(const Ref<IGameState>& game) {
    auto tank = FillTank(game);
    std::puts("A new tank, fish added slowly, and each week half of the water changed for matched water:");
    std::puts(" day  fish  ammonia  nitrate     pH    CO2  stress  the sign beside its time");
    double worst = 0;
    // Day 182 is included, which makes 183 steps. The table has rows for days 0, 28 and so on up
    // to 168.
    for (int day = 0; day <= HalfYear; ++day) {
        for (auto& purchase : Purchases)
            if (purchase.day == day) BuyFish(*tank, purchase);
        CareFor(*tank, day, HalfTheWater, ChangeForMatchedWater);
        // Printed after the day's purchases and care but before its step, so row 0 shows the tank
        // before any time has passed.
        if (day % 28 == 0) PrintState(*tank, day);
        tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
        // Checked after every step, so a peak between two rows of the table still counts.
        worst = std::max(worst, WorstStress(*tank));
    }
    std::printf("The worst stress of any fish in half a year was %.0f %%.\n", 100 * worst);
}

/// Buys the same fish and twelve more on the first day, and leaves them alone. The first time that the sign tells something new, it is on a picture.
void Neglect(const Ref<IGameState>& game, UiService& ui) {
    auto tank = FillTank(game);
    for (auto& purchase : Purchases) BuyFish(*tank, purchase);
    // The day is left at zero, as BuyFish doesn't read it. This brings the tank to 39 fish.
    BuyFish(*tank, {.species = "RubyTetra", .count = 12});
    ShowTank(tank);
    RunUnseenFor(0.5f);   // the screen that showed the tank's progress disappears
    std::printf("The same fish and twelve more on the first day, and nobody cares for them until day %d:\n", MendingDay);

    // Having no trouble counts as shown from the start, so a healthy tank gets no picture.
    std::set<TankTrouble::Kind> shown{TankTrouble::Kind::None};
    std::string said;
    for (int day = 1; day <= HalfYear; ++day) {
        // Day 140 is divisible by both 7 and 28, so care begins with a water change, clean glass
        // and serviced filters all at once.
        if (day >= MendingDay) CareFor(*tank, day, HalfTheWater, ChangeForMatchedWater);
        tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
        const auto trouble = TankTrouble::WorstOf(*tank);
        // Sentences are compared here and kinds further down: a new wording of a known trouble is
        // printed but not pictured again.
        if (auto sentence = TroubleOf(*tank); sentence != said) {
            said = sentence;
            std::printf("%4d  %s\n", day, said.empty() ? "All is well." : said.c_str());
        }
        // The insertion fails for a kind that is already in the set, and the rest of the day is
        // skipped.
        if (!shown.insert(trouble.kind).second) continue;
        RunUnseenFor(0.5f);
        const auto name = "tank-day-" + std::to_string(day);
        WriteDemoPicture(name + ".png");
        // Only suffering fish get a second picture, of what a click on the sign opens.
        if (trouble.kind != TankTrouble::Kind::FishSuffer) continue;
        Hand hand;
        hand.Click(*engine::FindObjectsOfType<TankTimeView>().at(0)->alert);
        hand.input.FeedPointer({});
        RunUnseenFor(0.5f);
        WriteDemoPicture(name + "-why.png");
        // Otherwise the explanation would still cover the tank in later pictures.
        ui.screens->CloseAll();
    }
}

}

void PlayTankDemo(ServiceContainer& services) {
    SetPictureSize(SmallWindow.width, SmallWindow.height);
    auto game = BeginPicturedGame(services);
    KeepCarefully(game);
    Neglect(game, services.Resolve<UiService>());
    std::puts("The screen when the sign first told something new is in build/demos/tank-day-*.png.");
}

}
