/*
 * Lets chains of jointed bodies swim in a physics scene and checks that they approach their
 * targets, stay joined and keep to finite numbers; a rope and its solver are tested by simpler
 * means. Swimmer reduces the different kinds to two functions, so one loop can drive them all.
 * JointCheck takes the state in which it is built as its measure, so it has to be created while
 * the joints are closed. Seeds and a fixed step make the runs repeatable.
 */
#include "creatures/chains/ChainStock.h"
#include "creatures/chains/VerletRope.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/Random.h"
#include "support/WorldFixture.h"
#include "world/hosts/SceneHost.h"

namespace game {
namespace {

using namespace engine;

constexpr float StepSeconds = 0.02f;
// In steps: 1500 * 0.02 are 30 seconds.
constexpr int HalfMinute = 1500;

/// What all swimming chains have in common.
struct Swimmer {
    // Both are functions rather than values, so each call reads the present state of the chain,
    // which they keep referenced.
    std::function<std::vector<ChainLink>()> links;
    std::function<Vector3()> target;
};

template <class Chain> Swimmer SwimmerOf(const Ref<Chain>& chain) {
    return {.links = [chain] { return chain->Links(); }, .target = [chain] { return chain->Target(); }};
}

// For a steered chain this overload wins over the template, since a plain function is preferred
// when both match equally well. It puts the head before the segments, because JointCheck compares
// each link with the one before it.
Swimmer SwimmerOf(const Ref<SteeredChain>& chain) {
    auto links = [chain] {
        std::vector<ChainLink> links{chain->Head()};
        for (auto& segment : chain->Segments()) links.push_back(segment.Link());
        return links;
    };
    return {.links = links, .target = [chain] { return chain->target.value_or(Vector3::zero); }};
}

struct ChainTest : SceneTest {
    Swimmer Start(const UndulatingChainSettings& settings) { return SwimmerOf(Add<UndulatingChain>(settings, visual)); }
    Swimmer Start(const TrailChainSettings& settings) { return SwimmerOf(Add<TrailChain>(settings, visual)); }
    Swimmer Start(const SteeredChainSettings& settings) {
        auto chain = Add<SteeredChain>(settings);
        // Without a target the swimmer would report the origin, and a later pick would look like a
        // second target.
        chain->PickTarget();
        return SwimmerOf(chain);
    }

    // The box gives the test of scaled objects a collider whose size it can measure.
    Ref<Prefab> visual = New<Prefab>("Segment", [](GameObject& segment) { segment.AddComponent<BoxCollider>(); });
};

/// Notices when a joint opens. All joints pin a link's origin to the one before it.
class JointCheck {
public:
    explicit JointCheck(std::vector<ChainLink> links) : links_(std::move(links)) {
        for (std::size_t i = 1; i < links_.size(); ++i) anchors_.push_back(PlaceOnPrevious(i));
    }
    /// Fails for numbers that are not finite too.
    testing::AssertionResult IsWhole() const {
        // A NaN gap makes gap < 0.2f false, so the negated comparison reports it, whereas gap >=
        // 0.2f would let it pass.
        for (std::size_t i = 1; i < links_.size(); ++i)
            if (auto gap = Vector3::Distance(PlaceOnPrevious(i), anchors_[i - 1]); !(gap < 0.2f))
                return testing::AssertionFailure() << "Joint " << i << " gapes by " << gap;
        return testing::AssertionSuccess();
    }

private:
    // Expresses the link's origin in the space of the body before it. Moving or turning both
    // together leaves the result as it was, and so does turning the link about its own origin;
    // only a gap changes it.
    Vector3 PlaceOnPrevious(std::size_t link) const {
        auto& previous = *links_[link - 1].body;
        return Quaternion::Inverse(previous.Rotation()) * (links_[link].body->Position() - previous.Position());
    }

