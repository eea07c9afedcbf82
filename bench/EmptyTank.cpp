#include "GlRecording.h"
#include "Ratio.h"
#include "engine/graphics/GraphicsSystem.h"
#include "support/PlainSceneSource.h"
#include "support/PlainShell.h"
#include "support/TempFolder.h"
#include "world/CreateWorld.h"
#include "world/ICreatureFactory.h"
#include "world/glass/HostSurround.h"
#include "world/manager/WorldOptions.h"
#include "world/manager/WorldReflections.h"

using namespace engine;
using namespace game;

/// A whole frame of the empty tank with the default options, beside the same draws as a fixed list of OpenGL calls.
/// Both sides draw mirrors, caustics and ripples, so the ratio is what scene, culling and materials add.
namespace {

struct Stage {
    explicit Stage(int width) {
        world.drawMode = DrawMode::EveryFrame;
        GraphicsSystem::Current().ResizeScreen(width, width * 9 / 16);
        auto manager = CreateWorld(shell);
        manager->Options().ApplyDefaultOptions();
        manager->Reflections().SetReflectionResolution(width / 2);

        auto tank = New<PlainSceneSource>();
        tank->createGround = PlainSceneSource::SeededGround(3);
        manager->ShowSource(tank);
        while (tank->events.empty() || tank->events.back() != "shown") DrawFrame();
        manager->CurrentHost()->Surround().ApplyDefaultWallBackground();
        for (int i = 0; i < 3; ++i) DrawFrame();   // compiles, uploads and fills the buffers
    }
    void DrawFrame() {
        world.RunFrame(1 / 60.0f);
        shell->Advance();
        glFinish();
    }

    TempFolder folder;
    World world{Application::Below(folder.path)};
    Ref<PlainShell> shell = New<PlainShell>();
};

/// The argument is the screen's width. In a small image the pixels hide less of the cost.
void EmptyTankFrame(benchmark::State& state) {
    Stage stage(int(state.range(0)));
    std::optional<GlRecording> bare;
    auto samples = CountSamples([&] { bare.emplace([&] { stage.DrawFrame(); }); });
    auto drawBare = [&] {
        bare->Play();
        glFinish();
    };
    // The ripples have moved on by one step, which may change a few samples along the surface.
    auto share = double(CountSamples(drawBare)) / samples;
    if (!(std::abs(share - 1) < 0.001)) return state.SkipWithError("The two pictures differ.");

    MeasureBeside(
        state, "bare OpenGL", [&] { stage.DrawFrame(); }, drawBare);
    if (stage.world.log.HadError()) return state.SkipWithError("An error was logged.");
    state.counters["calls"] = double(bare->CallCount());
}
BENCHMARK(EmptyTankFrame)->Arg(128)->Arg(1280)->MinTime(3)->UseRealTime()->Unit(benchmark::kMillisecond);

}
