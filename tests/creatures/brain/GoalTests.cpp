/*
 * Runs whole fish in a simulated tank and checks which task their brains take up, when it ends and
 * what it leaves behind. A case adds fish, raises an urge or starts a task by hand, and then lets
 * frames pass until Doing reports the kind it waits for. RunUntil has a limit of frames, so
 * behaviour that doesn't set in fails the case. Cases that stage several scenes in one tank have
 * to clear it in between.
 */
#include "BrainFixture.h"
#include "creatures/brain/tasks/ClingTask.h"
#include "creatures/brain/tasks/GrazeTasks.h"
#include "creatures/brain/tasks/HuntTasks.h"
#include "genome/species/Catfish.h"
#include "genome/species/SharksAndRays.h"

namespace game {
namespace {

using namespace engine;
using enum TaskKind;

struct GoalTest : BrainFixture {
    /// Adds a shark that is about to hunt, and a small fish ahead of it.
    std::pair<Ref<Creature>, Ref<Creature>> StageHunt() {
        auto shark = AddAt({10, 0, 0}, sharkDesign, 25);
        auto prey = AddAt({-8, 0, 1}, preyDesign, 3.5f);
        shark->Brain().Urges().hunt = 1;
        return {shark, prey};
    }
    /// Lets three fish start away from each other, and returns their mean distance in the last five of 13 seconds.
    float Spread(const Ref<FishDesign>& design) {
        // The same seed before each group lets two designs be compared without different luck.
        Random::InitState(1);
        std::vector<Ref<Creature>> group;
        for (float yaw : {0, 120, 240}) {
            auto rotation = Quaternion::Euler(0, yaw, 0);
            // The fish start on a circle of radius 7, 120 degrees apart, so about 12.1 from each
            // other. The reference into the group is used only until the next one is added, as
            // growth may move the elements.
            auto& fish = group.emplace_back(AddAt(rotation * Vector3::left * 7, design));
            fish->SetRotation(rotation);
            fish->ResetState();
            fish->Detail().SetMode(DetailMode::Reduced);
        }
        // At 50 frames a second these are the first eight seconds, which aren't measured.
        RunFrames(400);
        float sum = 0;
        for (int second = 0; second < 5; ++second) {
            RunFrames(50);
            // The remainder closes the ring: pairs 0-1, 1-2 and 2-0. Five seconds of three pairs
            // give the 15 samples of the mean.
            for (std::size_t i = 0; i < 3; ++i)
                sum += Vector3::Distance(group[i]->Body().GetMidPosition(), group[(i + 1) % 3]->Body().GetMidPosition());
        }
        for (auto& fish : group) host.RemoveCreature(fish);
        return sum / 15;
    }

