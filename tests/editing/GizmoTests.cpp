#include "editing/gizmo/GizmoMeshes.h"
#include "editing/gizmo/RingHandle.h"
#include "editing/gizmo/TransformGizmo.h"
#include "engine/physics/Collider.h"
#include "plants/stock/PlantNames.h"
#include "support/EditingFixture.h"
#include "world/items/RiggedModelObject.h"

namespace game {
namespace {

using namespace engine;
using enum GizmoHandleId;

struct GizmoTest : EditingFixture {
    GizmoTest() {
        host.SetMode(HostMode::EditDecorations);
        Select(pot, GizmoMode::Move);
    }
    void Select(const Ref<PlacedItem>& item, GizmoMode mode) {
        host.Selection().SetSelected(item);
        gizmo.SetGizmoTarget(mode);
        RunFrames(2);
    }
    /// Returns a point of the handle, given in its own space.
    Vector3 On(GizmoHandleId id, const Vector3& point) const { return tool.GetHandle(id).GetTransform().TransformPoint(point); }
    bool GrabAt(const Vector3& point) {
        PointAt(point);
        return gizmo.BeginGizmoDrag();
    }
    void DragTo(const Vector3& point) {
        PointAt(point);
        gizmo.UpdateGizmoDrag();
    }
    bool IsWhite(GizmoHandleId id) const { return tool.GetHandle(id).GetMaterial().renderQueue == 4100; }

