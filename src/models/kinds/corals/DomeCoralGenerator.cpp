#include "models/kinds/corals/DomeCoralGenerator.h"

namespace game {

using namespace engine;

DomeCoralGenerator::DomeCoralGenerator(const GeneratorInput& input) : CoralGenerator(input) {
    displacement_ = {.strength = 1 / Scale()};
    tint_ = {RandomRange(0.44f, 0.65f), 0.5f, 0.5f};
    BeginColony({3, RandomRange(1.33f, 2), 2});
    FinishColony({.footRim = 0.5f, .hasDents = false, .subdivisions = Scale() >= 10 ? 2 : 1});
}

}
