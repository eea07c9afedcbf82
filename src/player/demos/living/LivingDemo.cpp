#include "engine/assets/Texture2D.h"
#include "engine/scene/Random.h"
#include "engine/scene/World.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "player/FrameLoop.h"
#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "state/target/TargetRef.h"
#include "tank/ITank.h"
#include "world/cameras/CameraRig.h"
#include "world/food/DriftingFlake.h"
#include "world/food/FoodPool.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/GraphicsSets.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

/// The water fills the picture.
constexpr CameraOrbitState AtTheGlass = {.distance = 111, .yaw = 180, .pitch = 1, .pivot = {0, -1, 0}};
constexpr CameraOrbitState AtTheFood = {.distance = 44, .yaw = 180, .pitch = -6, .pivot = {5, 15, -6}};

// clang-format off
constexpr ShoalPose PlantedShoals[] = {
    {.species = "LanternTetra",  .centre = {5, 8, -12},    .reach = {11, 7, 2}, .yaw = 270},
    {.species = "RubyTetra",     .centre = {-21, 9, -12},  .reach = {9, 5, 2},     .yaw = 90},
    {.species = "MoonAngel",     .centre = {23, 6, -12},   .reach = {7, 16, 2},     .yaw = 262},
    {.species = "MaskedCatfish", .centre = {5, -16, -12},  .reach = {4, 1, 2},     .yaw = 100},
};
constexpr ShoalPose ReefShoals[] = {
    {.species = "EmberClown",    .centre = {17, 6, -8},    .reach = {13, 6, 3},    .yaw = 265},
    {.species = "SapphireTang",  .centre = {2, 7, -4},     .reach = {15, 9, 3},    .yaw = 95},
    {.species = "MandarinDragonet", .centre = {9, -15.5f, -9}, .reach = {},        .yaw = 100},
    {.species = "EmeraldCrab",   .centre = {6, -18.9f, -12}, .reach = {},          .yaw = 170, .walks = true},
};
// clang-format on

SceneHost& WritePortrait(const Ref<IGameState>& game, const TankDesign& design, std::span<const ShoalPose> shoals, const char* fileName) {
    auto tank = StartingTanks::GiveCopy(game, design);
    auto& host = ShowTank(tank);
    SetPictureSize(1920, 1080);
    host.GetWorld().GetCameraRig().SetOrbitState(AtTheGlass);
    auto release = [&](bool walks) {
        for (auto& shoal : shoals)
            if (shoal.walks == walks) Release(*tank, shoal);
    };
    RunUnseenFor(0.3f);   // the animals come to life
    release(true);
    RunUnseenFor(1);   // the plants lean into the current
    release(false);
    RunUnseenFor(0.3f);
    WriteDemoPicture(fileName);
    std::printf("“%s”, with %d decorations and %d animals, is build/demos/%s.\n", tank->Name().GetText()->GetString().c_str(),
                tank->GetDecorations().Items().Count(), tank->GetFish().Items().Count(), fileName);
    // `assets/pictures` has copies of these, for the tank lists of players who have not seen the tanks yet.
    WriteDemoPicture(std::string(design.key) + ".png", *host.CaptureThumbnail(/*keep*/ true));
    return host;
}

/// It ends long before a flake would dissolve, so those that are gone were eaten.
void WriteFeeding(WorldManager& world) {
    constexpr int Flakes = 12;
    constexpr float SecondsBeforeFrames[] = {0.1f, 0.6f, 0.7f, 1.8f};
    SetPictureSize(480, 540);
    world.GetCameraRig().SetOrbitState(AtTheFood);
    auto& food = world.Food();
    std::vector<Ref<Texture2D>> frames;
    float seconds = 0;
    for (int flake = 0; flake < Flakes; ++flake) {
        const auto place = AtTheFood.pivot + Vector3::up * 2 + Vector3::Scale(Random::OnUnitSphere(), {4, 2.5f, 2});
        Ref(food.FreePellets().front())->Spawn(place, flake, 0, FlakeStart::Submerged);
    }
    for (auto wait : SecondsBeforeFrames) {
        RunUnseenFor(wait);
        frames.push_back(DrawDemoPicture());
        seconds += wait;
    }
    const auto eaten = Flakes - int(food.ActivePellets().size());
    if (eaten == 0) throw InvalidOperationError("No fish has eaten.");
    WriteDemoPicture("living-feeding.png", *SideBySide(frames));
    std::printf("Of %d flakes, %d are eaten within %.1f seconds: build/demos/living-feeding.png.\n", Flakes, eaten, seconds);
}

