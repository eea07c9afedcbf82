#pragma once
#include "engine/math/Color.h"

namespace engine {

/// A particle moves through the world in a straight line.
struct Particle {
    Vector3 position;
    Vector3 velocity;
    Color color;
    float size = 0;
    float remainingLifetime = 0;
    float fadeTime = 0;   ///< it fades during its last so many seconds

    Color CurrentColor() const {
        auto opacity = remainingLifetime < fadeTime ? remainingLifetime / fadeTime : 1;
        return {color.r, color.g, color.b, color.a * opacity};
    }
};

struct ParticleCollisionEvent {
    Vector3 intersection;   ///< in the world
};

}
