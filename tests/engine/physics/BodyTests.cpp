/*
 * Runs rigid bodies through short simulations and compares the outcome with values worked out by
 * hand. The tests build crates, hulls, floors and terrain with the fixture's helpers, set forces,
 * limits or filters, advance time with RunSteps, Physics::Simulate or a world's frames, and then
 * read positions and velocities. A regular step lasts 0.02 s and updates velocity before position,
 * so a free fall of n steps covers 9.81 * 0.0004 * n(n+1)/2. Tests whose cases would disturb each
 * other's time or collision settings create a World for each case.
 */
#include "engine/physics/PhysicsFixture.h"

using namespace engine;

namespace {

struct Bodies : PhysicsFixture {};

const std::vector<Vector3> RockPoints{{-2, -1, -1.5f}, {2, -1.2f, -1}, {1.5f, -1, 2}, {-1.8f, -0.8f, 1.2f}, {0.3f, 1.5f, 0}, {1, 0.8f, 1}};

TEST_F(Bodies, ForcesFollowMassAndInertiaUnlessTheyAreAccelerations) {
    struct Case {
        ForceMode mode;
        float speed;
        float spin;
    };
    // mass 3, so the cube's inertia is 0.5
    for (auto [mode, speed, spin] : {Case{ForceMode::Force, 0.2f, 1.2f}, Case{ForceMode::Acceleration, 0.6f, 0.6f}}) {
        // The height depends on the case, 20 or 60, which keeps the two crates apart in the shared
        // world.
        auto body = FloatingCrate({0, speed * 100, 0});
        body->SetMass(3);
        // Turned by 90 degrees about z, the body's own x axis points along world y, so the
        // relative torque must spin it about y while the force still pushes along world x.
        body->SetRotation(Quaternion::Euler(0, 0, 90));
        body->AddForce({30, 0, 0}, mode);
        body->AddRelativeTorque({30, 0, 0}, mode);
        RunSteps(3);
        EXPECT_THAT(body->Velocity(), IsNear({speed, 0, 0}));
        EXPECT_THAT(body->AngularVelocity(), IsNear({0, spin, 0}));
        // Three steps at full speed, the first included, because the velocity changes before the
        // position does.
        EXPECT_THAT(body->GetTransform().Position(), IsNear({speed * 0.06f, speed * 100, 0}));
    }
}

TEST_F(Bodies, DragAndSpeedLimitsSlowABody) {
    auto sinking = Crate({});
    sinking->SetDrag(5);
    auto limited = FloatingCrate({10, 0, 0});
    limited->SetMaxLinearVelocity(3);
    limited->SetMaxAngularVelocity(2);
    limited->SetVelocity({50, 0, 0});
    limited->SetAngularVelocity({0, 50, 0});
    RunSteps(150);
    // Each step adds gravity and then keeps 1 - 5 * 0.02 = 0.9 of the speed. The two balance at v
    // = 0.9 * (v - 9.81 * 0.02), which is -9.81 * 0.9 / 5.
    EXPECT_THAT(sinking->Velocity(), IsNear({0, -9.81f * 0.9f / 5, 0}));
    EXPECT_THAT(limited->Velocity(), IsNear({3, 0, 0}));
    EXPECT_THAT(limited->AngularVelocity(), IsNear({0, 2, 0}));
}

TEST_F(Bodies, SolidCollidersGiveTheCentreOfMass) {
    auto object = ObjectAt({10, 0, 0});
    auto body = object->AddComponent<Rigidbody>();
    AddHull(*object, {{0, 0, 0}, {6, 0, 0}, {0, 2, 0}, {0, 0, 4}});
    // The tetrahedron's centre is the mean of its corners, (1.5, 0.5, 1), and its volume is 6 * 2
    // * 4 / 6 = 8, the same as the box's below.
    EXPECT_THAT(body->WorldCenterOfMass(), IsNear({11.5f, 0.5f, 1}));

    // a child's box of the same volume, which counts only while it is solid
    auto box = AddBox(*ObjectAt({20, 0, 0}, &object->GetTransform()), {2, 2, 2});
    EXPECT_EQ(box->AttachedRigidbody(), body);
    // Equal volumes weigh the same, so the result is the midpoint: (11.5 + 20) / 2 = 15.75. Moving
    // the box to 22 gives 16.75.
    EXPECT_THAT(body->WorldCenterOfMass(), IsNear({15.75f, 0.25f, 0.5f}));
    box->GetTransform().SetLocalPosition({12, 0, 0});
    EXPECT_THAT(body->WorldCenterOfMass(), IsNear({16.75f, 0.25f, 0.5f}));
    // As a trigger the box no longer counts. The doubled scale then moves the hull's own centre to
    // (3, 1, 2) from the object.
    box->SetTrigger(true);
    object->GetTransform().SetLocalScale({2, 2, 2});
    EXPECT_THAT(body->WorldCenterOfMass(), IsNear({13, 1, 2}));

    // A centre set by hand replaces the computed one. Position() is the object's origin and does
    // not follow the centre of mass.
    body->SetCenterOfMass({});
    EXPECT_THAT(body->WorldCenterOfMass(), IsNear({10, 0, 0}));
    EXPECT_THAT(body->Position(), IsNear({10, 0, 0}));
}

TEST_F(Bodies, CollidersJoinTheBodyAboveWhenTheirOwnIsDestroyed) {
    auto composite = ObjectAt({})->AddComponent<Rigidbody>();
    composite->SetMass(0);
    auto member = Crate({3, 5, 0});
    auto collider = ColliderOf(member);
    member->GetTransform().SetParent(&composite->GetTransform());
    EXPECT_EQ(collider->AttachedRigidbody(), member);
    // The member's mass has to be read before the member is destroyed on the next line.
    composite->SetMass(composite->Mass() + member->Mass());
    Object::DestroyImmediate(member);
    EXPECT_EQ(collider->AttachedRigidbody(), composite);

    Floor();
    RunSteps(150);
    // The crate hangs 5 above the composite's origin and comes to rest with its centre at 0.5, so
    // the origin ends at -4.5.
    EXPECT_THAT(composite->Position(), IsNear({0, -4.5f, 0}, 0.05f));
}

TEST_F(Bodies, AKinematicBodyStandsUntilItIsMovedOrFreed) {
    auto body = Crate({});
    RunSteps(10);
    body->SetKinematic(true);
    auto frozenAt = body->Position();
    // This force must be discarded, not saved up: once the body is freed, its velocity has no x
    // part.
    body->AddForce({100, 0, 0});
    RunSteps(10);
    EXPECT_EQ(body->Position(), frozenAt);
    EXPECT_EQ(body->Velocity(), Vector3::zero);

    body->SetPosition({5, 5, 5});
    RunSteps(1);
    EXPECT_THAT(body->GetTransform().Position(), IsNear({5, 5, 5}));
    body->SetKinematic(false);
    RunSteps(10);
    // Ten steps of gravity from rest, 10 * 0.02 * 9.81. The speed it had before it became
    // kinematic does not come back.
    EXPECT_THAT(body->Velocity(), IsNear({0, -1.962f, 0}));
}

TEST_F(Bodies, AMovingParentCarriesOnlyItsKinematicChildren) {
    auto child = FloatingCrate({0, 5, 0});
    auto parent = FloatingCrate({});
    child->GetTransform().SetParent(&parent->GetTransform());
    auto carried = FloatingCrate({0, -5, 0}, &parent->GetTransform());
    carried->SetKinematic(true);
    parent->SetVelocity({1, 0, 0});
    RunSteps(50);
    // The dynamic child stays where it is in the world, and even sleeps, while its parent moves 50
    // * 0.02 * 1 = 1 away.
    EXPECT_TRUE(child->IsSleeping());
    EXPECT_THAT(child->GetTransform().Position(), IsNear({0, 5, 0}));
    EXPECT_THAT(carried->Position(), IsNear({1, -5, 0}));
}

TEST_F(Bodies, InterpolationChangesOnlyWhatAFrameShows) {
    struct Probe : Component {
        float seen = 0;
        // Records the transform as scripts see it at the start of a step, which must be the
        // simulated pose and not the shown one.
        void FixedUpdate() override { seen = GetTransform().Position().x; }
    };
    struct Case {
        RigidbodyInterpolation interpolation;
        float shown;
    };
    using enum RigidbodyInterpolation;
    // At speed 50 a step covers 1. A frame of 0.045 s runs two steps and leaves 0.005 s, a quarter
    // step: uninterpolated shows 2, interpolation lies a quarter of the way from 1 to 2, and
    // extrapolation goes a quarter step beyond 2.
    for (auto [interpolation, shown] : {Case{None, 2}, Case{Interpolate, 1.25f}, Case{Extrapolate, 2.25f}}) {
        World own{Application::Below(folder.path)};
        auto body = FloatingCrate({});
        auto probe = body->GetGameObject().AddComponent<Probe>();
        body->SetInterpolation(interpolation);
        body->SetVelocity({50, 0, 0});
        own.RunFrame(0.045f);
        EXPECT_NEAR(body->GetTransform().Position().x, shown, 1e-4);
        // If the scale change wrote the shown pose back into the body, the interpolated case would
        // go on from 1.25 and end at 2.25 instead of 3.
        body->GetTransform().SetLocalScale({2, 2, 2});   // growing is no teleport to the shown pose
        own.RunFrame(StepSeconds);
        EXPECT_NEAR(probe->seen, 2, 1e-4);
        EXPECT_NEAR(body->Position().x, 3, 1e-4);
    }
}

TEST_F(Bodies, ADroppedRockFallsAsleepOnTheGroundAndWakesWhenThatGoes) {
    auto terrain = Terrain();
    auto object = ObjectAt({7, 100, 3});
    AddHull(*object, RockPoints);
    auto rock = object->AddComponent<Rigidbody>();
    rock->SetDrag(1);
    rock->SetAngularDrag(1);
    rock->SetSleepThreshold(1);
    auto landing = rock->SweepTest(Vector3::down);
    ASSERT_TRUE(landing);
    EXPECT_EQ(landing->collider, terrain);
    // The sweep gives the free distance down to the terrain, so the rock starts 1 above the point
    // of contact and the fall stays short.
    rock->SetPosition({7, 100 - landing->distance + 1, 3});

    int steps = 0;
    for (; steps < 1000 && !rock->IsSleeping(); ++steps) Physics::Simulate(0.01f);
    // Falling 1 takes about 0.45 s, or 45 of these 0.01 s steps, so sleep within 50 would come
    // before the rock could settle.
    EXPECT_THAT(steps, testing::AllOf(testing::Gt(50), testing::Le(220)));
    EXPECT_NEAR(rock->Position().y, HillHeight(7, 3) + 1, 0.4);

    Object::DestroyImmediate(terrain);
    RunSteps(100);
    EXPECT_LT(rock->Position().y, 0);
}

TEST_F(Bodies, AForceWakesASleepingBody) {
    auto body = FloatingCrate({});
    RunSteps(30);
    // A zero force must not wake the body, whereas the 50 below does and gives 50 * 0.02 = 1.
    body->AddForce(Vector3::zero);
    EXPECT_TRUE(body->IsSleeping());
    body->AddForce({50, 0, 0});
    RunSteps(1);
    EXPECT_THAT(body->Velocity(), IsNear({1, 0, 0}));
}

TEST_F(Bodies, ABodySleepsUnderAPushThatAWallHoldsAndBesideOneThatMoves) {
    auto floor = Floor();
    auto body = FloatingCrate({0, 0.5f, 0});
    // The gap between the two crates is 0.02, so they are close neighbours without touching. The
    // tiny force in each step keeps this one awake.
    auto restless = FloatingCrate({1.02f, 0.5f, 0});
    auto step = [&] {
        // This is added in each step and still lets the body fall asleep, unlike the force on its
        // neighbour.
        body->AddPassiveAcceleration({0, -1, 0});
        restless->AddForce({0, 0.001f, 0});
        RunSteps(1);
    };
    body->SetSteadyAcceleration({0, -5, 0});
    for (int i = 0; i < 60; ++i) step();
    EXPECT_TRUE(body->IsSleeping());
    EXPECT_FALSE(restless->IsSleeping());

    body->SetSteadyAcceleration({0, -5, 0});
    EXPECT_TRUE(body->IsSleeping()) << "nothing has changed";
    // A changed value wakes the body, where repeating the old one did not. Together with the
    // passive -1 it gives (5 - 1) * 0.02 = 0.08 after one step.
    body->SetSteadyAcceleration({0, 5, 0});
    step();
    EXPECT_THAT(body->Velocity(), IsNear({0, 0.08f, 0}, 0.02f));
}

TEST_F(Bodies, TheTerrainLiftsOnlyBodiesThatCollideWithIt) {
    auto terrain = Terrain([](float, float) { return 5.0f; });
    auto fast = Crate({0, 8, 0});
    // 10 per step: the first step alone would carry the crate from 8 to -2, right through the
    // surface at 5.
    fast->SetVelocity({0, -500, 0});
    // This crate and the next two start below the surface. The one at 61 still meets the terrain
    // and is lifted, the one at 70 is past its edge and falls.
    auto atRim = Crate({61, 2, 0});
    auto beyond = Crate({70, 2, 0});
    auto ghost = Crate({10, 2, 0});
    Physics::IgnoreCollision(*ColliderOf(ghost), *terrain);
    RunSteps(50);
    EXPECT_NEAR(fast->Position().y, 5.5, 0.1);
    EXPECT_GE(atRim->Position().y, 5);
    EXPECT_LT(beyond->Position().y, 0);
    EXPECT_LT(ghost->Position().y, 0);
}

TEST_F(Bodies, AFastBodyIsStoppedByAThinWallButNotByWhatItSlidesAlongOrIgnores) {
    Floor()->sharedMaterial = New<PhysicMaterial>(0.0f);
    AddBox(*ObjectAt({30, 0, 0}), {0.1f, 100, 100});
    AddBox(*ObjectAt({10, 0, 0}), {0.1f, 100, 100})->SetTrigger(true);
    auto ignored = AddBox(*ObjectAt({15, 0, 0}), {0.1f, 100, 100});
    // At 0.49 the crate sinks 0.01 into the floor, so it is in contact from the start, and this
    // contact must not stop its flight.
    auto crate = FloatingCrate({0, 0.49f, 0});
    Physics::IgnoreCollision(*ColliderOf(crate), *ignored);
    crate->SetVelocity({1000, 0, 0});
    RunSteps(1);
    // One step covers 1000 * 0.02 = 20, past the trigger at 10 and the ignored wall at 15.
    EXPECT_NEAR(crate->Position().x, 20, 0.1f);
    for (int step = 0; step < 10; ++step) {
        RunSteps(1);
        // The next step would end at 40, behind the wall. Its near face is at 29.95, and half a
        // crate less is 29.45.
        ASSERT_NEAR(crate->Position().x, 29.45f, 0.25f) << "in step " << step;
    }
}

TEST_F(Bodies, AnOverlapIsResolvedNoFasterThanAllowed) {
    Floor();
    auto slow = FloatingCrate({0, 0.1f, 0});
    slow->SetMaxDepenetrationVelocity(0.5f);
    auto stuck = FloatingCrate({5, 0.1f, 0});
    stuck->SetMaxDepenetrationVelocity(0);
    auto quick = FloatingCrate({10, 0.1f, 0});
    RunSteps(10);
    // The overlap is 0.4, but at 0.5 per second ten steps raise the crate by just 0.1.
    EXPECT_NEAR(slow->Position().y, 0.2, 0.02);
    EXPECT_NEAR(stuck->Position().y, 0.1, 1e-4);
    EXPECT_GT(quick->Position().y, 0.4);
}

TEST_F(Bodies, MaterialsGiveFrictionAndBounce) {
    auto ice = New<PhysicMaterial>(0.0f, 1.0f);
    Floor()->sharedMaterial = ice;
    auto gliding = Crate({0, 0.5f, 0});
    ColliderOf(gliding)->sharedMaterial = ice;
    gliding->SetVelocity({3, 0, 0});
    auto braking = Crate({0, 0.5f, 5});
    braking->SetVelocity({3, 0, 0});
    auto ball = ObjectAt({0, 1, 10});
    ball->AddComponent<SphereCollider>();
    auto bouncing = ball->AddComponent<Rigidbody>();
    bouncing->SetUseGravity(false);
    bouncing->SetVelocity({0, -4, 0});
    RunSteps(25);
    EXPECT_NEAR(gliding->Velocity().x, 3, 0.01);
    // With ice on one side only, the pair's friction is 0.3 and its bounce 0.5. After 25 steps,
    // 0.5 s, the crate keeps about 1.53 of its speed, and the ball that arrives at 4 leaves at 2.
    EXPECT_NEAR(braking->Velocity().x, 3 - 0.3 * 9.81 * 0.5, 0.1);
    EXPECT_NEAR(bouncing->Velocity().y, 2, 0.5);
    EXPECT_THROW(PhysicMaterial{NaN}, game::ArgumentRangeError);
}

TEST_F(Bodies, FiltersLetARestingBodyFallThroughTheFloor) {
    constexpr int FloorLayer = 3;
    using Filter = void (*)(const Ref<Rigidbody>& body, Collider& floor);
    struct Case {
        const char* name;
        Filter apply;
        bool falls = true;
    };
    const Case cases[] = {
        {"ignored pair", [](auto& body, auto& floor) { Physics::IgnoreCollision(floor, *ColliderOf(body)); }},
        {"layer matrix", [](auto&, auto&) { Physics::IgnoreLayerCollision(0, FloorLayer); }},
        {"body's excluded layers", [](auto& body, auto&) { body->SetExcludeLayers(LayerMask::Of({FloorLayer})); }},
        {"collider's excluded layers", [](auto&, auto& floor) { floor.SetExcludeLayers(LayerMask::Of({0})); }},
        {"no detection", [](auto& body, auto&) { body->SetDetectCollisions(false); }},
        {"trigger", [](auto&, auto& floor) { floor.SetTrigger(true); }},
        {"disabled", [](auto&, auto& floor) { floor.SetEnabled(false); }},
        {"moved away",
         [](auto&, auto& floor) {
             floor.GetTransform().SetPosition({500, 0, 0});
         }},
        {"other layer",
         [](auto& body, auto&) {
             // Layer 0 still collides with the floor here, so the fall depends on the layer change
             // that follows.
             Physics::IgnoreLayerCollision(7, FloorLayer);
             body->GetGameObject().SetLayer(7);
         }},
        {"restored pair",
         [](auto& body, auto& floor) {
             Physics::IgnoreCollision(floor, *ColliderOf(body));
             // The arguments are swapped on purpose: a pair is the same in either order, so this
             // undoes the line above.
             Physics::IgnoreCollision(*ColliderOf(body), floor, false);
         },
         false},
        {"included layer",
         [](auto&, auto& floor) {
             Physics::IgnoreLayerCollision(0, FloorLayer);
             // Including a layer on the collider outweighs the layer matrix.
             floor.SetIncludeLayers(LayerMask::Of({0}));
         },
         false},
    };
    for (auto& [name, apply, falls] : cases) {
        SCOPED_TRACE(name);
        // The layer matrix changed by one case must not reach the next, where the crate first has
        // to come to rest on the floor.
        World own{Application::Below(folder.path)};
        auto floor = Floor();
        floor->GetGameObject().SetLayer(FloorLayer);
        auto body = Crate({0, 0.5f, 0});
        own.RunFrames(40, StepSeconds);
        ASSERT_TRUE(body->IsSleeping());
        apply(body, *floor);
        own.RunFrames(25, StepSeconds);
        // 25 steps of falling cover 9.81 * 0.0004 * 325 = 1.275, from 0.5 to about -0.77. Waking
        // one step late would give -0.68, outside the tolerance, so each filter must wake the
        // sleeping body at once.
        EXPECT_NEAR(body->Position().y, falls ? -0.77 : 0.5, 0.05);
    }
}

TEST_F(Bodies, ASceneWithItsOwnPhysicsMovesOnlyWhenItIsStepped) {
    auto home = world.scenes.GetActiveScene();
    auto homeFloor = Floor();
    auto scene = world.scenes.CreateScene("Build", ScenePhysics::Own);
    world.scenes.SetActiveScene(scene);
    auto body = Crate({0, 1, 0});
    RunSteps(10);
    EXPECT_EQ(body->Position().y, 1);
    // The global ray passes the crate at y = 1 and hits the home floor, as it does not see a scene
    // with physics of its own.
    EXPECT_EQ(Physics::Raycast({{0, 9, 0}, Vector3::down}).value().collider, homeFloor);
    EXPECT_EQ(PhysicsScene(scene).Raycast({{0, 9, 0}, Vector3::down}).value().collider, ColliderOf(body));

    PhysicsScene(scene).Simulate(1);   // 50 steps, through the other scene's floor
    // 50 steps cover 9.81 * 0.0004 * 1275 = 9.81 * 0.51, a little more than the 0.5 of the exact
    // formula.
    EXPECT_NEAR(body->Position().y, 1 - 9.81 * 0.51, 1e-3);

    body->SetPosition({0, 1, 0});
    body->SetVelocity({});
    // The object has to leave the scene before that is unloaded. From here on it takes part in the
    // home scene's physics and can land on its floor.
    world.scenes.MoveGameObjectToScene(body->GetGameObject(), home);
    world.scenes.UnloadScene(scene);
    // In Script mode frames no longer step the physics, so the body hangs still until the mode is
    // set back.
    Physics::SetSimulationMode(SimulationMode::Script);
    RunSteps(10);
    EXPECT_EQ(body->Position().y, 1);
    Physics::SetSimulationMode(SimulationMode::FixedUpdate);
    RunSteps(50);
    EXPECT_NEAR(body->GetTransform().Position().y, 0.5, 0.02);
}

TEST_F(Bodies, NumbersThatAreNoneAreRefused) {
    auto body = FloatingCrate({1, 2, 3});
    auto box = As<BoxCollider>(ColliderOf(body));
    auto joint = body->GetGameObject().AddComponent<ConfigurableJoint>();
    const std::function<void()> refused[] = {
        [&] {
            body->AddForce({NaN, 0, 0});
        },
        [&] {
            body->AddTorque({0, Mathf::Infinity, 0});
        },
        [&] {
            body->SetVelocity({NaN, 0, 0});
        },
        [&] {
            body->SetPosition({NaN, 0, 0});
        },
        [&] {
            body->SetRotation({NaN, 0, 0, 1});
        },
        [&] { body->SetMass(-1); },
        [&] { body->SetDrag(NaN); },
        [&] {
            box->SetSize({NaN, 1, 1});
        },
        [&] {
            box->SetCenter({NaN, 1, 1});
        },
        [&] {
            AddHull(body->GetGameObject(), {{NaN, 0, 0}});
        },
        [&] {
            joint->SetConnectedAnchor({NaN, 0, 0});
        },
        [&] { joint->SetSlerpDrive({.positionSpring = NaN}); },
        [&] {
            joint->SetTargetRotation({NaN, 0, 0, 1});
        },
        [&] { Physics::Simulate(NaN); },
    };
    // Refused calls report to the log and return normally. The count is cumulative, so a call that
    // logs nothing, or logs twice, fails. The step in between would let a bad number spread into
    // the bounds, which must stay at the centre plus 0.5.
    for (auto& call : refused) {
        call();
        RunSteps(1);
        EXPECT_EQ(world.log.Count(LogKind::Error), ++expectedErrors);
        EXPECT_THAT(box->GetBounds().Max(), IsNear({1.5f, 2.5f, 3.5f}));
    }
}

TEST_F(Bodies, ABodyThatWasHugeForAMomentMovesAgain) {
    Floor();
    auto body = Crate({0, 3, 0});
    // The crate is 1e7 wide for a single step. Afterwards it must still fall from 3 and land as
    // usual.
    body->GetTransform().SetLocalScale({1e7f, 1, 1});
    RunSteps(1);
    body->GetTransform().SetLocalScale(Vector3::one);
    RunSteps(100);
    EXPECT_NEAR(body->Position().y, 0.5, 0.02);
}

TEST_F(Bodies, DegenerateShapesLandAndSpoilNothing) {
    using Build = void (*)(GameObject&);
    const Build builds[] = {
        [](auto& object) { AddBox(object, {}); },
        [](auto& object) { object.template AddComponent<SphereCollider>()->SetRadius(0); },
        [](auto& object) { object.template AddComponent<CapsuleCollider>()->SetRadius(0); },
        [](auto& object) {
            // These four points all lie in the plane y = 0.3x + 0.2z, so the hull has no volume.
            // The next two collapse to a line and to a point.
            AddHull(object, {{0, 0, 0}, {1, 0.3f, 0}, {0, 0.2f, 1}, {1, 0.5f, 1}});
        },
        [](auto& object) {
            AddHull(object, {{0, 0, 0}, {1, 0, 0}, {2, 0, 0}});
        },
        [](auto& object) {
            AddHull(object, {{0, 0, 0}, {0, 0, 0}});
        },
        [](auto& object) { AddHull(object, RockPoints)->GetTransform().SetLocalScale({}); },
    };
    Floor();
    auto noTerrain = New<TerrainData>();
    noTerrain->SetSize({});
    ObjectAt({})->AddComponent<TerrainCollider>()->SetTerrainData(noTerrain);
    auto bystander = Crate({-5, 0.5f, 0});
    std::vector<Ref<Rigidbody>> bodies;
    for (auto build : builds) {
        // Bodies stand 5 apart along x, so the x printed on failure, divided by 5, is the index of
        // the builder.
        auto object = ObjectAt({5.0f * float(bodies.size()), 1, 0});
        build(*object);
        bodies.push_back(object->AddComponent<Rigidbody>());
    }
    bodies.push_back(Crate({0, 1, 9}));
    bodies.back()->SetMass(0);
    RunSteps(100);
    // The range of -0.2 to 0.6 covers flat shapes lying near 0 as well as the massless crate,
    // whose centre rests at 0.5.
    for (auto& body : bodies) EXPECT_NEAR(body->Position().y, 0.2, 0.4) << body->Position().x;
    EXPECT_THAT(bystander->Position(), IsNear({-5, 0.5f, 0}, 0.02f));
}

}
