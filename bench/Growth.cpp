#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "creatures/fish/Creature.h"
#include "engine/assets/Texture2D.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/scene/World.h"
#include "player/AppRoot.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "scenes/tank/SceneTank.h"
#include "state/target/TargetRef.h"
#include "support/TempFolder.h"
#include <benchmark/benchmark.h>
#include <chrono>
#include <fstream>
#include <malloc.h>
#include <time.h>

using namespace engine;
using namespace game;

/// How frames and memory grow with what stands in a tank. Every tank has the same 20 fish, and nothing is drawn.
namespace {

using Clock = std::chrono::steady_clock;

constexpr int SettlingSeconds = 15;   ///< until plants have bent round their neighbours

constexpr TankDesign::Shoal TwentyFish[]{
    {"LanternTetra", 5, 0.7f}, {"RubyTetra", 5, 0.7f}, {"MoonAngel", 5, 0.7f}, {"MaskedCatfish", 5, 0.7f}};

enum class Standing : std::uint8_t {
    Planted,   ///< as in the planted starting tank: more than half are plants, which sway
    Stones
};

double Milliseconds(Clock::duration time) { return std::chrono::duration<double, std::milli>(time).count(); }

/// Returns the processor time that this thread has used, in milliseconds: what holds up the picture, on a busy machine too.
double OwnMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

/// The largest memory that the program has had since the last call, in megabytes.
double TakePeakMegabytes() {
    std::string word;
    double kilobytes = 0;
    for (std::ifstream status("/proc/self/status"); status >> word;)
        if (word == "VmHWM:") status >> kilobytes;
    malloc_trim(0);
    std::ofstream("/proc/self/clear_refs") << 5;
    return kilobytes / 1000;
}

/// The items of the planted starting tank, over and over.
std::vector<TankDesign::Item> ItemsFor(Standing standing, int count) {
    std::vector<TankDesign::Item> kinds, items;
    for (auto& item : TankDesigns::Planted.items)
        if (standing == Standing::Planted || item.model == std::string_view("CraggyRock") || item.model == std::string_view("RiverStone"))
            kinds.push_back(item);
    for (int i = 0; i < count; ++i) items.push_back(kinds[std::size_t(i) % kinds.size()]);
    return items;
}

/// A game in a new world, which has made no mesh and no texture of a tank yet.
struct Stage {
    Stage() {
        AppRoot::Create(services, StartUp::ServicesOnly);
        game = BeginPicturedGame(services);
        world.drawMode = DrawMode::Off;
    }

    /// Puts copies of the planted tank side by side, so that the items always stand as thickly.
    void ShowSpacious(Standing standing, int count) {
        auto items = ItemsFor(standing, count);
        auto design = TankDesigns::Planted;
        const int perTile = int(design.items.size());
        const int tiles = std::max((count + perTile - 1) / perTile, 1);
        const int columns = std::min(tiles, 5), rows = (tiles + columns - 1) / columns;
        for (int i = 0; i < count; ++i) {
            const int tile = i / perTile;
            auto& place = items[std::size_t(i)].place;
            place.x += (float(tile % columns) - float(columns - 1) / 2) * design.size.x;
            place.z += (float(tile / columns) - float(rows - 1) / 2) * design.size.z;
        }
        design.size = {design.size.x * float(columns), design.size.y, design.size.z * float(rows)};
        if (tiles > 1) design.banks = {};
        Show(design, items);
    }

    void Show(TankDesign design, std::span<const TankDesign::Item> items) {
        design.items = items;
        design.fish = TwentyFish;
        ShowTank(StartingTanks::GiveCopy(game, design));
    }

    double FrameMilliseconds(int frames) {
        const auto start = OwnMilliseconds();
        world.RunFrames(frames, 1 / 60.0f);
        return (OwnMilliseconds() - start) / frames;
    }

    TempFolder folder;
    ServiceContainer services;
    World world{Application::Below(folder.path)};
    Ref<IGameState> game;
};

struct Cost {
    double frame = 0;       ///< in milliseconds
    double megabytes = 0;   ///< of the whole program
};

/// Takes the fastest of several rounds, since other programs may slow some down.
Cost CostOf(Standing standing, int count) {
    TakePeakMegabytes();
    Stage stage;
    stage.ShowSpacious(standing, count);
    RunDemoFor(SettlingSeconds);
    Cost cost{.frame = stage.FrameMilliseconds(60)};
    for (int round = 0; round < 5; ++round) cost.frame = std::min(cost.frame, stage.FrameMilliseconds(60));
    cost.megabytes = TakePeakMegabytes();
    return cost;
}

/// Beside the same tank with nothing but its fish.
void StandingItems(benchmark::State& state, Standing standing) {
    static const Cost bare = CostOf(standing, 0);
    Cost cost;
    for (auto _ : state) {
        cost = CostOf(standing, int(state.range(0)));
        state.SetIterationTime(cost.frame / 1000);
    }
    char label[80];
    std::snprintf(label, sizeof label, "%.1f times the frame and %.1f times the memory without them", cost.frame / bare.frame,
                  cost.megabytes / bare.megabytes);
    state.SetLabel(label);
    state.counters["MB"] = cost.megabytes;
}
void ItemCounts(benchmark::internal::Benchmark* rows) {
    for (int count : {19, 95, 285}) rows->Arg(count);
    rows->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);
}
BENCHMARK_CAPTURE(StandingItems, Planted, Standing::Planted)->Apply(ItemCounts);
BENCHMARK_CAPTURE(StandingItems, Stones, Standing::Stones)->Apply(ItemCounts);

