#include "models/kinds/stones/PebbleGenerator.h"

namespace game {

using namespace engine;

PebbleGenerator::PebbleGenerator(const GeneratorInput& input) : SculptedGenerator(input) {
    float scale = Scale();
    mesh_.groupDepth = 0;
    Vector3 halfExtents{RandomVariation(0.9f * scale, 0.2f), RandomVariation(0.33f * scale, 0.3f), RandomVariation(0.75f * scale, 0.2f)};
    BuildProportionalBox(halfExtents, {2, 2, 2});
    mesh_.BuildUvIslands();
    Smooth({1});
    for (int round = 0; round < 2; ++round) {
        ApplyNoise({.weights = Vector3(0.5f, 0.2f, 0.5f) * scale, .frequency = 1});
        Refine({1});
    }
    Smooth({1});

    tint_ = {0.5f - 0.0125f * Random01(), 0.5f - 0.05f * Random01(), 0.5f + 0.1f * (Random01() - 0.5f)};
    buildValue_ = 0.75f * Random01();
    FinishShape();
}

}
