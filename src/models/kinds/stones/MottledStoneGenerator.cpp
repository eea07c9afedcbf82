#include "models/kinds/stones/MottledStoneGenerator.h"

namespace game {

using namespace engine;

MottledStoneGenerator::MottledStoneGenerator(const GeneratorInput& input) : SculptedGenerator(input) {
    BuildProportionalBox({RandomRange(2, 3), RandomRange(1.5f, 3), RandomRange(1.5f, 3)}, {2, 2, 2});
    mesh_.BuildUvIslands();
    ApplyNoise({.weights = {2, 2, 2}, .frequency = 2, .isSigned = true});
    Refine({1, 1});
    ApplyNoise({.weights = {2, 2, 2}, .frequency = 2});
    Refine();
    ApplyNoise({.weights = {2, 2, 2}, .frequency = 1, .isSigned = true});
    Smooth({1});
    FinishShape();
}

Vector3 MottledStoneGenerator::VertexColour(const QuadVertex& vertex) { return Vector3::one * ValueNoiseAt(vertex.position); }

Vector3 MottledStoneGenerator::VertexExtra(const QuadVertex& vertex) {
    float noise = ValueNoiseAt(vertex.position * 1.5f);
    float dulled = 0.5f - 0.1f * std::abs(noise);
    return {0.5f + 0.05f * noise, dulled, dulled};
}

float MottledStoneGenerator::VertexAlpha(const QuadVertex& vertex) { return (ValueNoiseAt(vertex.position * 2) + 1) * 0.5f; }

}