/// Nobody should furnish a tank like this, but the window must go on answering while it loads.
void CrammedTank(benchmark::State& state) {
    auto design = TankDesigns::Planted;
    auto items = ItemsFor(Standing::Planted, int(state.range(0)));
    for (std::size_t i = 0; i < items.size(); ++i) {
        // Both steps are irrational, so that no two items stand at the same place.
        const auto x = float(std::fmod(double(i) * 0.7548776662, 1)), z = float(std::fmod(double(i) * 0.5698402910, 1));
        items[i].place.x = (x - 0.5f) * 0.9f * design.size.x;
        items[i].place.z = (z - 0.5f) * 0.9f * design.size.z;
    }
    for (auto _ : state) {
        TakePeakMegabytes();
        Stage stage;
        const auto start = Clock::now();
        stage.Show(design, items);
        state.SetIterationTime(Milliseconds(Clock::now() - start) / 1000);
        state.counters["frame"] = stage.FrameMilliseconds(5);
        state.counters["MB"] = TakePeakMegabytes();
    }
}
BENCHMARK(CrammedTank)->Arg(1000)->Iterations(1)->UseManualTime()->Unit(benchmark::kSecond);

/// Runs the operation and returns what it cost this thread, in seconds.
double OwnSecondsOf(const std::function<void()>& operation) {
    const auto start = OwnMilliseconds();
    operation();
    return (OwnMilliseconds() - start) / 1000;
}

/// A new player's start, as in a window: from nothing until the first tank is drawn.
void FirstPicture(benchmark::State& state) {
    for (auto _ : state) {
        const auto start = Clock::now();
        TempFolder folder;
        ServiceContainer services;
        World world{Application::Below(folder.path)};
        world.drawMode = DrawMode::EveryFrame;
        AppRoot::Create(services, StartUp::Welcome);
        auto& games = services.Resolve<IGameStateService>();
        auto isShown = [&] {
            auto game = games.CurrentGameState();
            auto tank = game ? game->GetTarget().GetTank() : nullptr;
            return tank && SceneTank::Of(*tank).HostReady();
        };
        for (auto frame = Clock::now(); !isShown();) {
            const auto last = std::exchange(frame, Clock::now());
            world.RunFrame(float(Milliseconds(frame - last) / 1000));   // in real time, since progress is looked at twice a second
        }
        New<Texture2D>(1, 1)->ReadPixels(*GraphicsSystem::Current().ScreenTexture(), {0, 0, 1, 1});   // waits for the device
        state.SetIterationTime(Milliseconds(Clock::now() - start) / 1000);
    }
}
BENCHMARK(FirstPicture)->Iterations(1)->UseManualTime()->Unit(benchmark::kSecond);

/// Looking at two tanks in turn, once both have been seen.
void ReturnToTank(benchmark::State& state) {
    Stage stage;
    const std::array tanks{StartingTanks::GiveCopy(stage.game, TankDesigns::Planted),
                           StartingTanks::GiveCopy(stage.game, TankDesigns::Reef)};
    for (auto& tank : tanks) ShowTank(tank);
    std::size_t turn = 0;
    for (auto _ : state) state.SetIterationTime(OwnSecondsOf([&] { ShowTank(tanks[turn++ % 2]); }));
}
BENCHMARK(ReturnToTank)->Iterations(6)->UseManualTime()->Unit(benchmark::kMillisecond);

/// What a frame loses when the game saves itself.
void SaveTank(benchmark::State& state) {
    Stage stage;
    ShowTank(StartingTanks::GiveCopy(stage.game, TankDesigns::Planted));
    auto& games = stage.services.Resolve<IGameStateService>();
    for (auto _ : state) {
        stage.world.RunFrames(5, 0.3f);   // a save within a second of the last one is skipped
        state.SetIterationTime(OwnSecondsOf([&] { games.Save(SaveUrgency::Background); }));
    }
}
BENCHMARK(SaveTank)->Iterations(20)->UseManualTime()->Unit(benchmark::kMillisecond);

}
