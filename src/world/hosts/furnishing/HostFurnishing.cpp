#include "world/hosts/furnishing/HostFurnishing.h"
#include "core/EngineObjects.h"
#include "core/values/SeededRandom.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostFlow.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/furnishing/ScenePopulation.h"
#include "world/hosts/furnishing/SceneSettings.h"
#include "world/hosts/furnishing/SettleItem.h"
#include "world/items/RiggedModelObject.h"
#include "world/lights/HostLights.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/walls/BackgroundWall.h"

namespace game {

using namespace engine;

namespace {

constexpr auto SpawnRoutine = "PopulateScene";
constexpr auto PlaceRoutine = "SettleObjects";
constexpr int SettlingSteps = 200;
constexpr float SettlingStep = 0.1f;

void ScalePlant(RiggedModelObject& plant, float scale) {
    if (scale == 1) return;
    plant.SetSize(plant.Size() * scale);
    // A new size pins a plant. This one is only to keep still until the build ends.
    plant.SetKinematic(false);
    plant.SetHostPaused(true);
}

}

struct HostFurnishing::Build {
    SeededRandom random;
    bool mirrored = false;
    const GroundEntry* ground = nullptr;
    std::span<const GroundScatterBrush> wallPlacements = {};

    bool groundReported = false;
    bool spawningDone = false;
    std::vector<PendingPart> parts = {};
    std::vector<const ScenePart*> readyParts = {};
    std::size_t placedCount = 0;

