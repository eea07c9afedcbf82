/*
 * Measures putting twenty overlapping sea fans into a tank, beside putting a single fan down
 * twenty times. The fans are grown beforehand, so only moving and placing them is measured. Both
 * sides start by taking the fans out of the tank, and both call PutDownAt equally often.
 */
#include "Ratio.h"
#include "engine/scene/World.h"
#include "rendering/stock/RenderStock.h"
#include "support/PlainSceneSource.h"
#include "support/PlainShell.h"
#include "support/TempFolder.h"
#include "world/CreateWorld.h"
#include "world/ICreatureFactory.h"
#include "world/ground/stock/GroundStock.h"
#include "world/items/ModelLibrary.h"
#include "world/items/ModelObject.h"
#include "world/manager/HostSwitch.h"

using namespace game;
using namespace engine;

/// Drops twenty sea fans into a tank of 60 cm, every other one onto the branches of those before it, beside one that is dropped as often
/// onto open ground.
namespace {

constexpr int Fans = 20;

Ref<ModelObject> GrowFan(WorldManager& manager) {
    auto fan = ModelLibrary::GetInstance()->GenerateModel({
        .size = 18,
        .key = "SeaFan",
        .owner = manager.CurrentHost(),
        .ready = [](const Ref<ScenePart>& part) { As<PlacedItem>(part)->ApplyPlacement(); },
    });
    World::Current().RunFrames(2, 0.02f);
    return As<ModelObject>(fan);
}

void TwentySeaFans(benchmark::State& state) {
    TempFolder folder;
    World world{Application::Below(folder.path)};
    RenderStock::AddToScene(RenderQuality::Small);
    GroundStock::AddToScene(RenderQuality::Small);
    auto manager = CreateWorld(New<PlainShell>(), {});
    auto tank = New<PlainSceneSource>(Vector3(60, 35, 30));
    tank->createGround = PlainSceneSource::SeededGround(1);
    manager->Hosts().SetCurrentHost(tank);
    world.RunFrames(4, 0.02f);
    const float floor = manager->CurrentHost()->GetFloorHeight();

    std::vector<Ref<ModelObject>> fans;
    for (int index = 0; index < Fans; ++index) fans.push_back(GrowFan(*manager));
    auto emptyTheTank = [&] {
        // Far outside the tank, so that fans from the round before aren't in the way of the next
        // drop.
        for (auto& fan : fans) fan->SetPose({1000, 0, 0}, {});
    };
    MeasureBeside(
        state, "a single one",
        [&] {
            emptyTheTank();
            for (int index = 0; index < Fans; ++index) {
                const float height = index % 2 == 0 ? floor : 0;
                // Five columns 10 apart and four rows 6 apart, both less than the fans' size of
                // 18, so neighbours can meet. Index 7 is odd and goes to x = 0, height 0 and z =
                // -3.
                fans[std::size_t(index)]->PutDownAt({float(index % 5) * 10 - 20, height, float(index / 5) * 6 - 9});
            }
        },
        [&] {
            emptyTheTank();
            for (int count = 0; count < Fans; ++count) fans.front()->PutDownAt({0, floor, 0});
        });
}
BENCHMARK(TwentySeaFans)->Unit(benchmark::kMillisecond);

}
