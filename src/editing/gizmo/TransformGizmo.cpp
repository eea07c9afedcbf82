/*
 * Builds the gizmo's handles, keeps them on the target at a steady size on screen, and turns
 * pointer events into drags. Each `Update` follows the target, rescales, casts the pointer ray and
 * picks the nearest handle. `PointerDown` makes the hovered handle the dragged one, `PointerDrag`
 * passes it the latest ray, and `PointerUp` tells the shell if the item has moved. In rotate mode,
 * an idle timer makes the rings light up in turn with a cone running around them; hovering over a
 * handle or pressing it starts the wait again.
 */
#include "editing/gizmo/TransformGizmo.h"
#include "editing/gizmo/AxisHandle.h"
#include "editing/gizmo/GizmoMeshes.h"
#include "editing/gizmo/PlaneHandle.h"
#include "editing/gizmo/RingHandle.h"
#include "editing/gizmo/RotationHint.h"
#include "engine/assets/Mesh.h"
#include "engine/scene/Time.h"
#include "rendering/ShaderNames.h"
#include "world/IGroundPart.h"
#include "world/WorldShell.h"
#include "world/cameras/CameraRig.h"
#include "world/items/PlacedItem.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float MinScale = 0.01f;
constexpr float BackdropRadius = 1.25f;
constexpr float HintRadius = 0.925f;
constexpr float SecondsBeforeHint = 10;
constexpr float SecondsOnEachRing = 3;

}

TransformGizmo::TransformGizmo(WorldManager& world) : world_(world) {}

TransformGizmo::~TransformGizmo() = default;

void TransformGizmo::Awake() {
    Show(GizmoMeshes::BuildDiscMesh(BackdropRadius), Shaders::GizmoBackdrop, RenderQueueBase);
    BuildRings();
    BuildMoveHandles();
    // The hint has to exist before the calls below: `SetScale` passes it a size and radius, and
    // `SetMode` may reset it.
    hint_ = New<GameObject>("Rotation hint", &GetTransform())->AddComponent<RotationHint>();
    hint_->End();
    SetScale(scale_);
    SetThickness(thickness_);
    SetMode(mode_);
}

template <class Handle, class... Arrows> Handle* TransformGizmo::AddHandle(Transform& root, GizmoHandleId id, Arrows&... arrows) {
    auto handle = New<GameObject>("Handle", &root)->AddComponent<Handle>(id, *this, arrows...);
    // Handles must be added in the order of their ids, because `GetHandle` uses the id as an index
    // and `UpdateHover` prefers the earlier of two at the same distance.
    handles_.push_back(handle);
    return handle.Get();
}

void TransformGizmo::BuildRings() {
    using enum GizmoHandleId;
    ringsRoot_ = New<GameObject>("Rings", &GetTransform());
    auto& root = ringsRoot_->GetTransform();
    rings_ = {AddHandle<RingHandle>(root, RotateX), AddHandle<RingHandle>(root, RotateY), AddHandle<RingHandle>(root, RotateZ)};
}

void TransformGizmo::BuildMoveHandles() {
    using enum GizmoHandleId;
    moveRoot_ = New<GameObject>("Arrows and squares", &GetTransform());
    auto& root = moveRoot_->GetTransform();
    axes_ = {AddHandle<AxisHandle>(root, MoveX), AddHandle<AxisHandle>(root, MoveY), AddHandle<AxisHandle>(root, MoveZ)};
    auto [x, y, z] = axes_;
    AddHandle<PlaneHandle>(root, MoveXY, *x, *y);
    AddHandle<PlaneHandle>(root, MoveXZ, *x, *z);
    // The arrows are z, then y, because this square is turned by -90 degrees about y, which lays
    // its own x along the z axis.
    AddHandle<PlaneHandle>(root, MoveYZ, *z, *y);
}

GizmoHandle& TransformGizmo::GetHandle(GizmoHandleId id) const {
    return *handles_.at(std::size_t(id) - std::size_t(GizmoHandleId::RotateX));
}

// Target and mode

