#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/LayerMask.h"
#include "engine/scene/Object.h"

namespace engine {

class Collider;

enum class QueryTriggerInteraction : std::uint8_t { Collide, Ignore };

/// The colliders that a query considers.
struct QueryFilter {
    LayerMask layers = LayerMask::All();
    QueryTriggerInteraction triggers = QueryTriggerInteraction::Collide;
    bool operator==(const QueryFilter&) const = default;
};

/// Where a ray or a moving shape first touches a collider.
struct RaycastHit {
    Ref<Collider> collider;
    Vector3 point;
    Vector3 normal;       ///< points out of the collider
    float distance = 0;   ///< how far the ray or the shape has travelled
    bool operator==(const RaycastHit&) const = default;
};

/// The shortest move that separates two overlapping colliders.
struct Penetration {
    Vector3 direction;
    float distance = 0;
    bool operator==(const Penetration&) const = default;
};

}
