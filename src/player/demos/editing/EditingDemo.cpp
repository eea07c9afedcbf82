/*
 * Plays an editing session by feeding pointer positions instead of calling the results directly: a
 * stone is selected, dragged and turned, a hill is raised, moss is painted, and the camera walks
 * through the water. `PointAt` is the common base, as it projects a world point to the screen and
 * runs a frame. The steps build on each other: the moss goes onto the hill and onto the stone
 * where the gizmo left it. A step that misses its target throws through `Require`.
 */
#include "editing/EditingTools.h"
#include "editing/HostPainter.h"
#include "editing/WorldPicking.h"
#include "editing/gizmo/GizmoHandle.h"
#include "editing/gizmo/TransformGizmo.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/input/InputSystem.h"
#include "plants/stock/PlantNames.h"
#include "player/demos/Demos.h"
#include "player/demos/aquarium/DemoTank.h"
#include "player/demos/decorations/BuildItem.h"
#include "world/IGroundPart.h"
#include "world/cameras/CameraRig.h"
#include "world/cameras/WalkCamera.h"
#include "world/dressing/ScatterMeshService.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostSelection.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

constexpr CameraOrbitState FromAboveLeft = {.distance = 122, .yaw = 202, .pitch = 20, .pivot = {0, -2, 0}};
// Given as x and z. The hill, the moss around it and the pointer in the last gizmo picture all use
// it.
constexpr Vector2 HillCentre{19, -3};

/// The gizmo moves only an item that has a record.
class UnlockedRecord : public IGroundPart {
public:
    void Bind(const Ref<ScenePart>& /*part*/) override {}
    // The demo also reads the stone's size from here, so record and model agree.
    float GetSize() const override { return 16; }
    std::string AppearanceKey() const override { return {}; }
    float AppearanceAmount() const override { return 0; }
    bool IsLocked() const override { return false; }
    void OnPlaced() override {}
    void Release() override {}
    void Invalidate() override {}
};

void Require(bool holds, const char* otherwise) {
    if (!holds) throw InvalidOperationError(otherwise);
}

Camera& MainCamera() { return WorldManager::Instance()->GetCameraRig().GetCamera(); }

/// Moves the pointer to where a point of the world is seen, runs a frame, and returns the pointer.
Vector2 PointAt(const Vector3& point) {
    // Projects with the camera's current pose, so the camera has to be in place before. The
    // pointer is fed before the frame, so that frame already works with it.
    auto pointer = Vector2(MainCamera().WorldToScreenPoint(point));
    InputSystem::Current().FeedPointer(pointer);
    World::Current().RunFrame(DemoFrameSeconds);
    return pointer;
}

// Samples the height anew at each call, so after a brush stroke it returns the changed ground. The
// place's second value is z.
Vector3 OnGround(const SceneHost& host, const Vector2& place) {
    return {place.x, host.GetGround()->SampleWorldHeight(place.x, place.y, host.GetVolumeBounds()), place.y};
}

void AddPlants(SceneHost& host) {
    struct Facts {
        const char* key;
        float size;
        Vector2 place;
    };
    for (auto [key, size, place] :
         {Facts{PlantNames::TapeGrass, 16, {-27, 11}}, {PlantNames::SwordPlant, 17, {-13, 10}}, {PlantNames::RedLudwigia, 20, {26, 11}}})
        BuildItem({.size = size, .key = key, .position = OnGround(host, place), .owner = &host})->FollowGround();
    World::Current().RunFrames(30, DemoFrameSeconds);
}

// Sets the mode before the pointer moves, so the frame in `PointAt` already runs in it. The item
// is found by picking under the pointer, and so something in front of the point would be hit
// first.
void SelectAt(SceneHost& host, const Vector3& point) {
    host.SetMode(HostMode::EditDecorations);
    auto pointer = PointAt(point);
    host.Selection().SetSelected(As<PlacedItem>(WorldPicking(host.GetWorld()).PickPlacedObjectSimple(pointer)));
    Require(bool(host.Selection().GetSelected()), "The pointer has found no item.");
    World::Current().RunFrames(2, DemoFrameSeconds);
}