    std::vector<ChainLink> links_;
    // One entry less than there are links: the anchor of link i is at i - 1, as the head has no
    // joint before it.
    std::vector<Vector3> anchors_;
};

TEST_F(ChainTest, EveryKindSwimsToItsTargetsAndStaysWhole) {
    struct Kind {
        const char* name;
        std::function<Swimmer()> start;
        float reach;   ///< how far from the world's origin it gets at most
        int targets;   ///< how many it has in half a minute at least
    };
    const Kind kinds[] = {
        {"eel", [&] { return Start(ChainStock::Eel); }, 45, 5},
        {"snake", [&] { return Start(ChainStock::Snake); }, 45, 5},
        {"newt", [&] { return Start(ChainStock::Newt); }, 100, 1},
    };
    for (auto& kind : kinds) {
        std::vector<Vector3> paths[2];
        // Each kind runs twice from the same seed, and the two paths are compared at the end.
        for (auto& path : paths) {
            Random::InitState(3);
            auto swimmer = kind.start();
            world.RunFrame(StepSeconds);
            JointCheck joints(swimmer.links());
            auto& head = *swimmer.links().front().body;
            auto target = swimmer.target();
            int targets = 1;
            auto distance = [&] { return Vector3::Distance(head.Position(), target); };
            float distanceAtFirst = distance(), distanceBefore = distanceAtFirst;
            for (int step = 0; step < HalfMinute; ++step) {
                world.RunFrame(StepSeconds);
                ASSERT_TRUE(joints.IsWhole()) << kind.name << " in step " << step;
                ASSERT_LT(head.Position().Magnitude(), kind.reach) << kind.name;
                path.push_back(head.Position());
                // The chain has changed its target within this frame, so the distance to the old
                // one is known only from the step before. That one has to be shorter than when the
                // target was new.
                if (swimmer.target() != target) {
                    EXPECT_LT(distanceBefore, distanceAtFirst) << kind.name << " on its way to target " << targets;
                    target = swimmer.target();
                    distanceAtFirst = distance();
                    ++targets;
                }
                // This comes after the check above, so that it already refers to the new target.
                distanceBefore = distance();
            }
            EXPECT_GE(targets, kind.targets) << kind.name;
            // With a single target the check in the loop was never reached, so the way covered is
            // tested here.
            if (targets == 1) EXPECT_LT(distanceBefore, distanceAtFirst - 20) << kind.name;
            // The roots are copied first because destroying them may change the list that is
            // walked. The frame after it lets the removal finish, so that nothing of this run
            // disturbs the next.
            for (auto& root : std::vector(world.RootObjects())) Object::Destroy(root);
            world.RunFrame(StepSeconds);
        }
        EXPECT_EQ(paths[0], paths[1]) << "the same seed gives the same path: " << kind.name;
    }
}

TEST_F(ChainTest, BodiesStartStraightOnATurnedAndScaledObject) {
    auto start = [&](const auto& chain) {
        auto& transform = chain->GetTransform();
        transform.SetPositionAndRotation({5, 6, 7}, Quaternion::Euler(20, 90, 0));
        transform.SetLocalScale({3, 3, 3});
        // A frame without duration lets the chain set up its bodies while nothing moves yet.
        world.RunFrame(0);
        return chain->Links();
    };
    for (auto& links : {start(Add<UndulatingChain>(ChainStock::Eel, visual)), start(Add<TrailChain>(ChainStock::Snake, visual))}) {
        ASSERT_EQ(links.size(), 6u);
        for (auto& link : links) {
            EXPECT_LT(Quaternion::Angle(link.body->Rotation(), Quaternion::identity), 0.1f);
            // The index comes from the link's address within the vector. Link 3 is expected at x =
            // 6: neither the object's place at x = 5 nor its scale of 3 counts.
            EXPECT_NEAR(link.body->Position().x, 2 * float(&link - links.data()), 0.001f);
        }
        for (auto& collider : links.front().transform->GetGameObject().GetComponentsInChildren<BoxCollider>())
            EXPECT_NEAR(collider->GetTransform().LossyScale().x, 2, 0.001f);
    }
}

TEST_F(ChainTest, BendsWithoutATargetAreNotSavedUp) {
    // No target is picked here, so the bend that Turn adds has to be dropped in the next frame
    // instead of growing.
    auto newt = Add<SteeredChain>(ChainStock::Newt);
    world.RunFrame(StepSeconds);
    newt->Turn(1);
    EXPECT_GT(newt->Segments().back().pendingAngles.y, 0);
    world.RunFrame(StepSeconds);
    EXPECT_EQ(newt->Segments().back().pendingAngles, Vector3::zero);
}

TEST_F(ChainTest, ASnakePassesWhereItsHeadWas) {
    Random::InitState(4);
    auto snake = Start(ChainStock::Snake);
    std::vector<Vector3> path;
    for (int step = 0; step < HalfMinute; ++step) {
        world.RunFrame(StepSeconds);
        auto links = snake.links();
        path.push_back(links.front().body->Position());
        // The first four seconds are left out, and then each tenth step is enough, since every
        // check walks the whole path for each link.
        if (step < 200 || step % 10 != 0) continue;   // its body began straight
        for (auto& link : links) {
            auto nearest = Mathf::Infinity;
            for (auto& point : path) nearest = std::min(nearest, Vector3::Distance(point, link.body->Position()));
            ASSERT_LT(nearest, 0.8f) << "step " << step;
        }
    }
}

TEST_F(ChainTest, ASnakeTurnsOnTheSpotAndGoesOnFromWhereItWasPushed) {
    Random::InitState(5);
    auto settings = ChainStock::Snake;
    settings.steerOnly = true;
    auto snake = Add<TrailChain>(settings, visual);
    world.RunFrame(StepSeconds);
    JointCheck joints(snake->Links());
    auto& head = *snake->Links().front().body;
    // Targets are told apart by their x alone, which is enough to count how many there were.
    std::set<float> targets;
    for (int step = 0; step < HalfMinute; ++step) {
        world.RunFrame(StepSeconds);
        targets.insert(snake->Target().x);
        ASSERT_TRUE(joints.IsWhole());
        ASSERT_LT(head.Position().Magnitude(), 15);
    }
    EXPECT_GT(targets.size(), 3u) << "it picks another one when it faces the last";

    snake->settings.steerOnly = false;
    // All links move by the same amount, which keeps the joints closed. The reset is requested
    // before the next step because the way the snake has come now lies 40 behind it; covering that
    // in one step would take a speed of 2000.
    for (auto& link : snake->Links()) link.body->SetPosition(link.body->Position() + Vector3::forward * 40);
    snake->RequestReset();
    for (int step = 0; step < 100; ++step) {
        world.RunFrame(StepSeconds);
        ASSERT_LT(head.Velocity().Magnitude(), 20) << "it isn't flung back";
        ASSERT_TRUE(joints.IsWhole());
    }
    EXPECT_GT(head.Position().z, 20);
}

using ChainInTankTest = WorldFixture;

TEST_F(ChainInTankTest, ASnakeStaysInTheWater) {
    Random::InitState(6);
    auto& host = Show(New<PlainSceneSource>(Vector3(60, 40, 40)));
    auto object = New<GameObject>("Snake");
    object->SetLayer(manager->Layers().creatureLayer);
    auto snake = object->AddComponent<TrailChain>(ChainStock::Snake, ChainStock::CreateSegmentVisual());
    std::set<float> targets;
    for (int frame = 0; frame < 800; ++frame) {
        RunFrames();
        targets.insert(snake->Target().x);
        // This tests the centres of the bodies, so a part of their shape may still reach over the
        // bounds.
        for (auto& link : snake->Links()) ASSERT_TRUE(host.GetVolumeBounds().Contains(link.body->Position())) << "frame " << frame;
    }
    EXPECT_GE(targets.size(), 3u);
}

TEST_F(ChainTest, UnusualSettingsGiveFiniteNumbers) {
    // Without a size or a speed, and on their targets.
    UndulatingChainSettings onTarget{.origin = {}, .targetRadius = 0, .strength = 0.2f, .propel = true};
    // Each variant is a copy that differs in a few values. Zero lengths, speeds and spacings are
    // what a division or a normalisation could turn into infinite or NaN numbers.
    auto straight = onTarget;
    straight.followCurve = false;
    auto waving = ChainStock::Eel;
    waving.fullAmplitude = waving.wobble = true;
    auto flat = ChainStock::Eel;
    flat.length = flat.wavelength = 0;
    auto still = ChainStock::Snake;
    still.speed = still.trailSpacing = 0;
    auto pointlike = ChainStock::Snake;
    pointlike.length = pointlike.targetRadius = 0;
    std::vector<Swimmer> swimmers;
    for (auto& settings : {onTarget, straight, waving, flat, UndulatingChainSettings{}}) swimmers.push_back(Start(settings));
    for (auto& settings : {still, pointlike}) swimmers.push_back(Start(settings));
    swimmers.push_back(Start(SteeredChainSettings{}));
    swimmers.push_back(Start(SteeredChainSettings{.segmentSpacing = 0, .segmentWeights = {1, 1}}));
    world.RunFrames(200, StepSeconds);
    // A NaN fails here too, since it is not less than 1000.
    for (std::size_t i = 0; i < swimmers.size(); ++i)
        for (auto& link : swimmers[i].links()) EXPECT_LT(link.body->Position().Magnitude(), 1000) << "swimmer " << i;
    for (auto& entry : world.log.Entries()) ADD_FAILURE() << entry.text;

    // Nothing can be built from these.
    Start(UndulatingChainSettings{.segmentCount = 1});
    Start(TrailChainSettings{.segmentCount = 2});
    Add<UndulatingChain>(ChainStock::Eel, nullptr);
    world.RunFrames(3, StepSeconds);
    // Three frames but three entries: each unusable chain reports itself once, not in every frame.
    // The count includes earlier entries, which is why the log had to be empty before.
    EXPECT_EQ(world.log.Entries().size(), 3u);
}

TEST_F(ChainTest, APlainChainIsTurnedByItsHead) {
    Add<RigidChainSpawner>();
    world.RunFrame(StepSeconds);
    auto& links = FindObjectOfType<RigidChain>()->Links();
    ASSERT_EQ(links.size(), 6u);
    // The head and the first segment share a place; from there on the links are 0.75 apart.
    const float places[] = {1, 1, 1.75f, 2.5f, 3.25f, 4};
    for (std::size_t i = 0; i < links.size(); ++i) {
        EXPECT_FLOAT_EQ(links[i].transform->Position().z, places[i]);
        EXPECT_FLOAT_EQ(links[i].body->Mass(), 5.0f / 6);
    }

    JointCheck joints(links);
    TorqueDriver driver(links.front().body);
    // Each call covers a tenth of what is left to 10: 0 + 1 = 1, then 1 + 0.9 = 1.9, then 1.9 +
    // 0.81 = 2.71.
    for (float torque : {1.0f, 1.9f, 2.71f}) {
        driver.Apply(10);
        EXPECT_FLOAT_EQ(driver.Torque(), torque);
    }
    for (int step = 0; step < 100; ++step) {
        driver.Apply(10);
        world.RunFrame(StepSeconds);
        ASSERT_TRUE(joints.IsWhole());
    }
    EXPECT_GT(links.front().body->AngularVelocity().y, 0.1f);
}

TEST_F(ChainTest, ARopeKeepsItsLengthAndHangsFromItsObject) {
    auto rope = Add<VerletRope>();
    auto& particles = rope->System().Particles();
    for (int frame = 0; frame < 600; ++frame) {
        auto angle = float(frame) * 0.01f;
        // The object circles around (0, 0, -60) and starts at the origin, so there is no jump at
        // first. It moves about 0.6 a frame and gets almost once around.
        rope->GetTransform().SetPosition({std::sin(angle) * 60, 0, std::cos(angle) * 60 - 60});
        world.RunFrame(StepSeconds);
        EXPECT_EQ(particles.front().position, rope->GetTransform().Position());
        float length = 0;
        for (std::size_t i = 1; i < particles.size(); ++i) length += Vector3::Distance(particles[i - 1].position, particles[i].position);
        ASSERT_NEAR(length, 100, 3) << "frame " << frame;
    }
}

TEST(VerletSystem, ParticlesKeepTheirMomentumAndLinksShareTheirCorrections) {
    VerletSystem system;
    auto& free = system.AddParticle({}, 0.9f);
    // Moving the particle by hand gives it a momentum of 1, of which 0.9 is kept: 1 + 0.9 = 1.9.
    free.position.x = 1;
    system.Step();
    EXPECT_FLOAT_EQ(free.position.x, 1.9f);

    auto& left = system.AddParticle({0, 0, 0}, 1);
    auto& right = system.AddParticle({20, 0, 0}, 1);
    auto& twin = system.AddParticle({0, 0, 0}, 1);
    // The link takes the present distance of 20 as its length. Stretched to 30, it is 10 too long,
    // and each end gives way by 5. The references stay in use after further particles are added,
    // so particles must not move in memory.
    system.AddLink(RigLink(left, right));
    right.position.x = 30;
    system.SolveLinks();
    EXPECT_FLOAT_EQ(left.position.x, 5);
    EXPECT_FLOAT_EQ(right.position.x, 25);

    // With a given length of 10 the distance of 20 is again 10 too long: 5 becomes 10, and 25
    // becomes 20.
    RigLink(left, right, 10).Solve();
    EXPECT_FLOAT_EQ(left.position.x, 10);
    EXPECT_FLOAT_EQ(right.position.x, 20);

    // Its length is 20, but once its ends coincide there is no direction in which to push them
    // apart, so they have to stay.
    RigLink coinciding(right, twin);
    twin.position = right.position;
    coinciding.Solve();
    EXPECT_EQ(twin.position, right.position);
}

}
}
