/*
 * Runs small scene components for a second or so and compares where they end up with positions
 * worked out by hand. Most of the movers share one table and one scene: each gets an object of its
 * own, the thing they follow is then moved, and all are checked after the same frames. The
 * wanderer and the unique object have tests of their own, since their results depend on time and
 * on the scene being unloaded.
 */
#include "core/UniquePersistentObject.h"
#include "creatures/walkers/FollowCamera.h"
#include "engine/scene/Random.h"
#include "motion/movers/NamedTargetLookAt.h"
#include "motion/movers/PoseBlendFollower.h"
#include "motion/movers/Wanderer.h"
#include "motion/movers/WobbleSpinner.h"
#include "support/SceneTest.h"

using namespace game;
using namespace engine;

namespace {

struct SmallMoverTest : SceneTest {
    // Returns a reference although the local handle is gone after the call, so it relies on the
    // scene to keep the object.
    static Transform& At(const Vector3& position, const char* name = "Thing") {
        auto& transform = New<GameObject>(name)->GetTransform();
        transform.SetPosition(position);
        return transform;
    }
};

TEST_F(SmallMoverTest, EachMoverTakesItsObjectWhereItSays) {
    auto& first = At({});
    auto& second = At({0, 0, 10}, "Late");
    auto follow = [&](float blend) {
        // The blend is captured by value because the returned function outlives this call.
        return [&, blend](GameObject& object) { object.AddComponent<PoseBlendFollower>()->Setup(first, second, blend); };
    };
    struct Case {
        const char* name;
        std::function<void(GameObject&)> add;
        Vector3 position;   ///< after a second, in which the second thing has turned to the right and moved up
        Vector3 forward;
    };
    // A follower keeps its offset in the parent's space. From the second thing at (0, 0, 10) the
    // object at (1, 0, 0) lies at (1, 0, -10); the quarter turn makes that (-10, 0, -1), and the
    // new place (0, 5, 10) gives (-10, 5, 9). A blend of 3 acts like 1, and a mover that lacks its
    // target leaves its object alone.
    const Case cases[] = {
        {"at the first parent", follow(0), {1, 0, 0}, {0, 0, 1}},
        {"at the second parent", follow(1), {-10, 5, 9}, {1, 0, 0}},
        {"beyond the second parent", follow(3), {-10, 5, 9}, {1, 0, 0}},
        {"without parents", [](GameObject& object) { object.AddComponent<PoseBlendFollower>(); }, {1, 0, 0}, {0, 0, 1}},
        {"look at",
         [](GameObject& object) { object.AddComponent<NamedTargetLookAt>("Nobody", "Late"); },
         {0, 10, 0},
         Vector3(0, -5, 10).Normalized()},
        {"look at nothing", [](GameObject& object) { object.AddComponent<NamedTargetLookAt>("Nobody", "Nobody"); }, {1, 0, 0}, {0, 0, 1}},
        {"without a walker", [](GameObject& object) { object.AddComponent<FollowCamera>(); }, {1, 0, 0}, {0, 0, 1}},
        {"spinner",
         [](GameObject& object) { object.AddComponent<WobbleSpinner>(); },
         {1, 0, 0},
         Quaternion::Euler(90 + std::sin(4.3f), 100, 0) * Vector3::forward},
    };
    std::vector<Ref<GameObject>> objects;
    // The movers have to be added before the second thing is moved, because a follower takes its
    // offset from the poses it finds at setup.
    for (auto& mover : cases) mover.add(*objects.emplace_back(&At({1, 0, 0}).GetGameObject()));
    second.SetPositionAndRotation({0, 5, 10}, Quaternion::Euler(0, 90, 0));
    world.RunFrames(50, 0.02f);
    // A frame without time gives the movers one more update while the clock stays at one second.
    world.RunFrame(0);
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        auto& transform = objects[i]->GetTransform();
        EXPECT_LT(Vector3::Distance(transform.Position(), cases[i].position), 0.001f) << cases[i].name;
        EXPECT_LT(Vector3::Distance(transform.Forward(), cases[i].forward), 0.001f) << cases[i].name;
    }
}

TEST_F(SmallMoverTest, AWandererTurnsToANewDirectionEachSecond) {
    auto wanderer = Add<Wanderer>();
    world.RunFrame(0.02f);
    auto direction = wanderer->GetDirection();
    EXPECT_NEAR(direction.Magnitude(), 1, 0.001f);
    world.RunFrames(45, 0.02f);
    // 46 frames are 0.92 s, so the first second is not over yet.
    EXPECT_EQ(wanderer->GetDirection(), direction);
    auto before = wanderer->GetTransform().Position();
    world.RunFrame(0.02f);
    auto step = wanderer->GetTransform().Position() - before;
    // The length is 1 for a single frame of 0.02 s.
    EXPECT_NEAR(step.Magnitude(), 1, 0.001f);
    // The step need not follow the direction exactly, but may stray from it by no more than about
    // 37 degrees.
    EXPECT_GT(Vector3::Dot(step, direction), 0.8f);
    world.RunFrames(5, 0.02f);
    // By now 52 frames, or 1.04 s, have passed.
    EXPECT_NE(wanderer->GetDirection(), direction);
}

TEST_F(SmallMoverTest, OnlyTheFirstUniqueObjectStays) {
    auto first = Add<UniquePersistentObject>();
    auto second = Add<UniquePersistentObject>();
    // The first object survives the unloading. The second one goes, as the place was already taken
    // when it was added.
    world.UnloadScene();
    world.RunFrames(2, 0.02f);
    EXPECT_TRUE(Alive(first));
    EXPECT_FALSE(Alive(second));
    // Frees the place, so that a new object can take it and stay.
    UniquePersistentObject::ClearInstance();
    EXPECT_TRUE(Alive(Add<UniquePersistentObject>()));
}

}
