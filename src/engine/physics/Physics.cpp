/*
 * Offers physics settings and collider pair operations as free functions. Settings go to the
 * current `PhysicsSystem`, pair operations to the colliders' proxies. `ComputePenetration`
 * measures two shapes at the poses passed in, not at those of their objects.
 */
#include "engine/physics/Physics.h"
#include "engine/physics/InputChecks.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/physics/bullet/ColliderProxy.h"

namespace engine::Physics {

using namespace bullet;

SimulationMode GetSimulationMode() { return PhysicsSystem::Current().simulationMode; }
void SetSimulationMode(SimulationMode mode) { PhysicsSystem::Current().simulationMode = mode; }
void SyncTransforms() { PhysicsSystem::Current().SyncTransforms(); }

void IgnoreLayerCollision(int layer, int otherLayer, bool ignore) {
    // Both layers are checked before the matrix is touched.
    if (!LayerMask::IsLayer(layer) || !LayerMask::IsLayer(otherLayer)) throw game::ArgumentRangeError("A layer is a number from 0 to 31.");
    PhysicsSystem::Current().IgnoreLayerCollision(layer, otherLayer, ignore);
}

void IgnoreCollision(Collider& collider, Collider& other, bool ignore) { collider.Proxy().Ignore(other.Proxy(), ignore); }

static std::optional<PlacedShape> PlaceAt(const Collider& collider, const Vector3& position, const Quaternion& rotation) {
    if (!AcceptFinite(position, "A collider's position") || !AcceptFinite(rotation, "A collider's rotation")) return {};
    // The placement itself goes unused: the call shows that there is a shape before `GetGeometry`
    // is dereferenced.
    if (!collider.Proxy().PlaceNow()) return {};
    return collider.Proxy().GetGeometry()->At(ToBullet(Pose{position, rotation.Normalized()}));
}

std::optional<Penetration> ComputePenetration(const Collider& collider, const Vector3& position, const Quaternion& rotation,
                                              const Collider& other, const Vector3& otherPosition, const Quaternion& otherRotation) {
    auto shape = PlaceAt(collider, position, rotation);
    // Placed even if the first shape failed, so unusable input for either collider is logged.
    auto otherShape = PlaceAt(other, otherPosition, otherRotation);
    auto gap = shape && otherShape ? FindGap(*shape, *otherShape, 0) : std::nullopt;
    // Overlap shows as a negative distance: -0.2 becomes a depth of 0.2, while shapes that just
    // touch at 0 give no result.
    if (!gap || gap->distance >= 0) return {};
    return Penetration{FromBullet(gap->normal), float(-gap->distance)};
}

}
