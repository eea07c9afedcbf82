#pragma once
#include "engine/physics/PrimitiveColliders.h"

namespace engine {

/// A capsule that is moved by hand and slides along what it meets. No force and no gravity acts on it.
class CharacterController : public CapsuleCollider {
public:
    /// Moves the object by `motion`, in world space, as far as the solid colliders allow. Does nothing while disabled.
    void Move(const Vector3& motion);
};

}
