/*
 * Puts casts, overlaps, sweeps and a walking character to a fixed scene and compares the answers
 * with geometry worked out by hand. The Queries fixture builds one collider of each kind, a
 * trigger and a sloping terrain, and the tests then query them, mostly without running a step.
 * Some tests move or destroy objects first, to pin down when a query notices the change. Numbers
 * in the tables depend on the sizes and positions in the fixture, so changing one of those means
 * working them out again.
 */
#include "engine/physics/CharacterController.h"
#include "engine/physics/PhysicsFixture.h"

using namespace engine;
using testing::UnorderedElementsAreArray;

namespace {

constexpr auto IgnoreTriggers = QueryFilter{.triggers = QueryTriggerInteraction::Ignore};
constexpr int BallLayer = 4;

/// One collider of each kind at height 20, 10 apart along x, above a slope.
struct Queries : PhysicsFixture {
    // Rises from 2 at x = -60 to 8 at x = 60, with height 5 in the middle.
    Ref<Collider> terrain = Terrain([](float x, float) { return 5 + x / 20; });
    Ref<BoxCollider> box = AddBox(*ObjectAt({0, 20, 0}), {2, 2, 2});
    Ref<SphereCollider> ball = ObjectAt({10, 20, 0})->AddComponent<SphereCollider>();
    Ref<CapsuleCollider> capsule = ObjectAt({20, 20, 0})->AddComponent<CapsuleCollider>();
    // A ramp that rises from height 20 at x = 29 to 22 at x = 31, with its upright face on the
    // right.
    Ref<Collider> wedge = AddHull(*ObjectAt({30, 20, 0}), {{-1, 0, -1}, {-1, 0, 1}, {1, 0, -1}, {1, 0, 1}, {1, 2, -1}, {1, 2, 1}});
    Ref<MeshCollider> groove = ObjectAt({40, 20, 0})->AddComponent<MeshCollider>();
    Ref<BoxCollider> sensor = AddBox(*ObjectAt({0, 30, 0}), {2, 2, 2});

