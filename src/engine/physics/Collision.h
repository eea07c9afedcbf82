#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Object.h"
#include <span>

namespace engine {

class Collider;

struct ContactPoint {
    Vector3 point;
    Vector3 normal;         ///< points away from the other collider
    float separation = 0;   ///< negative where the colliders overlap
    Ref<Collider> otherCollider;
    bool operator==(const ContactPoint&) const = default;
};

/// Two touching colliders, as seen by one of them. Valid only during the call that receives it.
struct Collision {
    Ref<Collider> collider;                   ///< the other collider
    Vector3 relativeVelocity;                 ///< of the other collider against this one, before the step
    std::span<const ContactPoint> contacts;   ///< never empty
};

}
