#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// A round, flat coral with a raised mouth, covered in polyps. Its texture is projected from above, centred on the mouth.
class DiscCoralGenerator final : public SculptedGenerator {
public:
    explicit DiscCoralGenerator(const GeneratorInput& input);

private:
    void BuildDisc();
    /// `data.x` marks the underside.
    float VertexAlpha(const QuadVertex& vertex) override { return (1 - vertex.data.x) * 0.95f; }
};

}
