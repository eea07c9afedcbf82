/*
 * Lets swimmers made of jointed physics bodies live in a tank and checks that they hold together,
 * stay in the water, rest at night and turn back from the glass. The fixture adds the stock
 * species to the scene, then fetches the registry from which fish are spawned, either bare or
 * through a SwimmerModelHolder that places them in a host. Other tests cover growth, ownership of
 * textures and materials, and loads that fail. AttachmentTest tries the small parts that move
 * fins, jaws and followers on bare transforms.
 */
#include "creatures/swimmers/FishBody.h"
#include "creatures/swimmers/SpeciesRegistry.h"
#include "creatures/swimmers/SwimBody.h"
#include "creatures/swimmers/SwimWander.h"
#include "creatures/swimmers/SwimmerModelHolder.h"
#include "creatures/swimmers/stock/SwimmerStock.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Random.h"
#include "engine/view/SkinnedMeshRenderer.h"
#include "support/MeshCheck.h"
#include "support/WorldFixture.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldLighting.h"

using namespace game;
using namespace engine;

namespace {

struct SwimmerTest : WorldFixture {
    SwimmerTest() {
        // Swimmers choose their ways at random, so a fixed seed makes each run repeat the same
        // course.
        Random::InitState(5);
        SwimmerStock::AddToScene(RenderQuality::Small);
        registry = SpeciesRegistry::Instance();
    }

    Ref<FishBody> Spawn() const { return registry->SpawnNow(registry->FindByName(SwimmerStock::Axolotl)); }
    SceneHost& ShowTank() { return Show(New<PlainSceneSource>(Vector3(40, 25, 24))); }
    // Two frames pass before the holder is returned, and the tests then use its fish without
    // checking for null.
    Ref<SwimmerModelHolder> SpawnIn(SceneHost& host, const char* name) {
        auto holder = SwimmerModelHolder::SpawnByName(name, &host);
        RunFrames(2);
        return holder;
    }
    /// Fails for numbers that are not finite too.
    static testing::AssertionResult IsWholeAndInside(const FishBody& fish, const SceneHost& host) {
        auto water = host.GetVolumeBounds();
        auto& bodies = fish.Body().Parts().segmentBodies;
        for (std::size_t i = 0; i < bodies.size(); ++i) {
            auto centre = bodies[i]->WorldCenterOfMass();
            // Written as a negated comparison because any comparison with NaN is false: a height
            // of NaN fails here, but would pass a test for being above the surface. The gap below
            // is tested in the same way.
            if (!water.Contains(centre) || !(centre.y < host.GetSurfaceHeight()))
                return testing::AssertionFailure() << "Segment " << i << " is at " << centre.x << ", " << centre.y << ", " << centre.z;
            if (i == 0) continue;
            // A segment's position is its front end, so the point one segment length behind it,
            // the size divided by the number of segments, is where the next one has to start.
            auto anchor = bodies[i - 1]->Position() + bodies[i - 1]->Rotation() * Vector3::back * (fish.GetSize() / float(bodies.size()));
            if (auto gap = Vector3::Distance(anchor, bodies[i]->Position()); !(gap < 0.15f))
                return testing::AssertionFailure() << "Joint " << i << " gapes by " << gap;
        }
        return testing::AssertionSuccess();
    }

