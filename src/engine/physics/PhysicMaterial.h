#pragma once
#include "engine/scene/Object.h"

namespace engine {

/// The surface of a collider. A contact uses the averages of its two materials.
class PhysicMaterial : public Object {
public:
    static constexpr float DefaultFriction = 0.6f;

    /// Throws `ArgumentRangeError` unless the friction is finite and not negative, and the bounciness is 0 to 1.
    explicit PhysicMaterial(float friction = DefaultFriction, float bounciness = 0);

    const float friction;
    const float bounciness;   ///< the fraction of its speed that a body keeps in a rebound
};

}
