#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// A rock with sharp ridges and dark furrows along x, which grow with its size.
class RidgedRockGenerator final : public SculptedGenerator {
public:
    explicit RidgedRockGenerator(const GeneratorInput& input);

private:
    void SculptBlock();
    engine::Vector3 VertexColour(const QuadVertex& vertex) override { return VertexExtra(vertex); }
    engine::Vector3 VertexExtra(const QuadVertex& vertex) override;
};

}