    Ref<SpeciesRegistry> registry;
};

TEST_F(SwimmerTest, EverySwimmerBuildsAndStaysWholeAndInTheWaterAsItGrows) {
    auto& host = ShowTank();
    std::vector<Ref<SwimmerModelHolder>> holders{SpawnIn(host, SwimmerStock::Axolotl), SpawnIn(host, SwimmerStock::MandarinDragonet)};
    std::vector<float> ways(holders.size());
    // Growth changes while the bodies are swimming, so joints have to follow the new size without
    // tearing.
    for (auto growth : {0.4f, 0.7f, 1.f}) {
        for (auto& holder : holders) holder->GetFish()->SetGrowth(growth);
        for (int second = 0; second < 8; ++second) {
            std::vector<Vector3> starts;
            for (auto& holder : holders) {
                holder->Signal();
                starts.push_back(holder->GetFish()->GetCenterPosition());
            }
            RunFrames(50);
            for (std::size_t i = 0; i < holders.size(); ++i) {
                ASSERT_TRUE(IsWholeAndInside(*holders[i]->GetFish(), host)) << holders[i]->GetIdentity() << " at growth " << growth;
                // Adds the straight distance covered in each of the 3 * 8 = 24 rounds. More than
                // 100 in total means over 4 units a round on average, which a fish that is stuck
                // cannot reach.
                ways[i] += Vector3::Distance(starts[i], holders[i]->GetFish()->GetCenterPosition());
            }
        }
    }
    EXPECT_THAT(ways, testing::Each(testing::Gt(100)));
    for (auto& holder : holders) EXPECT_TRUE(MeshCheck::IsSound(*holder->Skin()->sharedMesh));
}

TEST_F(SwimmerTest, AtNightItSinksToTheGroundAndCannotBeStartled) {
    auto& host = ShowTank();
    auto holder = SpawnIn(host, SwimmerStock::MandarinDragonet);
    auto& fish = *holder->GetFish();
    // Starts well above the ground, so that ending within 3 units of it is the result of sinking.
    holder->SetPosition({0, 5, 0});
    manager->Lighting().SetNightMode(true);
    RunFrames(900);
    // The signal would startle the fish by day. At night it must go on resting with its fins idle.
    holder->Signal();
    EXPECT_TRUE(fish.Wander().resting);
    EXPECT_EQ(fish.Fins()[0].mode, FinMotion::Mode::Idle);
    EXPECT_LT(fish.GetCenterPosition().y, host.GetFloorHeight() + 3);
    EXPECT_TRUE(IsWholeAndInside(fish, host));

    manager->Lighting().SetNightMode(false);
    holder->Signal();
    RunFrames(5);
    EXPECT_EQ(fish.Fins()[0].mode, FinMotion::Mode::Flapping);
    holder->SetPaused(true);
    RunFrames(2);
    // Taken two frames after the pause. From then on the position must not change at all, so it is
    // compared exactly.
    auto position = fish.GetCenterPosition();
    RunFrames(10);
    EXPECT_EQ(fish.GetCenterPosition(), position);
}

TEST_F(SwimmerTest, ItTurnsBackFromTheGlassAndHoldsThatCourseForASecond) {
    auto holder = SpawnIn(ShowTank(), SwimmerStock::Axolotl);
    auto& wander = holder->GetFish()->Wander();
    // Longer than the second for which an escape course is held, so one left over from the frames
    // after spawning has run out before the fish is moved.
    wander.StepSteering(2);
    holder->SetRotation(Quaternion::LookRotation(Vector3::right));
    // The tank is 40 wide, so a fish at 19 that faces right is about to hit its end.
    holder->SetPosition({19, 0, 0});
    wander.StepSteering(0.02f);
    ASSERT_TRUE(wander.IsAvoiding());
    auto escape = wander.direction;
    EXPECT_LT(escape.x, -0.9f);
    // After 0.9 seconds the course is still exactly the same. Another 0.2 make 1.1, which is past
    // the second, and the fish is free to choose again.
    wander.StepSteering(0.9f);
    EXPECT_EQ(wander.direction, escape);
    wander.StepSteering(0.2f);
    EXPECT_FALSE(wander.IsAvoiding());
}

TEST_F(SwimmerTest, AFreePoseHasTheWholeBodyOverTheGround) {
    auto fish = Spawn();
    fish->SetGrowth(1);
    // No tank is shown yet and the box is far away, so there is no place to offer. The result is
    // optional and callers have to check it.
    EXPECT_FALSE(registry->FindFreePose({{500, 0, 0}, {20, 10, 20}}, *fish));

    auto water = ShowTank().GetVolumeBounds();
    // Lowers a copy of the tank's bounds, which leaves the tank as it is but narrows the choice to
    // places near the ground.
    water.center.y -= 2;
    for (int attempt = 0; attempt < 30; ++attempt) {
        auto [snout, rotation] = registry->FindFreePose(water, *fish).value();
        // A fully grown fish is 14 long. Going back 13.9 from the snout gives a point just short
        // of the tail, so both ends are known to be inside.
        EXPECT_TRUE(water.Contains(snout) && water.Contains(snout + rotation * Vector3::back * 13.9f));
        EXPECT_LT(snout.y, -10);
    }
}

TEST_F(SwimmerTest, GrowthSetsSizeAndMasses) {
    auto fish = Spawn();
    // Growth is limited at both ends: 0.005 of the full size of 14 would be 0.07, which is raised
    // to 0.1, and 1.5 stops at 14. NaN counts as fully grown, so no invalid scale reaches the
    // physics.
    for (auto [growth, size] : {std::pair{-3.f, 0.1f}, {0.005f, 0.1f}, {1.5f, 14.f}, {NAN, 14.f}}) {
        fish->SetGrowth(growth);
        EXPECT_FLOAT_EQ(fish->GetTransform().LossyScale().z, size) << growth;
    }
    auto& bodies = fish->Body().Parts().segmentBodies;
    // The last case left the fish at size 14, and 54.88 equals 0.02 * 14 * 14 * 14. The last
    // segment weighs a fifth of the first.
    EXPECT_NEAR(bodies.front()->Mass(), 54.88f, 0.01f);
    EXPECT_NEAR(bodies.back()->Mass(), 54.88f / 5, 0.01f);
}

TEST_F(SwimmerTest, ItOwnsItsMaterialAndItsTemporaryTextures) {
    auto fish = Spawn();
    auto material = fish->Skin().SharedMaterial();
    auto own = fish->GetTexture();
    auto first = New<RenderTexture>(RenderTextureDescriptor{.width = 4, .height = 4});
    auto second = New<RenderTexture>(RenderTextureDescriptor{.width = 4, .height = 4});
    fish->SetTemporaryTexture(first);
    // The fish owns a temporary texture once it is set: a second one replaces and destroys the
    // first. GetTexture goes on returning the lasting texture, which outlives the fish, while the
    // material and the current temporary one go with it.
    fish->SetTemporaryTexture(second);
    RunFrames();
    EXPECT_FALSE(Alive(first));
    EXPECT_EQ(material->MainTexture(), second);
    EXPECT_EQ(fish->GetTexture(), own);
    Object::Destroy(&fish->GetGameObject());
    RunFrames(2);
    EXPECT_FALSE(Alive(second) || Alive(material));
    EXPECT_TRUE(Alive(own));
}

TEST_F(SwimmerTest, AFailedLoadCallsBackWithNone) {
    auto entry = New<SwimmerEntry>();
    entry->assetKey = expectedError = "swimmers/Nobody";
    std::vector<bool> spawned;
    // The failing entry is asked for twice with a good one between, so a failure must neither
    // block the next request nor swallow a later callback. The order of the answers is left open.
    for (auto& asked : {entry, registry->GetEntries().front(), entry})
        registry->SpawnAsync(asked, [&](const Ref<FishBody>& fish) { spawned.push_back(bool(fish)); });
    RunFrames(2);
    EXPECT_THAT(spawned, testing::UnorderedElementsAre(false, false, true));
    EXPECT_FALSE(SwimmerModelHolder::SpawnByName("Nobody"));
}

struct AttachmentTest : SceneTest {
    static Transform& At(const Vector3& position) {
        auto& transform = New<GameObject>()->GetTransform();
        transform.SetPosition(position);
        return transform;
    }
};

TEST_F(AttachmentTest, ABlendLiesBetweenItsParentsAndAFinTurnsItSlowly) {
    auto& first = At({});
    auto& second = At({0, 0, -2});
    auto& bone = At({1, 0, -1});
    auto blend = bone.GetGameObject().AddComponent<TwoParentBlend>();
    // The bone's place is remembered relative to both parents. The first still puts it at (1, 0,
    // -1), while the second, turned by 90 degrees, carries its offset (1, 0, 1) to (1, 0, -1) and
    // so puts it at (1, 0, -3). Halfway between them is (1, 0, -2), with a turn of 45 degrees.
    blend->Init(first, second, 0.5f, TwoParentBlend::Follows::Pose);
    second.SetRotation(Quaternion::Euler(0, 90, 0));
    world.RunFrame(0.02f);
    EXPECT_LT(Vector3::Distance(bone.Position(), {1, 0, -2}), 0.001f);
    EXPECT_NEAR(bone.Rotation().EulerAngles().y, 45, 0.1f);

    // Both ends of the stroke are the same, so the goal does not depend on the phase of the beat.
    // In half a second the base gets only 45 of its 120 degrees, while the tip reaches its 30.
    const FinPose far{Quaternion::Euler(0, 120, 0), Quaternion::Euler(0, 30, 0)};
    auto& tip = At({});
    FinMotion fin(blend, &tip, {.forward = far, .back = far});
    fin.mode = FinMotion::Mode::Flapping;
    fin.Update(0.5f);
    EXPECT_NEAR(blend->baseRotation.EulerAngles().y, 45, 0.1f);
    EXPECT_NEAR(tip.LocalRotation().EulerAngles().y, 30, 0.1f);
}

TEST_F(AttachmentTest, AServoTakesTheShorterWayAndAFollowerKeepsItsOffset) {
    auto& jaw = At({});
    jaw.SetRotation(Quaternion::Euler(350, 0, 0));
    jaw.GetGameObject().AddComponent<AngleServo>(10.f)->SetAmount(2);
    auto& leader = At({});
    auto& follower = At({0, 0, -2});
    follower.GetGameObject().AddComponent<TransformFollower>(leader, follower);
    world.RunFrame(0.02f);
    leader.SetRotation(Quaternion::Euler(0, 90, 0));
    // Together with the first frame this makes 0.74 seconds. The jaw starts at 350, which is -10,
    // and a turn of 20 degrees a second brings it through zero to 4.8. The follower's place must
    // be exact by then, while its rotation may still trail a little.
    world.RunFrames(36, 0.02f);
    EXPECT_NEAR(jaw.Rotation().EulerAngles().x, 4.8f, 0.5f);
    EXPECT_LT(Vector3::Distance(follower.Position(), {-2, 0, 0}), 0.001f);
    EXPECT_NEAR(follower.Rotation().EulerAngles().y, 88, 4);
}

}
