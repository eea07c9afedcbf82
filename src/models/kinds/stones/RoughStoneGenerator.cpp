#include "models/kinds/stones/RoughStoneGenerator.h"

namespace game {

using namespace engine;

RoughStoneGenerator::RoughStoneGenerator(const GeneratorInput& input) : SculptedGenerator(input) {
    mesh_.groupDepth = 2;
    BuildBlock({RandomRange(2, 3.5f), RandomRange(0.8f, 2), RandomRange(1, 3)});
    mesh_.BuildUvIslands();
    for (int round = 0; round < 2; ++round) {
        ApplyNoise({.weights = {10, 5, 5}, .frequency = 1});
        Refine({0.5f});
    }
    Refine();
    ApplyNoise({.weights = {3, 3, 3}, .frequency = 2, .isSigned = true});
    Smooth({1, 1});
    FinishShape();
}

}
