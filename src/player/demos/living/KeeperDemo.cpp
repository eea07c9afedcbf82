/*
 * Plays a short story of fish keeping from purchase to reload: two tanks are bought, the first is
 * stocked and pictured, a new breed is crossed, and one of its fish moves to the second tank.
 * After some days of tank time the game is saved, loaded and pictured again. The steps find each
 * other's results by position, not by key: the newest fish is the last in its tank, and the second
 * tank is the last in the set. Buying anything in between, or in another order, would make the
 * later checks look at the wrong fish or tank.
 */
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "core/texts/PlainText.h"
#include "models/FixedNames.h"
#include "modules/fish/BredSpeciesLink.h"
#include "modules/fish/SpeciesCrossing.h"
#include "modules/fish/SpeciesSet.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"
#include "scenes/tank/SceneDecoration.h"
#include "state/target/TargetRef.h"
#include "tank/TankModel.h"
#include "tank/TankSet.h"
#include "tank/definition/TankData.h"
#include "tank/lighting/TankLighting.h"
#include "tank/setup/TankConfig.h"
#include "tank/time/TankEquipment.h"
#include "ui/picking/FishMove.h"
#include "ui/picking/RecordPickers.h"
#include "water/WaterBody.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

// The poses of the purchases and shoals below are written for this size: x reaches from -18 to 19
// and z from -9 to 9, so a much smaller tank needs new poses as well.
constexpr BoxDimensions Measures{.length = 48, .width = 26, .height = 28};
constexpr CameraOrbitState FromTheSide = {.distance = 108, .yaw = 166, .pitch = 9, .pivot = {0, -0.5f, 0}};
constexpr int Days = 7;
// Neither parent is among Animals, since the crossing works on the links of two species and not on
// fish in the tank.
constexpr const char* Parents[] = {"MoonAngel", "SilkFighter"};
constexpr const char *BreedName = "Harlequin", *FishName = "Rosa";
// At least two have to be bought, because one moves away before the second picture. With one, the
// crab would again be the last animal, and WritePicture would find no breed to release. The text
// that BreedAndBuy prints says three in words.
constexpr int BredCount = 3, ColourSeed = 5;

struct Purchase {
    const char* model;
    float size;
    ItemPose pose;
};
// clang-format off
constexpr Purchase Purchases[] = {
    {"RidgedRock",  18, {{-9, -8, 1},      {0, 10, 32}}},
    {"CraggyRock",  8,  {{0, -10.5f, -2},  {}}},
    {"MossBall",    5,  {{-16, -10, -7},   {}}},
    {"TapeGrass",   20, {{-18, -12, 8},    {}}},
    {"Waterweed",   18, {{-9, -12, 9},     {}}},
    {"RedLudwigia", 14, {{0, -12, 8},      {}}},
    {"SwordPlant",  13, {{14, -12, 4},     {}}},
    {"DwarfGrass",  6,  {{19, -12, -6},    {}}},
    {"Bubbles",     0.3f, {{6, -12, 3},      {}}},
};
// Three, three and one, each species with its entry in Shoals. The single crab is why Stock prints
// the size less one: 7 - 1 = 6 fish. It also comes last, so the first picture finds no bred
// species there.
constexpr const char* Animals[] = {"VeilGuppy", "RubyTetra", "VeilGuppy", "VeilGuppy", "RubyTetra", "RubyTetra", "RedClawCrab"};
constexpr ShoalPose Shoals[] = {
    {.species = "VeilGuppy",   .centre = {-7, 7, -8},    .reach = {7, 3, 2}, .yaw = 90},
    {.species = "RubyTetra",   .centre = {12, 5, -7},    .reach = {6, 4, 2}, .yaw = 270},
    {.species = "RedClawCrab", .centre = {8, -10, -8},   .reach = {},        .yaw = 190},
};
// clang-format on

