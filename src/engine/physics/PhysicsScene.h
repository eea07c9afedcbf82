#pragma once
#include "engine/physics/Collider.h"
#include "engine/physics/QueryVolumes.h"
#include "engine/scene/Scene.h"
#include <span>
#include <vector>

namespace engine {

/// A handle to a space in which bodies meet each other and queries find colliders.
/// Queries see new and changed colliders at once, but a moved transform only after the next step or `Physics::SyncTransforms`.
/// A query whose position or size is NaN or infinite, or that has no direction, finds nothing.
class PhysicsScene {
public:
    /// The default physics scene.
    PhysicsScene() = default;
    /// The physics scene that holds the scene's objects.
    explicit PhysicsScene(Ref<Scene> scene) : scene_(std::move(scene)) {}

    /// Advances by `seconds`, in steps of at most 0.02. A time outside 0 to 60 is ignored and logged as an error.
    /// Throws `InvalidOperationError` inside one of this scene's collision or trigger calls.
    void Simulate(float seconds) const;

    /// Returns the nearest hit. A collider that contains the ray's origin is not hit.
    std::optional<RaycastHit> Raycast(const Ray& ray, float maxDistance = Mathf::Infinity, const QueryFilter& filter = {}) const;
    /// Returns the nearest hit. A collider that the sphere overlaps at its start is hit at distance 0.
    std::optional<RaycastHit> SphereCast(const Ray& ray, float radius, float maxDistance, const QueryFilter& filter = {}) const;
    /// Fills `hits` with one hit for each collider, unsorted, until it is full. Returns their number.
    int SphereCastNonAlloc(const Ray& ray, float radius, std::span<RaycastHit> hits, float maxDistance,
                           const QueryFilter& filter = {}) const;

    /// Returns whether any collider overlaps the volume.
    bool Check(const QueryVolume& volume, const QueryFilter& filter = {}) const;
    std::vector<Ref<Collider>> Overlap(const QueryVolume& volume, const QueryFilter& filter = {}) const;
    /// Fills `colliders` until it is full. Returns their number.
    int OverlapNonAlloc(const QueryVolume& volume, std::span<Ref<Collider>> colliders, const QueryFilter& filter = {}) const;

private:
    Ref<Scene> scene_;
};

}
