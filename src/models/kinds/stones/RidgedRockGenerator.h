#pragma once
#include "models/kinds/GrainedBlockGenerator.h"

namespace game {

/// A rock with sharp ridges and dark furrows.
class RidgedRockGenerator final : public GrainedBlockGenerator {
public:
    explicit RidgedRockGenerator(const GeneratorInput& input);

private:
    engine::Vector3 VertexColour(const QuadVertex& vertex) override { return VertexExtra(vertex); }
    engine::Vector3 VertexExtra(const QuadVertex& vertex) override;
};

}