    Ref<DressablePart> pot = PlacePot();
    TransformGizmo& tool = *gizmo.GetTransformGizmo();
};

constexpr Vector3 ArrowHead{0, 0, 1.1f};
constexpr Vector3 SquareCorner{0.5f, 0.5f, 0};
constexpr Vector2 Views[] = {{150, 25}, {235, 40}, {40, 30}};

TEST_F(GizmoTest, ArrowsAndSquaresKeepTheGrabbedPointUnderThePointerAndMoveOnlyAlongThemselves) {
    struct Case {
        GizmoHandleId id;
        Vector3 grip;
        Vector3 way;
    };
    for (auto [yaw, pitch] : Views) {
        LookFrom(yaw, pitch);
        for (auto [id, grip, way] : {Case{MoveX, ArrowHead, {4, 0, 0}},
                                     {MoveY, ArrowHead, {0, -3, 0}},
                                     {MoveZ, ArrowHead, {0, 0, 5}},
                                     {MoveXY, SquareCorner, {3, 2, 0}},
                                     {MoveXZ, SquareCorner, {-4, 0, 2}},
                                     {MoveYZ, SquareCorner, {0, 3, -2}}}) {
            SCOPED_TRACE(testing::Message() << "handle " << int(id) << " from " << yaw);
            pot->SetPose({}, {});
            RunFrames(2);
            auto grabbed = On(id, grip);
            ASSERT_TRUE(GrabAt(grabbed));
            ASSERT_EQ(tool.Hovered()->GetId(), id);
            DragTo(grabbed + way);
            EXPECT_LT(Vector3::Distance(pot->GetPosition(), way), 0.01f);

            DragTo(grabbed + Vector3(2, 3, 1));
            auto moved = pot->GetPosition();
            for (auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) EXPECT_EQ(std::abs(moved.*axis) < 1e-4f, way.*axis == 0);
            EXPECT_EQ(pot->GetRotation(), Quaternion::identity);
            gizmo.EndGizmoDrag();
        }
    }
}

TEST_F(GizmoTest, RingsTurnAboutTheirOwnAxisAndTellTheRecord) {
    auto start = Quaternion::Euler(10, 20, 30);
    for (auto [yaw, pitch] : Views) {
        LookFrom(yaw, pitch);
        for (auto [id, axis] : {std::pair(RotateX, Vector3::right), {RotateY, Vector3::up}, {RotateZ, Vector3::forward}}) {
            SCOPED_TRACE(testing::Message() << "handle " << int(id) << " from " << yaw);
            pot->SetPose({}, start);
            Select(pot, GizmoMode::Rotate);
            auto nearest = Vector3::ProjectOnPlane(tool.CameraTransform().Position(), axis).Normalized() * tool.GetScale();
            ASSERT_TRUE(GrabAt(nearest));
            ASSERT_EQ(tool.Hovered()->GetId(), id);
            auto turn = Quaternion::AngleAxis(70, axis);
            DragTo(turn * nearest);
            EXPECT_LT(Quaternion::Angle(pot->GetRotation(), turn * start), 0.2f);
            DragTo(nearest);
            EXPECT_LT(Quaternion::Angle(pot->GetRotation(), start), 0.2f);
            EXPECT_EQ(pot->GetPosition(), Vector3::zero);
            gizmo.EndGizmoDrag();
        }
    }
    EXPECT_EQ(record->placings, 18);
}

TEST_F(GizmoTest, RaysThatMissOrGrazeAHandleMoveNothingOrTurnItByTheDistance) {
    EXPECT_FALSE(GrabAt({20, 10, 0}));
    DragTo({});
    auto corner = On(MoveXZ, SquareCorner);
    Ray fromAbove(corner + Vector3::up * 50, Vector3::down);
    auto& square = tool.GetHandle(MoveXZ);
    EXPECT_TRUE(square.Raycast(fromAbove));
    EXPECT_FALSE(square.Raycast({corner + Vector3(0, 5, -50), {0, -0.1f, 1}}));
    square.BeginDrag(fromAbove);
    for (auto direction : {Vector3::forward, Vector3::back, Vector3::up}) square.Drag({{5, 50, 5}, direction});
    EXPECT_EQ(pot->GetPosition(), Vector3::zero);

    Select(pot, GizmoMode::Rotate);
    auto& ring = tool.GetHandle(RotateY);
    auto through = [&](float z) { return Ray(Vector3(0, 0, z * tool.GetScale()) - Vector3(0, -30, 50), {0, -30, 50}); };
    EXPECT_TRUE(ring.Raycast(through(-1)));
    EXPECT_FALSE(ring.Raycast(through(1))) << "its far side";
    ring.BeginDrag({{0, 0, -50}, Vector3::forward});
    ring.Drag({{2, 0, -50}, Vector3::forward});
    EXPECT_LT(Quaternion::Angle(pot->GetRotation(), Quaternion::Euler(0, -8, 0)), 0.1f);
}

TEST_F(GizmoTest, ADraggedItemStaysInTheTank) {
    ASSERT_TRUE(GrabAt(On(MoveX, ArrowHead)));
    for (int step = 0; step < 8; ++step) DragTo({70, 0, 0});
    for (auto& collider : pot->Colliders()) EXPECT_LT(collider->GetBounds().Max().x, 30.1f);
    EXPECT_GT(pot->GetPosition().x, 24);
}

TEST_F(GizmoTest, ADragEndsWithItsTargetAndNeverBeginsOnOneThatIsLocked) {
    auto other = PlacePot({15, 0, 0});
    pot->SetPose({}, {});
    Select(pot, GizmoMode::Move);
    ASSERT_TRUE(GrabAt(On(MoveY, ArrowHead)));
    gizmo.SetGizmoTarget(GizmoMode::Move, other);
    DragTo({0, 8, 0});
    EXPECT_EQ(other->GetPosition(), Vector3(15, 0, 0)) << "another target is grabbed anew";

    Object::Destroy(&other->GetGameObject());
    EXPECT_FALSE(gizmo.IsGizmoDragging());
    DragTo({0, 2, 0});
    Select(pot, GizmoMode::Move);
    EXPECT_FALSE(gizmo.IsGizmoDragging());

    PointAt(On(MoveY, ArrowHead));
    record->locked = true;
    EXPECT_FALSE(gizmo.BeginGizmoDrag());
    record->locked = false;
    ASSERT_TRUE(gizmo.BeginGizmoDrag());
    host.RemoveSceneObject(pot);
    EXPECT_FALSE(gizmo.IsGizmoDragging());
    EXPECT_EQ(gizmo.GetGizmoMode(), GizmoMode::Hidden);
}

TEST_F(GizmoTest, KeepsItsSizeOnTheScreenAndLightsASquareWithItsArrows) {
    EXPECT_NEAR(gizmo.GetGizmoScale().x, 0.2217f * 120 * 0.15f, 0.01f);
    LookFrom(150, 25);
    PointAt(On(MoveXZ, SquareCorner));
    for (auto id : {MoveX, MoveY, MoveZ, MoveXY, MoveXZ, MoveYZ}) EXPECT_EQ(IsWhite(id), id == MoveX || id == MoveZ || id == MoveXZ);
    for (auto id : {MoveX, MoveZ}) EXPECT_GT(Vector3::Dot(On(id, ArrowHead), tool.CameraTransform().Position()), 0);
    tool.SetScale(-3);
    EXPECT_EQ(tool.GetScale(), 0.01f);
}

TEST_F(GizmoTest, APlantHasOneRingWhichTurnsItAndIsHintedAfterTenSeconds) {
    auto plant = Place({.size = 12, .key = PlantNames::Seagrass, .position = {15, -15, 0}, .record = record});
    plant->FollowGround();
    Select(plant, GizmoMode::Rotate);
    EXPECT_FALSE(tool.GetHandle(RotateX).IsActiveAndEnabled() || tool.GetHandle(RotateZ).IsActiveAndEnabled());
    ASSERT_TRUE(GrabAt(plant->GetPosition() + Vector3::back * tool.GetScale()));
    DragTo(plant->GetPosition() + Vector3::left * tool.GetScale());
    gizmo.EndGizmoDrag();
    PointAt({-20, 10, 0});
    EXPECT_LT(Quaternion::Angle(plant->GetRotation(), Quaternion::Euler(0, 90, 0)), 0.2f);

    auto& ring = dynamic_cast<RingHandle&>(tool.GetHandle(RotateY));
    host.RemoveSceneObject(pot);
    auto isHintedAfter = [&](int quarterSeconds) {
        world.RunFrames(quarterSeconds, 0.25f);
        return ring.IsHinted();
    };
    EXPECT_FALSE(isHintedAfter(39));
    EXPECT_TRUE(isHintedAfter(7));
    EXPECT_EQ(gizmo.GetGizmoValue(), 1);
    EXPECT_TRUE(IsWhite(RotateY));
    EXPECT_FALSE(isHintedAfter(12));

    Select(Place({.size = 0.2f, .key = ModelNames::Bubbles}), GizmoMode::Rotate);
    EXPECT_FALSE(ring.IsActiveAndEnabled());
}

TEST(GizmoMeshTest, EachMeshHasItsVerticesAndIndices) {
    struct Case {
        Ref<Mesh> mesh;
        int vertices;
        std::size_t indices;
    };
    using namespace GizmoMeshes;
    for (auto& [mesh, vertices, indices] : {Case{BuildConeMesh({}, 1, 1), 14, 72},
                                            {BuildArrowMesh(), 40, 216},
                                            {BuildQuadMesh(), 4, 12},
                                            {BuildRingMesh(), 637, 3456},
                                            {BuildDiscColliderMesh(0.1f, 1), 34, 192},
                                            {BuildDiscMesh(1), 25, 72}}) {
        EXPECT_EQ(mesh->VertexCount(), vertices);
        EXPECT_EQ(mesh->Triangles().size(), indices);
        EXPECT_EQ(std::ranges::max(mesh->Triangles()), vertices - 1);
    }
}

}
}
