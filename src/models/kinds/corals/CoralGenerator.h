#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// A coral on a foot of rock. `data.y` tells how far a vertex belongs to the foot, which shows the asset's second layer.
class CoralGenerator : public SculptedGenerator {
protected:
    /// What differs between the corals that are one solid colony.
    struct Colony {
        float footRim;      ///< `data.y` around the centre of the underside
        bool hasDents;      ///< its smaller lobes go inwards as well
        int subdivisions;   ///< at the end, for the texture to displace
    };

    using SculptedGenerator::SculptedGenerator;

    engine::Vector3 VertexColour(const QuadVertex&) override { return tint_; }
    float VertexAlpha(const QuadVertex& vertex) override { return 1 - vertex.data.y; }

    /// Returns weights that hold in full on the foot, and fade out with it.
    VertexWeights OnFoot(const engine::Vector3& weights) const;
    /// Builds an uneven block, and subdivides it once.
    void BeginColony(const engine::Vector3& halfExtents);
    /// Ends with `FinishShape`.
    void FinishColony(const Colony& colony);

    engine::Vector3 tint_;
};

}
