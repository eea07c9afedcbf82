/*
 * Drives the diver's camera through a stripped-down dive site and checks movement, collision,
 * scanning, observation and the surface effect. A test writes its input into the fields of a fake
 * driver, runs frames, and reads back either the camera's pose or what the callbacks left in that
 * same driver. The site is a reference to the template in the catalog, so changes to it have to
 * come before the site is entered. Frames advance the clock by a fixed step, which lets the tests
 * turn frame counts into seconds.
 */
#include "core/EngineObjects.h"
#include "creatures/brain/CreatureBrain.h"
#include "dives/DiveCamera.h"
#include "dives/DiveSiteSceneHost.h"
#include "dives/DiveSiteTemplateCatalog.h"
#include "dives/ScanTargets.h"
#include "dives/SecondaryCameraComposite.h"
#include "dives/StillDiveDriver.h"
#include "dives/stock/DiveStock.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/Rigidbody.h"
#include "genome/species/SpeciesStock.h"
#include "support/LivingTankFixture.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/furnishing/SceneSettings.h"
#include "world/manager/WorldOptions.h"

namespace game {
namespace {

using namespace engine;

// Stands in for the player: the public fields are the input that the camera polls, and the
// overridden callbacks store what it reports, so a test needs no other hook into the camera.
struct SteeredDriver : StillDiveDriver {
    SteeredDriver() : StillDiveDriver(0) {}
    bool UsesSecondLook() const override { return hasTargets; }
    Vector3 GetMoveInput() override { return move; }
    Vector2 GetLookInput() override { return look; }
    bool IsObserving() const override { return observes; }
    void OnTargetScanned() override { ++scans; }
    void OnFocusChanged(bool isInFocus) override { inFocus = isInFocus; }
    void ReportObservation(float share, const Ref<ICreatureHolder>&) override { progress = share; }
    void EndObservation(bool creatureInView) override { inView = creatureInView; }

    Vector3 move;
    Vector2 look;
    bool hasTargets = false, observes = false, inFocus = false;
    int scans = 0;
    // Negative until the first report, which tells "never reported" apart from a progress of 0.
    float progress = -1;
    // Empty until an observation has ended for the first time, so a test can tell a missing call
    // from a false one.
    std::optional<bool> inView;
};

struct DiverTest : LivingTankFixture {
    /// The site has only its ground, and at most one thing to scan.
    DiverTest() {
        // What remains is one scan-target rule with one explicit placement. Tests that need the
        // target can therefore take the first scene object without searching.
        std::erase_if(site.rules, [](auto& rule) { return rule.kind != PlacementKind::ScanTarget; });
        site.rules.resize(1);
        site.rules[0].explicitPlacements.resize(1);
        site.groundPlacements.clear();
        site.seed = 1;
    }
    // Shows the site and runs frames until the diver's camera is on, but gives up after 200 so
    // that a failure cannot hang the test. The cast throws if the current host is not a dive site.
    DiveSiteSceneHost& Enter() {
        manager->ShowDiveSite(driver);
        for (int frame = 0; frame < 200 && !diver.IsCameraEnabled(); ++frame) RunFrames();
        return dynamic_cast<DiveSiteSceneHost&>(*manager->CurrentHost());
    }
    Vector3 Eye() const { return diver.Body().Position(); }
    /// Returns a frozen fish that lies across the view.
    Ref<Creature> PutFishAhead(float size, float distance) {
        auto fish = AddFish(DrawDesign(SpeciesStock::All().front()), size);
        fish->SetRotation(Quaternion::identity);
        // Unrotated, the fish faces -x with its snout at the position. Shifting it by a third of
        // its size, -5 for a size of 15, brings its body in front of the eye.
        fish->SetPosition(Eye() + Vector3(-size / 3, 0, distance));
        fish->SetFrozen(true);
        return fish;
    }

