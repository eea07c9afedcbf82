/*
 * Times a drawn frame of a tank scene with its panels against the same frame with them switched
 * off, once in ground mode and once with a fish selected. Stage builds the game, tank and
 * interface and runs them in. The benchmark then passes both sides through one counting function,
 * which adds allocations with the panels and subtracts those without.
 */
#include "ui/views/TankPanels.h"
#include "Allocations.h"
#include "Ratio.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/scene/World.h"
#include "modules/fish/FishSet.h"
#include "player/AppRoot.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "support/TempFolder.h"
#include "tank/ITank.h"
#include "ui/controllers/FishController.h"
#include "ui/service/UiService.h"
#include <epoxy/gl.h>

using namespace engine;
using namespace game;

/// A frame of the planted tank while a fish is selected, beside the same frame without the panels. The aim is 1.1 times, and no allocation
/// of their own while nothing changes.
namespace {

struct Stage {
    explicit Stage(UiMode mode) {
        AppRoot::Create(services, StartUp::ServicesOnly, GameContent::Scene, Interface::Screens);
        auto tank = StartingTanks::GiveCopy(BeginPicturedGame(services), TankDesigns::Planted);
        SetPictureSize(640, 360);   // in a small image the pixels hide less of the cost
        ShowTank(tank);
        auto& ui = services.Resolve<UiService>();
        ui.modes->Set(mode);
        if (mode == UiMode::Fish) ui.fish->TrySelect(tank.Get(), tank->GetFish().Items()[0]);
        panels = &FindObjectsOfType<TankPanels>().at(0)->GetGameObject();
        world.drawMode = DrawMode::EveryFrame;
        // Work that only the first frames do is over before anything is measured.
        for (int frame = 0; frame < 20; ++frame) RunFrame();
    }
    void RunFrame() {
        world.RunFrame(1 / 60.0f);
        // Waits for the graphics device, so a frame's drawing counts in its own time and not in a
        // later frame's.
        glFinish();
    }

    TempFolder folder;
    ServiceContainer services;
    // Takes the folder's path, so it has to be declared after folder, and is destroyed before it.
    World world{Application::Below(folder.path)};
    Ref<GameObject> panels;
};

void TankWithPanels(benchmark::State& state, UiMode mode) {
    Stage stage(mode);
    long own = 0;
    int frames = 0;
    auto run = [&](int sign) {
        const auto before = allocations;
        stage.RunFrame();
        own += sign * (allocations - before);
        ++frames;
    };
    MeasureBeside(
        state, "without panels", [&] { run(1); },
        [&] {
            // Nothing switches the panels on again, so the side with panels must have finished
            // before this one first runs. The frame that follows the switch bypasses run, which
            // keeps its allocations out of the sum.
            if (stage.panels->IsActiveSelf()) {
                stage.panels->SetActive(false);
                stage.RunFrame();
            }
            run(-1);
        });
    // Half of all frames belong to each side, provided both ran equally often. With 100 frames
    // each and 300 against 200 allocations, own is 100 and the result is 1 per frame.
    state.counters["allocations"] = double(own) / (double(frames) / 2);
}
BENCHMARK_CAPTURE(TankWithPanels, Ground, UiMode::Ground)->MinTime(5)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(TankWithPanels, SelectedFish, UiMode::Fish)->MinTime(5)->UseRealTime()->Unit(benchmark::kMillisecond);

}
