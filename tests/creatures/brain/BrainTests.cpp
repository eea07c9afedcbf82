/*
 * Tests how a fish decides what to do: its stack of tasks, the urges that start them, its sense
 * for obstacles and ground, and its wandering. Most tests place a fish in a bare tank, set an urge
 * or an obstacle directly, and then either run whole frames or tick the brain alone, which leaves
 * the body where it is. An idle task lies at the bottom of the stack, and other work is piled on
 * top of it. The designs feel no urge unless a test gives them one, so what starts can be traced
 * to that test.
 */
#include "BrainFixture.h"
#include "creatures/brain/SurfaceHeadings.h"
#include "creatures/brain/tasks/RoamingTasks.h"
#include "creatures/brain/tasks/TaskTable.h"
#include "world/hosts/InterestPoints.h"
#include "world/manager/WorldLighting.h"
#include <sanitizer/allocator_interface.h>

namespace game {
namespace {

using namespace engine;
using enum TaskKind;

/// Writes its name down when it ends.
struct NamedTask : CreatureTask {
    // Keeps a reference to the string, which therefore has to outlive the task.
    NamedTask(CreatureBrain& brain, TaskKind kind, char name, std::string& ended) : CreatureTask(brain, {kind}), name(name), ended(ended) {}
    void End() override { ended += name; }

