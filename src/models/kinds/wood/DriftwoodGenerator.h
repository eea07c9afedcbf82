#pragma once
#include "models/kinds/wood/BarkedWoodGenerator.h"

namespace game {

/// A weathered limb that lies on its crooked arms, with its grain along them.
class DriftwoodGenerator final : public BarkedWoodGenerator {
public:
    explicit DriftwoodGenerator(const GeneratorInput& input);

private:
    struct Limb {
        engine::Vector3 direction;   ///< at its start
        engine::Vector3 secondAxis;
        float length;
        float girth;             ///< at its start, as a fraction of the face that it grows from
        float endGirth;          ///< as a fraction of that
        engine::Vector3 drift;   ///< turns it with every step
    };

    /// Returns faces along its sides from which others can grow.
    std::vector<QuadFace> GrowLimb(int face, const Limb& limb);
    /// Grows a limb out of a side of another one. A long one forks once more.
    void GrowArm(const QuadFace& base, float length);
    int FaceTowards(const engine::Vector3& direction) const;
    void FitToScale() override;
    /// Cuts furrows along the grain.
    void Weather();
    engine::Vector3 VertexColour(const QuadVertex& vertex) override;
    engine::Vector3 VertexExtra(const QuadVertex& vertex) override;

    engine::Vector3 tint_;
};

}
