#pragma once
#include "models/kinds/corals/CoralGenerator.h"

namespace game {

/// Four open tubes that lean apart from one foot. `data.x` tells how deep inside a tube a vertex lies.
class TubeCoralGenerator final : public CoralGenerator {
public:
    explicit TubeCoralGenerator(const GeneratorInput& input);

private:
    void BuildTube(float height);
    /// Returns the vertices of each tube.
    std::vector<std::vector<int>> JoinFourTubes();
    void Roughen();
    engine::Vector3 VertexColour(const QuadVertex& vertex) override;
};

}
