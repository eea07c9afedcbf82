/*
 * Spawns free swimmers from the stock into a scene and checks their motion, their growth and how
 * they meet the ground, triggers and a host's boundary. The fixture fills the scene with the stock
 * and then fetches the CreatureWorld, through which the tests find kinds by name and spawn them.
 * Tests that compare runs destroy each creature before the next run, so that the two cannot affect
 * each other. Seeds, full growth and kinematic bodies keep chance and physics out of a measurement
 * where they would blur it.
 */
#include "creatures/free/CreatureWorld.h"
#include "creatures/free/MotionBank.h"
#include "creatures/free/TouchTrigger.h"
#include "creatures/free/TrailSwimBody.h"
#include "creatures/free/TrailSwimWander.h"
#include "creatures/free/stock/FreeSwimmerStock.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Random.h"
#include "support/WorldFixture.h"
#include "world/hosts/HostBoundary.h"

using namespace game;
using namespace engine;

namespace {

struct FreeSwimmerTest : WorldFixture {
    FreeSwimmerTest() {
        FreeSwimmerStock::AddToScene(RenderQuality::Small);
        swimmers = CreatureWorld::Instance();
    }
    Ref<CreatureRoot> Spawn(const char* name) const {
        auto creature = swimmers->SpawnNow(swimmers->FindByName(name));
        creature->SetGrowth(1);
        return creature;
    }
    /// Returns the greatest gap between two segments; NaN if one of them is nowhere.
    static float WidestGap(const CreatureRoot& creature) {
        auto& bodies = creature.Body().Parts().segmentBodies;
        float widest = 0;
        for (std::size_t i = 1; i < bodies.size(); ++i) {
            // The bodies share the length equally, so the joint lies one share behind the body in
            // front: with five bodies, a fifth of the scaled size.
            auto joint = bodies[i - 1]->Rotation() * Vector3::back * (creature.GetScaledSize() / float(bodies.size()));
            auto gap = Vector3::Distance(bodies[i - 1]->Position() + joint, bodies[i]->Position());
            if (!(gap <= widest)) widest = gap;
        }
        return widest;
    }

