#include "editing/gizmo/WorldGizmo.h"
#include "editing/gizmo/TransformGizmo.h"
#include "world/hosts/HostSelection.h"
#include "world/hosts/SceneHost.h"
#include "world/items/BubbleEmitter.h"
#include "world/items/RiggedModelObject.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

WorldGizmo::WorldGizmo(WorldManager& world) : world_(world) {}

WorldGizmo::~WorldGizmo() = default;

void WorldGizmo::CreateGizmo() { gizmo_ = New<GameObject>("Gizmo", &world_.GetTransform())->AddComponent<TransformGizmo>(world_); }

void WorldGizmo::SetGizmoTarget(GizmoMode mode) { SetGizmoTarget(mode, {}); }

void WorldGizmo::SetGizmoTarget(GizmoMode mode, Ref<PlacedItem> target) {
    if (!Alive(gizmo_)) return;
    auto& host = world_.CurrentHost();
    if (!target && Alive(host)) target = host->Selection().GetSelected();
    // A brush selects what it points to, too, but moves nothing.
    if (!Alive(host) || host->GetMode() != HostMode::EditDecorations) target = {};
    gizmo_->SetMode(target ? mode : GizmoMode::Hidden);
    gizmo_->SetTarget(target);
    if (!target) return;

    if (mode == GizmoMode::Move) gizmo_->moveWorldAligned = true;
    if (mode != GizmoMode::Rotate) return;
    gizmo_->ringsWorldAligned = true;
    auto turns = !As<BubbleEmitter>(target);
    auto tilts = turns && !As<RiggedModelObject>(target);
    gizmo_->SetRingsActive(tilts, turns, tilts);
}

GizmoMode WorldGizmo::GetGizmoMode() const { return Alive(gizmo_) ? gizmo_->GetMode() : GizmoMode::Hidden; }

float WorldGizmo::GetGizmoValue() const { return Alive(gizmo_) ? gizmo_->HintAlpha() : 0; }

void WorldGizmo::SetGizmoValue(float value) {
    if (Alive(gizmo_)) gizmo_->SetHintAlpha(value);
}

Vector3 WorldGizmo::GetGizmoScale() const { return Alive(gizmo_) ? gizmo_->GetTransform().LocalScale() : Vector3::zero; }

bool WorldGizmo::IsGizmoDragging() const { return Alive(gizmo_) && gizmo_->IsDragging(); }

bool WorldGizmo::BeginGizmoDrag() { return Alive(gizmo_) && gizmo_->PointerDown(); }

void WorldGizmo::UpdateGizmoDrag() {
    if (Alive(gizmo_)) gizmo_->PointerDrag();
}

void WorldGizmo::EndGizmoDrag() {
    if (Alive(gizmo_)) gizmo_->PointerUp();
}

}
