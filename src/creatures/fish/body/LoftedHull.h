#pragma once
#include "creatures/fish/body/BodyPlacement.h"
#include "engine/physics/Collider.h"
#include "genome/body/BodySurface.h"

namespace game {

/// A closed shape in design space, as the colliders of a fish's body are made of: two rings with equally many points, and a point
/// that closes each end.
struct LoftedHull {
    engine::Vector3 frontCap;
    std::vector<engine::Vector3> frontRing;   ///< down one flank and up the other
    std::vector<engine::Vector3> backRing;
    engine::Vector3 backCap;

    /// Returns the body between two places along it, with flat ends. A flank has at least two points.
    static LoftedHull Around(const BodySurface& surface, float from, float to, int flankPoints);

    /// Returns a new convex collider on the carrier. `origin` is the carrier's place on the body.
    Ref<engine::Collider> AddCollider(engine::Transform& carrier, const BodyPlacement& placement, const engine::Vector3& origin) const;
};

}
