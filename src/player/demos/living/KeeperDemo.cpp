#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "core/texts/PlainText.h"
#include "models/FixedNames.h"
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
#include "water/WaterBody.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

constexpr BoxDimensions Measures{.length = 48, .width = 26, .height = 28};
constexpr CameraOrbitState FromTheSide = {.distance = 108, .yaw = 166, .pitch = 9, .pivot = {0, -0.5f, 0}};
constexpr int Days = 7;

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
constexpr const char* Animals[] = {"VeilGuppy", "RubyTetra", "VeilGuppy", "VeilGuppy", "RubyTetra", "RubyTetra", "RedClawCrab"};
constexpr ShoalPose Shoals[] = {
    {.species = "VeilGuppy",   .centre = {-7, 7, -8},    .reach = {7, 3, 2}, .yaw = 90},
    {.species = "RubyTetra",   .centre = {12, 5, -7},    .reach = {6, 4, 2}, .yaw = 270},
    {.species = "RedClawCrab", .centre = {8, -10, -8},   .reach = {},        .yaw = 190},
};
// clang-format on

Ref<ITank> BuyTank(const Ref<IGameState>& game) {
    auto config = NewTankConfig(game, EntryNamed<TankModule>(game->Context(), TankNames::Classic));
    config.name = TextFactory::FromPlainString("Desk");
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

void BreedFirstTwo(ITank& tank) {
    auto mother = tank.GetFish().Items()[0], father = tank.GetFish().Items()[1];
    auto [status, young] = mother->TryBreedAndCreate(*father, tank.Shape());
    RequireDone(status);
    RequireDone(tank.GetFish().AddRecord(young));
    std::printf("Bred: %s with %s. The young fish is %.1f cm long.\n", mother->GetLink()->GetDisplayName().c_str(),
                father->GetLink()->GetDisplayName().c_str(), young->Size());
}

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
    for (auto& shoal : Shoals) Release(*tank, shoal);
    // The young fish, once there is one, comes to the glass.
    if (auto& fish = tank->GetFish().Items(); fish.Count() > std::ssize(Animals))
        Release(*tank, {.species = fish[fish.Count() - 1]->GetData().identity.GetKey(), .centre = {1, 8, -11}, .reach = {}, .yaw = 90});
    RunUnseenFor(0.2f);
    WriteDemoPicture(fileName);
}

}

void PlayKeeperDemo(ServiceContainer& services) {
    SetPictureSize(1120, 700);
    auto& games = services.Resolve<IGameStateService>();
    auto tank = BuyTank(BeginPicturedGame(services));
    Stock(*tank);
    WritePicture(tank, "keeper-before.png");

    BreedFirstTwo(*tank);
    LetDaysPass(*tank);
    games.Save(SaveUrgency::Forced);
    games.Load();
    tank = games.CurrentGameState()->GetTarget().GetTank();
    WritePicture(tank, "keeper-after.png");
    auto& animals = tank->GetFish().Items();
    std::printf("After %d days the game is saved and loaded. “%s” holds %d animals, the last of them %.1f cm long.\n", Days,
                tank->Name().GetText()->GetString().c_str(), animals.Count(), animals[animals.Count() - 1]->Size());
    std::puts("Its pictures are build/demos/keeper-before.png and keeper-after.png.");
}

}
