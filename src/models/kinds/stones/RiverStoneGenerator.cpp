#include "models/kinds/stones/RiverStoneGenerator.h"

namespace game {

using namespace engine;

RiverStoneGenerator::RiverStoneGenerator(const GeneratorInput& input) : SculptedGenerator(input) {
    if (RandomBool()) SculptFlat();
    else SculptStout();
    FinishShape();
}

void RiverStoneGenerator::SculptFlat() {
    float scale = Scale();
    Vector3 halfExtents{RandomVariation(0.9f * scale, 0.2f), RandomVariation(0.33f * scale, 0.3f), RandomVariation(0.75f * scale, 0.2f)};
    BuildProportionalBox(halfExtents, {2, 2, 2});
    mesh_.BuildUvIslands();
    Smooth({1});
    ApplyNoise({.weights = Vector3::one * scale, .frequency = 0.5f});
    Refine();
    Refine();
    ApplyNoise({.weights = Vector3(0.5f, 0.2f, 0.5f) * scale, .frequency = 1});
    Smooth({0.5f, 0.5f, 0.5f});
}

void RiverStoneGenerator::SculptStout() {
    BuildBlock({RandomRange(2, 3.5f), RandomRange(1, 2), RandomRange(1, 2)});
    mesh_.BuildUvIslands();
    for (int round = 0; round < 2; ++round) {
        ApplyNoise({.weights = {10, 5, 5}, .frequency = 1});
        Refine({0.5f});
    }
    Refine();
    ApplyNoise({.weights = {3, 3, 3}, .frequency = 2, .isSigned = true});
    Smooth({1, 1, 0.5f});
}

}
