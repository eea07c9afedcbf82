/*
 * Builds a tank with a ground and twelve pots, then times the picking of an object at 400 screen
 * points against physics casts of the rays through these points. Points and rays are worked out
 * before the timing, so the camera must stay where it is. The captures differ in the pick options;
 * the bare casts are the same in both.
 */
#include "Ratio.h"
#include "editing/WorldPicking.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "rendering/stock/RenderStock.h"
#include "support/PlainSceneSource.h"
#include "support/PlainShell.h"
#include "support/TempFolder.h"
#include "world/CreateWorld.h"
#include "world/ICreatureFactory.h"
#include "world/cameras/CameraRig.h"
#include "world/ground/GroundBuilder.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/ground/stock/GroundStock.h"
#include "world/hosts/SceneHost.h"
#include "world/items/ModelLibrary.h"
#include "world/manager/HostSwitch.h"

using namespace game;
using namespace engine;

/// Picks at 400 points across a tank with a ground and twelve pots, beside the bare casts of the same rays.
namespace {

void ShowPots(WorldManager& manager) {
    auto tank = New<PlainSceneSource>();
    tank->createGround = [](SceneHost& host, const ScenePartReadyHandler& ready) {
        auto sand = GroundMaterialRegistry::Instance()->TryGet("FineSand");
        return GroundBuilder::CreateSeeded(host, sand, sand, 1, ready);
    };
    // The tank must be the current host before the pots are made, as each pot takes the current
    // host as its owner.
    manager.Hosts().SetCurrentHost(tank);
    // Four columns by three rows. The height follows the depth: z of -12, 0 and 12 gives y of -10,
    // -4 and 2.
    for (auto x : {-21.0f, -7.0f, 7.0f, 21.0f})
        for (auto z : {-12.0f, 0.0f, 12.0f})
            ModelLibrary::GetInstance()->GenerateModel({
                .size = 10,
                .key = "Pot",
                .position = {x, z / 2 - 4, z},
                .owner = manager.CurrentHost(),
                .ready = [](const Ref<ScenePart>& part) { As<PlacedItem>(part)->ApplyPlacement(); },
            });
    manager.GetCameraRig().SetOrbitState({.distance = 120, .yaw = 180, .pitch = 20});
    // The camera is set before these frames, so they already run with the view that the picks use.
    World::Current().RunFrames(4, 0.02f);
}

void PickFourHundredPoints(benchmark::State& state, PickOptions options) {
    TempFolder folder;
    World world{Application::Below(folder.path)};
    RenderStock::AddToScene(RenderQuality::Small);
    GroundStock::AddToScene(RenderQuality::Small);
    auto manager = CreateWorld(New<PlainShell>(), {});
    ShowPots(*manager);

    auto& camera = manager->GetCameraRig().GetCamera();
    std::vector<Vector2> points;
    std::vector<Ray> rays;
    for (int index = 0; index < 400; ++index) {
        // A grid of 20 by 20 in the plane z = 0, with x from -28 to 29 and y from -20 to 8.5.
        // Index 47 is column 7 of row 2, at (-7, -17).
        points.emplace_back(camera.WorldToScreenPoint({float(index % 20) * 3 - 28, float(index / 20) * 1.5f - 20, 0}));
        rays.push_back(camera.ScreenPointToRay(points.back()));
    }
    // Limits the bare casts to the layer of the items.
    QueryFilter items{LayerMask::Of({manager->Layers().itemLayer})};
    MeasureBeside(
        state, "the bare ray casts",
        [&] {
            // Makes a new picker for each point, so the cost of setting one up is part of the
            // result.
            for (auto& point : points) benchmark::DoNotOptimize(WorldPicking(*manager).PickPlacedObject(point, options));
        },
        [&] {
            // Uses the picker's own reach, so both sides search equally far.
            for (auto& ray : rays) benchmark::DoNotOptimize(Physics::Raycast(ray, WorldPicking::Reach, items));
        });
}

}

BENCHMARK_CAPTURE(PickFourHundredPoints, WhatIsSeen, PickOptions{})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(PickFourHundredPoints, ThroughTheGround, PickOptions{.ignoreGround = true})->Unit(benchmark::kMicrosecond);
