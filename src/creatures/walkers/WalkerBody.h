#pragma once
#include "creatures/walkers/WalkerSettings.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Transform.h"
#include <functional>

namespace game {

/// Receives the world position at which a foot has touched the terrain.
using FootstepHandler = std::function<void(const engine::Vector3&)>;

/// What the limbs, the locomotion and the brain of a walker share. "Local" means the root's unscaled frame.
struct WalkerBody {
    Ref<engine::Transform> root;
    Ref<engine::Rigidbody> rigidBody;
    Ref<engine::Collider> hull;
    WalkerSettings settings;
    float scale = 1;   ///< the root's
    engine::LayerMask groundMask;
    engine::LayerMask obstacleMask;
    engine::LayerMask wallMask;
    engine::LayerMask clawProbeMask;
    FootstepHandler footstepHandler;

    engine::Vector3 LocalPositionOf(const engine::Transform& bone) const { return root->InverseTransformPoint(bone.Position()); }
    /// Returns the point of the hull's mesh that is closest to a point. Both are local.
    engine::Vector3 ClosestOnHull(const engine::Vector3& point) const;
    /// Returns the closest point of the hull's mesh, pulled a little towards the body's axis: a ray that starts there doesn't hit the hull.
    engine::Vector3 ClosestInsideHull(const engine::Vector3& point) const;
    /// Casts a ray against the solid colliders of `groundMask`.
    std::optional<engine::RaycastHit> CastToGround(const engine::Ray& ray, float length) const;
    void RaiseFootstep(const engine::Vector3& position) const;
};

}
