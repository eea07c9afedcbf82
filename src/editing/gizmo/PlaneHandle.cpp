/*
 * Moves the target within a plane by intersecting pointer rays with it. `Grab` fixes the plane and
 * the offset between the grabbed point and the target, and `Follow` applies that offset to each
 * new intersection. Picking uses a box collider, and `Update` mirrors the square to the side on
 * which its two arrows point.
 */
#include "editing/gizmo/PlaneHandle.h"
#include "editing/gizmo/AxisHandle.h"
#include "editing/gizmo/GizmoMeshes.h"
#include "engine/assets/Mesh.h"
#include "engine/physics/PrimitiveColliders.h"
#include "world/items/PlacedItem.h"

namespace game {

using namespace engine;

/// Below this a ray runs along the plane, and would meet it only by a rounding error.
static constexpr float ParallelCosine = 0.001f;

PlaneHandle::PlaneHandle(GizmoHandleId id, TransformGizmo& gizmo, AxisHandle& alongX, AxisHandle& alongY)
    : GizmoHandle(id, gizmo), alongX_(alongX), alongY_(alongY) {}

PlaneHandle::~PlaneHandle() = default;

void PlaneHandle::Awake() {
    Setup(GizmoMeshes::BuildQuadMesh());
    SetHighlighted(false);
    auto box = GetGameObject().AddComponent<BoxCollider>();
    box->SetTrigger(true);
    // The box reaches from 0.05 to 0.75 along x and y, so it leaves the corner at the origin free
    // and extends past the square's 0.6.
    box->SetCenter({0.4f, 0.4f, 0});
    box->SetSize({0.70000005f, 0.70000005f, 0.06f});
    box_ = box;
}

void PlaneHandle::SetHighlighted(bool on) {
    ShowLit(on, 0);
    if (!on) return;
    alongX_.SetHighlighted(true);
    alongY_.SetHighlighted(true);
}

std::optional<float> PlaneHandle::Raycast(const Ray& ray) const { return IsEdgeOn(ray) ? std::nullopt : DistanceTo(*box_, ray); }

void PlaneHandle::Update() {
    Vector3 scale(alongX_.IsFlipped() ? -1 : 1, alongY_.IsFlipped() ? -1 : 1, 1);
    if (scale != GetTransform().LocalScale()) GetTransform().SetLocalScale(scale);
    GizmoHandle::Update();
}

void PlaneHandle::Grab(const Ray& ray, const PlacedItem& target) {
    auto start = target.GetPosition();
    dragPlane_ = Plane(GetTransform().Forward(), start);
    auto distance = dragPlane_.Raycast(ray);
    // With the target at x = 2 and the ray meeting the plane at x = 2.5, the offset is -0.5, so
    // the target doesn't jump to the pointer. If the ray misses the plane, the offset is zero.
    grabOffset_ = distance ? start - ray.GetPoint(*distance) : Vector3::zero;
}

void PlaneHandle::Follow(const Ray& ray, PlacedItem& target) {
    if (std::abs(Vector3::Dot(dragPlane_.normal, ray.direction)) < ParallelCosine) return;
    if (auto distance = dragPlane_.Raycast(ray)) target.MoveConstrained(ray.GetPoint(*distance) + grabOffset_);
}

}
