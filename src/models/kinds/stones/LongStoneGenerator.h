#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// A knobbly stone, of which every second is very long.
class LongStoneGenerator final : public SculptedGenerator {
public:
    explicit LongStoneGenerator(const GeneratorInput& input);

private:
    engine::Vector3 VertexColour(const QuadVertex& vertex) override;
    engine::Vector3 VertexExtra(const QuadVertex& vertex) override { return VertexColour(vertex); }

    engine::Vector3 tint_;
};

}