// Moves in eight steps with a frame each, so the gizmo sees a gradual drag. A way of 14 advances
// by 1.75 per step, and the last step lands exactly on `to`. The pointer has to be over a handle
// at `from`.
void Drag(WorldGizmo& gizmo, const Vector3& from, const Vector3& to) {
    constexpr int Steps = 8;
    PointAt(from);
    Require(gizmo.BeginGizmoDrag(), "The pointer has found no handle.");
    for (int step = 1; step <= Steps; ++step) {
        PointAt(Vector3::Lerp(from, to, float(step) / Steps));
        gizmo.UpdateGizmoDrag();
    }
    gizmo.EndGizmoDrag();
    World::Current().RunFrame(DemoFrameSeconds);
}

void PrintPose(const char* step, const PlacedItem& item) {
    auto [x, y, z] = item.GetPosition();
    std::printf("%-22sx %5.1f   y %5.1f   z %5.1f   turned by %.0f°\n", step, x, y, z, item.GetEulerAngles().y);
}

void MoveAndTurn(SceneHost& host, const PlacedItem& stone) {
    auto& gizmo = EditingTools::Of(host.GetWorld()).Gizmo();
    auto& tool = *gizmo.GetTransformGizmo();
    SelectAt(host, stone.GetPosition());
    PrintPose("A stone is selected:", stone);

    // The handle's local forward point is the arrow's head. It is read after the selection, when
    // the gizmo has had frames to follow the stone.
    auto arrowHead = tool.GetHandle(GizmoHandleId::MoveX).GetTransform().TransformPoint(Vector3::forward);
    Drag(gizmo, arrowHead, arrowHead + Vector3::left * 14);
    PrintPose("dragged by an arrow:", stone);

    gizmo.SetGizmoTarget(GizmoMode::Rotate);
    // Straight in front, the upright ring would be in the way.
    auto front = Quaternion::Euler(0, -35, 0) * Vector3::back * tool.GetScale();
    // The gizmo's scale serves as the ring's radius. The drag sweeps 40 degrees about the upright
    // axis, from 35 on one side of the front to 5 on the other. The stone's position is read again
    // because the arrow has moved it.
    Drag(gizmo, stone.GetPosition() + front, stone.GetPosition() + Quaternion::Euler(0, 40, 0) * front);
    PrintPose("turned by a ring:", stone);
}

void RaiseHill(SceneHost& host) {
    host.SetMode(HostMode::EditGround);
    auto before = OnGround(host, HillCentre).y;
    for (int stroke = 0; stroke < 6; ++stroke) {
        // The brush shrinks from 10 to 5 over the six strokes, which makes the hill narrower
        // towards its top.
        host.GetGround()->SetBrushSize(10 - float(stroke));
        // Each stroke aims at the ground as the last one left it. Aiming at the old height would
        // let the ray meet the raised slope off centre.
        host.GetGround()->RaiseAt(MainCamera().ScreenPointToRay(PointAt(OnGround(host, HillCentre))), 1);
    }
    host.GetGround()->SmoothAt(MainCamera().ScreenPointToRay(PointAt(OnGround(host, HillCentre))));
    // The difference is taken after smoothing, so it is the net height.
    std::printf("Six strokes raise a hill of %.1f cm.\n", OnGround(host, HillCentre).y - before);
}