    char name;
    std::string& ended;
};

using BrainTest = BrainFixture;

TEST_F(BrainTest, AStackEndsEachTaskOnceFromTheTopDown) {
    auto fish = Add();
    // Declared before the stack, so it still exists when the stack and the tasks left in it are
    // destroyed.
    std::string ended;
    auto task = [&](TaskKind kind, char name) { return New<NamedTask>(fish->Brain(), kind, name, ended); };
    TaskStack stack;
    EXPECT_THROW(stack.Pop(), IndexError);
    // A kind outside the known range is refused instead of being counted.
    EXPECT_THROW(stack.Push(task(TaskKind(200), 'x')), IndexError);

    for (auto [kind, name] : {std::pair(Idle, 'i'), {Graze, 'a'}, {School, 'b'}, {Graze, 'c'}, {Avoid, 'e'}}) stack.Push(task(kind, name));
    // From the bottom up the stack is now i, a, b, c, d, e. Removing Graze ends c before a, and
    // Flee, which is not there, changes nothing. Pop then ends e, and the clearing ends d and b
    // but spares i.
    stack.InsertBelowTop(task(Rest, 'd'));
    stack.RemoveKind(Flee);
    stack.RemoveKind(Graze);
    EXPECT_EQ(ended, "ca");
    EXPECT_EQ(stack.CountOfKind(Graze), 0);
    EXPECT_EQ(stack.Pop()->GetKind(), Avoid);
    stack.ClearAboveBottom();
    EXPECT_EQ(ended, "caedb");
    EXPECT_EQ(stack.Count(), 1);
    EXPECT_FALSE(stack.Has(School));
}

TEST_F(BrainTest, UrgesGrowByTheirTraitsAndSomeOnlyInFullDetail) {
    auto fish = Add(Design({.schoolTrait = 0.5f, .huntTrait = 0.6f, .grazeTrait = 0.9f, .exploreTrait = 0.4f}));
    auto& urges = fish->Brain().Urges();
    urges.school = urges.graze = urges.hunt = urges.explore = 0;
    urges.UpdateUrges(2);
    // One step of 2 runs in full detail and one in reduced detail. An urge that rests in reduced
    // detail therefore shows the growth of the first step alone.
    fish->Detail().SetMode(DetailMode::Reduced);
    urges.UpdateUrges(2);
    EXPECT_FLOAT_EQ(urges.school, 0.4f);
    EXPECT_FLOAT_EQ(urges.explore, 0.16f);
    EXPECT_FLOAT_EQ(urges.graze, 0.06f);
    EXPECT_FLOAT_EQ(urges.hunt, 0.02f);
    EXPECT_FLOAT_EQ(urges.rest, 0.4f) << "only the last step's growth";
    // A very long step must stop at 1 and not run past it.
    urges.UpdateUrges(1000);
    EXPECT_EQ(urges.explore, 1);
    EXPECT_FALSE(urges.clingPending);
}

TEST_F(BrainTest, AtNightAndWhenSpentAFishDriftsWithoutUrges) {
    auto fish = AddAt({}, Design({.paceTrait = 1, .schoolTrait = 1, .exploreTrait = 1}));
    auto& brain = fish->Brain();
    auto expectDrift = [&](float slowest, float fastest) {
        // Makes a decision due at once, so that the knock and the ticks below meet a fish that is
        // free to choose.
        brain.ResetDecisionTimer();
        fish->Signal();
        EXPECT_FALSE(brain.IsBusy());
        for (int step = 0; step < 200; ++step) brain.FixedTick();
        // Urges are not negative, so a sum of 0 means that each of the three is 0, although the
        // design has traits for two of them.
        EXPECT_EQ(brain.Urges().school + brain.Urges().explore + brain.Urges().graze, 0);
        EXPECT_GE(brain.GetSpeed(), host.ScaleDistance(slowest));
        EXPECT_LE(brain.GetSpeed(), host.ScaleDistance(fastest));
    };
    manager->Lighting().SetNightMode(true);
    expectDrift(0.5f, 1.5f);
    manager->Lighting().SetNightMode(false);
    // Full weakness slows the drift further: its fastest, 0.25, is below the slowest of the night,
    // 0.5.
    fish->SetWeakness(1);
    expectDrift(0.05f, 0.25f);
}

TEST_F(BrainTest, AKnockStartlesOnceAndForASecond) {
    auto fish = AddAt({20, 0, 0});
    manager->SignalCreatures();
    RunFrames(40);
    fish->Brain().Startle();
    // The idle task and a single flight: the second fright adds nothing on top of the first.
    EXPECT_EQ(fish->Brain().GetTaskCount(), 2);
    EXPECT_GT(fish->Brain().GetSpeed(), 0.45f);
    // Together 53 frames, or 1.06 s after the first knock. Had the second fright started the time
    // anew, the fish would still be fleeing.
    RunFrames(13);
    EXPECT_FALSE(fish->Brain().IsBusy());
}

TEST_F(BrainTest, AnObstacleIsRememberedForASecondAndIgnoredWhileGrazed) {
    auto fish = AddAt({});
    auto& sense = fish->Brain().Obstacles();
    EXPECT_FALSE(sense.SenseObstacle());
    // The stone reaches from -5.5 to -0.5, so its face is half a unit ahead of the snout, which is
    // at the origin and points to -x.
    auto stone = AddStone({-3, 0, 0}, {5, 10, 10});
    // A stone that the fish is engaged with, as while grazing, does not count as an obstacle until
    // it is released.
    sense.Engage(stone);
    EXPECT_FALSE(sense.SenseObstacle());
    sense.Disengage(stone);

    auto way = sense.SenseObstacle();
    ASSERT_TRUE(way);
    EXPECT_GT(way->x, 0.9f) << "head-on, it turns nearly along the normal";
    // With the stone gone at once, an answer can come from memory alone. 45 frames are 0.9 s and
    // still give the same way; ten more make 1.1 s, and it is forgotten.
    Object::DestroyImmediate(&stone->GetGameObject());
    fish->SetFrozen(true);
    RunFrames(45);
    EXPECT_EQ(sense.SenseObstacle(), way);
    RunFrames(10);
    EXPECT_FALSE(sense.SenseObstacle());
}

TEST_F(BrainTest, NewWorkWaitsBelowAnAvoidance) {
    auto fish = AddAt({});
    AddStone({-3, 0, 0}, {5, 10, 10});
    auto& brain = fish->Brain();
    // The first tick meets the stone and starts the avoidance, before there is any urge.
    brain.FixedTick();
    brain.Urges().school = brain.Urges().graze = 1;
    brain.FixedTick();
    EXPECT_EQ(Doing(fish), Avoid);
    EXPECT_TRUE(brain.Tasks().Has(School));
    // One tick starts one task. Grazing has to wait, and its urge stays at 1 so that it can start
    // later.
    EXPECT_FALSE(brain.Tasks().Has(Graze));
    EXPECT_EQ(brain.Urges().graze, 1);
}

TEST_F(BrainTest, AStuckFishBacksOffAndHarderTheSecondTime) {
    auto fish = AddAt({});
    auto& brain = fish->Brain();
    // The body can no longer move, which the brain takes for being stuck.
    fish->Body().Chain().SetKinematic(true);
    // Puts the last back-off of this host far enough into the past not to hold up the first one
    // here.
    host.Contents().lastBackOffTime = -10;
    ASSERT_TRUE(RunUntil(40, [&] { return Doing(fish) == BackOff; }));
    EXPECT_TRUE(brain.UsesDirectMotion());
    // The fish faces -x, so +x is straight backwards.
    EXPECT_GT(brain.GetHeading().x, 0.99f);
    EXPECT_LT(brain.GetCurrentTask().GetSpeed(), 0.21f);

    ASSERT_TRUE(RunUntil(30, [&] { return Doing(fish) == Idle; }));
    ASSERT_TRUE(RunUntil(40, [&] { return Doing(fish) == BackOff; }));
    // The second attempt is about twice as fast as the first, which stayed below 0.21.
    EXPECT_EQ(brain.GetCurrentTask().GetSpeed(), 0.4f);
}

TEST_F(BrainTest, TheWanderStaysLevelEnoughAndReturnsToItsZone) {
    auto fish = AddAt({});
    // A rise of 2 sin(0.8) = 1.435 over 1 gives a unit heading a y of 1.435 / 1.749 = 0.8205,
    // hence the limit below.
    auto& wander = fish->Brain().Wandering();
    // With a level heading, a pitch of 0.8 rises by at most 2 sin(0.8) over 1.
    for (int step = 0; step < 2000; ++step) ASSERT_LT(std::abs(wander.Wander(1).y), 0.821f);

    Bounds zone{{0, 15, 0}, {1, 1, 1}};
    host.Interests().RegisterInterestPoint(New<BoxInterestPoint>(zone, InterestKind::RoamingZone));
    wander.EnsureInterestPoint();
    // The zone is right above the fish at the origin, so the way back is almost straight up.
    EXPECT_GT(wander.Wander(5).y, 0.95f);
    fish->PlaceInHost();
    EXPECT_TRUE(zone.Contains(fish->GetTransform().Position()));
    // Being placed anew also drops the zone that the fish had chosen.
    EXPECT_FALSE(wander.GetInterestPoint());
}

TEST_F(BrainTest, AFishThatHugsSurfacesSinksToTheBottom) {
    auto hugger = AddAt({25, -8, 5}, Design({.paceTrait = 1, .surfaceTrait = 1}));
    // The fish starts at -8 and the bottom is at -20, so it has to come within 3 of it and then
    // stay within 4.
    EXPECT_TRUE(RunUntil(600, [&] { return hugger->Body().GetMouthPosition().y < -17; }));
    RunFrames(150);
    EXPECT_LT(hugger->Body().GetMouthPosition().y, -16);
}

TEST_F(BrainTest, OnlyWhatLiesBelowAndIsNotSteepIsGround) {
    auto fish = AddAt({-38, 0, 0});
    EXPECT_FALSE(SurfaceAheadCorrection(*fish, Vector3::left)) << "the pane";
    // This roll points the snout almost straight up, and the correction must still lead down.
    fish->SetRotation(Quaternion::Euler(0, 0, -80));
    fish->SetPosition({-36, 0, 0});
    ASSERT_TRUE(SurfaceDistanceCorrection(*fish));
    EXPECT_LT(SurfaceDistanceCorrection(*fish)->y, -1) << "it leans, but sinks all the same";

    auto& branch = AddStone({-36, -12, 0}, {30, 1, 5})->GetGameObject();
    EXPECT_TRUE(SurfaceBelowCorrection(*fish));
    branch.GetTransform().SetRotation(Quaternion::Euler(0, 0, 70));
    // The colliders follow a changed transform only after this call, so the query below would
    // otherwise still find the level branch.
    Physics::SyncTransforms();
    EXPECT_FALSE(SurfaceBelowCorrection(*fish));
}

TEST_F(BrainTest, ACuriousFishSwimsToASpotAndRestsThere) {
    Vector3 spot{-6, 3, 4};
    host.Interests().RegisterInterestPoint(New<SphereInterestPoint>(spot, 0.1f, InterestKind::DressingSpot));
    auto fish = AddAt({});
    fish->Brain().Urges().explore = 1;
    // A speed of 0.01 is the sign that the fish has arrived and rests at the spot.
    ASSERT_TRUE(RunUntil(480, [&] { return fish->Brain().GetCurrentTask().GetSpeed() == 0.01f; }));
    RunFrames(200);
    EXPECT_EQ(Doing(fish), Visit);
    EXPECT_LT(Vector3::Distance(fish->Body().GetMouthPosition(), spot), 4);
}

TEST_F(BrainTest, AStepThatStartsNoTaskAllocatesNothing) {
    // Static because the hook is a plain function and cannot capture, and because it stays
    // installed after the test has ended.
    static int allocations;
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { ++allocations; }, [](const volatile void*) {});
    auto design = Design({.surfaceTrait = 1});
    auto fish = AddAt({}, design);
    // A second fish gives the first one a school to join.
    AddAt({0, 0, 5}, design);
    auto& brain = fish->Brain();
    // It looks for a stone, a spot and a prey in vain, first in its school and then along the ground.
    brain.Urges().school = brain.Urges().graze = brain.Urges().explore = brain.Urges().hunt = 1;
    RunFrames(2);
    // The first frames may allocate. That the count is above 0 also proves that the hook works,
    // and the exchange resets it for the measured steps.
    ASSERT_GT(std::exchange(allocations, 0), 0);
    for (int step = 0; step < 200; ++step) brain.FixedTick();
    EXPECT_EQ(allocations, 0);
    EXPECT_EQ(Doing(fish), Idle);
}

TEST_F(BrainTest, AFishOutlivesItsHostAndDropsItsTasks) {
    auto fish = CreatureFactory::BuildCreature(Design(), 0, 5);
    // The fish is only told its host and not added to it, so the host does not remove it when it
    // goes.
    fish->SetHost(&host);
    fish->Brain().Tasks().Push(New<RestTask>(fish->Brain(), TaskTable::Rest, Vector3()));
    RunFrames(2);
    EXPECT_EQ(Doing(fish), Rest);
    manager->ShowSource({});
    RunFrames(4);
    // Without a host the rest task is dropped, and just the idle task at the bottom is left to
    // run.
    EXPECT_EQ(Doing(fish), Idle);
}

}
}
