/*
 * Exercises legged crabs from loading to walking, in two settings. One fixture spawns them
 * straight from the registry, over a flat floor or none; the other shows a small host with hilly
 * ground, where a holder asks for its crab and has it once a frame has run. Both seed the random
 * state before adding the stock, so that a run can be repeated. Tests advance the world with
 * RunFrames, steer a crab through Begin or by writing its brain's urges, and then compare its
 * body, feet and claws with the ground.
 */
#include "creatures/portraits/Thumbnails.h"
#include "creatures/walkers/FollowCamera.h"
#include "creatures/walkers/LeggedWalker.h"
#include "creatures/walkers/WalkerBrain.h"
#include "creatures/walkers/WalkerGait.h"
#include "creatures/walkers/WalkerLocomotion.h"
#include "creatures/walkers/WalkerModelHolder.h"
#include "creatures/walkers/WalkerRegistry.h"
#include "creatures/walkers/stock/WalkerStock.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/Random.h"
#include "engine/view/SkinnedMeshRenderer.h"
#include "support/CreatureFixture.h"
#include "support/MeshCheck.h"
#include "support/WorldFixture.h"
#include "world/ICreatureHolder.h"
#include "world/hosts/HostContents.h"
#include <sanitizer/allocator_interface.h>

using namespace game;
using namespace engine;
using enum WalkerBehaviour;

namespace {

/// Leaves the crab with nothing on its mind but this.
void Begin(LeggedWalker& crab, WalkerBehaviour behaviour) {
    // The urges are cleared before the behaviour is queued, so that nothing built up in earlier
    // frames competes with it.
    crab.Brain().ResetUrges();
    crab.Brain().urges = {};
    crab.Brain().Enqueue(behaviour);
}

struct WalkerTest : CreatureFixture {
    WalkerTest() {
        // The seed must be set before the stock is added and anything is spawned, or random draws
        // would differ from run to run.
        Random::InitState(3);
        WalkerStock::AddToScene(RenderQuality::Small);
        registry = WalkerRegistry::Instance();
        entry = registry->FindByName(WalkerStock::RedClawCrab);
    }

    /// Its top is at the height 0.
    GameObject& AddFloor() {
        auto floor = New<GameObject>("Floor");
        floor->SetLayer(manager->Profile().groundLayer);
        floor->GetTransform().SetPosition({0, -1, 0});
        // A box 2 high with its centre at -1 spans -2 to 0, and it reaches 100 to each side.
        floor->AddComponent<BoxCollider>()->SetSize({200, 2, 200});
        return *floor;
    }
    // Resizing comes first because the height is worked out from the scale. At growth 1 the red
    // crab has the scale 4 and is put at 0.34 * 4 = 1.36; at growth 0.7 it has 2.8 and is put at
    // 0.95.
    Ref<LeggedWalker> StandAt(float x, float growth = 1) {
        auto crab = registry->SpawnNow(entry);
        crab->Resize(growth);
        crab->TeleportPosition({x, 0.34f * crab->GetScale(), 0});
        Begin(*crab, Idle);
        return crab;
    }
    // The entry carries nothing but its key and is not added to the registry, so a test can
    // request an address of its own choosing.
    static Ref<WalkerEntry> EntryAt(std::string address) {
        auto entry = New<WalkerEntry>();
        entry->assetKey = std::move(address);
        return entry;
    }