void PaintMoss(SceneHost& host, const PlacedItem& stone) {
    host.SetMode(HostMode::EditDressing);
    host.GetBrush() = {.settings = ShapeRegistry::TryGet("Moss"), .radius = 4, .strength = 0.6f, .falloff = 1};
    // The painter reads the pointer, so it has to be moved there first.
    auto paintAt = [&](const Vector3& point) {
        PointAt(point);
        HostPainter(host).ApplyBrushAtPointer();
    };
    paintAt(stone.GetPosition() + Vector3(-2, 3, 0));
    // Offsets from the hill's centre: (-4, -1) paints at (15, -4).
    for (auto offset : {Vector2(0, 0), {-4, -1}, {4, -1}, {0, -5}}) paintAt(OnGround(host, HillCentre + offset));
    // Dressing is expected on exactly two parts, the stone and the ground. This holds because the
    // ground starts with an empty scatter and nothing else has been painted.
    Require(host.Contents().Dressing().size() == 2, "The moss isn't on both stone and ground.");
    std::printf("Five strokes paint moss on the stone and the hill: %d vertices.\n", host.Contents().DressingVertexCount());
}

/// Steers as a player would: turns towards a place and moves ahead, and then turns towards the sight.
void WalkTo(SceneHost& host, const Vector3& place, const Vector3& sight) {
    auto& walker = host.GetWorld().GetWalkCamera();
    auto& eye = walker.GetTransform();
    auto turnTo = [&](const Vector3& point) {
        auto wanted = Quaternion::LookRotation(point - eye.Position()).EulerAngles();
        // `DeltaAngle` takes the short way round: from 350 to 10 degrees it gives 20, not -340.
        // The pitch is subtracted the other way round, because a positive angle about x looks
        // down.
        walker.Look({Mathf::DeltaAngle(eye.EulerAngles().y, wanted.y), Mathf::DeltaAngle(wanted.x, eye.EulerAngles().x)});
    };
    host.SetMode(HostMode::Normal);
    walker.SetActive(true);
    // Ends within 1 of the place, or after 1000 steps if the way is blocked. Turning anew before
    // each move corrects the course.
    for (int step = 0; step < 1000 && Vector3::Distance(eye.Position(), place) > 1; ++step) {
        turnTo(place);
        walker.Move(Vector3::forward, DemoFrameSeconds);
    }
    // The remaining angle is worked out again each time, so repeated turns close whatever a single
    // one leaves.
    for (int step = 0; step < 30; ++step) turnTo(sight);
    World::Current().RunFrames(2, DemoFrameSeconds);
}

}

void PlayEditingDemo(ServiceContainer& /*services*/) {
    World::Current().drawMode = DrawMode::OnRequest;
    GraphicsSystem::Current().ResizeScreen(1280, 720);
    auto tank = New<DemoTank>(DemoTankLook{.banks = "Soil", .wall = "Riverbank"});
    // The world is made here rather than by `ShowInNewWorld`, so that the editing tools are added
    // before it shows the tank.
    auto world = CreateDemoWorld();
    EditingTools::AddTo(*world);
    world->ShowSource(tank);
    auto& host = tank->RunUntilShown();
    host.GetWorld().GetCameraRig().SetOrbitState(FromAboveLeft);
    // Gives the ground an empty scatter before any painting starts.
    host.GetGround()->InitScatter({});
    AddPlants(host);
    auto record = New<UnlockedRecord>();
    auto place = OnGround(host, {0, -5}) + Vector3::up * 5;
    auto stone = BuildItem({.size = record->GetSize(), .key = "RidgedRock", .position = place, .owner = &host, .record = record});

    MoveAndTurn(host, *stone);
    RaiseHill(host);
    PaintMoss(host, *stone);
    PointAt(OnGround(host, {5, -8}));
    WriteDemoPicture("editing-brush.png");
    // Returns from dressing to decoration mode and selects the stone again, so that the picture
    // shows the gizmo instead of the brush. The pointer then moves off the stone.
    SelectAt(host, stone->GetPosition());
    PointAt(OnGround(host, HillCentre));
    WriteDemoPicture("editing.png");
    std::puts("The gizmo is in build/demos/editing.png; moss and brush are in editing-brush.png.");

    WalkTo(host, OnGround(host, {16, -15}) + Vector3::up * 12, stone->GetPosition() + Vector3::up * 5);
    WriteDemoPicture("editing-walk.png");
    std::puts("The view from inside the water is in editing-walk.png.");
}

}
