/*
 * Checks how single fish move, sense and show their state. In the steering tests an intent is
 * written to a pilot, frames are run, and the body's positions and angles are compared with what
 * the intent asked for. BodyTrail, StuckDetector and FinOscillator are fed by hand instead, so
 * that exact step numbers and values can be expected. The senses are tested on frozen fish among
 * placed blocks. New fish face along negative x and a frame lasts 0.02 seconds, which the
 * distances and frame counts rely on.
 */
#include "creatures/fish/look/CreaturePartsView.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "genome/species/Tetras.h"
#include "support/LivingTankFixture.h"
#include "world/hosts/InterestPoints.h"

namespace game {
namespace {

using namespace engine;

struct SwimmingTest : LivingTankFixture {
    /// Returns a box on the layer of the items.
    Ref<BoxCollider> AddBlock(const Vector3& position, const Vector3& size) {
        auto box = Add<BoxCollider>();
        box->GetGameObject().SetLayer(manager->Layers().itemLayer);
        box->GetTransform().SetPosition(position);
        box->SetSize(size);
        // Makes the box known to physics queries at once; the tests query it without running a
        // frame first.
        Physics::SyncTransforms();
        return box;
    }

    SceneHost& host = Show(New<PlainSceneSource>(Vector3(100, 30, 70)));
    Ref<FishDesign> tetra = DrawDesign(species::RubyTetra);
};

Vector3 PositionOf(const Creature& fish) { return fish.Body().Chain().GetRootBody()->Position(); }
/// From tail to snout.
Vector3 AxisOf(const Creature& fish) { return PositionOf(fish) - fish.Body().GetTailPosition(); }

TEST_F(SwimmingTest, AFishSwimsStraightWithABeatingTailAndThenTurns) {
    auto pilot = AddPilotedFish(tetra, 5, {30, 0, 0});
    auto& fish = *pilot->fish;
    pilot->intent.speed = pilot->intent.agility = 0.05f;
    RunFrames(100);

    auto start = PositionOf(fish);
    int halfBeats = 0;
    for (int step = 0; step < 200; ++step) {
        float side = fish.GetForward().z;
        RunFrames();
        // Heading left, the snout sways to either side of z = 0. A negative product means that it
        // crossed over in this step, which is one half beat.
        halfBeats += side * fish.GetForward().z < 0;
        ASSERT_LT(Vector3::Angle(AxisOf(fish), Vector3::left), 20);
    }
    // 200 steps of 0.02 seconds are 4 seconds.
    auto velocity = (PositionOf(fish) - start) / 4;
    EXPECT_NEAR(velocity.Magnitude() / (0.05f * host.WorldScale()), 0.45f, 0.15f);
    EXPECT_LT(Vector3::Angle(velocity, Vector3::left), 5);
    EXPECT_GE(halfBeats, 4);

    pilot->intent.heading = Vector3(1, 0.3f, 0.2f).Normalized();
    pilot->intent.beatsTail = false;
    RunFrames(200);
    EXPECT_LT(Vector3::Angle(AxisOf(fish), pilot->intent.heading), 15);
    EXPECT_LT(Vector3::Angle(fish.Body().Chain().GetRootBody()->Velocity(), pilot->intent.heading), 15);
    EXPECT_GT(fish.GetTransform().Up().y, 0.9f);
    EXPECT_LT(fish.Body().Steering().WiggleEnvelope(), 0.01f);
}

TEST_F(SwimmingTest, TheIntentsFlagsChangeHowItMoves) {
    // The fish start side by side, ten units apart in z, so that they do not meet, and they all
    // face left. The speed is overwritten, so an intent passed in here needs no speed of its own.
    auto launch = [&](float z, SwimIntent intent, float y = 0) {
        auto pilot = AddPilotedFish(tetra, 5, {0, y, z});
        intent.speed = 0.05f;
        pilot->intent = intent;
        return pilot->fish;
    };
    // The first three are told to go right while facing left: directMotion lets this one back
    // away, the second has to turn before it advances, and ignoresFacing moves the third
    // regardless.
    auto* backing = launch(0, {.heading = Vector3::right, .agility = 0.05f, .directMotion = true});
    auto* facingAway = launch(10, {.heading = Vector3::right});
    auto* pushed = launch(20, {.heading = Vector3::right, .ignoresFacing = true, .followsTrail = false});
    auto* rising = launch(30, {.heading = Vector3(-1, 1, 0).Normalized(), .agility = 0.05f}, host.GetSurfaceHeight() - 2);
    auto* spent = launch(-20, {.heading = Vector3::left, .agility = 0.05f});
    spent->SetWeakness(1);
    auto* stiff = launch(-10, {.heading = Vector3(-1, 0, 0.5f).Normalized(), .agility = 0.05f}, 6);
    stiff->Detail().SetMode(DetailMode::Reduced);

    RunFrames(25);
    EXPECT_NEAR(PositionOf(*facingAway).x, 0, 0.1f) << "it takes no step while it faces away";
    EXPECT_GT(PositionOf(*pushed).x, 1);
    RunFrames(150);
    EXPECT_GT(PositionOf(*backing).x, 5);
    EXPECT_LT(Vector3::Angle(AxisOf(*backing), Vector3::left), 20) << "tail first";
    EXPECT_NEAR(PositionOf(*rising).y, host.GetSurfaceHeight() - 1, 0.6f);
    EXPECT_LT(rising->Body().Colliders()[1]->GetBounds().Max().y, host.GetSurfaceHeight()) << "its back stays in the water";
    EXPECT_LT(spent->GetTransform().Up().y, -0.9f) << "belly up";
    EXPECT_LT(PositionOf(*stiff).x, -5);
    EXPECT_LT(Vector3::Angle(AxisOf(*stiff), {-1, 0, 0.5f}), 15);
    EXPECT_LT(Vector3::Angle(AxisOf(*stiff), stiff->GetForward()), 3) << "in reduced detail it swims without bending";
}

TEST_F(SwimmingTest, ATailThatSticksOutOfTheWaterSinksAtOnce) {
    auto pilot = AddPilotedFish(tetra, 12);
    auto& fish = *pilot->fish;
    pilot->intent.speed = pilot->intent.agility = 0.05f;
    // Turned about z, the tail, which points to positive x, rises and the snout dips.
    fish.SetRotation(Quaternion::Euler(0, 0, 60));
    fish.SetPosition({0, host.GetSurfaceHeight() - 1, 0});
    // Heading where it already points, it gets no order to turn, so the tail does not come down by
    // steering.
    pilot->intent.heading = fish.GetForward();
    ASSERT_GT(fish.Body().GetTailPosition().y, host.GetSurfaceHeight() + 5);
    RunFrames(10);
    for (auto& segment : fish.Body().Chain().Segments()) EXPECT_LT(segment.body->Position().y, host.GetSurfaceHeight());
}

TEST_F(SwimmingTest, TheTrailIsWalkedBackFromTheHead) {
    auto& chain = AddPilotedFish(tetra, 16)->fish->Body().Chain();
    BodyTrail trail(chain, 16);
    EXPECT_LT(Vector3::Distance(trail.PointAlong(7), {7, 0, 0}), 0.001f) << "at first it is the line of the body";

    // Nodes lie one unit apart, and the ring keeps 17 such stretches.
    for (int step = 1; step <= 60; ++step) trail.Push({0, 0, float(step) / 2});
    // After 60 pushes of half a unit the head is at z = 30, so 12.5 back is 17.5. A distance
    // beyond the 17 stretches wraps round: 20 counts as 3 and gives 27.
    const std::pair<float, float> distancesAndZ[] = {{0, 30}, {0.25f, 29.75f}, {12.5f, 17.5f}, {17 + 3, 27}};
    for (auto [distance, z] : distancesAndZ) EXPECT_LT(Vector3::Distance(trail.PointAlong(distance), {0, 0, z}), 0.001f) << distance;

    trail.UpdateSpacing(0);
    for (int step = 0; step < 20; ++step) trail.Push(Vector3::one);
    EXPECT_EQ(trail.PointAlong(5), Vector3::one) << "a trail without length";
}

TEST_F(SwimmingTest, AFishIsStuckWhenItHardlyMovesOrIsBoxedIn) {
    auto fish = CreatureFactory::BuildCreature(tetra, 0, 10);
    // The speeds are the sums over the window of 30 steps. Returns the number of the first step in which it is stuck, or 0.
    auto firstStuck = [&](StuckDetector& detector, float speed, float spin, float travel, bool allowed = true) {
        for (int step = 1; step <= 70; ++step) {
            // Each step gets a thirtieth, so 30 steps add up to the given speed and spin, and the
            // position shifts by the given travel in the same window.
            detector.Update(Vector3::left * (speed / 30), Vector3::up * (spin / 30), Vector3::left * (travel * float(step) / 30), allowed);
            if (detector.IsStuck()) return step;
        }
        return 0;
    };
    struct Case {
        std::size_t walls;
        float speed, spin, travel;
        bool stuck;
    };
    // Columns are walls, speed, spin, travel and the expected result. In the open a fish is stuck
    // if it travels next to nothing, or if speed and spin both stay just below 3. Between two
    // walls a spin of 20 no longer saves it, and among three a speed of 20 does not either, though
    // 41 does.
    const Case cases[] = {{0, 50, 0, 0.04f, true}, {0, 2.9f, 2.9f, 1, true}, {0, 3.1f, 0, 1, false}, {1, 2, 20, 1, false},
                          {2, 2, 20, 1, true},     {2, 20, 20, 1, false},    {3, 20, 20, 1, true},   {3, 41, 20, 1, false}};
    const Vector3 walls[] = {{0, 0, 6}, {0, -6, 0}, {-5, 0, 0}};
    std::size_t built = 0;
    // Blocks are only ever added, so the rows must be sorted by their number of walls.
    for (auto& row : cases) {
        while (built < row.walls) AddBlock(walls[built++], Vector3::one * 7);
        StuckDetector detector(*fish);
        EXPECT_EQ(firstStuck(detector, row.speed, row.spin, row.travel), row.stuck ? 31 : 0) << &row - cases;
    }

    // The calls below share one detector and depend on their order: each starts from the state in
    // which the one before left it.
    StuckDetector detector(*fish);
    EXPECT_EQ(firstStuck(detector, 0, 0, 0, false), 0);
    EXPECT_EQ(firstStuck(detector, 0, 0, 0), 30) << "after a reset";
    EXPECT_EQ(firstStuck(detector, 0, 0, 0), 31) << "after a detection";
    fish->Detail().SetMode(DetailMode::Reduced);
    EXPECT_EQ(firstStuck(detector, 0, 0, 0), 0);
}

TEST(FinOscillatorTest, StrokesShortenWithSpeed) {
    struct Case {
        float speed, turn;
        bool backwards;
        float min, max;
        int strokes;
    };
    // Swimming forwards keeps the fin in the upper half of its fold and backwards in the lower;
    // turning gives back the full range at four times the pace.
    const Case cases[] = {{0, 0, false, 0, 1, 4}, {25, 0, false, 0.5f, 1, 4}, {25, 0, true, 0, 0.5f, 4}, {25, 2, false, 0, 1, 16}};
    for (auto& row : cases) {
        FinOscillator fin;
        std::vector<float> folds(128);
        // 128 updates of 1/32 second cover 4 seconds. The fraction is exact in binary, so samples
        // can land on the extremes themselves, which the exact count of strokes needs.
        for (auto& fold : folds) fold = fin.Update(1 / 32.0f, row.speed, row.turn, row.backwards);
        EXPECT_FLOAT_EQ(std::ranges::min(folds), row.min);
        EXPECT_FLOAT_EQ(std::ranges::max(folds), row.max);
        EXPECT_EQ(std::ranges::count(folds, row.min) + std::ranges::count(folds, row.max), row.strokes);
    }
}

TEST_F(SwimmingTest, AFishBreathesLooksAboutAndFlashesItsFins) {
    auto fish = CreatureFactory::BuildCreature(tetra, 0, 10);
    fish->SetFrozen(true);   // leaves the animation to this test, while the face still follows it
    auto& animation = fish->Animation();
    auto& face = fish->Body().Face();
    auto& fins = *fish->Look().PartsView();
    auto animate = [&](int frames, const SwimIntent& intent) {
        for (int frame = 0; frame < frames; ++frame) {
            animation.CountDistance(intent.speed, 0.02f);
            animation.Update(intent);
            RunFrames();
        }
    };
    RunFrames();
    animate(48, {.speed = 0.09f});
    float breath = face.GetMouthOpen();
    EXPECT_NEAR(breath, 0.585f, 0.02f) << "a breath takes a second, in which the mouth covers 60 % of its way";
    EXPECT_NEAR(face.GillsOpen(), 0.56f, 0.03f);
    animate(100, {.speed = 0.09f});
    EXPECT_LT(face.GetMouthOpen(), breath / 4);
    EXPECT_NE(face.LeftGaze(), face.RightGaze());
    EXPECT_GT(Quaternion::Angle(fish->Body().GetSkeleton().GetBone(Bone::RightEye).LocalRotation(), {}), 0.5f);

    animate(25, {.mouthPulse = 1, .gillPulse = 0});
    EXPECT_EQ(face.GetMouthOpen(), 1);
    EXPECT_LT(face.GillsOpen(), 0.001f);

    EXPECT_EQ(fins.GetFold(FinKind::Dorsal), 0.5f);
    animation.FlashHunt();
    animate(1, {});
    EXPECT_EQ(fins.GetFold(FinKind::Dorsal), 0);
    animate(138, {});
    EXPECT_NEAR(fins.GetFold(FinKind::MirroredPelvic), 0.25f, 0.01f);

    auto posedSkin = [&] {
        auto posed = New<Mesh>();
        fish->Look().Skin().GetSkinnedRenderer().BakeMesh(*posed);
        return posed->Vertices();
    };
    auto before = posedSkin();
    face.UpdateGills(1, fish->Look().Skin());
    EXPECT_TRUE(posedSkin() != before) << "the gill covers move the skin";

    // Weakness overrules the intent: the gills stand open although the pulse asks for 0.
    fish->SetWeakness(1);
    animate(25, {.gillPulse = 0});
    EXPECT_GT(face.GillsOpen(), 0.99f);
    EXPECT_EQ(fins.GetFold(FinKind::Anal), 1);
}

TEST_F(SwimmingTest, TheSensesFindPreySpotsAndSurfaces) {
    auto hunterDesign = DrawDesign(species::RubyTetra);
    hunterDesign->temperament.comparisonTrait = 1;
    auto place = [&](const Ref<FishDesign>& design, float size, const Vector3& position) {
        auto fish = AddFish(design, size);
        fish->SetFrozen(true);
        fish->SetRotation({});
        fish->SetPosition(position);
        return fish;
    };
    auto hunter = place(hunterDesign, 10, {});
    auto behind = place(tetra, 3, {14, 0, 0});
    auto aside = place(tetra, 3, {-10, 0, 12});
    auto ahead = place(tetra, 3, {-18, 0, 0});
    auto& senses = hunter->Senses();
    RunFrames(10);
    // The fish ahead is the farthest of the three, at 18 against 14 and about 15.6, so distance
    // alone does not decide.
    EXPECT_EQ(senses.FindBestTarget(), ahead);
    EXPECT_FALSE(behind->Senses().FindBestTarget()) << "its equals and its betters are no prey";
    std::array<WeakRef<Creature>, 2> mates;
    EXPECT_EQ(ahead->Senses().CollectMates(mates), 2);
    EXPECT_EQ(mates[1].Lock(), aside);
    EXPECT_EQ(senses.CollectMates(mates), 1);

    EXPECT_FALSE(senses.TryClearPathToSpot());
    host.Interests().RegisterInterestPoint(New<SphereInterestPoint>(Vector3(-20, 0, 0), 0.1f, InterestKind::DressingSpot));
    EXPECT_TRUE(senses.TryClearPathToSpot());
    EXPECT_FALSE(senses.LookAhead());

    // The block's near face is at x = -8.5. It covers z from -4 to 4 and so hides the fish
    // straight ahead, while the line to the one aside passes it at a z of about 10.
    auto block = AddBlock({-9, 0, 0}, {1, 8, 8});
    EXPECT_EQ(senses.FindBestTarget(), aside);
    EXPECT_FALSE(senses.TryClearPathToSpot());
    EXPECT_NEAR(senses.LookAhead().value().point.x, -8.5f, 0.05f);
    // No frame runs before the next search, so the removed fish may still be in what was gathered
    // earlier and must be passed over.
    host.RemoveCreature(aside);
    EXPECT_FALSE(senses.FindBestTarget()) << "although it was among those nearby";

    block->GetTransform().SetEulerAngles({0, 0, 65});
    Physics::SyncTransforms();
    EXPECT_FALSE(senses.LookAhead()) << "the surface is too slanted";
}

}
}
