#include "models/kinds/wood/DriftwoodGenerator.h"

namespace game {

using namespace engine;

DriftwoodGenerator::DriftwoodGenerator(const GeneratorInput& input) : GrainedBlockGenerator(input) {
    tint_ = {RandomRange(0.495f, 0.505f), RandomRange(0.49f, 0.51f), RandomRange(0.48f, 0.5f)};
    SculptBlock({.referenceSize = 35,
                 .minStretch = 0.8f,
                 .maxStretch = 1.2f,
                 .smoothing = 0.7f,
                 .furrowSmoothing = 1,
                 .accumulates = false,
                 .isDetailed = Scale() > 15});
    BreakEdges(40, 0.35f, 0.05f);
    FinishShape();
}

Vector3 DriftwoodGenerator::VertexColour(const QuadVertex& vertex) {
    auto& at = vertex.position;
    return tint_ + Vector3(0, 0.1f * ValueNoiseAt({0.3f * at.x, at.y, at.z}), 0);
}

Vector3 DriftwoodGenerator::VertexExtra(const QuadVertex& vertex) {
    auto& at = vertex.position;
    return tint_ + Vector3(0.01f * ValueNoiseAt({0.8f * at.x, at.y + 0.2f, at.z - 2.6f}), 0, 0);
}

}
