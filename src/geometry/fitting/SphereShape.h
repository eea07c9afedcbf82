/*
 * Holds a sphere in single precision, of radius 1 by default.
 */
#pragma once
#include "engine/math/Vector.h"

namespace game {

struct SphereShape {
    engine::Vector3 centre;
    float radius = 1;

    bool operator==(const SphereShape&) const = default;
};

}
