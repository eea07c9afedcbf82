#pragma once
#include "models/kinds/wood/BarkedWoodGenerator.h"

namespace game {

class BezierPath3;

/// A twisted root: either a stump with two to six branches, or one upright branch.
class RootGenerator final : public BarkedWoodGenerator {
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

    /// A thin end of a branch, or what forks from it.
    struct Twig {
        engine::Vector3 direction;   ///< at its start
        engine::Vector3 secondAxis;
        float length;
        float girth = 1;   ///< after its first step, as a fraction of the face that it grows from
    };

    void SculptSingleBranch();
    void SculptStump();
    void GrowBranch(const Branch& branch);
    /// The second positions go straight along `secondAxis`. The taper and the twist are those of the whole path.
    void ExtrudeAlongPath(int face, const BezierPath3& path, const engine::Vector3& secondAxis, float taper, float twistDegrees);
    /// Ends in a point, and changes its direction at every step.
    void GrowTwig(int face, const Twig& twig);
    void RoundOff();
    engine::Vector3 VertexColour(const QuadVertex& vertex) override;
};

}
