#include "models/kinds/stones/PittedStoneGenerator.h"

namespace game {

using namespace engine;

PittedStoneGenerator::PittedStoneGenerator(const GeneratorInput& input) : SculptedGenerator(input) {
    displacement_ = {.strength = 0.15f};
    mesh_.groupDepth = 2;
    BuildBlock({RandomRange(2, 3.5f), RandomRange(0.8f, 2), RandomRange(1, 3)});
    mesh_.BuildUvIslands();
    ApplyNoise({.weights = {5, 5, 5}, .frequency = 1});
    Refine({0.5f});
    ApplyNoise({.weights = {3, 1, 3}, .frequency = 1});
    Refine({0.5f});
    Refine();
    ApplyNoise({.weights = {1, 1, 1}, .frequency = 1.4f, .isSigned = true});
    Smooth({0.5f, 0.5f, 0.5f});
    FinishShape();
}

}