    /// One that was destroyed meanwhile is not waited for.
    bool IsReady(const PendingPart& pending) const {
        return !Alive(pending.part) || std::ranges::find(readyParts, pending.part.Get()) != readyParts.end();
    }
};

HostFurnishing::HostFurnishing(SceneHost& host) : host_(host) {}

HostFurnishing::~HostFurnishing() = default;

// The beginning

void HostFurnishing::BeginBuild(const Ref<SceneSettings>& settings, const Ref<Object>& companion, std::int32_t seed) {
    if (!Alive(settings) || settings->groundEntries.empty()) return;
    if (!Alive(host_.GetGround())) throw NullReferenceError("A host can't be furnished without a ground.");
    UnloadPrivateScene();
    settings_ = settings;
    companion_ = companion;
    if (host_.GetKind() != HostKind::DiveSite) {
        host_.Lights().SetLightCollidersTrigger(true);
        ClearContents();
    }

    auto& scenes = World::Current().scenes;
    previousActiveScene_ = scenes.GetActiveScene();
    privateScene_ = scenes.CreateScene("Furnishing " + std::to_string(Time::Now()), ScenePhysics::Own);
    scenes.SetActiveScene(privateScene_);
    scenes.MoveGameObjectToScene(host_.GetGround()->GetGameObject(), privateScene_);
    Physics::SetSimulationMode(SimulationMode::Script);

    Random::InitState(seed);
    build_ = std::make_shared<Build>(Build{.random = SeededRandom(seed)});
    build_->mirrored = settings->mayMirror && build_->random.NextBool();
    RestartBuild();
}

void HostFurnishing::RestartBuild() {
    if (!IsBuilding()) return;
    DiscardItems(0);
    build_ = std::make_shared<Build>(Build{.random = build_->random, .mirrored = build_->mirrored});
    host_.GetGround()->Register([watched = std::weak_ptr(build_)](const Ref<ScenePart>&) {
        if (auto build = watched.lock()) build->groundReported = true;
    });
    build_->ground = host_.GetBuildEntries(*settings_, build_->random);
    if (!build_->ground) return FinishBuild();

    // The routines end with the host, which owns this object.
    host_.StartCoroutine([this] { return PopulateScene(); }, SpawnRoutine);
    if (IsBuilding()) host_.StartCoroutine([this] { return SettleObjects(); }, PlaceRoutine);
}

void HostFurnishing::ClearContents() {
    auto& contents = host_.Contents();
    contents.ClearDressing();
    if (auto& ground = host_.GetGround(); Alive(ground)) ground->ClearScatter();
    for (auto& object : std::vector(contents.SceneObjects())) host_.RemoveSceneObject(object);
    for (auto& creature : std::vector(contents.Creatures())) host_.RemoveCreature(creature);
    host_.OnContentsCleared();
}

// The routines

Wait HostFurnishing::PopulateScene() {
    auto& ground = host_.GetGround();
    if (!Alive(ground) || !ground->IsBuilt()) {
        if (Alive(ground) && !build_->groundReported) return Wait::NextFrame();
        // Nothing can be placed on a ground that failed to load.
        FinishBuild();
        return Wait::Done();
    }
    if (host_.GetKind() != HostKind::DiveSite) {
        // Others have drawn from the shared generator while the ground was loading.
        Random::InitState(build_->random.GetSeed());
        ground->RegenerateFromProfile(*build_->ground);
    }

    ScenePartReadyHandler ready = [watched = std::weak_ptr(build_)](const Ref<ScenePart>& part) {
        if (auto build = watched.lock()) build->readyParts.push_back(part.Get());
    };
    auto& host = dynamic_cast<PlacementSceneHost&>(host_);
    ScenePopulation population(host, build_->random, build_->mirrored, ready);
    for (auto& rule : settings_->rules) population.Apply(rule, build_->parts);

    auto [wall, wallPlacements] = host.CreateRandomWallBackground(*settings_, build_->random, ready);
    if (wall) build_->parts.push_back({wall, std::nullopt});
    build_->wallPlacements = wallPlacements;
    build_->spawningDone = true;
    return Wait::Done();
}

Wait HostFurnishing::SettleObjects() {
    // Waiting for all keeps the order in which assets arrive from deciding what a drop meets.
    auto build = build_;
    if (!build->spawningDone || !std::ranges::all_of(build->parts, [&](auto& pending) { return build->IsReady(pending); }))
        return Wait::NextFrame();

    for (; build->placedCount < build->parts.size(); ++build->placedCount) {
        auto& [part, record] = build->parts[build->placedCount];
        auto item = As<PlacedItem>(part);
        if (!Alive(item) || !SettleItem(item, *record, PhysicsScene(privateScene_), build->random)) continue;
        if (auto plant = As<RiggedModelObject>(item)) ScalePlant(*plant, settings_->itemScale);
    }
    FinishBuild();
    return Wait::Done();
}

float HostFurnishing::GetBuildProgress() const {
    return IsBuilding() && !build_->parts.empty() ? float(build_->placedCount) / float(build_->parts.size()) : 1;
}

// The end

void HostFurnishing::FinishBuild() {
    if (!IsBuilding()) return;
    DiscardItems(build_->placedCount);
    LeavePrivateScene();
    build_->random.Seed(build_->random.GetSeed());
    Random::InitState(build_->random.GetSeed());
    StrewDressing();

    auto& contents = host_.Contents();
    contents.EvaluateProbes();
    for (auto& object : contents.SceneObjects()) object->SetHostPaused(contents.IsPaused());
    host_.Interests().ClearInterestPoints();
    contents.RegenerateDressing();
    host_.OnBuildFinishing();
    host_.GetWorld().Options().RefreshGround();
    auto isDiveSite = host_.GetKind() == HostKind::DiveSite;
    if (!isDiveSite) host_.GetWorld().RequestRefresh();

    ApplyCoatings();
    if (isDiveSite) host_.Flow().FixFlowStrength(settings_->flowStrength);
    else host_.Lights().SetLightCollidersTrigger(false);
    build_.reset();
    host_.OnBuildFinished();
}

void HostFurnishing::StrewDressing() {
    if (auto& ground = host_.GetGround(); Alive(ground) && ground->IsBuilt())
        for (auto& brush : settings_->groundPlacements)
            ground->ScatterInArea(brush.Request(), brush.area, build_->random, build_->mirrored);
    if (auto wall = As<BackgroundWall>(host_.GetBackgroundWall()); Alive(wall) && wall->IsBuilt())
        for (auto& brush : build_->wallPlacements) wall->ScatterInEllipse(brush.Request(), brush.area, build_->random, build_->mirrored);
}

void HostFurnishing::ApplyCoatings() {
    auto draw = [&](const CoatingRange& range) {
        return CoatingLayer{.pattern = range.pattern,
                            .hardscapeWeight = Mathf::Lerp(range.minLevel, range.maxLevel, build_->random.NextFloat01())};
    };
    auto& first = settings_->firstCoating;
    auto& second = settings_->secondCoating;
    if (!Alive(first.pattern)) return;
    CoatingLayer layers[] = {draw(first), Alive(second.pattern) ? draw(second) : CoatingLayer{.pattern = first.pattern}};
    host_.ApplyCoatings(layers, settings_->turbidity);
}

void HostFurnishing::UnloadPrivateScene() {
    if (!IsBuilding()) return;
    DiscardItems(0);
    LeavePrivateScene();
    host_.Lights().SetLightCollidersTrigger(false);
    build_.reset();
}

void HostFurnishing::DiscardItems(std::size_t first) {
    host_.StopCoroutine(SpawnRoutine);
    host_.StopCoroutine(PlaceRoutine);
    for (auto& pending : std::span(build_->parts).subspan(first)) {
        auto item = As<PlacedItem>(pending.part);
        if (!Alive(item)) continue;
        if (host_.Contents().HasSceneObject(item)) host_.RemoveSceneObject(item);
        else EngineObjects::DeactivateAndDestroy(&item->GetGameObject());
    }
}

/// Also when a build is given up everything moves back: the ground, and what others have created while this was the active scene.
void HostFurnishing::LeavePrivateScene() {
    auto& world = World::Current();
    auto scene = std::exchange(privateScene_, {});
    auto previous = std::exchange(previousActiveScene_, {});
    for (auto& root : std::vector(world.RootObjects()))
        if (root->GetScene() == scene) world.scenes.MoveGameObjectToScene(*root, previous);
    world.scenes.SetActiveScene(previous);
    world.scenes.UnloadScene(scene);
    Physics::SetSimulationMode(SimulationMode::FixedUpdate);
}

void HostFurnishing::SettlePhysics() {
    Physics::SetSimulationMode(SimulationMode::Script);
    for (int step = 0; step < SettlingSteps; ++step) Physics::Simulate(SettlingStep);
    Physics::SetSimulationMode(SimulationMode::FixedUpdate);
}

}