    Ref<WalkerRegistry> registry;
    Ref<WalkerEntry> entry;
};

TEST_F(WalkerTest, AFollowCameraTrailsTheFirstCrabAndLooksAtIt) {
    AddFloor();
    auto crab = StandAt(3);
    // The camera is not told whom to follow; it has to find the crab by itself.
    auto camera = New<GameObject>("Camera")->AddComponent<FollowCamera>();
    camera->offset = {0, 10, -10};
    RunFrames(100);
    auto toCrab = crab->Body().root->Position() - camera->GetTransform().Position();
    // The way from the camera to the crab is the offset with its signs turned: {0, 10, -10}
    // becomes {0, -10, 10}.
    EXPECT_LT(Vector3::Distance(toCrab, {0, -10, 10}), 0.1f);
    EXPECT_LT(Vector3::Angle(camera->GetTransform().Forward(), toCrab), 1);
}

TEST_F(WalkerTest, EveryCrabBuilds) {
    EXPECT_EQ(registry->GetNames(), (std::vector<std::string>{"RedClawCrab", "EmeraldCrab"}));
    for (const auto& kind : registry->GetEntries()) {
        auto crab = registry->SpawnNow(kind);
        EXPECT_TRUE(MeshCheck::IsSound(*crab->Skin().sharedMesh));
        EXPECT_EQ(crab->Skin().bones.size(), 47u);
        // Without a Resize a crab comes fully grown, at the largest size of its kind.
        EXPECT_EQ(crab->GetScale(), kind->maxSize);
        // The tolerance grows with the crab: at the scale 4 a leg may miss its goal by less than
        // 0.4.
        for (const auto& leg : crab->Gait().Legs()) EXPECT_LT(leg.ReachError(), 0.1f * crab->GetScale());
    }
    EXPECT_FALSE(world.log.HadError());
}

TEST_F(WalkerTest, RequestsAreServedInOrderAndTheAssetLivesAsLongAsItsCrabs) {
    // This is part of the message that the first callback throws below.
    expectedError = "must not stop";
    std::string order;
    std::vector<Ref<LeggedWalker>> crabs;
    // The three requests are made within one frame. The first callback throws after it has stored
    // its crab, so the test shows both that the crab was delivered and that the two behind it are
    // still served.
    for (char name : {'a', 'b', 'c'})
        registry->SpawnAsync(entry, [&, name](const Ref<LeggedWalker>& crab) {
            order += name;
            crabs.push_back(crab);
            if (name == 'a') throw InvalidOperationError("This must not stop the others.");
        });
    // A callback does not run inside SpawnAsync; it takes a frame, so callers can't count on
    // having a crab when the call returns.
    EXPECT_EQ(order, "");
    RunFrames();
    ASSERT_EQ(order, "abc");
    // Crabs made from the same asset still have materials of their own, so changing one can't
    // recolour another.
    EXPECT_NE(crabs[0]->Skin().SharedMaterial(), crabs[1]->Skin().SharedMaterial());

    // Loading and releasing at once leaves a handle that can be looked at but holds nothing. The
    // asset is then kept by the crabs alone: it is there before each of the three is destroyed,
    // and gone after the last.
    auto handle = Addressables::LoadAssetAsync<WalkerAsset>(entry->assetKey);
    Addressables::Release(handle);
    for (const auto& crab : crabs) {
        EXPECT_TRUE(handle.Result());
        Object::DestroyImmediate(&crab->GetGameObject());
    }
    EXPECT_FALSE(handle.Result());
}

// Covers three ways to fail: an address with nothing behind it, an asset without a prefab, and a
// prefab that throws while it is built. In each case the callback must still come, with none,
// since a caller may be waiting for it.
TEST_F(WalkerTest, AFailedSpawnCallsBackWithNoneAndBlocksNothing) {
    Addressables::Register("noPrefab", [] { return New<WalkerAsset>(); });
    // The word suits both the unknown address and the message thrown by the broken prefab.
    expectedError = "missing";
    Addressables::Register("brokenPrefab", [] {
        auto asset = New<WalkerAsset>();
        asset->prefab = New<Prefab>("Broken", [](GameObject&) { throw InvalidOperationError("A leg is missing."); });
        return asset;
    });
    for (auto address : {"missing", "noPrefab", "brokenPrefab"}) {
        int refusals = 0;
        // Two requests a round give 2 refusals and then 4. The second round shows that a failure
        // leaves no entry behind that would hold up later requests for the same address.
        for (int round = 1; round <= 2; ++round) {
            for (int i = 0; i < 2; ++i) registry->SpawnAsync(EntryAt(address), [&](const Ref<LeggedWalker>& crab) { refusals += !crab; });
            RunFrames();
            EXPECT_EQ(refusals, 2 * round) << address;
        }
    }
    EXPECT_FALSE(registry->SpawnNow(EntryAt("missing")));
    EXPECT_FALSE(WalkerModelHolder::SpawnByName("Lobster"));

    // The holder is destroyed right after it asked for its model. The crab must not be left in the
    // scene without an owner.
    Object::Destroy(&WalkerModelHolder::SpawnByName(entry->name)->GetGameObject());
    RunFrames(2);
    EXPECT_FALSE(FindObjectOfType<LeggedWalker>()) << "the model of a holder that is gone";
}

TEST_F(WalkerTest, SetUpIsTheSameAwayFromTheOrigin) {
    auto home = registry->SpawnNow(entry);
    auto asset = Addressables::LoadAssetAsync<WalkerAsset>(entry->assetKey).WaitForCompletion();
    auto away = asset->prefab->Instantiate()->GetComponent<LeggedWalker>();
    // The crab is moved, turned and scaled before Init, so any step of the setup that mixes up
    // local and world space gives other points than at the origin.
    away->GetTransform().SetPositionAndRotation({30, -12, 7}, Quaternion::Euler(20, 130, -10));
    away->GetTransform().SetLocalScale(Vector3::one * 2);
    away->Init(*registry, *asset, {});

    // Collects the feet first and then the ends of the sensor rays, all turned into the crab's own
    // space, where the pose and the scale drop out. There is no floor in this test, so ground
    // can't cause a difference either.
    auto measure = [](LeggedWalker& crab) {
        std::vector<Vector3> points;
        for (const auto& leg : crab.Gait().Legs()) points.push_back(leg.FootPosition());
        crab.Locomotion().GroundAndContacts();
        crab.Locomotion().DrawSensorRays([&](const Vector3&, const Vector3& to, const Color&) { points.push_back(to); });
        crab.GetTransform().InverseTransformPoints(points);
        return points;
    };
    auto expected = measure(*home);
    auto measured = measure(*away);
    // Eight feet and 40 rays. A change in the number of legs or rays has to be followed here.
    ASSERT_EQ(measured.size(), 8u + 40);
    for (std::size_t i = 0; i < measured.size(); ++i) EXPECT_LT(Vector3::Distance(measured[i], expected[i]), 0.02f) << i;
}

TEST_F(WalkerTest, GrowthSetsScaleAndMass) {
    auto crab = registry->SpawnNow(entry);
    // Each case starts from what the one before left. From 0.5, the scale is 0.5 * 4 = 2; 0.505
    // would give 2.02 but is too small a change to be taken up, and NaN is ignored. Then 0.05 is
    // raised to 0.1, which gives 0.4, and 2 is lowered to 1, which gives 4.
    for (auto [growth, scale] : {std::pair{0.5f, 2.f}, {0.505f, 2}, {NAN, 2}, {0.05f, 0.4f}, {2, 4}}) {
        crab->Resize(growth);
        EXPECT_FLOAT_EQ(crab->GetTransform().LocalScale().y, scale) << growth;
        // Mass follows volume, so the cube of the scale is used, divided by 8 because the figure
        // is the mass at the scale 2. At the scale 4 it is eight times as large, about 167.5.
        EXPECT_FLOAT_EQ(crab->Body().rigidBody->Mass(), 20.941856f * scale * scale * scale / 8) << growth;
    }
}

TEST_F(WalkerTest, ARestingSpotLiesOnFreeGround) {
    Bounds bounds{.center = {5, 4, 0}, .extents = {10, 10, 10}};
    EXPECT_FALSE(registry->FindRestingSpot(bounds, 4)) << "no ground";
    auto& floor = AddFloor();
    auto spot = registry->FindRestingSpot(bounds, 4).value().position;
    // The spot is half of the size 4 above the floor's top at 0. Sideways it keeps the full 4 from
    // the edge of the bounds: 10 - 4 = 6 from the centre at most.
    EXPECT_NEAR(spot.y, 2, 0.001f);
    EXPECT_LE(std::max(std::abs(spot.x - 5), std::abs(spot.z)), 6);
    // The same collider now counts as a creature, so it no longer offers a place to rest.
    floor.SetLayer(manager->Profile().creatureLayer);
    EXPECT_FALSE(registry->FindRestingSpot(bounds, 4)) << "not on another creature";
}

TEST_F(WalkerTest, ClawsPickAtTheGroundAndPlayTheirPosesInOrder) {
    AddFloor();
    auto crab = StandAt(0);
    RunFrames();
    auto& arm = crab->Brain().Arm(WalkerSide::Second);
    auto pose = [&](ArmPose pose) { return crab->Body().settings.SelectPose(pose, WalkerSide::Second); };
    arm.StartPose({pose(ArmPose::Threat), 0.3f});
    // The queued pose waits for the one that is playing: the tip is still high above the floor
    // after 15 frames, and down on it 60 frames later.
    arm.QueuePose({pose(ArmPose::Pick), 0.3f, TipGround::Touch});
    RunFrames(15);
    EXPECT_GT(arm.TipPosition().y, 2);
    arm.OpenPincer(5);
    arm.SnapPincer(5, 2);
    RunFrames(60);
    EXPECT_NEAR(arm.TipPosition().y, 0, 0.2f);
    EXPECT_EQ(arm.PincerProgress(), 1) << "open, close, open";
}

TEST_F(WalkerTest, UrgesChooseTheBehaviour) {
    AddFloor();
    auto crab = StandAt(0);
    auto& brain = crab->Brain();
    struct Case {
        WalkerBrain::Urges urges;
        WalkerBehaviour behaviour;
        WalkerPose pose;
        bool walks;
    };
    // Shows which urge wins: walking beats gesturing, a heavier neighbour turns walking into a
    // retreat, and lighter and heavier together end in a threat. With no urge at all the crab
    // forages.
    for (auto [urges, behaviour, pose, walks] : {
             Case{{}, Forage, WalkerPose::Pick, false},
             Case{{.gesture = 1}, Gesture, WalkerPose::Gesture, false},
             Case{{.walk = 1, .gesture = 1}, Walk, WalkerPose::Rest, true},
             Case{{.walk = 1, .heavier = 1}, Retreat, WalkerPose::Guard, true},
             Case{{.lighter = 1, .heavier = 1}, Threaten, WalkerPose::Threat, true},
         }) {
        // Needed because the cases share one brain; what the last one left would otherwise count
        // in the next.
        brain.ResetUrges();
        brain.urges = urges;
        EXPECT_EQ(brain.ProcessActions(), walks);
        EXPECT_EQ(brain.Actions().front().kind, behaviour);
        EXPECT_EQ(brain.Actions().front().pose, pose);
        // Choosing a behaviour uses up both urges about size, so the same meeting doesn't trigger
        // it again at once.
        EXPECT_EQ(brain.urges.lighter + brain.urges.heavier, 0);
    }
}

TEST_F(WalkerTest, ASmallCrabRetreatsFromALargeOne) {
    AddFloor();
    auto large = StandAt(0);
    auto small = StandAt(4, 0.7f);
    // This starts just short of the 1 used in the table of urges, so the sight of the large crab
    // has to supply the rest, and ten frames are enough.
    small->Brain().urges.heavier = 0.99f;
    RunFrames(10);
    EXPECT_EQ(small->Brain().Actions().front().kind, Retreat);
    EXPECT_GT(large->Brain().urges.lighter, 0);
    EXPECT_EQ(large->Brain().urges.heavier, 0);
    RunFrames(50);
    EXPECT_EQ(small->Brain().GetBlendBone(WalkerSide::First).GetValue(), 0) << "its eyes are folded away";
}

TEST_F(WalkerTest, AThumbnailShowsTheCrabInItsPalette) {
    world.drawMode = DrawMode::OnRequest;
    // Returns how much more red than blue the picture holds. Rendering destroys the crab, so each
    // call needs a fresh holder and model; the model is handed over ready-made, so no frame has to
    // run.
    auto redness = [&](const ThumbnailOptions& options) {
        auto holder = WalkerModelHolder::Create(entry);
        holder->TakeModel(registry->SpawnNow(entry));
        holder->SetPosition({50, 20, 0});
        auto pixels = Thumbnails::RenderModelThumbnail(holder, Quaternion::Euler(30, 180, 0), options)->GetPixels();
        EXPECT_FALSE(Alive(holder->Walker()));
        Color sum;
        // Averages over all pixels, weighted by alpha, so that the empty background adds nothing.
        // The check on alpha below rules out a blank picture, for which red minus blue would be 0.
        for (const auto& pixel : pixels) sum += pixel * pixel.a / float(pixels.size());
        EXPECT_GT(sum.a, 0.1f);
        return sum.r - sum.b;
    };
    auto blue = ColorRemapPalette::Default();
    blue.red = Blue;
    blue.yellow = Blue;
    EXPECT_GT(redness({}), 0);
    EXPECT_LT(redness({.palette = blue}), 0);
    // A holder whose model has not arrived is refused with an error and not drawn empty.
    EXPECT_THROW(Thumbnails::RenderModelThumbnail(WalkerModelHolder::Create(entry), {}), NullReferenceError);
}

/// A crab in a small tank with hilly ground.
struct WalkerInTankTest : WorldFixture {
    WalkerInTankTest() {
        Random::InitState(5);
        WalkerStock::AddToScene(RenderQuality::Small);
        auto source = New<PlainSceneSource>(Vector3(30, 25, 24));
        source->createGround = [](SceneHost& host, const ScenePartReadyHandler& ready) {
            auto cells = GroundBuilder::GridFor(host);
            cells.ForEach([&](GroundCell& cell, int column, int row) {
                // The heights lie between 4 - 2.5 = 1.5 and 4 + 2.5 = 6.5. The first cell gets 4 +
                // 0 + 1 = 5.
                cell.height =
                    4 + 1.5f * std::sin(10.f * float(column) / float(cells.Columns())) + std::cos(7.f * float(row) / float(cells.Rows()));
            });
            auto sand = GroundMaterialRegistry::Instance()->TryGet("FineSand");
            return GroundBuilder::Create(host, cells, sand, sand, {}, ready);
        };
        host = &Show(source);
        holder = WalkerModelHolder::SpawnByName(WalkerStock::RedClawCrab, host);
    }

