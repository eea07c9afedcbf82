/*
 * Checks the geometry of a box-shaped tank: points and poses inside it, its walls as colliders,
 * its faces and regions, and the probes and base mesh built around it. The default tank measures
 * 60 by 40 by 40 around the origin, so its walls lie at x = 30 and -30, and at 20 and -20 on the
 * other axes. TankSizeTest repeats the random and physical checks for three sizes, while the other
 * tests use fixed places whose results can be worked out by hand. AddItem puts plain boxes on the
 * item layer to take up room.
 */
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/Rigidbody.h"
#include "engine/view/ReflectionProbe.h"
#include "support/MeshCheck.h"
#include "support/WorldFixture.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/HostProbes.h"
#include "world/hosts/PlacementSceneHost.h"
#include "world/hosts/tank/TankBase.h"
#include "world/hosts/tank/TankPlacement.h"

namespace game {
namespace {

using namespace engine;

// Runs from x = 0 to x = 4, so a pose's position is one end of the fish and the point 4 along its
// own x axis is the other.
constexpr Bounds FishBounds = {.center = {2, 0, 0}, .extents = {2, 1, 0.5f}};

struct TankVolumeTest : WorldFixture {
    Ref<BoxCollider> AddItem(const Vector3& centre, const Vector3& size) {
        auto box = Add<BoxCollider>();
        // The layer is what makes the box count as an item when a free pose or a wall entry is
        // searched.
        box->GetGameObject().SetLayer(manager->Layers().itemLayer);
        box->SetCenter(centre);
        box->SetSize(size);
        return box;
    }
};

struct TankSizeTest : TankVolumeTest, testing::WithParamInterface<Vector3> {
    // The order of these members matters: the tank is built from the parameter, then its bounds
    // are copied, then it is shown.
    Ref<PlainSceneSource> tank = New<PlainSceneSource>(GetParam());
    Bounds volume = tank->bounds;
    PlacementSceneHost& host = dynamic_cast<PlacementSceneHost&>(Show(tank));
};

INSTANTIATE_TEST_SUITE_P(SmallestDefaultAndLargest, TankSizeTest,
                         testing::Values(Vector3(20, 20, 20), Vector3(60, 40, 40), Vector3(200, 100, 100)),
                         [](auto& info) { return std::to_string(int(info.param.x)); });

TEST_P(TankSizeTest, RandomClampedAndProposedPointsLieInside) {
    // The room left when each wall is moved inwards by the margin of 3 used below.
    Bounds inner{{}, volume.extents - Vector3::one * 3};
    Bounds reached;
    for (int i = 0; i < 200; ++i) {
        reached.Encapsulate(host.RandomPoint());
        EXPECT_TRUE(inner.Contains(host.RandomPointWithMargin(3)));

        // Doubled so that many of the points lie outside and the clamping has something to do.
        auto point = host.RandomPoint() * 2;
        EXPECT_TRUE(volume.Contains(host.ClosestPoint(point)));
        // Must be asked before ClampInside, which changes the point and returns whether it had to.
        auto wasInside = inner.Contains(point);
        EXPECT_EQ(host.ClampInside(point, Vector3::one * 3), !wasInside);
        EXPECT_TRUE(inner.Contains(point));

        auto pose = host.FindFreePose(FishBounds);
        ASSERT_TRUE(pose);
        EXPECT_TRUE(volume.Contains(pose->position));
        EXPECT_TRUE(volume.Contains(pose->position + pose->rotation * Vector3(4, 0, 0)));
    }
    EXPECT_TRUE(volume.Contains(reached.Min()) && volume.Contains(reached.Max()));
    // The points must also spread: in the smallest tank the three sides of their box must add up
    // to more than 54 of 60.
    EXPECT_GT(reached.Size().Sum(), 0.9f * volume.Size().Sum());
}

// The speeds are those of a sinking item, a dashing fish, and the highest that any creature is allowed.
TEST_P(TankSizeTest, AFastBallStaysInsideAtEveryStep) {
    struct Ball {
        Ref<Rigidbody> body;
        float radius;
        Vector3 velocity;
    };
    std::vector<Ball> balls;
    auto layer = manager->Layers().creatureLayer;
    // Three radii, three speeds and six directions give 54 balls, all simulated together.
    for (auto radius : {0.1f, 0.5f, 4.0f})
        for (auto speed : {9.0f, 70.0f, 1000.0f})
            for (auto& direction : {Vector3::left, Vector3::up, Vector3::down, Vector3::back, Vector3::one, Vector3(1, -0.1f, 0.3f)}) {
                auto object = New<GameObject>("Ball");
                // Leaves a gap of 1.03 between ball and wall. In the smallest tank a ball of
                // radius 0.1 going left starts at x = -8.87, with its edge at -8.97 and the wall
                // at -10.
                object->SetLayer(layer);
                // Near the wall, so that the slow ones reach it too.
                object->GetTransform().SetPosition(Vector3::Scale(direction, volume.extents - Vector3::one * (radius + 1.03f)));
                object->AddComponent<SphereCollider>()->SetRadius(radius);
                auto& ball = balls.emplace_back(Ball{object->AddComponent<Rigidbody>(), radius, direction.Normalized() * speed});
                ball.body->SetUseGravity(false);
                // The balls overlap at the start and would push one another off course, so they
                // ignore their own layer.
                ball.body->SetExcludeLayers(LayerMask::Of({layer}));
                ball.body->SetVelocity(ball.velocity);
            }

    for (int step = 0; step < 30; ++step) {
        // At speed 1000 a ball covers 20 units in one step of 0.02, the whole width of the
        // smallest tank, so a wall tested just at the end of a step would be passed.
        world.RunFrames(1, 0.02f);
        for (auto& [body, radius, velocity] : balls) {
            // A ball may sink into the wall by half its radius but by no more than 0.2, plus 0.01
            // for rounding: 0.06 at radius 0.1, and 0.21 at radius 4.
            auto allowedDepth = std::min(radius / 2, 0.2f) + 0.01f;
            Bounds room{volume.center, volume.extents - Vector3::one * (radius - allowedDepth)};
            ASSERT_TRUE(room.Contains(body->Position()))
                << "radius " << radius << " at " << MeshCheck::Text(velocity) << " reaches " << MeshCheck::Text(body->Position());
        }
    }
    // Without this a ball that never reached a wall would pass the test. A changed velocity shows
    // that it struck something.
    for (auto& [body, radius, velocity] : balls)
        EXPECT_GT(Vector3::Distance(body->Velocity(), velocity), 1) << MeshCheck::Text(velocity) << " met no wall";
}

TEST_F(TankVolumeTest, TheBoxAnswersForItsFacesCornersAndRegions) {
    auto host = PlacementSceneHost::CreateDefault();
    EXPECT_EQ(host->GetVolume(), 96000);
    // The water ends 1 below the upper edge at y = 20.
    EXPECT_EQ(host->GetSurfaceHeight(), 19);
    EXPECT_EQ(host->GetCorners().at(1), Vector3(30, 20, -20));
    EXPECT_EQ(host->GetCorners().at(6), Vector3(-30, -20, 20));
    EXPECT_EQ(host->GetFaceExtremes(WallSide::Left), Bounds::FromMinMax({-30, -20, -20}, {-30, 20, 20}));
    // The reach is a share of the full size: 0.25 * 60 = 15 in x and 0.25 * 40 = 10 in y and z.
    // Around x = 30, the floor and z = 0, cut off at the walls, this gives the expected box.
    EXPECT_EQ(host->GetRegion({.x = 1, .z = 0.5f, .reach = 0.25f}), Bounds::FromMinMax({15, -20, -10}, {30, -10, 10}));
    // Between the glass at z = -20 and the outer bounds at -30 the point is moved out to -30. One
    // already beyond them stays where it is.
    EXPECT_NEAR(host->PushOutOfOuterBounds({0, 0, -25}, {}).z, -30, 0.01f);
    EXPECT_EQ(host->PushOutOfOuterBounds({0, 0, -31}, {}), Vector3(0, 0, -31));
}

TEST_F(TankVolumeTest, ASideIsViewedOnlyFromItsOwnSide) {
    auto& host = Show();
    // The camera stands beyond the right and the front wall, so those two sides have a view and
    // the others give none.
    manager->GetCameraRig().GetTransform().SetPositionAndRotation({100, 0, -100}, {});
    EXPECT_FALSE(host.GetSideView(WallSide::Back));
    EXPECT_FALSE(host.GetSideView(WallSide::Left));
    // The view lies at floor height, 5 outside the glass.
    EXPECT_EQ(host.GetSideView(WallSide::Right).value().position, Vector3(35, -20, 0));
    auto front = host.GetSideView(WallSide::Front).value();
    EXPECT_EQ(front.position, Vector3(0, -20, -25));
    EXPECT_LT(Quaternion::Angle(front.rotation, Quaternion::Euler(90, 0, 90)), 0.1f);
}

TEST_F(TankVolumeTest, AFreePoseAvoidsItemsAndFailsInAFullTank) {
    auto& host = Show();
    // Fills the half from x = -30 to 0, which leaves the right half for the fish. The second box
    // then fills that as well.
    AddItem({-15, 0, 0}, {30, 40, 40});
    for (int i = 0; i < 30; ++i) EXPECT_GT(host.FindFreePose(FishBounds).value().position.x, 0);
    AddItem({15, 0, 0}, {30, 40, 40});
    EXPECT_FALSE(host.FindFreePose(FishBounds));
}

TEST_F(TankVolumeTest, AFlatBodyFindsRoomInAGapAndBesideTheGlass) {
    constexpr Bounds Ray{.center = {}, .extents = {10, 1, 6}};
    auto& host = Show();
    // The boxes cover y from 3 to 20 and from -20 to -3. The gap of 6 takes this body, which is 2
    // thick, only if it lies nearly flat, and its middle then stays within 2 of y = 0.
    for (float y : {-11.5f, 11.5f}) AddItem({0, y, 0}, {60, 17, 40});
    // Half the body's length of 20, measured along its own x axis from the end at which the pose
    // is given.
    auto middleOf = [](const ScenePose& pose) { return pose.position + pose.rotation * Vector3(10, 0, 0); };
    for (int i = 0; i < 10; ++i) {
        EXPECT_LT(std::abs(middleOf(host.FindFreePose(Ray).value()).y), 2);
        const auto atCorner = middleOf(TankPlacement::FindFreePoseNear(host, Ray, {29, 0, -19}).value());
        EXPECT_LT(Vector3::Distance(atCorner, {29, 0, -19}), 22);
        // The body is 6 wide to either side, so its middle must keep at least that far from the
        // glass: 30 - 6 = 24 and 20 - 6 = 14.
        EXPECT_TRUE((Bounds{{}, {24, 2, 14}}.Contains(atCorner))) << MeshCheck::Text(atCorner);
    }
}

TEST_F(TankVolumeTest, AFreePoseIsNeverBuriedInTheGround) {
    auto tank = New<PlainSceneSource>();
    // A slope from the floor on the left to three quarters of the height on the right.
    tank->createGround = [](SceneHost& host, const ScenePartReadyHandler& ready) {
        auto cells = GroundBuilder::GridFor(host);
        // Dividing by Columns() - 1 gives the last column the full 30 and the first one 0.
        cells.ForEach([&](GroundCell& cell, int column, int) { cell.height = 30 * float(column) / float(cells.Columns() - 1); });
        auto sand = GroundMaterialRegistry::Instance()->TryGet("FineSand");
        return GroundBuilder::Create(host, cells, sand, sand, {}, ready);
    };
    auto& host = Show(tank);
    for (int i = 0; i < 200; ++i) {
        auto pose = host.FindFreePose(FishBounds).value();
        // Both ends are tested, since on a slope one can be buried while the other is free. The
        // fish reaches 1 below its axis, and 0.9 allows for small errors.
        for (auto end : {pose.position, pose.position + pose.rotation * Vector3(4, 0, 0)})
            ASSERT_GT(end.y, host.GetGround()->SampleWorldHeight(end.x, end.z, tank->bounds) + 0.9f) << MeshCheck::Text(end);
    }
}

TEST_F(TankVolumeTest, AWallEntryLiesOnTheNearWallAheadOfTheBody) {
    struct Case {
        Vector3 position;
        float yaw;
        // Empty where no entry may be found.
        std::optional<Vector3> normal;
    };
    // At yaw 0 the body heads for negative x, and at -90 for negative z. The first three stand 3
    // from the wall ahead and find it. The others fail in turn: the wall at z = 20 offers no
    // entry, a distance of 4 is no longer near enough, the body is turned away, or it is too high
    // at y = 14.
    const Case cases[] = {
        {{-27, 0, 0}, 0, Vector3::right},
        {{27, 0, 0}, 180, Vector3::left},
        {{0, 0, -17}, -90, Vector3::forward},
        {{0, 0, 17}, 90, {}},
        {{-26, 0, 0}, 0, {}},
        {{-27, 0, 0}, 180, {}},
        {{-27, 14, 0}, 0, {}},
    };
    auto& host = Show();
    auto& body = New<GameObject>()->GetTransform();
    for (auto& [position, yaw, normal] : cases) {
        body.SetPositionAndRotation(position, Quaternion::Euler(0, yaw, 0));
        auto entry = host.FindWallEntry(body, 4);
        ASSERT_EQ(entry.has_value(), normal.has_value()) << MeshCheck::Text(position) << " turned by " << yaw;
        if (!entry) continue;
        EXPECT_EQ(entry->normal, *normal);
        // The entry lies on the very edge of the tank: it still counts as inside, but a hundredth
        // further out does not.
        EXPECT_TRUE(host.ContainsPoint(entry->position) && !host.ContainsPoint(entry->position - entry->normal * 0.01f));
        EXPECT_NEAR(entry->position.y, 3, 1);
    }

    body.SetPositionAndRotation({-27, 0, 0}, {});
    // The item reaches from x = -30.9 to -27.1, so it leaves out the body at -27 and covers just
    // the wall it would enter.
    AddItem({-29, 0, 0}, {3.8f, 40, 40});
    EXPECT_FALSE(host.FindWallEntry(body, 4));
}

TEST_F(TankVolumeTest, ProbesCoverTheFloorPlanAndReplaceTheFormerOnes) {
    auto host = PlacementSceneHost::CreateDefault();
    // A reference, so it shows the new probes after each build.
    auto& probes = host->Probes().ReflectionProbes();
    host->BuildReflectionProbes();
    ASSERT_EQ(probes.size(), 1u);
    auto first = probes[0];
    // Shrinks the probe to nothing until a change of content gives it back its size, which is one
    // and a half times the tank in x and z.
    host->BeforeProbeRender(false);
    EXPECT_EQ(first->size, Vector3::zero);
    host->OnContentChanged();
    EXPECT_EQ(first->size, Vector3(90, 40, 60));

    // A plan of 120 by 61 needs two probes each way. The cells are 60 by 30.5, and the second
    // probe sits at -30 and 15.25, so the list advances along z first.
    host->SetVolumeBounds({{}, {60, 20, 30.5f}});
    host->BuildReflectionProbes();
    EXPECT_FALSE(Alive(first));
    ASSERT_EQ(probes.size(), 4u);
    EXPECT_EQ(probes[1]->GetTransform().Position(), Vector3(-30, 0, 15.25f));
}

TEST_F(TankVolumeTest, TheBaseIsAClosedBlockAroundTheGlass) {
    auto base = BuildBaseMesh({{}, {30, 20, 20}}, {.baseThickness = 1, .glassThickness = 0.5f, .underside = -24});
    EXPECT_EQ(base.mesh->VertexCount(), 56);
    EXPECT_TRUE(MeshCheck::IsSound(*base.mesh));
    EXPECT_THAT(MeshCheck::OpenEdges(*base.mesh), testing::IsEmpty());
    // Glass and base add 0.5 + 1 on each side: 30 becomes 31.5 and 20 becomes 21.5. The top lies 1
    // above the tank's floor at -20.
    EXPECT_EQ(base.mesh->bounds, Bounds::FromMinMax({-31.5f, -24, -21.5f}, {31.5f, -19, 21.5f}));
    EXPECT_EQ(base.mesh->Normals().at(0), Vector3::back);

    // Without a base there is still a mesh to read, but an empty one.
    auto none = manager->GetDefaultSceneHost()->BuildSurroundMesh(SurroundVariant::WithoutBase);
    EXPECT_EQ(none.mesh->VertexCount(), 0);
    EXPECT_THAT(none.materials, testing::IsEmpty());
}

}
}
