#pragma once
#include "engine/math/Vector.h"

namespace game {

/// A particle of a cloth: a `VectorRig`, which rides on the bones, or a `TrailingPoint`, which hangs behind one.
struct RigPoint {
    engine::Vector3 position;   ///< in world space, unless `ClothSim::ToLocal` has converted it
};

}
