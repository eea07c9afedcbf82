#include "GlRecording.h"
#include "Ratio.h"
#include "api/IGameState.h"
#include "core/ServiceContainer.h"
#include "engine/scene/World.h"
#include "player/AppRoot.h"
#include "player/FrameLoop.h"
#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "support/TempFolder.h"
#include "world/manager/GraphicsSets.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

using namespace engine;
using namespace game;

/// A whole frame of the planted starting tank with its 21 fish, beside the same draws as a fixed list of OpenGL calls.
/// The arguments are the screen's width and the set of graphics options.
static void PlantedTankFrame(benchmark::State& state) {
    TempFolder folder;
    ServiceContainer services;
    World world{Application::Below(folder.path)};
    AppRoot::Create(services, StartUp::ServicesOnly);
    auto game = BeginPicturedGame(services);
    SetPictureSize(int(state.range(0)), int(state.range(0)) * 9 / 16);
    ShowTank(StartingTanks::GiveCopy(game, TankDesigns::Planted));
    RunUnseenFor(2);
    auto& options = WorldManager::Instance()->Options();
    options.SetRipples(true);
    FitDrawingToDevice();
    GraphicsSets::Apply(GraphicsSet(state.range(1)), options);

    world.drawMode = DrawMode::EveryFrame;
    auto drawFrame = [&] {
        world.RunFrame(1 / 60.0f);
        glFinish();
    };
    for (int i = 0; i < 3; ++i) drawFrame();   // compiles, uploads and fills the buffers
    state.counters["triangles"] = CountTriangles(drawFrame);
    GlRecording bare(drawFrame);
    MeasureBeside(state, "bare OpenGL", drawFrame, [&] {
        bare.Play();
        glFinish();
    });
}
BENCHMARK(PlantedTankFrame)
    ->ArgNames({"width", "set"})
    ->ArgsProduct({{1280}, {int(GraphicsSet::Plain), int(GraphicsSet::Light), int(GraphicsSet::Fine), int(GraphicsSet::Full)}})
    ->Args({1920, int(GraphicsSet::Full)})
    ->MinTime(3)
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);
