#pragma once
#include "models/SculptedGenerator.h"

namespace game {

class BezierPath3;

/// A twisted root: either a stump with two to six branches, or one upright branch.
class RootGenerator final : public SculptedGenerator {
public:
    explicit RootGenerator(const GeneratorInput& input);

private:
    struct Branch {
        int face;
        engine::Vector3 direction;
        bool isOptional;   ///< a coin decides whether it grows
        float minLength;
        float maxLength;
        float twistLimit;   ///< in degrees
    };

    void SculptSingleBranch();
    void SculptStump();
    void GrowBranch(const Branch& branch);
    /// The second positions go straight along `secondAxis`. The taper and the twist are those of the whole path.
    void ExtrudeAlongPath(int face, const BezierPath3& path, const engine::Vector3& secondAxis, float taper, float twistDegrees);
    void RoundOff();
    engine::Vector3 VertexColour(const QuadVertex& vertex) override;
};

}
