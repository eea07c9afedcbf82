// What the player's pointer and keys do to the cameras and the scene.
#include "dives/DiveCamera.h"
#include "editing/CreatureFollowPoint.h"
#include "editing/EditingTools.h"
#include "editing/WorldPicking.h"
#include "engine/scene/Time.h"
#include "engine/view/Screen.h"
#include "scenes/controls/ShownHost.h"
#include "scenes/controls/WorldControls.h"
#include "tank/lighting/ITankSceneModel.h"
#include "world/ISceneCreature.h"
#include "world/WorldShell.h"
#include "world/cameras/CameraRig.h"
#include "world/cameras/WalkCamera.h"
#include "world/food/FoodPool.h"
#include "world/hosts/HostContents.h"
#include "world/manager/WorldOptions.h"
#include "world/surface/WaterSurface.h"

namespace game {

using namespace engine;
using CommandStatus::Done, CommandStatus::Invalid, CommandStatus::Refused, CommandStatus::Unavailable;

namespace {

/// The degrees by which the rig turns for a drag across the whole screen.
constexpr float YawPerScreen = 500, PitchPerScreen = -250;
/// The diver's look for a drag by one pixel, as if that took so many seconds. How long the frame really takes doesn't matter: it would turn the
/// diver round and round in a slow one.
constexpr float DiverLookPerPixel = 5, DiverLookSeconds = 1 / 240.0f;

bool IsFinite(const Vector2& vector) { return std::isfinite(vector.x) && std::isfinite(vector.y); }

/// Requires a known direction.
Vector3 VectorOf(StepDirection direction) {
    const Vector3 vectors[] = {Vector3::forward, Vector3::back, Vector3::up, Vector3::down, Vector3::left, Vector3::right};
    return vectors[std::size_t(direction)];
}

constexpr WallSide SideOf(CameraView view) {
    switch (view) {
        case CameraView::Front: return WallSide::Front;
        case CameraView::Left: return WallSide::Left;
        case CameraView::Back: return WallSide::Back;
        default: return WallSide::Right;
    }
}

CommandStatus CheckHost() { return ShownHost() ? Done : Unavailable; }

CommandStatus CheckDrag(const CameraCommand& command) {
    auto drag = std::get_if<PointerDrag>(&command);
    if (!drag) return Unavailable;
    return drag->phase <= DragPhase::End && IsFinite(drag->position) && IsFinite(drag->delta) ? CheckHost() : Invalid;
}

CommandStatus CheckStep(const StepCommand& step, bool isCameraEnabled) {
    if (step.direction > StepDirection::Right || !std::isfinite(step.amount)) return Invalid;
    return isCameraEnabled ? Done : Unavailable;
}

/// Returns null while the surface is hidden, or the host has none.
WaterSurface* TouchableWater(const SceneHost& host) {
    return Manager().Options().Values().sceneVisible && Alive(host.GetSurface()) ? host.GetSurface().Get() : nullptr;
}

/// Releases the creature that the camera follows.
void StopFollowing() {
    EditingTools::Of(Manager()).FollowPoint().isActive = false;
    Manager().GetCameraRig().SetTarget({});
}

/// Returns a hungry fish if there is one, else any creature. Empty without any.
Ref<ISceneCreature> FishToFeed(const SceneHost& host) {
    auto& creatures = host.Contents().Creatures();
    auto hungry = std::ranges::find_if(creatures, [](auto& creature) { return Alive(creature) && creature->WantsFood(); });
    return hungry != creatures.end() ? *hungry : host.Contents().RandomCreature();
}

bool IsGizmoShown() { return EditingTools::Of(Manager()).Gizmo().GetGizmoMode() != GizmoMode::Hidden; }

}

CommandStatus WorldControls::CheckCameraView(CameraView) const {
    return Manager().GetCameraRig().GetMode() == CameraMode::External ? Unavailable : CheckHost();
}

CommandStatus WorldControls::ApplyCameraView(CameraView view) {
    Manager().GetCameraRig().FrameSide(SideOf(view), /*immediate*/ false);
    return CheckHost();
}

CommandStatus WorldControls::CheckCameraPan(const CameraCommand& command) const { return CheckDrag(command); }

CommandStatus WorldControls::ApplyCameraPan(const CameraCommand& command) {
    if (auto status = CheckDrag(command); status != Done) return status;
    auto& drag = std::get<PointerDrag>(command);
    if (IsGizmoShown()) {
        if (drag.phase == DragPhase::Move) EditingTools::Of(Manager()).Gizmo().UpdateGizmoDrag();
        if (EditingTools::Of(Manager()).Gizmo().IsGizmoDragging()) return Done;
    }
    StopFollowing();

    auto water = TouchableWater(*ShownHost());
    if (!water || drag.phase == DragPhase::End) pointerOnWater_ = false;
    if (water && drag.phase == DragPhase::End) return Done;
    if (water && drag.phase == DragPhase::Begin && water->IsPointerOverWater(drag.position)) pointerOnWater_ = true;

    if (pointerOnWater_) water->TouchWater(drag.position);
    else Manager().GetCameraRig().Pan(Vector3(drag.delta));
    return Done;
}

CommandStatus WorldControls::CheckCameraTurn(const CameraCommand& command) const {
    auto step = std::get_if<StepCommand>(&command);
    if (!step) return CheckDrag(command);
    using enum StepDirection;
    const bool isPassed = step->direction == Forward || step->direction == Back || step->direction == Down || step->direction == Left;
    return isPassed ? CheckHost() : Unavailable;
}

CommandStatus WorldControls::ApplyCameraTurn(const CameraCommand& command) {
    if (auto status = CheckDrag(command); status != Done) return status;
    const auto delta = std::get<PointerDrag>(command).delta;
    auto& world = Manager();
    if (world.IsDiving()) {
        DiveCamera::Of(world).Look(delta * DiverLookPerPixel, DiverLookSeconds);
    } else if (world.GetWalkCamera().IsCameraEnabled()) {
        world.GetWalkCamera().Look(delta);
    } else {
        world.GetCameraRig().AddYaw(delta.x * YawPerScreen / float(Screen::Width()), /*immediate*/ false);
        world.GetCameraRig().AddPitch(delta.y * PitchPerScreen / float(Screen::Height()), /*immediate*/ false);
    }
    return Done;
}

CommandStatus WorldControls::CheckCameraZoom(const CameraCommand& command) const {
    auto scroll = std::get_if<ScrollInput>(&command);
    if (!scroll || !ShownHost()) return Refused;
    return std::isfinite(scroll->amount) ? Done : Invalid;
}

CommandStatus WorldControls::ApplyCameraZoom(const CameraCommand& command) {
    if (auto status = CheckCameraZoom(command); status != Done) return status;
    auto& world = Manager();
    if (world.IsDiving()) return Refused;
    auto& scroll = std::get<ScrollInput>(command);
    const auto amount = scroll.isNegative ? scroll.amount : -scroll.amount;
    if (world.GetWalkCamera().IsCameraEnabled()) {
        world.GetWalkCamera().Zoom(amount);
    } else {
        StopFollowing();
        world.GetCameraRig().Zoom(amount, /*immediate*/ false);
    }
    return Done;
}

CommandStatus WorldControls::CheckWalkStep(const StepCommand& step) const {
    return CheckStep(step, Manager().GetWalkCamera().IsCameraEnabled());
}

CommandStatus WorldControls::StepWalkCamera(const StepCommand& step) {
    const auto status = CheckWalkStep(step);
    if (status == Done) Manager().GetWalkCamera().Move(VectorOf(step.direction), step.amount);
    return status;
}

CommandStatus WorldControls::CheckDiveStep(const StepCommand& step) const { return CheckStep(step, Manager().IsDiving()); }

CommandStatus WorldControls::StepDiveCamera(const StepCommand& step) {
    const auto status = CheckDiveStep(step);
    if (status == Done) DiveCamera::Of(Manager()).Move(VectorOf(step.direction), Time::DeltaTime());
    return status;
}

bool WorldControls::ApplyGizmoAction() { return IsGizmoShown() && EditingTools::Of(Manager()).Gizmo().BeginGizmoDrag(); }

void WorldControls::CancelGizmoAction() {
    if (IsGizmoShown()) EditingTools::Of(Manager()).Gizmo().EndGizmoDrag();
}

ClickResult WorldControls::ClickAtScreenPoint(const Vector2& point, bool isHandled) {
    auto& world = Manager();
    auto host = ShownHost();
    if (isHandled || !host || world.Options().Values().paused || world.GetCameraRig().GetMode() == CameraMode::External)
        return ClickResult::Ignored;
    auto creature = WorldPicking(world).PickObjectAtScreenPoint(point);
    if (creature && world.GetCameraRig().GetMode() == CameraMode::FrontView) {   // which sees the surface from below, behind the fish
        auto& follower = EditingTools::Of(world).FollowPoint();
        follower.isActive = true;
        follower.SetTarget(&creature->MidTransform());
        world.GetCameraRig().SetTarget(&follower.GetTransform());
        return ClickResult::CreatureFollowed;
    }
    if (auto water = TouchableWater(*host); water && water->TouchWater(point)) return ClickResult::WaterTouched;
    StopFollowing();
    return creature ? ClickResult::Ignored : ClickResult::NothingHit;
}

CommandStatus WorldControls::Feed() {
    constexpr int food = 0;
    auto& world = Manager();
    if (ShownHost()) {
        const WorldPicking picking(world);
        const auto point = world.GetShell().GetPlacementPoint();
        auto creature = picking.PickObjectAtScreenPoint(point);
        const auto interaction = picking.TryInteractAtScreenPoint(point, food);
        if (!interaction.handled) creature = interaction.succeeded ? nullptr : FishToFeed(*ShownHost());
        if (creature) world.Food().DropFoodBefore(creature, food);
    }
    return CheckHost();
}

CommandStatus WorldControls::KnockOnGlass() {
    Manager().SignalCreatures();
    return CheckHost();
}

}