/// Fish must look alike on any machine, also when a knock makes them dart off.
void WriteKnock(const ITank& tank, WorldManager& world) {
    constexpr float SecondsAfterKnock = 0.34f;
    SetPictureSize(640, 540);
    world.GetCameraRig().SetOrbitState(AtTheGlass);
    std::vector<Ref<Texture2D>> pictures;
    for (float frameRate : {60.0f, 10.0f, 3.0f}) {
        for (auto& shoal : PlantedShoals) Release(tank, shoal);
        RunUnseenFor(0.3f);
        world.SignalCreatures();
        World::Current().RunFrames(int(SecondsAfterKnock * frameRate) - 1, 1 / frameRate);
        pictures.push_back(DrawDemoPicture(1 / frameRate));
    }
    WriteDemoPicture("living-knock.png", *SideBySide(pictures));
    std::puts("A third of a second after a knock, at 60, 10 and 3 frames a second: build/demos/living-knock.png.");
}

/// The player opens the fish editor while the fish dart off and the pictures are slow: each stops in a pose that it could have.
void WriteFrozenFish(const ITank& tank, SceneHost& host) {
    constexpr float FrameRate = 3;
    const auto former = host.GetMode();
    SetPictureSize(1440, 810);
    host.GetWorld().GetCameraRig().SetOrbitState(AtTheGlass);
    for (auto& shoal : PlantedShoals) Release(tank, shoal);
    RunUnseenFor(0.3f);
    host.GetWorld().SignalCreatures();
    // as a click does, after the steps of a frame
    host.StartCoroutine([&host, framesLeft = 2]() mutable {
        if (framesLeft-- > 0) return Wait::NextFrame();
        host.SetMode(HostMode::EditFish);
        return Wait::Done();
    });
    World::Current().RunFrames(3, 1 / FrameRate);
    WriteDemoPicture("living-frozen.png");
    host.SetMode(former);
    std::puts("The fish editor is opened while they dart off, at 3 frames a second: build/demos/living-frozen.png.");
}

/// The planted tank with each set of graphics options, from the plainest to the finest, as the game draws it on this device.
void WriteGraphicsSets(WorldManager& world) {
    SetPictureSize(960, 540);
    world.GetCameraRig().SetOrbitState(AtTheGlass);
    if (DrawsInSoftware()) world.Options().SetEdgeMethod(EdgeMethod::Image);
    std::vector<Ref<Texture2D>> images;
    for (auto set : GraphicsSets::All) {
        GraphicsSets::Apply(set, world.Options());
        images.push_back(DrawDemoPicture());
    }
    world.Options().SetEdgeMethod(EdgeMethod::Samples);
    WriteDemoPicture("living-sets.png", *SideBySide(images));
    std::puts("The same tank with plain, light, fine and full graphics is build/demos/living-sets.png.");
}

}

void PlayLivingDemo(ServiceContainer& services) {
    auto game = BeginPicturedGame(services);
    auto& world = WritePortrait(game, TankDesigns::Planted, PlantedShoals, "living-planted.png").GetWorld();
    WriteFeeding(world);
    WriteKnock(*game->GetTarget().GetTank(), world);
    WriteFrozenFish(*game->GetTarget().GetTank(), *world.CurrentHost());
    WriteGraphicsSets(world);
    WritePortrait(game, TankDesigns::Reef, ReefShoals, "living-reef.png");
}

}
