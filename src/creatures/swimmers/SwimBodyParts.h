#pragma once
#include "engine/scene/Component.h"
#include <array>
#include <span>

namespace engine {
class Collider;
class Joint;
class Rigidbody;
}

namespace game {

/// What a swimmer's prefab is made of. The head is the prefab's root, and carries the scale of all.
struct SwimBodyParts {
    std::vector<Ref<engine::Transform>> segments;   ///< the spine from the head on, then the other bones
    int segmentCount = 0;                           ///< of the spine
    std::vector<Ref<engine::Collider>> colliders;
    std::vector<Ref<engine::Rigidbody>> segmentBodies;   ///< two at least
    /// A `FixedJoint` attaches a further body, which then turns with the head.
    std::vector<Ref<engine::Joint>> joints;
    /// The first of each fin's two bones in `segments`: front left, front right, back left, back right.
    std::array<int, 4> finSegments{};

    void SetKinematic(bool kinematic) const;
    void IgnoreCollisionsWith(std::span<const Ref<engine::Collider>> others) const;
};

}