    // Only x and z are clamped for the ray, so a point at the very edge still finds ground below
    // it, while the height returned is that of the point itself. The ray is tested against the
    // ground alone, so branches and other crabs don't count; if it misses, value() throws.
    float AboveGround(const Vector3& point) const {
        auto inside = point;
        host->ClampInside(inside, Vector3::one * 0.1f);
        auto hit = host->GetGround()->GetFirstItemIfReady()->Raycast({{inside.x, 20, inside.z}, Vector3::down}, 50);
        return point.y - hit.value().point.y;
    }

    Ref<SceneHost> host;
    Ref<WalkerModelHolder> holder;
};

TEST_F(WalkerInTankTest, ACrabWalksSidewaysWithItsFeetOnTheGroundAndStaysInside) {
    RunFrames(100);
    auto& crab = *holder->Walker();
    int footsteps = 0;
    crab.SetFootstepHandler([&](const Vector3&) { ++footsteps; });
    int standing = 0;
    int onGround = 0;
    Vector3 travelled;
    constexpr int Frames = 1000;
    for (int frame = 0; frame < Frames; ++frame) {
        // The walk is renewed every 100 frames, so that the crab doesn't settle into something
        // else, and halfway through it gets a second direction.
        if (frame % 100 == 0) Begin(crab, Walk);
        if (frame % 500 == 0) crab.Locomotion().PickTarget(frame == 0 ? Vector3::forward : Vector3::right);
        RunFrames();
        const auto& body = crab.GetTransform();
        auto position = body.Position();
        ASSERT_FALSE(host->ClampInside(position, {2, 0, 2})) << frame;
        ASSERT_NEAR(AboveGround(position), 1.6f, 0.9f) << frame;
        // This allows a tilt of about 32 degrees.
        ASSERT_GT(body.Up().y, 0.85f) << frame;
        // In the crab's own axes x is sideways and z is forwards. Taking the larger of the
        // velocity and its negative gives absolute values, so steps to the left and to the right
        // add up and don't cancel.
        auto velocity = body.InverseTransformDirection(crab.Body().rigidBody->Velocity());
        travelled += Vector3::Max(velocity, -velocity) * 0.02f;
        for (const auto& leg : crab.Gait().Legs()) {
            // A leg in the air says nothing about footing, so only standing ones are compared with
            // the ground.
            if (leg.IsStepping()) continue;
            ++standing;
            onGround += std::abs(AboveGround(leg.FootPosition())) < 0.3f;
        }
    }
    EXPECT_GT(travelled.x, 25);
    EXPECT_GT(travelled.x, 2 * travelled.z);
    EXPECT_GT(standing, 3 * Frames);
    EXPECT_GT(onGround, standing * 0.85) << "the others are landing, or about to step";
    EXPECT_GT(footsteps, 20);

    Begin(crab, Idle);
    RunFrames(190);
    for (const auto& leg : crab.Gait().Legs()) EXPECT_NEAR(AboveGround(leg.FootPosition()), 0, 0.2f);
}

TEST_F(WalkerInTankTest, CrabsOfAllSizesShareATank) {
    std::vector holders{holder};
    for (int i = 0; i < 2; ++i) holders.push_back(WalkerModelHolder::SpawnByName(WalkerStock::EmeraldCrab, host));
    // The holders have no crab to resize until this frame has run.
    RunFrames();
    holders[1]->Walker()->Resize(0.1f);
    holders[2]->Walker()->Resize(0.5f);
    RunFrames(100);
    for (int frame = 0; frame < 400; ++frame) {
        RunFrames();
        for (const auto& each : holders) {
            auto& crab = *each->Walker();
            if (frame % 100 == 0) Begin(crab, Walk);
            auto position = crab.GetTransform().Position();
            ASSERT_TRUE(host->ContainsPoint(position)) << crab.GetScale() << " in frame " << frame;
            // Dividing by the scale lets one range, 0.1 to 1.1 of a crab's own size, serve all
            // three.
            ASSERT_NEAR(AboveGround(position) / crab.GetScale(), 0.6f, 0.5f) << crab.GetScale() << " in frame " << frame;
            ASSERT_GT(crab.GetTransform().Up().y, 0.7f) << crab.GetScale() << " in frame " << frame;
        }
    }
}

TEST_F(WalkerInTankTest, ACrabIsPutDownNearAPointOnABranchOrBelowIt) {
    auto branch = New<GameObject>("Branch");
    branch->SetLayer(manager->Layers().itemLayer);
    branch->GetTransform().SetPosition({-8, 5, 0});
    // The branch covers x from -15 to -1 with its top at 5.5, so the first point below lies under
    // it and the second right on it.
    branch->AddComponent<BoxCollider>()->SetSize({14, 1, 24});

    holder->PlaceNear({-3, host->GetFloorHeight() + 4, 0});   // before the model has arrived
    RunFrames();
    auto position = holder->GetTransform().Position();
    EXPECT_NEAR(AboveGround(position), 2, 1);
    EXPECT_LT(Vector3::Distance(position, {-3, position.y, 0}), 8);

    holder->PlaceNear({-8, 5.5f, 0});
    // With the model there, the move takes effect without a frame. The crab stands 2 above the top
    // of the branch: 5.5 + 2 = 7.5.
    EXPECT_LT(Vector3::Distance(holder->GetTransform().Position(), {-8, 7.5f, 0}), 1);
}

TEST_F(WalkerInTankTest, AStepAllocatesNothing) {
    RunFrames(20);
    auto& crab = *holder->Walker();
    // The hooks are plain functions and can't capture, hence static; thread_local keeps
    // allocations on other threads out of the count.
    static thread_local int allocations;
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { ++allocations; }, [](const volatile void*) {});
    allocations = 0;
    // A string of 100 characters has to allocate. If the hooks didn't work, this would show it,
    // and the zeros below would prove nothing.
    auto proof = std::make_unique<std::string>(100, 'x');
    ASSERT_GT(allocations, 0);
    for (auto behaviour : {Walk, Gesture, Forage, Threaten}) {
        Begin(crab, behaviour);
        for (int frame = 0; frame < 30; ++frame) {
            // The count restarts right before the two calls, because Begin and RunFrames are
            // allowed to allocate.
            allocations = 0;
            crab.FixedUpdate();
            crab.Update();
            ASSERT_EQ(allocations, 0);
            RunFrames();
        }
    }
}