Ref<PlacedItem> TransformGizmo::GetTarget() const {
    auto target = target_.Lock();
    // An item that can still be locked but is no longer alive counts as no target.
    return Alive(target) ? target : nullptr;
}

void TransformGizmo::SetTarget(const Ref<PlacedItem>& target) {
    // If the old target is gone, the held handle is let go. If it is still there, the handle stays
    // held, and its next `Drag` grabs the new target.
    if (!GetTarget()) PointerUp();
    target_ = target;
}

bool TransformGizmo::CanManipulate() const {
    auto target = GetTarget();
    auto record = target ? target->Record() : nullptr;
    return record && !record->IsLocked();
}

void TransformGizmo::SetMode(GizmoMode mode) {
    auto changes = std::exchange(mode_, mode) != mode;
    // The release of the button doesn't reach a hidden gizmo.
    if (changes) PointerUp();
    // Choosing rotate mode again also restarts the wait for the hint.
    if (changes || mode == GizmoMode::Rotate) ResetHint();

    // Comes after `PointerUp`, because `IsDragging` is false for an inactive gizmo and the move
    // would go unreported.
    if (mode == GizmoMode::Hidden) GetGameObject().SetActive(false);
    if (mode != GizmoMode::Move && mode != GizmoMode::Rotate) return;
    ringsRoot_->SetActive(mode == GizmoMode::Rotate);
    moveRoot_->SetActive(mode == GizmoMode::Move);
    GetGameObject().SetActive(true);
}

void TransformGizmo::SetRingsActive(bool x, bool y, bool z) {
    rings_[0]->GetGameObject().SetActive(x);
    rings_[1]->GetGameObject().SetActive(y);
    rings_[2]->GetGameObject().SetActive(z);
}

void TransformGizmo::Update() {
    FollowTarget();
    auto distance = Vector3::Distance(CameraTransform().Position(), GetTransform().Position());
    // The tangent of half the field of view, times the distance, is half the height of the view at
    // the gizmo. At 60 degrees and a distance of 10 that is about 5.77, so the scale grows with
    // the distance and the size on screen stays the same.
    SetScale(std::tan(world_.GetCameraRig().GetCamera().fieldOfView * 0.5f * Mathf::Deg2Rad) * distance * screenSizeFactor);
    UpdateHover();
    if (mode_ == GizmoMode::Rotate && !IsDragging()) UpdateHint(Time::DeltaTime());
}

void TransformGizmo::FollowTarget() {
    auto target = GetTarget();
    if (target) GetTransform().SetPosition(target->GetPosition());
    for (auto [root, worldAligned] : {std::pair(ringsRoot_.Get(), ringsWorldAligned), std::pair(moveRoot_.Get(), moveWorldAligned)}) {
        // Without a target, a root that isn't aligned to the world keeps its last rotation.
        if (worldAligned) root->GetTransform().SetRotation(Quaternion::identity);
        else if (target) root->GetTransform().SetRotation(target->GetRotation());
    }
}

// The pointer

void TransformGizmo::UpdateHover() {
    if (!CanManipulate()) return;
    // The ray is renewed during a drag as well, before the return below, since `PointerDrag`
    // passes it on.
    pointerRay_ = world_.GetCameraRig().GetCamera().ScreenPointToRay(world_.GetShell().GetPlacementPoint());
    if (dragged_) return;

    hovered_ = nullptr;
    auto nearest = std::numeric_limits<float>::max();
    for (auto& handle : handles_) {
        if (!handle->IsActiveAndEnabled()) continue;
        if (auto distance = handle->Raycast(pointerRay_); distance && *distance < nearest) {
            nearest = *distance;
            hovered_ = handle.Get();
        }
        handle->SetHighlighted(false);
    }
    if (!hovered_) return;
    ResetHint();
    // Has to wait until the loop has switched all the active handles off. A square lights its two
    // arrows too, and the loop could put them out again.
    hovered_->SetHighlighted(true);
}

