#include "GlRecording.h"
#include "Ratio.h"
#include "api/IGameState.h"
#include "core/ServiceContainer.h"
#include "engine/scene/World.h"
#include "player/AppRoot.h"
#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "support/TempFolder.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

using namespace engine;
using namespace game;

/// A whole frame of the planted starting tank with its 21 fish, beside the same draws as a fixed list of OpenGL calls.
/// The argument is the screen's width.
static void PlantedTankFrame(benchmark::State& state) {
    TempFolder folder;
    ServiceContainer services;
    World world{Application::Below(folder.path)};
    AppRoot::Create(services, StartUp::ServicesOnly);
    auto game = BeginPicturedGame(services);
    SetPictureSize(int(state.range(0)), int(state.range(0)) * 9 / 16);
    ShowTank(StartingTanks::GiveCopy(game, TankDesigns::Planted));
    RunUnseenFor(2);
    WorldManager::Instance()->Options().SetRipples(true);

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
BENCHMARK(PlantedTankFrame)->Arg(1280)->Arg(1920)->MinTime(3)->UseRealTime()->Unit(benchmark::kMillisecond);
