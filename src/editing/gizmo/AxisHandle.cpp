#include "editing/gizmo/AxisHandle.h"
#include "core/values/VectorMath.h"
#include "editing/gizmo/GizmoMeshes.h"
#include "editing/gizmo/TransformGizmo.h"
#include "engine/assets/Mesh.h"
#include "engine/physics/PrimitiveColliders.h"
#include "world/items/PlacedItem.h"

namespace game {

using namespace engine;

static constexpr float PickLength = 1.3f;

AxisHandle::AxisHandle(GizmoHandleId id, TransformGizmo& gizmo) : GizmoHandle(id, gizmo) {}

AxisHandle::~AxisHandle() = default;

void AxisHandle::Awake() {
    Setup(GizmoMeshes::BuildArrowMesh());
    capsule_ = GetGameObject().AddComponent<CapsuleCollider>();
    capsule_->SetTrigger(true);
    capsule_->SetDirection(CapsuleDirection::Z);
    capsule_->SetHeight(PickLength);
    capsule_->SetCenter(Vector3::forward * (PickLength / 2));
    SetThickness(thickness_);
}

void AxisHandle::SetThickness(float thickness) {
    thickness_ = thickness;
    SetHighlighted(false);
    capsule_->SetRadius(thickness * gizmo_.pickWidthFactor);
}

std::optional<float> AxisHandle::Raycast(const Ray& ray) const { return DistanceTo(*capsule_, ray); }

void AxisHandle::Update() {
    auto pointsAway = GetId() != GizmoHandleId::MoveY && Vector3::Dot(gizmo_.CameraTransform().Forward(), GetTransform().Forward()) > 0;
    if (flipped_ != pointsAway) GetTransform().SetLocalScale(pointsAway ? -Vector3::one : Vector3::one);
    flipped_ = pointsAway;
    GizmoHandle::Update();
}

Vector3 AxisHandle::PointOnAxis(const Ray& ray) const { return axisLine_.GetPoint(ClosestParameterOnLine(axisLine_, ray)); }

void AxisHandle::Grab(const Ray& ray, const PlacedItem& target) {
    axisLine_ = Ray(target.GetPosition(), GetTransform().Forward());
    grabOffset_ = axisLine_.origin - PointOnAxis(ray);
}

void AxisHandle::Follow(const Ray& ray, PlacedItem& target) { target.MoveConstrained(PointOnAxis(ray) + grabOffset_); }

}
