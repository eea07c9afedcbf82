#include "Allocations.h"
#include "api/IGameStateService.h"
#include "core/ServiceContainer.h"
#include "core/values/TimestampProvider.h"
#include "engine/scene/World.h"
#include "player/AppRoot.h"
#include "state/time/GameTimers.h"
#include "support/TempFolder.h"
#include <benchmark/benchmark.h>

using namespace game;

namespace {

constexpr int FramesPerSecond = 60;

/// Real time that passes with the frames, so that each measured second has one tick.
struct FrameClock final : TimestampProvider {
    Timestamp Now() const override { return now; }
    Timestamp now = TimestampProvider::Now();
};

/// The whole program, in which nothing happens. The engine's time all but stands still, so that no save falls due.
struct IdleProgram {
    explicit IdleProgram(StartUp startUp) {
        AppRoot::Create(services, startUp, GameContent::BuiltIn);
        services.Register<TimestampProvider>(clock);
        auto& games = services.Resolve<IGameStateService>();
        games.Settings().mode = GameKind::Relaxed;   // its journal tracks milestones
        world.RunFrames(2, 0.01f);
        if (startUp == StartUp::ServicesOnly) return;
        games.Save(SaveUrgency::Forced);
        games.Load();
    }
    void RunFrame() { world.RunFrames(1, 1e-7f); }

    TempFolder folder;
    ServiceContainer services;
    engine::World world{engine::Application::Below(folder.path)};
    Ref<FrameClock> clock = New<FrameClock>();
};

/// A second of frames. The aim for a game: under 50 µs more a frame than without one, and no allocation between ticks.
void IdleSecond(benchmark::State& state, StartUp startUp) {
    IdleProgram program(startUp);
    long betweenTicks = 0;
    for (auto _ : state) {
        program.clock->now += GameTimers::TickInterval;
        program.RunFrame();
        const auto before = allocations;
        for (int frame = 1; frame < FramesPerSecond; ++frame) program.RunFrame();
        betweenTicks += allocations - before;
    }
    using benchmark::Counter;
    state.counters["frame"] = Counter(FramesPerSecond, Counter::kIsIterationInvariantRate | Counter::kInvert);
    state.counters["allocations between ticks"] = Counter(double(betweenTicks), Counter::kAvgIterations);
}
BENCHMARK_CAPTURE(IdleSecond, WithoutGame, StartUp::ServicesOnly)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(IdleSecond, LoadedGame, StartUp::LoadGame)->Unit(benchmark::kMicrosecond);

}