    Ref<CreatureWorld> swimmers;
};

TEST_F(FreeSwimmerTest, EveryKindSwimsBackToItsBoundsInOnePieceAndTheSameWayAgain) {
    swimmers->swimBounds = {.center = {0, -600, -800}, .extents = {240, 240, 240}};
    // Guards the loop, which would pass without checking anything if the stock were empty.
    ASSERT_EQ(swimmers->GetNames().size(), 5);
    for (auto& profile : swimmers->GetEntries()) {
        SCOPED_TRACE(profile->name);
        std::vector<Vector3> ends;
        for (int run = 0; run < 2; ++run) {
            // Seeded again for each run, before the spawning, so both runs draw the same numbers
            // and must end at exactly the same point.
            Random::InitState(7);
            auto creature = Spawn(profile->name.c_str());
            for (int second = 0; second < 8; ++second) {
                RunFrames(50);
                EXPECT_LT(WidestGap(*creature), 2);
            }
            ends.push_back(creature->Body().Head().Position());
            Object::DestroyImmediate(&creature->GetGameObject());
        }
        EXPECT_EQ(ends[0], ends[1]);
        // Zero inside the bounds. The check below asks that 8 seconds bring the head over 100
        // units nearer than the origin is.
        auto distance = [&](const Vector3& point) { return Vector3::Distance(point, swimmers->swimBounds.ClosestPoint(point)); };
        EXPECT_LT(distance(ends[0]), distance({}) - 100);
    }
}

TEST_F(FreeSwimmerTest, ItTurnsUpFromTheGroundForASecondAndABottomDwellerHardlyDoes) {
    auto ground = New<GameObject>("Ground");
    ground->SetLayer(manager->Layers().groundLayer);
    // With a height of 2 its top lies at y = -10, below the creature.
    ground->GetTransform().SetPosition({0, -11, 0});
    ground->AddComponent<BoxCollider>()->SetSize({500, 2, 500});
    for (auto [name, least, most] :
         {std::tuple{FreeSwimmerStock::SandTiger, 0.2f, 0.4f}, {FreeSwimmerStock::SeabedSandTiger, 0.03f, 0.12f}}) {
        SCOPED_TRACE(name);
        auto creature = Spawn(name);
        creature->SetKinematic(true);
        RunFrames(1);
        auto& wander = creature->Wander();
        wander.direction = Vector3::down;
        wander.WanderStep(1.1f);
        auto way = wander.direction;
        EXPECT_GT(way.y, least);
        EXPECT_LT(way.y, most);
        // Another 0.9 seconds must leave the chosen direction exactly as it was, although the
        // ground is still there.
        wander.WanderStep(0.9f);
        EXPECT_EQ(wander.direction, way);
    }
}

TEST_F(FreeSwimmerTest, GrowthSetsSizeAndMassAndASizeOf0StaysFinite) {
    auto creature = swimmers->SpawnNow(swimmers->FindByName(FreeSwimmerStock::SandTiger));
    RunFrames(1);
    EXPECT_FLOAT_EQ(creature->GetSize(), 2);
    // From a growth of 0 to 1 the size goes from 2 to 3 in steps, so 0.505 gives 2.5 as well; 1.7
    // is clamped to 1, and NaN counts as full growth.
    for (auto [growth, size] : {std::pair{0.5f, 2.5f}, {0.505f, 2.5f}, {1.7f, 3.f}, {NAN, 3.f}}) {
        creature->SetGrowth(growth);
        EXPECT_FLOAT_EQ(creature->GetSize(), size) << growth;
        EXPECT_FLOAT_EQ(creature->GetTransform().LocalScale().z, size * 100) << growth;
    }
    EXPECT_FLOAT_EQ(creature->Body().Head().Mass(), 27000 / 81.0f * 0.1f / 5);

    swimmers->scalePercent = 0;
    creature->SetGrowth(0);
    RunFrames(10);
    // A frame without duration on top of a size of zero: a division by either could give a NaN,
    // and a NaN position fails the comparison below.
    world.RunFrame(0);
    EXPECT_LT(creature->Body().Head().Position().Magnitude(), 100);
    EXPECT_LT(WidestGap(*creature), 1);
}

TEST_F(FreeSwimmerTest, AKinematicOneStandsAndATouchedOneSinks) {
    auto upwardSpeedAfter = [&](bool touched) {
        auto creature = Spawn(FreeSwimmerStock::SandTiger);
        RunFrames(2);
        auto trigger = New<GameObject>("Trigger");
        auto sphere = trigger->AddComponent<SphereCollider>();
        sphere->SetRadius(50);
        sphere->SetTrigger(true);
        // Both runs get the sphere, so that the difference in speed comes from the TouchTrigger
        // alone.
        if (touched) trigger->AddComponent<TouchTrigger>(nullptr);
        RunFrames(2);
        for (auto& body : creature->Body().Parts().segmentBodies) body->SetVelocity({0, 200, 0});
        RunFrames(1);
        auto speed = creature->Body().Head().Velocity().y;
        creature->SetKinematic(true);
        auto position = creature->Body().Head().Position();
        // The bodies had been given an upward speed before they became kinematic; it must no
        // longer move them.
        RunFrames(5);
        EXPECT_EQ(creature->Body().Head().Position(), position);
        Object::DestroyImmediate(&creature->GetGameObject());
        Object::DestroyImmediate(trigger);
        return speed;
    };
    auto free = upwardSpeedAfter(false);
    auto touched = upwardSpeedAfter(true);
    EXPECT_LT(touched, free - 5);
}

TEST_F(FreeSwimmerTest, AFinLeansIntoItsMotionUpToItsLimitAndPaddles) {
    auto creature = Spawn(FreeSwimmerStock::SandTiger);
    creature->SetKinematic(true);
    auto& fin = New<GameObject>("Fin")->GetTransform();
    auto& paddle = New<GameObject>("Paddle")->GetTransform();
    fin.GetGameObject().AddComponent<MotionBank>(*creature, BankSettings{.maxAngle = 30, .gain = 1, .smoothing = 1000});
    paddle.GetGameObject().AddComponent<MotionBank>(*creature, BankSettings{.mode = BankMode::Paddling});
    // Euler angles can be read as 0 to 360. DeltaAngle gives a signed angle, so a small lean the
    // other way is -5 and not 355.
    auto roll = [&] { return Mathf::DeltaAngle(0, fin.LocalEulerAngles().z); };
    float highest = 0;
    for (int frame = 0; frame < 200; ++frame) {
        fin.SetPosition(fin.Position() + fin.Right() * 2);
        RunFrames();
        // The lean is smoothed, so the first frame must not jump to the limit.
        if (frame == 0) EXPECT_LT(roll(), 5);
        highest = std::max(highest, paddle.LocalEulerAngles().x);
    }
    EXPECT_NEAR(roll(), 30, 0.1f);
    EXPECT_GT(highest, 40);
    EXPECT_LT(highest, 60.1f);
    RunFrames(100);
    EXPECT_NEAR(roll(), 0, 0.1f);
}

struct HostOfKind : SceneHost {
    explicit HostOfKind(HostKind kind) : kind(kind) {}
    HostKind GetKind() const override { return kind; }
    const HostKind kind;
};

TEST_F(FreeSwimmerTest, OnlyTheBoundaryOfADiveSiteLetsItPass) {
    for (auto kind : {HostKind::DiveSite, HostKind::Tank}) {
        auto host = New<GameObject>("Host")->AddComponent<HostOfKind>(kind);
        // The origin lies inside this box. A boundary that is solid to the creature pushes it more
        // than 60 away within 15 frames; one that lets it pass leaves it near.
        host->Boundary().AddBoundaryBox({0, 0, -120}, {400, 400, 400});
        Ref<CreatureRoot> creature;
        swimmers->Spawn(swimmers->GetEntries().front(), host, [&](auto& spawned) { creature = spawned; });
        RunFrames(15);
        auto way = creature->GetTransform().Position().Magnitude();
        if (kind == HostKind::DiveSite) EXPECT_LT(way, 60);
        else EXPECT_GT(way, 60);
        Object::DestroyImmediate(&creature->GetGameObject());
        Object::DestroyImmediate(&host->GetGameObject());
    }
}

TEST_F(FreeSwimmerTest, OfTwoKindsWithOneNameTheFirstStays) {
    // Makes room for a second world beside the one of the fixture.
    CreatureWorld::ClearInstance();
    auto profile = [](const char* name, float size) {
        auto made = New<CreatureProfile>();
        made->name = name;
        made->maxSize = size;
        return made;
    };
    // Set before the world is built, since building it reports the duplicate.
    expectedError = "listed twice";
    std::vector profiles{profile("Same", 1), profile("Same", 2), profile("Other", 3)};
    auto second = New<GameObject>()->AddComponent<CreatureWorld>(profiles, PrefabSettings());
    EXPECT_EQ(second->FindByName("Same")->maxSize, 1);
    EXPECT_TRUE(second->FindByName("Other"));
}

}
