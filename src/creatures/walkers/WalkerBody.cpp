#include "creatures/walkers/WalkerBody.h"
#include "engine/physics/Physics.h"

namespace game {

using namespace engine;

Vector3 WalkerBody::ClosestOnHull(const Vector3& point) const {
    // The collider is this much larger than its mesh at every scale, so a point on its surface would lie outside once the body has grown.
    constexpr float HullMargin = 0.01f;
    auto from = root->TransformPoint(point);
    auto closest = hull->ClosestPoint(from);
    return root->InverseTransformPoint(closest + (closest - from).Normalized() * HullMargin);
}

Vector3 WalkerBody::ClosestInsideHull(const Vector3& point) const { return Vector3::Scale(ClosestOnHull(point), {0.99f, 1, 0.99f}); }

std::optional<RaycastHit> WalkerBody::CastToGround(const Ray& ray, float length) const {
    return Physics::Raycast(ray, length, {groundMask, QueryTriggerInteraction::Ignore});
}

void WalkerBody::RaiseFootstep(const Vector3& position) const {
    if (footstepHandler) footstepHandler(position);
}

}
