/*
 * Sets a material's constant values once and throws if either is out of range.
 */
#include "engine/physics/PhysicMaterial.h"
#include <cmath>

namespace engine {

PhysicMaterial::PhysicMaterial(float friction, float bounciness) : friction(friction), bounciness(bounciness) {
    if (!std::isfinite(friction) || friction < 0) throw game::ArgumentRangeError("A friction is a finite number of at least 0.");
    // Negated so that NaN, which fails both comparisons, throws too.
    if (!(bounciness >= 0 && bounciness <= 1)) throw game::ArgumentRangeError("A bounciness is a number from 0 to 1.");
}

}
