#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// A lumpy stone on which the two layers alternate in patches.
class MottledStoneGenerator final : public SculptedGenerator {
public:
    explicit MottledStoneGenerator(const GeneratorInput& input);

private:
    /// Runs through all hues, so the first layer should be grey.
    engine::Vector3 VertexColour(const QuadVertex& vertex) override;
    engine::Vector3 VertexExtra(const QuadVertex& vertex) override;
    float VertexAlpha(const QuadVertex& vertex) override;
};

}
