#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// What roots and driftwood share: limbs that grow out of faces, with the grain along them.
class BarkedWoodGenerator : public SculptedGenerator {
protected:
    using SculptedGenerator::SculptedGenerator;

    /// Extrudes the face along the unit vector `direction`, and returns the index of the new cap. The second positions go straight along
    /// `secondAxis`, so that the fibres of the bark run along the limb.
    int ExtendLimb(int face, const engine::Vector3& direction, float length, const engine::Vector3& secondAxis);
    /// Bends everything irregularly.
    void Bend();
};

}
