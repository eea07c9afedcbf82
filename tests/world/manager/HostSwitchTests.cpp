#include "engine/assets/loading/Addressables.h"
#include "engine/assets/loading/AssetSystem.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/Renderer.h"
#include "support/BoxLamp.h"
#include "support/WorldFixture.h"
#include "world/glass/HostSurround.h"
#include "world/glass/WallBackgroundDefinition.h"
#include "world/lights/BarFixtureObject.h"
#include "world/lights/HostLights.h"
#include "world/lights/LightDefinition.h"
#include "world/manager/WorldLighting.h"
#include "world/surface/WaterSurface.h"
#include <set>

namespace game {
namespace {

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

struct HostSwitchTest : WorldFixture {
    static Ref<PlainSceneSource> TankOfParts(int parts) {
        auto tank = New<PlainSceneSource>();
        tank->looseParts = parts;
        return tank;
    }
    /// With a ground that takes a frame to load, and in turn a lamp of its own or the default one.
    static Ref<PlainSceneSource> FurnishedTank(int number) {
        auto tank = TankOfParts(number % 3);
        tank->createGround = PlainSceneSource::SeededGround(number);
        if (number % 2 == 0) return tank;
        tank->createLights = [](SceneHost& host, int) {
            auto lamp = New<GameObject>()->AddComponent<BoxLamp>();
            lamp->Initialize(host, PartMotion::Static);
            return SourceLights{.definitions = {New<LightDefinition>(host)}, .objects = {lamp}};
        };
        return tank;
    }
    static std::size_t CountObjects() { return FindObjectsOfType<Transform>(true).size(); }
    /// The scene's components, and the meshes, materials and pictures that they show.
    static std::unordered_set<Ref<Object>> ObjectsInUse() {
        std::unordered_set<Ref<Object>> objects;
        for (auto& component : FindObjectsOfType<Component>(true)) objects.insert(component);
        for (auto& filter : FindObjectsOfType<MeshFilter>(true)) objects.insert(filter->sharedMesh);
        for (auto& renderer : FindObjectsOfType<Renderer>(true))
            for (auto& material : renderer->sharedMaterials) objects.insert({material, material->MainTexture()});
        return objects;
    }
};

TEST_F(HostSwitchTest, ATankIsRevealedOnceItsPartsAreReady) {
    auto tank = TankOfParts(2);
    shell->nightMode = true;
    manager->ShowSource(tank);
    EXPECT_THAT(shell->requested, IsEmpty());

    RunFrames(3);
    EXPECT_EQ(manager->CurrentHost(), tank->host.Lock());
    EXPECT_TRUE(manager->Lighting().IsNightMode());
    tank->DeliverPart();
    RunFrames();
    EXPECT_EQ(shell->loading.at(0).getProgress(), 0.5f);
    EXPECT_THAT(tank->events, ElementsAre("created"));

    tank->DeliverPart();
    RunFrames();
    manager->ShowSource({});
    RunFrames(3);
    EXPECT_THAT(tank->events, ElementsAre("created", "changed", "ready", "shown", "cleared"));
    EXPECT_FALSE(manager->CurrentHost());
    EXPECT_FALSE(tank->host.Lock());
}

TEST_F(HostSwitchTest, TheLastRequestOfAFrameHolds) {
    auto first = TankOfParts(0);
    auto second = TankOfParts(0);
    manager->ShowSource(first);
    EXPECT_EQ(Show(second).GetSource(), second);

    manager->ShowSource(first);
    manager->ShowSource({});
    RunFrames(4);
    EXPECT_FALSE(manager->CurrentHost());
    EXPECT_THAT(first->events, IsEmpty());
}

TEST_F(HostSwitchTest, ALaterRequestEndsTheTransitionUnderWay) {
    auto loading = TankOfParts(1);
    auto uncovered = TankOfParts(0);
    auto last = TankOfParts(0);
    Show(loading);
    manager->Hosts().BeginShowScene(uncovered);
    EXPECT_EQ(Show(last).GetSource(), last);
    loading->DeliverPart();

    EXPECT_THAT(shell->loading, IsEmpty());
    EXPECT_THAT(loading->events, ElementsAre("created", "cleared"));
    EXPECT_THAT(uncovered->events, IsEmpty());
    EXPECT_THAT(last->events, ElementsAre("created", "shown"));
}

TEST_F(HostSwitchTest, TwentyChangesLeaveNoObjectBehind) {
    AssetSystem::Current().Released().limit = 0;
    Addressables::Register("picture", [] { return New<Texture2D>(2, 2, TextureFormat::RGBA32); });
    auto picture = WallBackgroundDefinition::CreateForAddress("picture", 1);
    manager->Options().ApplyDefaultOptions();
    Show(FurnishedTank(0));
    auto objects = CountObjects();
    std::vector<WeakRef<Object>> seen;
    std::set<bool> groundsBuilt;
    for (int change = 0; change < 20; ++change) {
        manager->ShowSource(FurnishedTank(change));
        for (int frame = 0; frame < change % 5; ++frame) {
            RunFrames();
            if (auto& host = manager->CurrentHost(); host && frame == 1) host->Surround().SetWallBackground(*picture);
        }
        if (auto& host = manager->CurrentHost()) groundsBuilt.insert(host->GetGround()->IsBuilt());
        for (auto& object : ObjectsInUse()) seen.emplace_back(object);
    }
    EXPECT_THAT(groundsBuilt, ElementsAre(false, true)) << "Some changes must come in the middle of loading, and some after it.";

    EXPECT_TRUE(Show(FurnishedTank(0)).AllPartsReady());
    EXPECT_THAT(shell->loading, IsEmpty());
    EXPECT_EQ(CountObjects(), objects);
    auto inUse = ObjectsInUse();
    EXPECT_EQ(std::ranges::count_if(seen, [&](auto& object) { return object.Lock() && !inUse.contains(object.Lock()); }), 0);
}

TEST_F(HostSwitchTest, AHiddenTankStaysHiddenWhateverIsBuiltAndAPauseEndsWithItsTank) {
    Show();
    manager->Options().SetSceneVisible(false);
    manager->Options().SetPaused(true);
    auto& host = Show();
    EXPECT_FALSE(manager->Options().Values().paused);
    EXPECT_FALSE(host.GetSurface()->GetGameObject().IsActiveSelf());

    host.Surround().SetSurroundOffset(SurroundVariant::WithBase, -30);
    host.Lights().RebuildLights();
    auto isLampShown = [] { return bool(FindObjectOfType<BarFixtureObject>()->GetGameObject().GetComponentInChildren<Renderer>()); };
    EXPECT_FALSE(host.Surround().IsSurroundShown() || isLampShown());
    manager->Options().SetSceneVisible(true);
    EXPECT_TRUE(host.Surround().IsSurroundShown() && isLampShown());
}

TEST_F(HostSwitchTest, APauseOfTheApplicationAsksOnlyACompleteTankToSave) {
    struct AskedTank : PlainSceneSource {
        bool CanSave() const override { return ++questions > 0; }
        mutable int questions = 0;
    };
    auto tank = New<AskedTank>();
    tank->looseParts = 1;
    Show(tank);
    manager->OnApplicationPause(true);
    tank->DeliverPart();
    manager->OnApplicationPause(false);
    EXPECT_EQ(tank->questions, 0);
    manager->OnApplicationPause(true);
    EXPECT_EQ(tank->questions, 1);
}

}
}