struct HalfGrown : ICreatureHolder {
    void SetOccupant(const Ref<ISceneCreature>&) override {}
    float GetWeakness() const override { return 0; }
    // The capacity becomes the crab's scale, here half of the full 4.
    float GetCapacity() const override { return 2; }
    bool CanInteract(int) const override { return false; }
    bool Interact(int) override { return false; }
    void SetFrozen(bool) override {}
};

TEST_F(WalkerInTankTest, TheHolderPassesOnWhatItWasToldWhileTheModelLoaded) {
    auto record = New<HalfGrown>();
    holder->SetHolder(record);
    holder->SetPaused(true);
    holder->SetLayer(20);
    RunFrames();
    auto crab = holder->Walker();
    EXPECT_EQ(crab->GetScale(), 2);
    EXPECT_EQ(crab->Skin().GetGameObject().Layer(), 20);
    // The host knows the creature by its holder, so a hit on the hull has to lead there and not to
    // the crab.
    EXPECT_EQ(host->Contents().FindCreatureByCollider(crab->Body().hull).Get(), holder.Get());

    auto position = holder->GetTransform().Position();
    EXPECT_NEAR(AboveGround(position), 1.3f, 0.4f);
    // The crab wants to walk but was paused before it existed, so it must stay where it is.
    Begin(*crab, Walk);
    RunFrames(20);
    EXPECT_LT(Vector3::Distance(holder->GetTransform().Position(), position), 0.001f);

    // Fetched beforehand, because the material can't be reached through the crab once that is
    // gone.
    auto material = crab->Skin().SharedMaterial();
    host->RemoveCreature(holder);
    RunFrames(2);
    EXPECT_FALSE(Alive(crab));
    EXPECT_FALSE(Alive(material));
}

}
