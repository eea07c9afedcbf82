#pragma once
#include "engine/physics/PhysicsScene.h"

namespace engine {

/// Who steps the default physics scene.
enum class SimulationMode : std::uint8_t {
    FixedUpdate,   ///< the world, in each fixed step
    Script,        ///< only the game's code, through `Physics::Simulate`
};

/// The current world's physics settings, and shortcuts to its default `PhysicsScene`, which describes the queries.
namespace Physics {

SimulationMode GetSimulationMode();
void SetSimulationMode(SimulationMode mode);
inline void Simulate(float seconds) { PhysicsScene().Simulate(seconds); }
/// Moves the colliders and bodies of all physics scenes to where the game's code has put their transforms.
void SyncTransforms();

/// At first all layers collide. Throws `ArgumentRangeError` outside 0 to 31.
void IgnoreLayerCollision(int layer, int otherLayer, bool ignore = true);
/// Holds until it is taken back or one of the colliders is destroyed.
void IgnoreCollision(Collider& collider, Collider& other, bool ignore = true);

/// Returns the move that frees `collider` from `other` if their objects had these poses; nothing if they wouldn't overlap.
/// One of the two must be convex.
std::optional<Penetration> ComputePenetration(const Collider& collider, const Vector3& position, const Quaternion& rotation,
                                              const Collider& other, const Vector3& otherPosition, const Quaternion& otherRotation);

inline std::optional<RaycastHit> Raycast(const Ray& ray, float maxDistance = Mathf::Infinity, const QueryFilter& filter = {}) {
    return PhysicsScene().Raycast(ray, maxDistance, filter);
}
inline std::optional<RaycastHit> SphereCast(const Ray& ray, float radius, float maxDistance, const QueryFilter& filter = {}) {
    return PhysicsScene().SphereCast(ray, radius, maxDistance, filter);
}
inline int SphereCastNonAlloc(const Ray& ray, float radius, std::span<RaycastHit> hits, float maxDistance, const QueryFilter& filter = {}) {
    return PhysicsScene().SphereCastNonAlloc(ray, radius, hits, maxDistance, filter);
}

inline bool CheckSphere(const SphereVolume& sphere, const QueryFilter& filter = {}) { return PhysicsScene().Check(sphere, filter); }
inline bool CheckBox(const BoxVolume& box, const QueryFilter& filter = {}) { return PhysicsScene().Check(box, filter); }
inline bool CheckCapsule(const CapsuleVolume& capsule, const QueryFilter& filter = {}) { return PhysicsScene().Check(capsule, filter); }

inline std::vector<Ref<Collider>> OverlapSphere(const SphereVolume& sphere, const QueryFilter& filter = {}) {
    return PhysicsScene().Overlap(sphere, filter);
}
inline std::vector<Ref<Collider>> OverlapBox(const BoxVolume& box, const QueryFilter& filter = {}) {
    return PhysicsScene().Overlap(box, filter);
}
inline std::vector<Ref<Collider>> OverlapCapsule(const CapsuleVolume& capsule, const QueryFilter& filter = {}) {
    return PhysicsScene().Overlap(capsule, filter);
}
inline int OverlapSphereNonAlloc(const SphereVolume& sphere, std::span<Ref<Collider>> colliders, const QueryFilter& filter = {}) {
    return PhysicsScene().OverlapNonAlloc(sphere, colliders, filter);
}
inline int OverlapBoxNonAlloc(const BoxVolume& box, std::span<Ref<Collider>> colliders, const QueryFilter& filter = {}) {
    return PhysicsScene().OverlapNonAlloc(box, colliders, filter);
}

}

}