bool TransformGizmo::PointerDown() {
    if (repickOnPress) UpdateHover();
    // While the target can't be manipulated, `hovered_` is what it was for an earlier one.
    if (!hovered_ || !CanManipulate()) return false;
    ResetHint();
    dragged_ = hovered_;
    dragged_->SetHighlighted(true);
    dragged_->BeginDrag(pointerRay_);
    // `PointerUp` compares the target with this matrix, so a click that moves nothing isn't
    // reported.
    placeBeforeDrag_ = GetTarget()->GetTransform().LocalToWorldMatrix();
    return true;
}

void TransformGizmo::PointerDrag() {
    if (IsDragging()) dragged_->Drag(pointerRay_);
}

void TransformGizmo::PointerUp() {
    // Must be read before `dragged_` is cleared, as `IsDragging` depends on it.
    const bool wasDragging = IsDragging();
    dragged_ = nullptr;
    if (!wasDragging) return;
    auto target = GetTarget();
    const bool hasMoved = !(target->GetTransform().LocalToWorldMatrix() == placeBeforeDrag_);
    if (auto record = target->Record(); record && hasMoved) world_.GetShell().OnItemMoved(*record);
}

bool TransformGizmo::IsDragging() const { return dragged_ && IsActiveAndEnabled() && GetTarget(); }

// Sizes

void TransformGizmo::SetThickness(float thickness) {
    thickness_ = thickness;
    for (auto ring : rings_) ring->SetThickness(thickness);
    for (auto axis : axes_) axis->SetThickness(thickness);
}

void TransformGizmo::SetSizeFactor(float factor) {
    sizeFactor_ = factor;
    for (auto ring : rings_) ring->SetSize(scale_ * factor);
    hint_->SetSize(scale_ * factor);
}

void TransformGizmo::SetScale(float scale) {
    scale_ = scale > MinScale ? scale : MinScale;
    GetTransform().SetLocalScale(Vector3::one * scale_);
    // Passes the new scale on to the rings and the hint, whose sizes are products of scale and
    // factor.
    SetSizeFactor(sizeFactor_);
    // The cone's path is measured in the world, so it needs the scale applied here; it runs at
    // 0.925 of the ring's radius.
    hint_->radius = scale_ * HintRadius;
}

const Transform& TransformGizmo::CameraTransform() const { return world_.GetCameraRig().GetTransform(); }

// The hint

void TransformGizmo::ResetHint() {
    idleTime_ = SecondsBeforeHint;
    // A ring that is being dragged stays lit.
    for (auto ring : rings_)
        if (ring != dragged_) ring->SetHinted(false);
    hintTime_ = 0;
    hintAlpha_ = 0;
    hint_->End();
    nextHintedRing_ = 0;
}

void TransformGizmo::ShowHint(RingHandle& ring) {
    if (hintTime_ > 0) return;
    ring.SetHinted(true);
    hintTime_ = SecondsOnEachRing;
    hintAlpha_ = 0;
    hint_->Begin(ring.GetTransform());
}

void TransformGizmo::UpdateHint(float seconds) {
    idleTime_ -= seconds;
    // Once the wait is over, `idleTime_` stays at or below zero until `ResetHint`, so the rings
    // follow one another without a new wait.
    if (idleTime_ > 0) return;
    if (hintTime_ <= 0) return HintNextRing();

    hintTime_ = std::max(hintTime_ - seconds, 0.0f);
    if (hintTime_ <= 0) return hint_->End();
    // Fades in by 1 per second, then out over the last second. With 2.5 seconds left the alpha is
    // about 0.5, and with 0.4 left it is 0.4.
    hintAlpha_ = hintTime_ > 1 ? std::min(hintAlpha_ + seconds, 1.0f) : hintTime_;
    hint_->Animate(seconds, hintAlpha_);
}

/// A ring that is not shown takes one frame.
void TransformGizmo::HintNextRing() {
    if (nextHintedRing_ > 0) rings_[nextHintedRing_ - 1]->SetHinted(false);
    // After the third ring the round is over, and the next one begins after another 10 idle
    // seconds.
    if (nextHintedRing_ == rings_.size()) return ResetHint();
    auto& ring = *rings_[nextHintedRing_++];
    if (ring.IsActiveAndEnabled()) ShowHint(ring);
}

}