Ref<ITank> BuyTank(const Ref<IGameState>& game, const char* name) {
    auto config = NewTankConfig(game, EntryNamed<TankModule>(game->Context(), TankNames::Classic));
    config.name = TextFactory::FromPlainString(name);
    config.shape = TankShape(Measures);
    auto tank = TankModel::Create(game, config);
    RequireDone(game->GetTankSet().Buy(tank));
    RequireDone(tank->GetLighting().GetBarLight().level.Set(0.9f));
    return tank;
}

void Stock(ITank& tank) {
    auto material = [&](const char* key) { return EntryNamed<GroundModule>(tank.Context(), key); };
    RequireDone(tank.GetGroundSlot().Exchange(New<Ground>(tank.Owner(), GroundSeed{{material("FineSand"), material("RiverSand")}})));
    auto wall = EntryNamed<WallBackgroundModule>(tank.Context(), WallNames::Default);
    RequireDone(tank.GetWallBackgrounds().Buy(New<WallBackground>(tank.Owner(), WallBackgroundSeed::Of(wall, 0, MountClass{}))));
    RequireDone(tank.GetRoomSlot().Buy(New<Room>(tank.Owner(), Room::Seed::Of(EntryNamed<RoomModule>(tank.Context(), "Lounge#0")))));
    for (auto& purchase : Purchases) {
        auto item = Buy(tank, tank.GetDecorations(), purchase.model);
        RequireDone(item->size.Set(purchase.size, tank.Shape()));
        SceneDecoration::Of(*item).SetPose(purchase.pose);
    }
    for (auto species : Animals) Buy(tank, tank.GetFish(), species);
    std::printf("A tank of %.0f litres is bought, with sand, %zu decorations, %zu fish and a crab.\n", tank.Shape().Litres(),
                std::size(Purchases), std::size(Animals) - 1);
}

// The tank must hold at least one fish, as an empty list would be read at index -1. The result
// refers into the tank's own list, so a caller that changes the list has to copy the Ref first.
const Ref<Fish>& LastOf(const ITank& tank) {
    auto& fish = tank.GetFish().Items();
    return fish[fish.Count() - 1];
}

/// Crosses two species, keeps the breed, and buys three from the list beside the tank.
void BreedAndBuy(ITank& tank) {
    const Ref<IGameState> game = tank.Owner();
    auto species = [&](const char* name) { return GetFishLink(*game, {IdentityKind::Species, name}); };
    auto [status, breed] = SpeciesCrossing(game, species(Parents[0])).TryCross(*species(Parents[1]));
    RequireDone(status);
    As<BredSpeciesLink>(breed)->Name().TrySetText(TextFactory::FromPlainString(BreedName));
    RequireDone(game->GetSpeciesSet().Add(breed));

    // The breed is sought by its key in the list that the picker builds for this tank, so this has
    // to follow the Add above.
    const auto offered = LinkWithKey(PickerLists::SpeciesFor(tank), breed->GetIdentity().GetKey());
    for (int bought = 0; bought < BredCount; ++bought) {
        auto fish = New<Fish>(game, NewSeed<Fish>(offered, bought, tank.Shape()), tank.Shape());
        RequireDone(tank.GetFish().Buy(fish));
    }
    std::printf("%s is a new breed of %s and %s. Three of them join the tank.\n", BreedName, species(Parents[0])->GetDisplayName().c_str(),
                species(Parents[1])->GetDisplayName().c_str());
}

/// Gives the last fish new colours and a name, and moves it to the other tank. Returns the colours.
std::vector<ColourSlotEntry> ColourAndMove(const ITank& tank, const ITank& other) {
    // This copies the Ref, unlike the reference that LastOf returns, so the fish stays at hand
    // while the move changes the tank's list.
    const Ref fish = LastOf(tank);
    RequireDone(fish->TryFill(fish->GetService().RandomSlots(ColourSeed)));
    fish->Name().SetText(TextFactory::FromPlainString(FishName));
    if (auto refusal = TryMoveFish(fish, tank, other)) throw InvalidOperationError("The fish has stayed: " + refusal->GetString());
    // Returned by value, so the caller's colours outlast the reload and can be compared with what
    // was read back.
    return fish->Slots();
}

