#include "models/kinds/stones/CraggyRockGenerator.h"

namespace game {

using namespace engine;

CraggyRockGenerator::CraggyRockGenerator(const GeneratorInput& input) : SculptedGenerator(input) {
    mesh_.groupDepth = 2;
    BuildBlock(Vector3::one);
    mesh_.BuildUvIslands();
    ApplyNoise({.weights = {5, 2, 3}, .frequency = 2});
    Refine({0.5f});
    ApplyNoiseField({1, 1, 1}, 1, true);
    Refine();
    ApplyNoise({.weights = {0.5f, 0.5f, 0.5f}, .frequency = 2, .isSigned = true});
    Refine({0.5f, 0.5f});
    Refine();
    ApplyNoiseField({0.5f, 0.5f, 0.5f}, 1, false);
    BreakEdges(60, 0.5f, 0.08f);
    FinishShape();
}

}
