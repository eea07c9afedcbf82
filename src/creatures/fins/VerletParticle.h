#pragma once
#include "creatures/fins/RigPoint.h"

namespace game {

/// A free particle. It keeps its previous position instead of a velocity, so whatever moves it also gives it momentum.
struct VerletParticle : RigPoint {
    using Vector3 = engine::Vector3;

    Vector3 previousPosition;
    float damping;   ///< the share of its last move that it repeats in the next step

    VerletParticle(const Vector3& start, float damping) : RigPoint{start}, previousPosition(start), damping(damping) {}

    /// Moves on by its momentum.
    void Update() {
        auto next = position + (position - previousPosition) * damping;
        previousPosition = position;
        position = next;
    }
};

}
