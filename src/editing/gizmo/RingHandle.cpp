/*
 * Turns the target about the ring's axis by the angle between the point that was grabbed and the
 * point where the current ray meets the drag plane. `Grab` stores the rotation, axis and point at
 * the start, and `Follow` works out each new rotation from these, so rounding errors don't add up
 * over a drag. A ring seen edge-on has no usable angle in its own plane, so there the pointer's
 * straight movement is turned into degrees.
 */
#include "editing/gizmo/RingHandle.h"
#include "editing/gizmo/GizmoMeshes.h"
#include "editing/gizmo/TransformGizmo.h"
#include "engine/assets/Material.h"
#include "engine/physics/MeshCollider.h"
#include "rendering/ShaderNames.h"
#include "world/items/PlacedItem.h"

namespace game {

using namespace engine;

static constexpr float EdgeOnDegreesPerUnit = 4;

RingHandle::RingHandle(GizmoHandleId id, TransformGizmo& gizmo) : GizmoHandle(id, gizmo) {}

RingHandle::~RingHandle() = default;

void RingHandle::Awake() {
    Setup(GizmoMeshes::BuildRingMesh());
    SetHighlighted(false);
    // With a factor of 1 the margin is 0.05: the thin disc then has radius 1.05 and half height
    // 0.0125, the thick one radius 1 and half height 0.05.
    auto margin = gizmo_.pickWidthFactor * 0.05f;
    AddDisc(margin * 0.25f, 1 + margin);
    AddDisc(margin, 1);
}

void RingHandle::AddDisc(float halfHeight, float radius) {
    Disc disc{.collider = GetGameObject().AddComponent<MeshCollider>(), .mesh = GizmoMeshes::BuildDiscColliderMesh(halfHeight, radius)};
    disc.collider->SetConvex(true);
    disc.collider->SetTrigger(true);
    disc.collider->SetSharedMesh(disc.mesh);
    discs_.push_back(disc);
}

void RingHandle::OnDestroy() {
    // This override replaces the base's `OnDestroy`, so it has to release the drawn mesh and the
    // material itself.
    ReleaseResources();
    for (auto& disc : std::exchange(discs_, {})) Destroy(disc.mesh);
}

void RingHandle::SetThickness(float thickness) {
    thickness_ = thickness;
    SetHighlighted(false);
}

void RingHandle::SetSize(float size) {
    size_ = size;
    GetMaterial().SetFloat(ShaderProperties::HandleDepthLimit, size);
}

void RingHandle::SetHinted(bool hinted) {
    hinted_ = hinted;
    SetHighlighted(hinted);
}

std::optional<float> RingHandle::Raycast(const Ray& ray) const {
    for (auto& disc : discs_) {
        auto distance = DistanceTo(*disc.collider, ray);
        // The dot product is how much deeper than the centre the hit lies along the ray. A hit at
        // or beyond `size_` is passed over, and the next disc is tried.
        if (distance && Vector3::Dot(ray.direction, ray.GetPoint(*distance) - GetTransform().Position()) < size_) return distance;
    }
    return {};
}

Plane RingHandle::DragPlane(const Ray& ray) const { return {IsEdgeOn(ray) ? -ray.direction : axis_, GetTransform().Position()}; }

void RingHandle::Grab(const Ray& ray, const PlacedItem& target) {
    startRotation_ = target.GetRotation();
    // Must be set before `DragPlane`, which reads it.
    axis_ = GetTransform().Forward();
    auto plane = DragPlane(ray);
    if (auto distance = plane.Raycast(ray)) {
        grabPoint_ = ray.GetPoint(*distance);
        return;
    }
    if (IsEdgeOn(ray)) return;

    for (auto& disc : discs_) {
        if (auto distance = DistanceTo(*disc.collider, ray)) {
            // The ray missed the plane but met a disc, which has some thickness, so the hit is
            // moved onto the plane.
            grabPoint_ = plane.ClosestPointOnPlane(ray.GetPoint(*distance));
            return;
        }
    }
    grabPoint_ = ray.origin;
}

float RingHandle::AngleTo(const Vector3& point, const Ray& ray) const {
    // The cross product points across the ring as it is seen. Moving 5 units against it turns the
    // target by 20 degrees.
    if (IsEdgeOn(ray)) return EdgeOnDegreesPerUnit * Vector3::Dot(grabPoint_ - point, Vector3::Cross(axis_, ray.direction));
    auto centre = GetTransform().Position();
    auto from = (grabPoint_ - centre).Normalized();
    auto to = (point - centre).Normalized();
    // The first argument is the sine and the second the cosine, so the angle is signed and lies
    // between -180 and 180. About z, going from (0, 1, 0) to (-1, 0, 0) gives 90.
    return std::atan2(Vector3::Dot(Vector3::Cross(axis_, from), to), Vector3::Dot(from, to)) * Mathf::Rad2Deg;
}

void RingHandle::Follow(const Ray& ray, PlacedItem& target) {
    auto distance = DragPlane(ray).Raycast(ray);
    if (!distance) return;
    // The turn is multiplied on the right of the start rotation, so its axis has to be given in
    // the target's own space.
    auto localAxis = Quaternion::Inverse(startRotation_) * axis_;
    target.SetRotation(startRotation_ * Quaternion::AngleAxis(AngleTo(ray.GetPoint(*distance), ray), localAxis));
}

}
