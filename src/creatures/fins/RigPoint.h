#pragma once
#include "engine/math/Vector.h"

namespace game {

/// A particle: a `VectorRig`, which rides on the bones, a `TrailingPoint`, which hangs behind one, or a free `VerletParticle`.
struct RigPoint {
    engine::Vector3 position;   ///< in world space, unless `ClothSim::ToLocal` has converted it
};

}
