#pragma once
#include "models/kinds/GrainedBlockGenerator.h"

namespace game {

/// A weathered chunk of a trunk, with its grain along x.
class DriftwoodGenerator final : public GrainedBlockGenerator {
public:
    explicit DriftwoodGenerator(const GeneratorInput& input);

private:
    engine::Vector3 VertexColour(const QuadVertex& vertex) override;
    engine::Vector3 VertexExtra(const QuadVertex& vertex) override;

    engine::Vector3 tint_;
};

}
