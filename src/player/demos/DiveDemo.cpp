#include "creatures/CreatureStock.h"
#include "creatures/fish/Creature.h"
#include "creatures/fish/CreatureFactory.h"
#include "dives/DiveCamera.h"
#include "dives/DiveSiteSceneHost.h"
#include "dives/StillDiveDriver.h"
#include "dives/shoals/ShoalMover.h"
#include "dives/shoals/ShoalSpawner.h"
#include "dives/stock/DiveStock.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/scene/Random.h"
#include "genome/species/SpeciesStock.h"
#include "modules/dives/DiveSiteCodes.h"
#include "player/demos/Demos.h"
#include "player/demos/aquarium/DemoTank.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostContents.h"
#include "world/manager/WorldManager.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

/// Half the default, which software draws too slowly.
constexpr int DepthMapResolution = 2048;

/// A few fish of one species that swim past the diver.
struct Passers {
    const char* species;
    float size;
    int count;
    Vector3 place;   ///< of the first, in the diver's own space
    float heading;   ///< 0 swims to the diver's left
};

struct Dive {
    DiveSiteCode site;
    const char* picture;
    Vector3 eye;   ///< y is the height above the ground
    float pitch;
    float yaw;
    std::array<Passers, 2> fish;
};

// clang-format off
constexpr Dive Dives[] = {
    {.site = DiveSiteCode::River, .picture = "dive-river.png", .eye = {35, 52, -235}, .pitch = -4, .yaw = -3,
     .fish = {{{"SunDiscus", 16, 3, {-22, 6, 80}, 170}, {"MoonAngel", 12, 3, {52, 26, 110}, 20}}}},
    {.site = DiveSiteCode::Reef,  .picture = "dive-reef.png",  .eye = {5, 60, -225}, .pitch = -10, .yaw = 0,
     .fish = {{{"SapphireTang", 16, 3, {40, 2, 85}, 10}, {"DuskShark", 30, 1, {-26, 28, 92}, 160}}}},
};
// clang-format on

DiveSiteSceneHost& Enter(WorldManager& world, DiveSiteCode site) {
    world.ShowDiveSite(New<StillDiveDriver>(std::int32_t(site)));
    for (int frame = 0; frame < 1000; ++frame) {
        World::Current().RunFrame(DemoFrameSeconds);
        if (auto host = As<DiveSiteSceneHost>(world.CurrentHost()); host && host->AllPartsReady()) return *host;
    }
    throw InvalidOperationError("The dive site has not finished building.");
}

/// A site draws its shoals by the clock, and starts them out of sight. These are the same in every run, and well on their way.
/// The last one waits before the diver.
void BringShoals(DiveSiteSceneHost& host, const Transform& diver) {
    auto spawner = ShoalSpawner::Instance();
    auto count = spawner->Shoals().size();
    spawner->Clear();
    Random::InitState(3);
    while (spawner->Shoals().size() < count) {
        host.SpawnSwarm();
        spawner->Shoals().back()->Advance(host.FarDistance() + Random::Range(200.0f, 800.0f));
    }
    if (count == 0) return;
    auto& nearest = *spawner->Shoals().back();
    nearest.SetPaused(true);
    nearest.GetTransform().SetPositionAndRotation(diver.TransformPoint({30, 48, 170}), diver.Rotation() * Quaternion::Euler(8, -70, 0));
}

void AddFish(DiveSiteSceneHost& host, const Transform& diver, const Passers& passers) {
    for (int index = 0; index < passers.count; ++index) {
        auto fish = CreatureFactory::BuildCreature(FishDesignRegistry::Instance()->FindByName(passers.species), 0, passers.size);
        host.AddCreature(fish);
        auto rank = float(index);
        Vector3 offset(-1.1f * rank, 0.8f * std::sin(2.4f * rank), 1.3f * rank);
        fish->SetPosition(diver.TransformPoint(passers.place + offset * passers.size));
        fish->SetRotation(Quaternion::Euler(0, diver.EulerAngles().y + passers.heading + Random::Range(-15.0f, 15.0f), 0));
    }
}

void Photograph(WorldManager& world, const Dive& dive) {
    auto& host = Enter(world, dive.site);
    auto& diver = DiveCamera::Of(world);
    auto ground = host.GetGround()->SampleWorldHeight(dive.eye.x, dive.eye.z, host.GetVolumeBounds());
    diver.PlaceAt(dive.eye + Vector3::up * ground, dive.pitch, dive.yaw);
    BringShoals(host, diver.GetTransform());
    for (auto& passers : dive.fish) AddFish(host, diver.GetTransform(), passers);
    World::Current().RunFrames(12, DemoFrameSeconds);   // each fish chooses its detail

    WriteDemoPicture(dive.picture);
    std::printf("%s: %zu things on its ground and %zu shoals above, in build/demos/%s.\n",
                std::string(DiveSiteCodes::CodeName(dive.site)).c_str(), host.Contents().SceneObjects().size(),
                ShoalSpawner::Instance()->Shoals().size(), dive.picture);
}

}

void PlayDiveDemo(ServiceContainer& /*services*/) {
    World::Current().drawMode = DrawMode::OnRequest;
    GraphicsSystem::Current().ResizeScreen(1920, 1080);
    auto world = CreateDemoWorld();
    DiveStock::AddTo(*world);
    world->overheadResolution = DepthMapResolution;
    CreatureStock::AddToScene();
    SpeciesStock::AddToScene();
    for (auto& dive : Dives) Photograph(*world, dive);
}

}
