#include "Ratio.h"
#include "engine/scene/World.h"
#include "rendering/stock/RenderStock.h"
#include "support/PlainSceneSource.h"
#include "support/PlainShell.h"
#include "support/TempFolder.h"
#include "world/CreateWorld.h"
#include "world/hosts/PlacementSceneHost.h"

using namespace game;
using engine::Vector3;

/// The flow at a thousand points of the default tank, beside its bare arithmetic: four sines and one cell of an array.
namespace {

struct BareFlow {
    Vector3 At(const Vector3& point) const {
        auto x = point.x + 30;
        auto y = point.y + 20;
        auto z = point.z + 20;
        auto angle = (strength * 5 + 5) * std::sin(seconds + y + x + z);
        auto& cell = cells[int(x / cellSize)][int(y / cellSize)][int(z / cellSize)];
        return cell + Vector3(std::sin(angle), std::sin(angle * 1.3f), std::cos(angle * 1.14f)) * strength;
    }

    Vector3 cells[12][8][8];
    float cellSize = 5;
    float strength = 0.25f;
    float seconds = 0;
};

void FlowAtAThousandPoints(benchmark::State& state) {
    TempFolder folder;
    engine::World world{engine::Application::Below(folder.path)};
    RenderStock::AddToScene(RenderQuality::Small);
    auto manager = CreateWorld(New<PlainShell>(), {});
    auto tank = New<PlainSceneSource>();
    tank->flowOutputs = {.sidePumps = {1, 0.5f}, .sideJets = {1, 1}};
    Ref<SceneHost> host = PlacementSceneHost::CreateForTank(tank);
    world.RunFrame(0.02f);

    std::vector<Vector3> points(1000);
    for (auto& point : points) point = host->RandomPointWithMargin(1);
    BareFlow bare;
    benchmark::DoNotOptimize(bare);
    MeasureBeside(
        state, "the bare arithmetic",
        [&] {
            for (auto& point : points) benchmark::DoNotOptimize(host->GetFlowAt(point));
        },
        [&] {
            for (auto& point : points) benchmark::DoNotOptimize(bare.At(point));
        });
}

}

BENCHMARK(FlowAtAThousandPoints)->Unit(benchmark::kMicrosecond);