    SceneSettings& AddDives() const {
        DiveStock::AddTo(*manager, RenderQuality::Small);
        return *DiveSiteTemplateCatalog::Instance()->GetEntry(0).templates.front();
    }

    // Members are initialised in this order, so the dive stock is in the manager before the camera
    // is looked up. The constructor's body trims the template after that.
    SceneSettings& site = AddDives();
    Ref<SteeredDriver> driver = New<SteeredDriver>();
    DiveCamera& diver = DiveCamera::Of(*manager);
};

TEST_F(DiverTest, TheDiverHasTheViewOnlyInASite) {
    Show();
    diver.SetActive(true);
    EXPECT_FALSE(diver.IsCameraEnabled());

    auto& host = Enter();
    EXPECT_EQ(manager->GetCameraRig().GetMode(), CameraMode::External);
    EXPECT_EQ(diver.GetCamera().farClipPlane, host.FarDistance());
    EXPECT_NEAR(host.NormalizePosition(Eye()).z, 0.75f, 0.001f);
    // The diver looks horizontally towards the middle of the site; 0.999 allows an error of about
    // 2.5 degrees.
    EXPECT_GT(Vector3::Dot(diver.GetTransform().Forward(), Vector3(-Eye().x, 0, -Eye().z).Normalized()), 0.999f);

    // The last place may be under the next site's ground, where nothing blocks it.
    diver.PlaceAt({0, host.GetFloorHeight() - 500, 0}, 0, 0);
    auto& next = Enter();
    EXPECT_NEAR(next.NormalizePosition(Eye()).z, 0.75f, 0.001f);
    manager->ShowSource({});
    EXPECT_FALSE(diver.IsCameraEnabled());
    EXPECT_TRUE(manager->GetCameraRig().GetCamera().IsActiveAndEnabled());
}

TEST_F(DiverTest, TheDiverStaysBetweenGroundSurfaceAndSides) {
    // The setup decides how much room the diver keeps: 15 in the normal one and 7.5 in the
    // alternate one.
    for (auto [isAlternate, radius] : {std::pair{false, 15.0f}, {true, 7.5f}}) {
        site.alternateSetup = isAlternate;
        auto& host = Enter();
        auto aboveGround = [&] { return Eye().y - host.GetGround()->SampleWorldHeight(Eye().x, Eye().z, host.GetVolumeBounds()); };
        // Starts near the side at 500, and both moves below push further towards it while they
        // dive or rise.
        diver.PlaceAt({440, 0, 0}, 0, 0);
        for (auto move : {Vector3(6, -40, 3), Vector3(6, 40, 3)}) {
            driver->move = move;
            auto nearest = Mathf::Infinity;
            auto longestStep = 0.0f;
            for (int frame = 0; frame < 100; ++frame) {
                auto before = Eye();
                RunFrames();
                // The longest step bounds how far a single frame can carry the diver past the
                // limit before the collision answers.
                longestStep = std::max(longestStep, Vector3::Distance(before, Eye()));
                nearest = std::min({nearest, aboveGround(), host.GetSurfaceHeight() - Eye().y});
                ASSERT_LT(Eye().x, 500 - radius / 2);
            }
            EXPECT_NEAR(std::min(aboveGround(), host.GetSurfaceHeight() - Eye().y), radius, 0.05f * radius);
            EXPECT_GT(nearest, radius - longestStep) << "the step of the impact may end inside, but no later one goes deeper";
        }
        // The driver outlives the round, so its input must be cleared before the site is entered
        // again.
        driver->move = {};
    }
}

TEST_F(DiverTest, AFishStartsInItsZoneKeepsItAndStaysInTheWater) {
    // With a single zone, the random pick below and the fish's own choice have to be the same
    // object.
    site.zones = {{.centre = {0.2f, 0.7f, 0.8f}, .extents = {0.02f, 0.02f, 0.02f}}};
    auto& host = Enter();
    auto zone = host.Interests().RandomInterestPoint(InterestKind::RoamingZone);
    auto fish = CreatureFactory::BuildCreature(DrawDesign(SpeciesStock::All().front()), 0, 8);
    host.AddCreature(fish);
    // Reads the mouth anew on each call, because the fish moves between the checks.
    auto place = [&] { return fish->Body().GetMouthPosition(); };
    EXPECT_LT(Vector3::Distance(zone->ClosestPoint(place()), place()), 8);

    RunFrames(100);
    EXPECT_EQ(fish->Brain().Wandering().GetInterestPoint(), zone);
    EXPECT_GT(place().y, host.GetGround()->SampleWorldHeight(place().x, place().z, host.GetVolumeBounds()));
    EXPECT_LT(place().y, host.GetSurfaceHeight());
}

TEST_F(DiverTest, TheBodyFollowsTheInputAndRestsWithoutIt) {
    Enter();
    diver.PlaceAt({}, 0, 0);
    driver->look = {9, 50};
    RunFrames(50);
    // IsBusy works the other way round from what one may expect: it is false right after input and
    // becomes true once the diver has rested, here 55 frames later.
    EXPECT_FALSE(diver.IsBusy());
    driver->look = {};
    RunFrames(45);
    // Euler angles run from 0 to 360, so 280 is a pitch of 80 degrees upwards.
    EXPECT_LT(Vector3::Distance(diver.GetTransform().EulerAngles(), {280, 90, 0}), 1);
    RunFrames(10);
    EXPECT_TRUE(diver.IsBusy());

    // A heading of 90 degrees turns forward to +x, which is why the speed is read from x below.
    diver.PlaceAt({}, 0, 90);
    // Input this small falls into a dead zone and must not move the diver at all.
    driver->move = {0, 0, 0.03f};
    RunFrames(10);
    EXPECT_EQ(Eye(), Vector3::zero);
    driver->move = Vector3::forward;
    RunFrames(100);
    EXPECT_NEAR(diver.Body().Velocity().x, 8, 0.5f);

    manager->Options().SetPaused(true);
    auto place = Eye();
    RunFrames(10);
    manager->Options().SetPaused(false);
    driver->move = {};
    RunFrames(10);
    // At a speed of 8, ten frames of 0.02 s would cover 1.6. Staying below 0.5 shows that the
    // diver neither moved during the pause nor kept its speed after it.
    EXPECT_LT(Vector3::Distance(Eye(), place), 0.5f);
}

TEST_F(DiverTest, ATargetIsFocusedFromAfarAndScannedOnceFromNear) {
    driver->hasTargets = true;
    auto& host = Enter();
    ASSERT_EQ(host.Targets().GetTargetCount(), 1);
    auto target = host.Contents().SceneObjects().front()->Colliders().front()->GetBounds();
    auto hoverAt = [&](float height) {
        // Hangs above the middle of the target's top and looks almost straight down at it.
        diver.PlaceAt({target.center.x, target.Max().y + height, target.center.z}, 89, 0);
        RunFrames(3);
    };
    // Near enough to scan, but the activity is not Scan yet, so nothing may be counted.
    hoverAt(20);
    EXPECT_EQ(driver->scans, 0);
    hoverAt(70);
    host.SetActivityMode(DiveActivity::Scan);
    RunFrames();
    EXPECT_TRUE(driver->inFocus);
    EXPECT_EQ(driver->scans, 0);
    hoverAt(20);
    // Three frames have passed within range, yet the target is counted once, and it loses the
    // focus with the scan.
    EXPECT_EQ(driver->scans, 1);
    EXPECT_FALSE(driver->inFocus);
}

TEST_F(DiverTest, ACreatureIsObservedForATimeThatFollowsItsSizeAndMayBeRemoved) {
    auto& host = Enter();
    host.SetActivityMode(DiveActivity::Watch);
    diver.PlaceAt({}, 0, 0);
    auto fish = PutFishAhead(15, 60);
    RunFrames(2);
    EXPECT_EQ(driver->inView, true);

    driver->observes = true;
    RunFrames(30);
    // A fish of this size takes 3 s to observe, and 30 frames are 0.6 s, which gives a share of
    // 0.2.
    EXPECT_NEAR(driver->progress, 0.6f / 3, 0.01f);
    // Moving back by 50 puts the fish 110 away. That is out of range, and the progress starts over
    // instead of waiting.
    diver.PlaceAt({0, 0, -50}, 0, 0);
    RunFrames();
    EXPECT_EQ(driver->progress, 0);
    diver.PlaceAt({}, 0, 0);
    RunFrames(5);
    EXPECT_GT(driver->progress, 0);

    auto rock = New<GameObject>("Rock");
    rock->SetLayer(manager->Layers().itemLayer);
    // Halfway between the eye and the fish at 60, and large enough to cover it.
    rock->GetTransform().SetPosition({0, 0, 30});
    rock->AddComponent<BoxCollider>()->SetSize({30, 30, 5});
    RunFrames(2);
    EXPECT_FALSE(diver.Observation().Observed()) << "a rock hides it";
    EngineObjects::DeactivateAndDestroy(rock);
    RunFrames(5);
    EXPECT_GT(driver->progress, 0);

    // The exchange hands over the test's own reference, so this variable does not keep the fish
    // alive after its removal.
    host.RemoveCreature(std::exchange(fish, {}));
    RunFrames(2);
    EXPECT_EQ(driver->progress, 0);
    EXPECT_FALSE(diver.Observation().Observed());
}

TEST_F(DiverTest, ACreatureThatFillsTheViewIsStartled) {
    Enter();
    diver.PlaceAt({}, 0, 0);
    driver->observes = true;
    // The fish is longer than its distance, 40 against 26, whereas the one that could be observed
    // was 15 at 60. Too close, it takes fright and no progress builds up.
    auto fish = PutFishAhead(40, 26);
    RunFrames(3);
    EXPECT_TRUE(fish->Brain().IsBusy());
    EXPECT_EQ(driver->progress, 0);
}

TEST_F(DiverTest, RaysLightenTheViewOnlyNearTheSurface) {
    StartDrawing(32, 24);
    manager->overheadResolution = 32;
    manager->Options().SetDiveSurfaceEffect(true);
    // The two depths used below lie on either side of this limit: 61 is just too deep for the
    // rays, 20 is well within.
    site.normalLook.surfaceEffectDepth = 60;
    auto& host = Enter();
    auto& rays = diver.SurfaceEffect();
    rays.textureSize = 32;
    // Returns the mean red of one row of the picture, seen from the given depth with the view
    // tilted upwards by 20 degrees.
    auto brightnessAt = [&](float depth) {
        diver.PlaceAt({0, host.GetSurfaceHeight() - depth, 0}, -20, 0);
        auto picture = DrawFrame();
        auto sum = 0.0f;
        for (int x = 0; x < picture.Width(); ++x) sum += picture.At(x, 20).r;
        return sum / float(picture.Width());
    };
    brightnessAt(61);
    EXPECT_FALSE(rays.IsEnabled());
    auto lit = brightnessAt(20);
    EXPECT_FALSE(Shader::IsKeywordEnabled(ShaderKeywords::RaySources));
    manager->Options().SetDiveSurfaceEffect(false);
    // The same view without the effect must be darker by a clear margin. The lit value was taken
    // earlier, while the option was still on.
    EXPECT_GT(lit, brightnessAt(20) + 0.02f);

    auto former = rays.GetTexture();
    // A new size takes hold at the next GetTexture, which makes a new texture and destroys the
    // former one.
    rays.textureSize = 16;
    EXPECT_EQ(rays.GetTexture()->Width(), 16);
    EXPECT_FALSE(Alive(former));
}

}
}
