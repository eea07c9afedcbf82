#include "models/kinds/corals/PlateCoralGenerator.h"

namespace game {

using namespace engine;

namespace {

constexpr Vector3 PlateTints[] = {{0.76f, 0.63f, 0.55f}, {0.66f, 0.63f, 0.55f}, {0.45f, 0.7f, 0.55f},
                                  {0.4f, 0.55f, 0.58f},  {0.51f, 0.55f, 0.55f}, {0.455f, 0.8f, 0.55f}};

}

PlateCoralGenerator::PlateCoralGenerator(const GeneratorInput& input) : CoralGenerator(input) {
    displacement_ = {.strength = 0.07f};
    tint_ = PlateTints[random_.Next(0, int(std::size(PlateTints)))];
    BeginColony({3, RandomRange(0.33f, 0.5f), RandomRange(1.5f, 3)});
    ApplyNoise({.weights = {20, 0, 12}, .frequency = 0.1f, .isSigned = true});
    FinishColony({.footRim = 0.8f, .hasDents = true, .subdivisions = 1});
}

}