    Queries() {
        // A sphere takes the largest scale for its radius, 0.5 * 4 = 2, and stays round.
        ball->GetTransform().SetLocalScale({1, 4, 1});
        ball->GetGameObject().SetLayer(BallLayer);
        capsule->SetDirection(CapsuleDirection::Z);
        capsule->SetHeight(6);
        // With height 6 along z, this makes the capsule reach from z = 0 to 6.
        capsule->SetCenter({0, 0, 3});
        auto mesh = New<Mesh>();
        mesh->SetVertices(std::vector<Vector3>{{-2, 2, -2}, {-2, 2, 2}, {0, 0, -2}, {0, 0, 2}, {2, 2, -2}, {2, 2, 2}});
        // The winding makes the faces look upwards, into the groove. Rays from below meet their
        // backs and find nothing.
        mesh->SetTriangles(std::vector{0, 1, 2, 2, 1, 3, 2, 3, 4, 4, 3, 5});
        groove->SetSharedMesh(mesh);
        // The collider must go on working after the mesh it was given is destroyed.
        Object::DestroyImmediate(mesh);
        sensor->SetTrigger(true);
    }
    static Ray Down(float x, float z = 0) { return {{x, 50, z}, Vector3::down}; }
};

TEST_F(Queries, CastsFindTheNearestSurface) {
    struct Case {
        const char* name;
        std::optional<RaycastHit> hit;
        // Left empty, it means that the cast should find nothing.
        Ref<Collider> collider = {};
        float distance = 0;
        Vector3 normal = Vector3::up;
    };
    // The terrain rises by 1 for every 20 along x, so this is its upright normal.
    auto slope = Vector3(-1, 20, 0).Normalized();
    auto diagonal = Vector3(-1, 1, 0).Normalized();
    auto endless = Mathf::Infinity;
    // clang-format off
    const Case cases[] = {
        {"trigger",           Physics::Raycast(Down(0)),                                      sensor,  19},
        {"box",               Physics::Raycast(Down(0.9f, 0.3f), endless, IgnoreTriggers),    box,     29},
        {"scaled sphere",     Physics::Raycast(Down(11.2f)),                                  ball,    28.4f, {0.6f, 0.8f, 0}},
        {"capsule",           Physics::Raycast(Down(20, 5)),                                  capsule, 29.5f},
        {"hull",              Physics::Raycast(Down(30)),                                     wedge,   28.986f, diagonal},
        {"concave mesh",      Physics::Raycast(Down(41, 0.5f)),                               groove,  29, diagonal},
        {"terrain",           Physics::Raycast(Down(-20, 7)),                                 terrain, 46, slope},
        {"terrain's far rim", Physics::Raycast(Down(60, 30)),                                 terrain, 42, slope},
        {"terrain, slanted",  Physics::Raycast({{-50, 24, 9}, {1, -1, 0}}),                   terrain, 28.958f, slope},
        {"other layers",      Physics::Raycast(Down(10), 99, {~LayerMask::Of({BallLayer})}),  terrain, 44.5f, slope},
        {"from far away",     Physics::Raycast({{-1e5f, 20, 0}, Vector3::right}),             box,     99999, Vector3::left},
        {"from inside",       Physics::Raycast({{0, 20, 0}, Vector3::right}),                 ball,    8, Vector3::left},
        {"one collider",      terrain->Raycast(Down(0), endless),                             terrain, 45, slope},
        {"too short",         Physics::Raycast(Down(-20), 45.9f)},
        {"underside",         Physics::Raycast({{-20, -9, 1}, Vector3::up})},
        {"mesh's back",       Physics::Raycast({{41, 15, 1}, Vector3::up})},
        {"no direction",      Physics::Raycast({{0, 50, 0}, {}})},
        {"no number",         Physics::Raycast(Down(NaN))},
        {"sphere on box",     Physics::SphereCast(Down(0.5f), 2, 99, IgnoreTriggers),         box,     27},
        {"sphere on edge",    Physics::SphereCast(Down(-2.2f), 2, 99, IgnoreTriggers),        box,     27.4f, {-0.6f, 0.8f, 0}},
        {"sphere on terrain", Physics::SphereCast(Down(-20), 2, endless),                     terrain, 43.998f, slope},
        {"sphere on mesh",    Physics::SphereCast(Down(41.2f), 0.5f, endless),                groove,  28.093f, diagonal},
        {"sphere in overlap", Physics::SphereCast({{0, 21.5f, 0}, Vector3::up}, 1, 5),        box,     0},
        {"sphere, backwards", Physics::SphereCast(Down(0), 1, -1)},
    };
    // clang-format on
    for (auto& [name, hit, collider, distance, normal] : cases) {
        SCOPED_TRACE(name);
        EXPECT_EQ(hit ? hit->collider : nullptr, collider);
        if (!hit || !collider) continue;
        EXPECT_NEAR(hit->distance, distance, 0.008);
        EXPECT_THAT(hit->normal, IsNear(normal, 0.01f));
        // Starting a little off the surface, the closest point has to be the hit point again. This
        // ties point, normal and collider together.
        EXPECT_THAT(collider->ClosestPoint(hit->point + hit->normal * 0.1f), IsNear(hit->point, 0.01f));
    }
}

// Several volumes overlap a collider's bounding box but not its shape. The sphere at (11.8, 21.8)
// is 1.8 * √2 = 2.55 from the ball's centre, just more than the radii 2 + 0.5. In the groove,
// height 21.5 is 1.5 / √2 = 1.06 from either face, so radius 1 misses and 1.1 touches. The thin
// box at x = 5 touches nothing upright, but turned by 90 degrees it spans x from 0.5 to 9.5 and
// meets both box and ball.
TEST_F(Queries, OverlapsFollowTheShapesNotTheirBounds) {
    struct Case {
        QueryVolume volume;
        std::vector<Ref<Collider>> colliders;
        QueryFilter filter = {};
    };
    const Case cases[] = {
        {SphereVolume{{0, 25, 0}, 4.1f}, {box, sensor}},
        {SphereVolume{{0, 25, 0}, 4.1f}, {box}, IgnoreTriggers},
        {SphereVolume{{0, 25, 0}, 3.99f}, {}},
        {SphereVolume{{10, 20, 0}, 0}, {ball}},
        {SphereVolume{{11.8f, 21.8f, 0}, 0.5f}, {}},
        {SphereVolume{{40, 21.5f, 0}, 1}, {}},
        {SphereVolume{{40, 21.5f, 0}, 1.1f}, {groove}},
        {SphereVolume{{-20, 4.5f, 0}, 0.6f}, {terrain}},
        {SphereVolume{{0, 20, 0}, NaN}, {}},
        {BoxVolume{{0, 20, 0}, {1, 1, 1}}, {box}},
        {BoxVolume{{5, 20, 0}, {0.1f, 4.5f, 0.1f}}, {}},
        {BoxVolume{{5, 20, 0}, {0.1f, 4.5f, 0.1f}, Quaternion::Euler(0, 0, 90)}, {box, ball}},
        {CapsuleVolume{{0, 20.4f, 0.5f}, {29, 20.4f, 0.5f}, 0.5f}, {box, ball, capsule, wedge}},
        {CapsuleVolume{{0, 20.4f, 0.5f}, {29, 20.4f, 0.5f}, 0.5f}, {ball}, {LayerMask::Of({BallLayer})}},
        {CapsuleVolume{{0, 28, 0}, {0, 22, 0}, 0.9f}, {}},
    };
    for (auto& test : cases) {
        // Names the case by its index, which works because `test` is a reference into the array.
        SCOPED_TRACE(&test - cases);
        EXPECT_THAT(PhysicsScene().Overlap(test.volume, test.filter), UnorderedElementsAreArray(test.colliders));
        EXPECT_EQ(PhysicsScene().Check(test.volume, test.filter), !test.colliders.empty());
    }
}

TEST_F(Queries, BuffersAreFilledButNotOverrun) {
    std::array<Ref<Collider>, 3> colliders;
    EXPECT_EQ(Physics::OverlapSphereNonAlloc({{20, 20, 0}, 99}, colliders), 3);
    std::array<RaycastHit, 3> hits;
    EXPECT_EQ(Physics::SphereCastNonAlloc({{-9, 20, 0}, Vector3::right}, 1, hits, 99), 3);
    EXPECT_EQ(Physics::SphereCastNonAlloc({{-9, 20, 0}, Vector3::right}, 1, hits, 20), 2);
    // The order of the hits isn't fixed, so their sum is compared. The sphere's centre stops at x
    // = -2 before the box and at 7 before the ball, 7 and 16 from the start at -9.
    EXPECT_NEAR(hits[0].distance + hits[1].distance, 7 + 16, 0.01);
}

TEST_F(Queries, AMovedTransformIsFoundAfterASyncAndAMovedBodyAfterItsStep) {
    auto body = FloatingCrate({-30, 20, 0});
    // 500 * 0.02 s moves the body by 10 along z in the one step, and the ray finds it there
    // without a sync.
    body->SetVelocity({0, 0, 500});
    RunSteps(1);
    EXPECT_EQ(Physics::Raycast(Down(-30, 10)).value().collider, ColliderOf(body));

    box->GetTransform().SetPosition({-40, 20, 0});
    Physics::SyncTransforms();
    EXPECT_EQ(Physics::Raycast(Down(-40)).value().collider, box);
    Object::Destroy(box);
    // The destroyed box must be gone from queries at once, with no step or sync in between.
    EXPECT_EQ(Physics::Raycast(Down(-40)).value().collider, terrain);
}

TEST_F(Queries, OneColliderAnswersAtItsCurrentPoseEvenWhenDisabled) {
    RunSteps(1);
    for (auto enabled : {true, false}) {
        // A different height per pass, so that an answer left over from the first can't satisfy
        // the second.
        auto y = enabled ? 60.0f : 70.0f;
        box->SetEnabled(enabled);
        box->GetTransform().SetPosition({0, y, 0});
        EXPECT_THAT(box->GetBounds().Min(), IsNear({-1, y - 1, -1}));
        EXPECT_THAT(box->ClosestPoint({5, y + 0.5f, 0}), IsNear({1, y + 0.5f, 0}));
        // A point inside the collider is its own closest point.
        EXPECT_EQ(box->ClosestPoint({0.5f, y, 0}), Vector3(0.5f, y, 0));
        EXPECT_NEAR(box->Raycast({{}, Vector3::up}, 99).value().distance, y - 1, 1e-3);
    }
}

TEST_F(Queries, PenetrationIsTheShortestWayOutAtTheGivenPoses) {
    // Turned by 180 degrees, the wedge has its upright face at x = 0.5, inside the box that ends
    // at 1. The way out is therefore 0.5 to the right, plus the hull's extra 0.01. The poses
    // passed in count, not the transforms, which are 30 apart.
    auto push = Physics::ComputePenetration(*wedge, {1.5f, -1, 0}, Quaternion::Euler(0, 180, 0), *box, {}, {});
    ASSERT_TRUE(push);
    EXPECT_THAT(push->direction, IsNear(Vector3::right));
    EXPECT_NEAR(push->distance, 0.51, 1e-3);
    EXPECT_FALSE(Physics::ComputePenetration(*wedge, {2.1f, -1, 0}, {}, *box, {}, {}));
}

TEST_F(Queries, ABodysSweepUsesItsSolidCollidersAndItsFilters) {
    auto body = FloatingCrate({0, 50, 0});
    AddBox(*ObjectAt({10, 48, 0}, &body->GetTransform()));
    // A trigger must not take part in the sweep. If it did, it would meet the box after 39.5 - 21
    // = 18.5 and be the first to hit.
    AddBox(*ObjectAt({0, 40, 0}, &body->GetTransform()))->SetTrigger(true);
    EXPECT_EQ(body->SweepTest(Vector3::down).value().collider, sensor);

    auto sweep = [&] { return body->SweepTest(Vector3::down, Mathf::Infinity, QueryTriggerInteraction::Ignore).value(); };
    EXPECT_EQ(sweep().collider, ball);
    // The child's underside is at 47.5 and the ball's top at 22. The body's own cube would need
    // 49.5 - 21 = 28.5 to reach the box.
    EXPECT_NEAR(sweep().distance, 25.5, 0.005);
    // The body is on layer 0, so the sweep now passes the ball and the box comes next.
    Physics::IgnoreLayerCollision(0, BallLayer);
    EXPECT_EQ(sweep().collider, box);

    body->GetTransform().SetPosition({1.495f, 20, 0});   // grazing the box's side doesn't hold it up
    EXPECT_EQ(sweep().collider, terrain);
}

TEST_F(Queries, ACharacterFollowsTheSlopeAndSlidesAlongAWall) {
    // The wall's near face is at z = 10.
    AddBox(*ObjectAt({0, 0, 15}), {200, 40, 10});
    auto walker = ObjectAt({-30, 9, 0})->AddComponent<CharacterController>();
    walker->SetRadius(1);
    walker->SetHeight(2);
    walker->Move({0, -20, 0});
    auto& transform = walker->GetTransform();
    // The terrain is at 3.5 for x = -30, and half the height of 2 comes on top.
    EXPECT_NEAR(transform.Position().y, 4.5, 0.06);

    // at some of these slants a move ends just short of the wall
    auto start = transform.Position();
    for (auto towardsWall : {0.2f, 0.225f, 0.25f, 0.29995f, 0.36f}) {
        SCOPED_TRACE(towardsWall);
        transform.SetPosition(start);
        // Even the smallest slant adds up to 20 along z, more than the 9 to the wall, so the
        // walker slides along it in every case. Without loss it would get 40 along x, from -30 to
        // 10.
        for (int i = 0; i < 100; ++i) walker->Move({0.4f, 0, towardsWall});
        auto end = transform.Position();
        EXPECT_NEAR(end.x, 9, 1);
        EXPECT_NEAR(end.y, 5 + end.x / 20 + 1, 0.03);
        // The wall's face minus the radius of 1 and a gap of 0.01.
        EXPECT_NEAR(end.z, 8.99, 0.005);
    }

    transform.SetPosition({0, 15, 9.5f});   // inside the wall
    walker->Move({0, 0, -3});
    // The full move succeeds: a wall that the walker already overlaps doesn't hold it back from
    // leaving. The unchanged height shows that Move adds no gravity of its own.
    EXPECT_THAT(transform.Position(), IsNear({0, 15, 6.5f}));
}

}