    Ref<FishDesign> sharkDesign = Design({.comparisonTrait = 1}, species::DuskShark);
    Ref<FishDesign> preyDesign = Design({.paceTrait = 1}, species::LanternTetra);
};

TEST_F(GoalTest, SchoolingFishStayNearerToEachOtherThanOthers) {
    auto schooling = Spread(DrawDesign(species::LanternTetra));
    auto temperament = species::LanternTetra.temperament;
    temperament.schoolTrait = 0;
    auto solitary = Spread(Design(temperament, species::LanternTetra));
    EXPECT_LT(schooling, 0.5f * solitary);
}

TEST_F(GoalTest, AMateThatVanishesEndsTheSchooling) {
    auto fish = AddAt({}, preyDesign);
    auto mate = AddAt({0, 0, 5}, preyDesign);
    fish->Brain().Urges().school = 1;
    RunFrames(2);
    ASSERT_EQ(Doing(fish), School);
    // Only the object is destroyed, without telling the host, so the schooling has to notice the
    // loss by itself.
    Object::Destroy(&mate->GetGameObject());
    RunFrames(3);
    EXPECT_EQ(Doing(fish), Idle);
}

TEST_F(GoalTest, FoodInSightIsEatenByTheHungryButNotByClingers) {
    RunFrames(40);
    auto fed = AddAt({10, 15, -8});
    // The last holder is that of the fish added last, so this has to come before the next AddAt.
    holders.back()->hungry = false;
    auto clinger = AddAt({10, 15, 8}, Design({}, species::MaskedCatfish));
    auto hungry = AddAt({10, 12, 0}, Design(), 8);
    manager->Food().DropFoodAtPoint({}, 3);
    // The expectations stand inside the condition so that they hold during the whole wait, not
    // just at its end.
    EXPECT_TRUE(RunUntil(500, [&] {
        EXPECT_NE(Doing(fed), Feed);
        EXPECT_NE(Doing(clinger), Feed);
        return !holders.back()->meals.empty();
    }));
    EXPECT_EQ(holders.back()->meals, std::vector{3});
    EXPECT_EQ(manager->Food().ActivePellets().size(), 1u);
}

TEST_F(GoalTest, AFlakeThatVanishesEndsTheFeeding) {
    RunFrames(40);
    auto fish = AddAt({15, 10, 0}, Design(), 8);
    manager->Food().DropFoodAtPoint({}, 0);
    ASSERT_TRUE(RunUntil(300, [&] { return Doing(fish) == Feed; }));
    manager->Food().ReleaseAllPellets();
    RunFrames();
    EXPECT_EQ(fish->Brain().GetCurrentTask().MouthPulse(), 0);
    RunFrames();
    EXPECT_FALSE(fish->Brain().Tasks().Has(Feed));
}

TEST_F(GoalTest, AGrazerTouchesTheStoneAndReleasesIt) {
    auto stone = AddStone({-12, 0, 0}, {10, 20, 20});
    auto fish = AddAt({});
    auto& brain = fish->Brain();
    brain.Urges().graze = 1;
    RunFrames();
    EXPECT_TRUE(brain.Obstacles().IsEngaged(stone));
    // One frame queues the whole round, whose length may differ.
    EXPECT_THAT(brain.Tasks().CountOfKind(Graze), testing::AnyOf(7, 9, 11));
    // The stone is 10 wide around x = -12, so its near face lies at -7 and the mouth has to come
    // within 0.6 of it.
    EXPECT_TRUE(RunUntil(400, [&] { return fish->Body().GetMouthPosition().x < -6.4f; }));
    EXPECT_TRUE(RunUntil(200, [&] { return !brain.Tasks().Has(Graze); }));
    EXPECT_FALSE(brain.Obstacles().IsEngaged(stone));
}

TEST_F(GoalTest, AnApproachFromBehindTheSurfaceEndsTheWholeRound) {
    auto stone = AddStone({-12, 0, 0}, {10, 20, 20});
    auto fish = AddAt({});
    // The point is on the far face, at -12 - 5 = -17, and its normal points away from the fish at
    // the origin.
    StartGrazing(fish->Brain(), {.collider = stone, .point = {-17, 0, 0}, .normal = Vector3::left});
    RunFrames(2);
    EXPECT_EQ(fish->Brain().GetTaskCount(), 1);
    EXPECT_FALSE(fish->Brain().Obstacles().IsEngaged(stone));
}

TEST_F(GoalTest, APreyFleesAndIsEatenOnlyIfTheSourceAllowsIt) {
    for (auto allowed : {false, true}) {
        SCOPED_TRACE(allowed);
        source->allowsEating = allowed;
        auto hunt = StageHunt();
        ASSERT_TRUE(RunUntil(100, [&] { return Doing(hunt.second) == Flee; }));
        ASSERT_TRUE(RunUntil(110, [&] { return Doing(hunt.first) != Chase; }));
        EXPECT_EQ(Alive(hunt.second), !allowed);
        if (!allowed) EXPECT_TRUE(RunUntil(55, [&] { return Doing(hunt.second) != Flee; }));
        // Both rounds use one tank, so the pair has to go before the next hunt, even if the prey
        // was eaten.
        host.RemoveCreature(hunt.first);
        host.RemoveCreature(hunt.second);
        RunFrames();
    }
}

TEST_F(GoalTest, AGrabbedPreyIsLeftToItsChaserAndFreedWhenTheChaseEnds) {
    auto hunt = StageHunt();
    ASSERT_TRUE(RunUntil(100, [&] { return hunt.second->IsGrabbed(); }));
    auto rival = AddAt({30, 10, 10});
    // This chase is ticked by hand and isn't pushed to the rival's brain. It has to give up at its
    // first tick, and its end must not release a grab that belongs to the other shark.
    auto chase = New<ChaseTask>(rival->Brain(), *hunt.second);
    chase->Tick(0);
    chase->End();
    EXPECT_LE(chase->TimeLeft(), 0);
    EXPECT_TRUE(hunt.second->IsGrabbed());
    hunt.first->Brain().Startle();
    EXPECT_FALSE(hunt.second->IsGrabbed());
}

TEST_F(GoalTest, RemovingAFishInAnyPhaseOfAHuntHarmsNoOther) {
    enum Phase { Before, Chasing, Fleeing, Grabbed };
    for (auto phase : {Before, Chasing, Fleeing, Grabbed}) {
        for (int removal = 0; removal < 4; ++removal) {
            SCOPED_TRACE(testing::Message() << "phase " << phase << ", removal " << removal);
            auto hunt = StageHunt();
            ASSERT_TRUE(RunUntil(100, [&] {
                // The entries are indexed by Phase, so they have to keep the order of the enum.
                bool reached[] = {true, Doing(hunt.first) == Chase, Doing(hunt.second) == Flee, hunt.second->IsGrabbed()};
                return reached[phase];
            }));
            // Even removals take the shark and odd ones the prey; the first two go through the
            // host. So 1 is the prey removed by the host, and 2 the shark destroyed.
            auto [removed, other] = removal % 2 == 0 ? hunt : std::pair(hunt.second, hunt.first);
            // The host's removal has all others drop their tasks; a plain destruction leaves that to the tasks.
            if (removal < 2) host.RemoveCreature(removed);
            else Object::Destroy(&removed->GetGameObject());
            RunFrames(3);
            ASSERT_TRUE(Alive(other));
            EXPECT_NE(Doing(other), Chase);
            EXPECT_FALSE(other->IsGrabbed());
            EXPECT_LE(other->Brain().GetCurrentTask().TimeLeft(), 1);
            EXPECT_TRUE(host.ContainsPoint(other->Body().GetMidPosition()));
            host.RemoveCreature(other);
            host.RemoveCreature(removed);
            RunFrames();
        }
    }
}

TEST_F(GoalTest, AClingerHoldsOnToTheGlassUntilItIsPulledOff) {
    auto fish = AddAt({-35, 0, -4}, Design({.paceTrait = 1}, species::MaskedCatfish));
    RunFrames(20);
    // The way is long enough for it to roll its belly to the glass.
    Vector3 point{-40, 4, 16};
    fish->Brain().Tasks().Push(New<ClingTask>(fish->Brain(), point, Vector3::right));
    ASSERT_TRUE(RunUntil(450, [&] { return fish->Brain().GetCurrentTask().GetSpeed() == 0.01f; }));
    RunFrames(50);
    int twitches = 0;
    for (int step = 0; step < 150; ++step) {
        auto spin = fish->Body().Chain().GetRootBody()->AngularVelocity();
        RunFrames();
        // A negative product means that the spin has reversed. The threshold ignores slight
        // trembling: from 0.5 to -0.5 gives just -0.25 and doesn't count, from 0.6 to -0.6 does.
        if (Vector3::Dot(spin, fish->Body().Chain().GetRootBody()->AngularVelocity()) < -0.25f) ++twitches;
    }
    EXPECT_LT(twitches, 3);
    EXPECT_EQ(Doing(fish), Cling);
    EXPECT_LT(Vector3::Distance(fish->Body().GetMouthPosition(), point), 1);
    // The glass faces right, so an up vector within about 45 degrees of that has the belly on the
    // glass.
    EXPECT_GT(fish->GetTransform().Up().x, 0.7f);

    fish->SetPosition({});
    RunFrames(2);
    EXPECT_NE(Doing(fish), Cling);
}

TEST_F(GoalTest, ATargetAtTheMouthKeepsTheOldHeading) {
    auto fish = AddAt({});
    // The way from the mouth to the target has no length and so gives no direction to head for.
    auto task = New<ClingTask>(fish->Brain(), fish->Body().GetMouthPosition(), fish->GetForward());
    task->Tick(0.02f);
    EXPECT_EQ(task->GetHeading(), fish->GetForward());
}

}
}
