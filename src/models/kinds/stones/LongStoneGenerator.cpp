#include "models/kinds/stones/LongStoneGenerator.h"

namespace game {

using namespace engine;

LongStoneGenerator::LongStoneGenerator(const GeneratorInput& input) : SculptedGenerator(input) {
    tint_ = {RandomRange(0.49f, 0.5f), RandomRange(0.38f, 0.42f), RandomRange(0.4f, 0.48f)};
    mesh_.groupDepth = 2;
    float halfLength = RandomBool() ? RandomRange(2, 3.5f) : RandomRange(4, 6.5f);
    BuildBlock({halfLength, RandomRange(1, 2.5f), RandomRange(1.5f, 3)});
    mesh_.BuildUvIslands();
    ApplyNoise({.weights = {5, 5, 5}, .frequency = 1});
    Refine({0.5f});
    ApplyNoise({.weights = {3, 3, 3}, .frequency = 1});
    Refine();
    ApplyNoise({.weights = {3, 3, 3}, .frequency = 3, .isSigned = true});
    Refine({0.5f, 0.5f, 0.5f, 0.5f});
    FinishShape();
}

Vector3 LongStoneGenerator::VertexColour(const QuadVertex& vertex) {
    return tint_ + Vector3(0, 0.05f * ValueNoiseAt(vertex.position * 0.2f), 0);
}

}
