#include "models/kinds/stones/RidgedRockGenerator.h"

namespace game {

using namespace engine;

RidgedRockGenerator::RidgedRockGenerator(const GeneratorInput& input) : GrainedBlockGenerator(input) {
    if (Scale() > 25) textureSize_ = LargeTextureSize;
    SculptBlock({.referenceSize = 40,
                 .minStretch = 0.5f,
                 .maxStretch = 1,
                 .smoothing = 0.5f,
                 .furrowSmoothing = 0.7f,
                 .accumulates = true,
                 .isDetailed = true});
    BreakEdges(60, 0.32f, 0.07f);
    FinishShape();
}

Vector3 RidgedRockGenerator::VertexExtra(const QuadVertex& vertex) {
    return {0.5f, 0.5f, 0.5f + Mathf::Clamp(0.25f * vertex.data.x, -0.1f, 0.01f)};
}

}
