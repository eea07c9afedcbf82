/*
 * Checks an emitter that sends a stream of bubbles up from the ground: its size, its pauses, where
 * it stands, and what it shows while held or drawn. Add requests one at a height of -15, which is
 * where the sand's surface lies. The tests then compare the heights of the bubbles before and
 * after running frames, or count the particles of the dust systems. Time advances through
 * RunFrames or DrawFrame, and the drawing tests call StartDrawing before they show the tank.
 */
#include "engine/effects/ParticleSystem.h"
#include "engine/physics/Physics.h"
#include "support/ItemFixture.h"
#include "world/cameras/CameraRig.h"
#include "world/ground/GroundDust.h"
#include "world/items/BubbleEmitter.h"

namespace game {
namespace {

using namespace engine;

struct BubblesTest : ItemFixture {
    // Hides the fixture's own Add within this struct, so a plain Add here means an emitter.
    Ref<BubbleEmitter> Add(float size, const Vector3& position = {0, -15, 0}) {
        return As<BubbleEmitter>(Request({.size = size, .key = "Bubbles", .position = position}));
    }
    static std::vector<float> HeightsOf(const Ref<BubbleEmitter>& emitter) {
        std::vector<float> heights;
        for (auto& bubble : emitter->Stream()->Particles()) heights.push_back(bubble.position.y);
        return heights;
    }
    /// Runs the frames, and returns whether the bubbles have moved.
    bool MovesWithin(const Ref<BubbleEmitter>& emitter, int frames) {
        // Taken before the frames run. Bubbles that are added or vanish also make the lists
        // differ, so false means that the whole stream stood still.
        auto before = HeightsOf(emitter);
        RunFrames(frames);
        return HeightsOf(emitter) != before;
    }
    std::size_t DustClouds() const {
        std::size_t count = 0;
        for (auto& system : manager->GetGameObject().GetComponentsInChildren<ParticleSystem>())
            if (system->GetGameObject().name == "Ground dust") count += system->Particles().size();
        return count;
    }
};

TEST_F(BubblesTest, TheSizeSetsTheStream) {
    ShowSandyTank();
    auto emitter = Add(0.3f);
    EXPECT_EQ(readyCalls, 1);
    struct Case {
        float asked;
        float size;
        float speed;
        float rate;
    };
    // Sizes are held between 0.1 and 0.5, and NAN becomes 0.1. Between the ends speed and rate run
    // in a straight line: 0.3 is halfway, which gives (30 + 12) / 2 = 21 and (200 + 30) / 2 = 115.
    for (auto [asked, size, speed, rate] :
         {Case{0.8f, 0.5f, 12, 30}, {0.05f, 0.1f, 30, 200}, {0.3f, 0.3f, 21, 115}, {NAN, 0.1f, 30, 200}}) {
        emitter->SetSize(asked);
        EXPECT_EQ(emitter->Size(), size);
        EXPECT_NEAR(emitter->Stream()->main.startSpeed.min, speed, 1e-3f);
        EXPECT_NEAR(emitter->Stream()->main.startSpeed.max, 1.25f * speed, 1e-3f);
        EXPECT_NEAR(emitter->Stream()->emission.rateOverTime, rate, 1e-3f);
    }
    RunFrames();
    // Inactive ones are counted too, so a system left over from a former size would show up.
    EXPECT_EQ(emitter->GetGameObject().GetComponentsInChildren<ParticleSystem>(true).size(), 1u);
}

TEST_F(BubblesTest, BubblesRiseToTheSurfaceAndNoFurtherAndDrawTheWaterUp) {
    auto& host = ShowSandyTank();
    auto emitter = Add(0.2f);
    // No frame has been run here since the request, so the stream must start out already filled to
    // near the surface.
    EXPECT_GT(std::ranges::max(HeightsOf(emitter)), 17);
    emitter->FollowGround();   // from now on they would live long enough to leave the tank
    for (int frame = 0; frame < 120; ++frame) {
        RunFrames();
        ASSERT_LE(std::ranges::max(HeightsOf(emitter)), host.GetSurfaceHeight());
    }
    // New bubbles are added at the end of the list, so the last is still near the sand and has
    // almost its starting speed.
    auto youngest = emitter->Stream()->Particles().back();
    EXPECT_NEAR(youngest.position.y, -15, 1);
    EXPECT_GT(youngest.velocity.y, 25);

    auto before = host.GetFlowAt({0, -5, 0}).y;
    // The stream affects the flow once the field is rebuilt, hence the reading before and after.
    host.RebuildCurrentField();
    EXPECT_GT(host.GetFlowAt({0, -5, 0}).y, before + 0.1f);

    // Hiding and showing again must also bring back a full column at once, not one that has to
    // grow from the ground.
    emitter->SetVisualHidden(true);
    emitter->SetVisualHidden(false);
    EXPECT_GT(std::ranges::max(HeightsOf(emitter)), 17);
}

TEST_F(BubblesTest, APauseHoldsTheBubblesUntilAMomentAfterItsEnd) {
    ShowSandyTank();
    auto& options = manager->Options();
    // Paused before the emitter exists, so that one made during a pause is covered. A new size
    // must not set it going either.
    options.SetPaused(true);
    auto emitter = Add(0.2f);
    EXPECT_FALSE(MovesWithin(emitter, 5));
    emitter->SetSize(0.4f);
    EXPECT_FALSE(MovesWithin(emitter, 5));

    // A pause that ends and begins again at once must not leave a delayed start behind, or the
    // bubbles would move within the ten frames.
    options.SetPaused(false);
    options.SetPaused(true);
    EXPECT_FALSE(MovesWithin(emitter, 10));
    options.SetPaused(false);
    // The first frame after the end is still quiet, and movement must come within the next five.
    EXPECT_FALSE(MovesWithin(emitter, 1));
    EXPECT_TRUE(MovesWithin(emitter, 5));

    // The emitter's own pause holds whatever the options say, and its end takes effect in the very
    // next frame.
    emitter->SetPaused(true);
    options.SetPaused(false);
    EXPECT_FALSE(MovesWithin(emitter, 10));
    emitter->SetPaused(false);
    EXPECT_TRUE(MovesWithin(emitter, 1));
}

TEST_F(BubblesTest, ItStandsOnWhatLiesBelowAndStirsUpOnlyTheGround) {
    auto& host = ShowSandyTank();
    Place({.size = 10, .key = "Pot", .position = {-15, -10, 0}});
    auto emitter = Add(0.5f);
    // Dropped from above the pot, the emitter comes to rest higher than the sand at -15, and there
    // it must raise no dust.
    emitter->MoveConstrained({-15, 30, 0});
    EXPECT_GT(emitter->GetPosition().y, -14);
    RunFrames(10);
    EXPECT_EQ(DustClouds(), 0u);

    // Far outside the tank, x = 100 is brought back to 29, and the height is that of the sand.
    // Raising the sand by 3 lifts the emitter from -15 to -12.
    emitter->MoveConstrained({100, 0, 0});
    EXPECT_LT(Vector3::Distance(emitter->GetPosition(), {29, -15, 0}), 0.01f);
    host.GetGround()->OffsetAllHeights(3);
    EXPECT_NEAR(emitter->GetPosition().y, -12, 0.01f);
    RunFrames(10);
    EXPECT_GT(DustClouds(), 0u);
}

TEST_F(BubblesTest, FishSeeNoObstacleInItsFoot) {
    ShowSandyTank();
    // A point 5 above the emitter's position. The plant layer has a collider there, but the
    // obstacle mask must not include it.
    const auto foot = Add(0.5f)->GetPosition() + Vector3::up * 5;
    auto& layers = manager->Layers();
    EXPECT_FALSE(Physics::CheckSphere({foot, 0.5f}, {layers.ObstacleMask()}));
    EXPECT_TRUE(Physics::CheckSphere({foot, 0.5f}, {LayerMask::Of({layers.plantLayer})})) << "the pointer still finds it";
}

TEST_F(BubblesTest, AThumbnailShowsTheBubblesWithoutTheirDust) {
    struct DustWatcher : Component {
        void OnPreRender() override {
            wasShown = WorldManager::Instance()->GetGroundDust().GetSystem(GroundSource::First).IsActiveAndEnabled();
        }
        // Stays empty until the camera renders, so a check against false also proves that
        // rendering took place.
        std::optional<bool> wasShown;
    };
    StartDrawing();
    auto& host = ShowSandyTank();
    auto watcher = manager->GetCameraRig().GetGameObject().AddComponent<DustWatcher>();
    // The dust is hidden while the thumbnail is rendered, and the normal frame below must show it
    // again.
    host.CaptureThumbnail(false);
    EXPECT_EQ(watcher->wasShown, false);
    DrawFrame();
    EXPECT_EQ(watcher->wasShown, true);
}

TEST_F(BubblesTest, AHeldEmitterShowsOneColumnFromFloorToTop) {
    StartDrawing();
    ShowSandyTank();
    auto emitter = Add(0.2f);
    emitter->SetHeld(true);
    // Repeated on purpose: being held twice must not make a second column.
    emitter->SetHeld(true);
    emitter->MoveConstrained({5, 0, 0});
    DrawFrame();
    auto columns = emitter->GetGameObject().GetComponentsInChildren<MeshFilter>();
    ASSERT_EQ(columns.size(), 1u);
    // The column starts at the floor, below the sand, and its scale of 40 takes it from y = -20 to
    // 20.
    EXPECT_LT(Vector3::Distance(columns[0]->GetTransform().Position(), {5, -20, 0}), 0.01f);
    EXPECT_EQ(columns[0]->GetTransform().LocalScale().y, 40);
    emitter->SetHeld(false);
    // The column is gone once a frame has run, so the check comes after it.
    RunFrames();
    EXPECT_FALSE(Alive(columns[0]));
}

}
}
