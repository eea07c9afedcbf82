#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "creatures/fish/Creature.h"
#include "creatures/fish/CreatureFactory.h"
#include "engine/scene/World.h"
#include "player/AppRoot.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "scenes/tank/SceneDecoration.h"
#include "state/target/TargetRef.h"
#include "support/TempFolder.h"
#include "world/items/DressablePart.h"
#include "world/items/ModelLibrary.h"
#include <benchmark/benchmark.h>
#include <chrono>
#include <epoxy/gl.h>

using namespace engine;
using namespace game;

/// The planted starting tank, filled up to 30 items and with 20 fish, in the game's real content.
namespace {

constexpr std::size_t ItemCount = 30;
constexpr TankDesign::Shoal TwentyFish[]{{"LanternTetra", 11}, {"RubyTetra", 5}, {"MoonAngel", 2}, {"MaskedCatfish", 2}};

/// A new world has made no mesh and no texture of a tank yet.
struct Stage {
    Stage() {
        AppRoot::Create(services, StartUp::ServicesOnly);
        game = BeginPicturedGame(services);
        SetPictureSize(1920, 1080);
        ShowTank(game->GetTarget().GetTank());

        auto design = TankDesigns::Planted;
        std::vector items(design.items.begin(), design.items.end());
        for (int pebble = 0; items.size() < ItemCount; ++pebble)
            items.push_back({.model = "Pebble", .variant = pebble, .size = 3, .place = {4 * float(pebble) - 20, 0.5f, -15}});
        design.items = std::span(items).first(ItemCount);
        design.fish = TwentyFish;
        tank = StartingTanks::GiveCopy(game, design);
    }

    /// Makes every item and fish of the tank, without a host.
    void GenerateAlone() {
        int pending = tank->GetDecorations().Items().Count();
        for (auto& item : tank->GetDecorations().Items()) {
            ModelLibrary::GetInstance()->GenerateModel(
                {.variant = item->GetService().Choice(),
                 .size = item->Size(),
                 .key = item->GetData().identity.GetKey(),
                 .position = {100 * float(pending--), 1000, 0},
                 .ready = [this](const Ref<ScenePart>& part) { built.push_back(As<DressablePart>(part)); }});
        }
        for (int frame = 0; frame < 1000 && built.size() < ItemCount; ++frame) world.RunFrame(DemoFrameSeconds);
        for (auto& fish : tank->GetFish().Items())
            CreatureFactory::SpawnByName(fish->GetData().identity.GetKey(), {},
                                         {.variant = fish->GetService().Choice(), .size = fish->Size()});
    }

    TempFolder folder;
    ServiceContainer services;
    World world{Application::Below(folder.path)};
    Ref<IGameState> game;
    Ref<ITank> tank;
    std::vector<Ref<DressablePart>> built;
};

/// Includes what the work has left for the graphics device to do.
double SecondsOf(auto work) {
    glFinish();
    const auto start = std::chrono::steady_clock::now();
    work();
    glFinish();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

/// Showing also makes ground, wall, glass, water and dressing, and runs the frames of loading.
void ShowingATank(benchmark::State& state) {
    Stage().GenerateAlone();   // fills the driver's cache of shaders for both sides
    double shown = 0, alone = 0;
    for (auto _ : state) {
        {
            Stage stage;
            const double seconds = SecondsOf([&] { ShowTank(stage.tank); });
            state.SetIterationTime(seconds);
            shown += seconds;
        }
        Stage stage;
        alone += SecondsOf([&] { stage.GenerateAlone(); });
        if (std::ranges::count_if(stage.built, [](auto& item) { return item && item->IsBuilt(); }) != ItemCount)
            return state.SkipWithError("Not every item was built.");
    }
    char label[64];
    std::snprintf(label, sizeof label, "%.1f times its meshes and textures alone", shown / alone);
    state.SetLabel(label);
}
BENCHMARK(ShowingATank)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

/// A frame at 60 a second. The cameras cull, and nothing is drawn.
void FrameOfATank(benchmark::State& state) {
    Stage stage;
    ShowTank(stage.tank);
    stage.world.drawMode = DrawMode::Off;
    RunDemoFor(2);
    for (auto _ : state) stage.world.RunFrame(1 / 60.0f);
    if (stage.world.log.HadError()) state.SkipWithError("An error was logged.");
}
BENCHMARK(FrameOfATank)->Iterations(600)->Unit(benchmark::kMillisecond);

}