// Nothing is bought for the other tank, so its last fish is the one that moved. Called after
// loading, this tests the move and the saved game at once.
void RequireSame(const ITank& other, const std::vector<ColourSlotEntry>& colours) {
    auto& fish = *LastOf(other);
    const auto name = fish.Name().GetText()->GetString();
    if (name != FishName || fish.Slots() != colours) throw InvalidOperationError("The moved fish has lost its name or its colours.");
    std::printf("%s, a %s, has moved to “%s” and still has its colours.\n", name.c_str(), fish.GetLink()->GetDisplayName().c_str(),
                other.Name().GetText()->GetString().c_str());
}

// The end is worked out before the steps start, because the clock moves on while they run. The
// frames are limited to 5000, so a run that never completes can't hang the demo. The check reads
// the clock and not the result, and so catches both a run that was cut off and one that completed
// too early.
void LetDaysPass(ITank& tank) {
    auto& equipment = tank.GetEquipment();
    const auto end = equipment.Now().ToInt64() + Days * WaterBody::SecondsPerDay;
    auto result = equipment.RunSteps(TimeSpanKind::Day, Days);
    for (int frame = 0; frame < 5000 && !result->IsComplete(); ++frame) RunUnseenFor(DemoFrameSeconds);
    if (equipment.Now().ToInt64() < end) throw InvalidOperationError("The days have not passed.");
}

void WritePicture(const Ref<ITank>& tank, const char* fileName) {
    ShowTank(tank).GetWorld().GetCameraRig().SetOrbitState(FromTheSide);
    RunUnseenFor(2.5f);
    // The shoals are placed after the long run, so that only 0.2 seconds pass between their
    // release and the picture. Three bred fish less the one that moved leave two, so the last fish
    // is still a bred one in the second picture.
    for (auto& shoal : Shoals) Release(*tank, shoal);
    // The new breed, once there is one, comes to the glass.
    if (auto& bred = LastOf(*tank)->GetData(); bred.IsBred())
        Release(*tank, {.species = bred.identity.GetKey(), .centre = {1, 7, -9}, .reach = {7, 2, 1}, .yaw = 90});
    RunUnseenFor(0.2f);
    WriteDemoPicture(fileName);
}

}

void PlayKeeperDemo(ServiceContainer& services) {
    SetPictureSize(1120, 700);
    auto& games = services.Resolve<IGameStateService>();
    auto game = BeginPicturedGame(services);
    // The declarators are evaluated from left to right, so “Shelf” is bought second. The check
    // after loading relies on that when it takes the last tank of the set.
    auto tank = BuyTank(game, "Desk"), other = BuyTank(game, "Shelf");
    Stock(*tank);
    WritePicture(tank, "keeper-before.png");

    BreedAndBuy(*tank);
    const auto colours = ColourAndMove(*tank, *other);
    LetDaysPass(*tank);
    games.Save(SaveUrgency::Forced);
    games.Load();
    // The state and both tanks are fetched again, so that what follows shows the loaded game and
    // not objects from before the load.
    game = games.CurrentGameState();
    auto& tanks = game->GetTankSet().Items();
    RequireSame(*tanks[tanks.Count() - 1], colours);
    // ShowTank made the first tank the target when the first picture was taken, and nothing here
    // has turned the player elsewhere since.
    tank = game->GetTarget().GetTank();
    WritePicture(tank, "keeper-after.png");
    auto& animals = tank->GetFish().Items();
    std::printf("After %d days the game is saved and loaded. “%s” holds %d animals, the last of them %.1f cm long.\n", Days,
                tank->Name().GetText()->GetString().c_str(), animals.Count(), animals[animals.Count() - 1]->Size());
    std::puts("Its pictures are build/demos/keeper-before.png and keeper-after.png.");
}

}
