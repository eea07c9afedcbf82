#include "engine/assets/Texture2D.h"
#include "engine/graphics/GraphicsSystem.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
#include "world/WorldManager.h"
#include "world/cameras/CameraRig.h"
#include "world/food/DriftingFlake.h"
#include "world/food/FoodPool.h"
#include "world/hosts/SceneHost.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

/// The water fills the picture.
constexpr CameraOrbitState AtTheGlass = {.distance = 114, .yaw = 180, .pitch = 0, .pivot = {0, -0.6f, 0}};
constexpr CameraOrbitState AtTheFood = {.distance = 52, .yaw = 180, .pitch = -3, .pivot = {3, 13, -9}};

// clang-format off
constexpr ShoalPose PlantedShoals[] = {
    {.species = "LanternTetra",  .centre = {9, 4, -9},     .reach = {13, 5.5f, 4}, .yaw = 270},
    {.species = "RubyTetra",     .centre = {-24, 7, -12},  .reach = {8, 5, 2},     .yaw = 90},
    {.species = "MoonAngel",     .centre = {24, 10, -8},   .reach = {9, 4, 3},     .yaw = 262},
    {.species = "MaskedCatfish", .centre = {5, -16, -12},  .reach = {4, 1, 2},     .yaw = 100},
};
constexpr ShoalPose ReefShoals[] = {
    {.species = "EmberClown",    .centre = {19, 0, -10},   .reach = {13, 7, 3},    .yaw = 265},
    {.species = "SapphireTang",  .centre = {-5, 9, -6},    .reach = {17, 7, 4},    .yaw = 95},
    {.species = "EmeraldCrab",   .centre = {5, -18, -13},  .reach = {},            .yaw = 170},
};
// clang-format on

SceneHost& WritePortrait(const Ref<IGameState>& game, const TankDesign& design, std::span<const ShoalPose> shoals, const char* fileName) {
    GraphicsSystem::Current().ResizeScreen(1920, 1080);
    auto tank = StartingTanks::GiveCopy(game, design);
    auto& host = ShowTank(tank);
    host.GetWorld().GetCameraRig().SetOrbitState(AtTheGlass);
    RunDemoFor(1);   // the plants lean into the current
    for (auto& shoal : shoals) Release(*tank, shoal);
    RunDemoFor(0.5f);
    WriteDemoPicture(fileName);
    std::printf("“%s”, with %d decorations and %d animals, is build/demos/%s.\n", tank->Name().GetText()->GetString().c_str(),
                tank->GetDecorations().Items().Count(), tank->GetFish().Items().Count(), fileName);
    return host;
}

/// Frames of one size, side by side.
Ref<Texture2D> StripOf(const std::vector<Ref<Texture2D>>& frames) {
    constexpr int Gap = 6;
    const int width = frames.front()->Width(), height = frames.front()->Height();
    auto strip = New<Texture2D>(int(frames.size()) * (width + Gap) - Gap, height, TextureFormat::RGB24);
    std::vector<Color32> pixels(std::size_t(strip->Width() * height), Color32(8, 14, 20, 255));
    for (int left = 0; auto& frame : frames) {
        const auto source = frame->GetPixels32();
        for (int row = 0; row < height; ++row)
            std::copy_n(source.begin() + row * width, width, pixels.begin() + row * strip->Width() + left);
        left += width + Gap;
    }
    strip->SetPixels32(pixels);
    return strip;
}

/// Takes a frame when the food is in, and one whenever a flake has gone. All of this ends before the first flake would dissolve.
void WriteFeeding(WorldManager& world) {
    constexpr int Pinches = 3;
    constexpr std::size_t FrameCount = 4;
    constexpr float PinchSeconds = 0.8f, StepSeconds = 0.1f, SecondsBetweenFrames = 0.8f;
    GraphicsSystem::Current().ResizeScreen(480, 540);
    world.GetCameraRig().SetOrbitState(AtTheFood);
    auto& food = world.Food();
    std::vector<Ref<Texture2D>> frames;
    std::size_t dropped = 0;
    float seconds = 0, lastFrame = 0;
    for (int pinch = 0; pinch < Pinches; ++pinch, seconds += PinchSeconds) {
        const auto before = food.ActivePellets().size();
        food.DropFoodAtPoint(AtTheFood.pivot + Vector3::right * (3 * float(pinch - 1)), 0);
        dropped += food.ActivePellets().size() - before;
        RunDemoFor(PinchSeconds);
    }
    for (auto left = dropped + 1; frames.size() < FrameCount && seconds < DriftingFlake::Lifetime - 2; seconds += StepSeconds) {
        const auto now = food.ActivePellets().size();
        if ((now < left || now == 0) && seconds >= lastFrame + SecondsBetweenFrames) {
            frames.push_back(DrawDemoPicture());
            left = now;
            lastFrame = seconds;
        }
        RunDemoFor(StepSeconds);
    }
    const auto eaten = dropped - food.ActivePellets().size();
    if (eaten == 0) throw InvalidOperationError("No fish has eaten.");
    WriteDemoPicture("living-feeding.png", *StripOf(frames));
    std::printf("Of %zu flakes, %zu are eaten within %.0f seconds: build/demos/living-feeding.png.\n", dropped, eaten, seconds);
}

}

void PlayLivingDemo(ServiceContainer& services) {
    auto game = BeginPicturedGame(services);
    WriteFeeding(WritePortrait(game, TankDesigns::Planted, PlantedShoals, "living-planted.png").GetWorld());
    WritePortrait(game, TankDesigns::Reef, ReefShoals, "living-reef.png");
}

}
