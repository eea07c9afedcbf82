/*
 * Tests the stage that shows fish of a few designs outside of any tank. Each opening takes the
 * next design, fills the stage with five fish and ten walls, and turns on its own camera; closing
 * undoes all of it. The tests also compare drawn pictures to show that the stage neither takes on
 * the look of a tank behind it nor leaves its own render state in place. Both stocks have to be in
 * the scene before a stage is created.
 */
#include "creatures/CreatureStock.h"
#include "creatures/fish/CreatureFactory.h"
#include "dives/showcase/HostViewCamera.h"
#include "dives/showcase/ShowcaseSceneHost.h"
#include "dives/showcase/ShowcaseStock.h"
#include "engine/effects/ParticleSystem.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/RenderSettings.h"
#include "genome/species/SpeciesStock.h"
#include "support/WorldFixture.h"
#include "world/ShaderGlobals.h"
#include "world/hosts/HostContents.h"
#include "world/manager/WorldFog.h"
#include "world/manager/WorldOptions.h"

namespace game {
namespace {

using namespace engine;

struct ShowcaseTest : WorldFixture {
    ShowcaseTest() : WorldFixture(New<CreatureFactory>()) {
        CreatureStock::AddToScene();
        SpeciesStock::AddToScene();
        // The shape of the screen sets the shape of the stage: a half width of 60 gives a half
        // height of 60 * 36 / 64 = 33.75, which a test below expects.
        GraphicsSystem::Current().ResizeScreen(64, 36);
    }
    static Ref<ShowcaseSceneHost> StageOf(std::size_t designCount) {
        auto designs = ShowcaseStock::Designs();
        designs.resize(designCount);
        return ShowcaseSceneHost::Create(designs);
    }
    static std::size_t WallsOf(const SceneHost& stage) { return stage.GetGameObject().GetComponentsInChildren<BoxCollider>().size(); }
};

TEST_F(ShowcaseTest, EachOpeningShowsFiveOfTheNextDesignAndClosingLeavesNothing) {
    EXPECT_THROW(StageOf(0), ArgumentError);
    auto stage = StageOf(2);
    std::vector<std::string> shown;
    for (int opening = 0; opening < 3; ++opening) {
        auto done = 0;
        stage->Open([&] { ++done; });
        // Opening an open stage still calls back, but adds no fish and does not move on to the
        // next design.
        stage->Open([&] { ++done; });
        EXPECT_EQ(done, 2);
        ASSERT_EQ(stage->Contents().Creatures().size(), 5);
        EXPECT_EQ(WallsOf(*stage), 10);
        auto fish = stage->Contents().Creatures().back();
        shown.push_back(fish->GetIdentity());

        stage->Close();
        stage->Close();
        RunFrames();
        EXPECT_FALSE(Alive(fish));
        EXPECT_FALSE(stage->ViewCamera().IsCameraEnabled());
        EXPECT_EQ(WallsOf(*stage), 0);
    }
    EXPECT_NE(shown[0], shown[1]);
    // Two designs take turns, so the third opening is back at the first.
    EXPECT_EQ(shown[0], shown[2]);
}

TEST_F(ShowcaseTest, TheFishSwimWithinTheView) {
    auto stage = StageOf(1);
    stage->Open();
    EXPECT_EQ(stage->GetVolumeBounds().extents, Vector3(60, 33.75f, 37.5f));
    auto& camera = stage->ViewCamera().GetCamera();
    auto& fish = stage->Contents().Creatures();
    auto start = fish.front()->GetTransform().Position();
    for (int round = 0; round < 15; ++round) {
        RunFrames(10);
        for (auto& one : fish) {
            auto inView = camera.WorldToViewportPoint(one->GetTransform().Position());
            // The view spans 0 to 1, so 0.5 from the middle is its edge. The limit of 0.52 lets a
            // fish stray slightly over it.
            ASSERT_LT(std::max(std::abs(inView.x - 0.5f), std::abs(inView.y - 0.5f)), 0.52f);
            ASSERT_GT(inView.z, camera.nearClipPlane);
            ASSERT_LT(inView.z, camera.farClipPlane);
        }
    }
    EXPECT_GT(Vector3::Distance(start, fish.front()->GetTransform().Position()), 5);
    // Bounds with a half size of 100 cannot fit the stage, and the search then falls back to its
    // centre.
    EXPECT_EQ(stage->FindFreePose({{}, Vector3::one * 100})->position, ShowcaseSceneHost::StageCentre);
}

TEST_F(ShowcaseTest, TheStageLooksTheSameOverAnyTankAndGivesItsStateBack) {
    StartDrawing(32, 18);
    auto stage = StageOf(1);
    stage->Open();
    // The fish must hold their pose, or the two pictures would differ by their movement.
    stage->Contents().SetPaused(true);
    auto alone = DrawFrame();

    manager->Options().SetShadingMode(ShadingMode::Fine);
    auto& tank = Show();
    manager->Fog().SetFogColor({1, 0, 0, 1});
    // Taken after the tank has set its state and before the stage is drawn, so the comparison at
    // the end shows what drawing left behind.
    auto keywords = Shader::Globals().Keywords();
    auto ambient = RenderSettings::Current().ambientLight;
    auto overTank = DrawFrame();
    for (int pixel = 0; pixel < 32 * 18; ++pixel)
        ASSERT_TRUE(IsNear(overTank.At(pixel % 32, pixel / 32), alone.At(pixel % 32, pixel / 32), 0.06f)) << pixel;
    // A plain picture would pass the comparison above without proving anything, so the stage must
    // show a clear gradient from row 0 to row 17.
    EXPECT_GT(alone.At(10, 17).g, alone.At(10, 0).g + 0.2f);

    EXPECT_EQ(Shader::Globals().Keywords(), keywords);
    EXPECT_EQ(RenderSettings::Current().ambientLight, ambient);
    EXPECT_TRUE(RenderSettings::Current().fog);
    EXPECT_EQ(Shader::Globals().GetFloat(ShaderGlobals::SurfaceHeight), tank.GetSurfaceHeight());
}

TEST_F(ShowcaseTest, TheBubblesGoOnAMomentAfterAPauseUnlessItIsBack) {
    auto& stage = *ShowcaseSceneHost::Instance();
    stage.Open();
    for (auto endsPaused : {true, false}) {
        // Pauses, resumes and then either pauses again or stays running. The restart is delayed,
        // so a pause that comes back in time has to cancel it.
        for (auto paused : {true, false, endsPaused}) stage.SetPaused(paused);
        EXPECT_FALSE(stage.Particles().IsPlaying());
        RunFrames(4);
        EXPECT_EQ(stage.Particles().IsPlaying(), !endsPaused);
    }
}

}
}
