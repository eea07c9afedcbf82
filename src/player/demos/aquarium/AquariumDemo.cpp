#include "engine/graphics/GraphicsSystem.h"
#include "player/FrameLoop.h"
#include "player/demos/Demos.h"
#include "player/demos/aquarium/DemoTank.h"
#include "player/demos/aquarium/LookingAround.h"
#include "rendering/effects/PostEffect.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/SceneHost.h"
#include "world/hosts/furnishing/HostFurnishing.h"
#include "world/hosts/furnishing/stock/TankLayouts.h"
#include "world/manager/GraphicsSets.h"
#include "world/manager/ScreenEffects.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/surface/WaterSurface.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

constexpr CameraOrbitState FromTheFront = {.distance = 134, .yaw = 180, .pitch = 4, .pivot = {0, -1.5f, 0}};
constexpr CameraOrbitState FromAbove = {.distance = 170, .yaw = 154, .pitch = 27, .pivot = {1, -4.5f, 0}};
/// Along x and z, in the order in which they fall.
constexpr Vector2 Drops[] = {{7, -3}, {-10, -7}, {23, -8}};

/// A drop bounces twice, so that it leaves three rings.
void LetDropFall(WaterSurface& surface, const Vector2& place) {
    for (auto strength : {-20.0f, -12.0f, -6.0f}) {
        surface.Disturb(place, strength);
        RunDemoFor(0.12f);
    }
}

void WriteDayPicture(SceneHost& host) {
    host.GetWorld().GetCameraRig().SetOrbitState(FromTheFront);
    RunDemoFor(1.2f);   // the pump's waves spread
    WriteDemoPicture("aquarium-day.png");
}

void WriteNightPicture(SceneHost& host) {
    host.GetWorld().Lighting().SetNightMode(true);
    host.GetWorld().GetCameraRig().SetOrbitState(FromAbove);
    for (auto& place : Drops) LetDropFall(*host.GetSurface(), place);
    WriteDemoPicture("aquarium-night.png");
}

void Furnish(SceneHost& host) {
    host.Furnishing().BeginBuild(TankLayouts::Planted(), {}, 2);
    for (int frame = 0; frame < 1000 && host.Furnishing().IsBuilding(); ++frame) World::Current().RunFrame(DemoFrameSeconds);
    if (host.Furnishing().IsBuilding()) throw InvalidOperationError("The tank's furnishing has not finished.");
}

void WriteEffectPictures(SceneHost& host) {
    auto& world = host.GetWorld();
    world.Lighting().SetNightMode(false);
    world.GetCameraRig().SetOrbitState(FromTheFront);
    Furnish(host);
    RunDemoFor(1);   // the leaves leave the glass
    WriteDemoPicture("aquarium-effects.png");

    world.Options().SetHaze(false);
    world.Effects().GetPostEffect(EffectCamera::Main)->SetEnabled(false);
    WriteDemoPicture("aquarium-plain.png");
}

}

void PlayAquariumDemo(ServiceContainer& /*services*/) {
    World::Current().drawMode = DrawMode::OnRequest;
    GraphicsSystem::Current().ResizeScreen(1920, 1080);
    auto tank = New<DemoTank>();
    tank->ShowInNewWorld();
    auto& host = tank->RunUntilShown();

    WriteDayPicture(host);
    WriteNightPicture(host);
    WriteEffectPictures(host);
    std::printf("An empty tank of %.0f litres, with sand, gravel and one pump.\n", host.GetVolume() / 1000);
    std::puts("By day it is build/demos/aquarium-day.png, by night build/demos/aquarium-night.png.");
    std::puts("Planted, it is build/demos/aquarium-plain.png without the camera's effects, and aquarium-effects.png with them.");
}

void BuildAquariumScene(ServiceContainer& /*services*/) {
    New<DemoTank>()->ShowInNewWorld();
    FitDrawingToDevice();
    GraphicsSets::Apply(GraphicsSets::Suggest(), WorldManager::Instance()->Options());
    LookingAround::AddToScene();
}

}
