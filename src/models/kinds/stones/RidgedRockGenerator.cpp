#include "models/kinds/stones/RidgedRockGenerator.h"

namespace game {

using namespace engine;

RidgedRockGenerator::RidgedRockGenerator(const GeneratorInput& input) : SculptedGenerator(input) {
    if (Scale() > 25) textureSize_ = LargeTextureSize;
    SculptBlock();
    BreakEdges(60, 0.32f, 0.07f);
    FinishShape();
}

void RidgedRockGenerator::SculptBlock() {
    constexpr float ReferenceSize = 40;   // at which the noise's weights and frequencies hold as they are written
    mesh_.groupDepth = 2;
    float growth = Scale() / ReferenceSize;
    Vector3 reach{RandomRange(0.5f, 1) * growth, growth, growth};
    auto weights = [&](float x, float y, float z) { return Vector3::Scale({x, y, z}, reach); };
    NoiseFrequency coarse{reach.x, 5 * reach.y, 5 * reach.z};
    NoiseFrequency fine{2 * reach.x, 4 * reach.y, 4 * reach.z};

    BuildBlock({RandomRange(2, 4), RandomRange(2, 4), RandomRange(2, 4)});
    ScaleFacesRandomly(0.9f, 1.1f);
    mesh_.BuildUvIslands();
    Refine();
    ApplyNoise({.weights = weights(30, 5, 5), .frequency = 10});
    Refine();
    ApplyNoise({.weights = weights(5, 3, 3), .frequency = 2, .isSigned = true});
    Smooth({0.5f});
    Refine();
    ApplyNoise({.weights = weights(5, 3, 3), .frequency = coarse, .isSigned = true});
    Refine({0.7f});
    ApplyNoise({.weights = weights(2, 1, 1), .frequency = coarse, .isSigned = true, .accumulate = true});
    Smooth({0.5f});
    Refine();
    ApplyNoise({.weights = weights(1, 0.9f, 0.9f), .frequency = fine, .isSigned = true, .accumulate = true});
    Smooth({0.5f});
}

Vector3 RidgedRockGenerator::VertexExtra(const QuadVertex& vertex) {
    return {0.5f, 0.5f, 0.5f + Mathf::Clamp(0.25f * vertex.data.x, -0.1f, 0.01f)};
}

}
