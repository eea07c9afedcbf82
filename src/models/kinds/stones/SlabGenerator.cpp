#include "models/kinds/stones/SlabGenerator.h"

namespace game {

using namespace engine;

SlabGenerator::SlabGenerator(const GeneratorInput& input) : BeddedRockGenerator(input) {
    bool isLarge = Scale() > 15;
    bool isHuge = Scale() > 40;
    if (isLarge) textureSize_ = LargeTextureSize;
    auto cells = BuildProportionalBox({RandomRange(1, 3), RandomRange(0.5f, 1), RandomRange(1, 3)}, {3, 2, 3});
    int extraCells = isLarge ? 1 : 0;
    hullCells_ = {.x = cells.x + extraCells, .y = 1, .z = cells.z + extraCells};
    mesh_.BuildUvIslands();

    auto varied = [this](const Vector3& weights) { return [this, weights](int) { return weights * RandomRange(0.5f, 1); }; };
    ApplyNoise({.weights = [this](int) { return Vector3{RandomRange(2, 10), RandomRange(1, 2), RandomRange(2, 10)}; }, .frequency = 2});
    Refine({0.5f});
    ApplyNoise({.weights = varied({2.5f, 0.9f, 2.5f}), .frequency = 2});
    Refine();
    if (isLarge) {
        Smooth({1});
        Refine();
    }
    ApplyNoise({.weights = varied({1.7f, 0.7f, 1.7f}), .frequency = 2, .isSigned = true, .accumulate = true});
    Smooth({isLarge ? 1 : 0.8f});
    if (isLarge) Roughen({1, 0.9f, 0.9f});
    if (isHuge) {
        Refine();
        Roughen({0.4f, 0.4f, 0.4f});
    }
    FinishShape();
}

void SlabGenerator::Roughen(const Vector3& weights) {
    ApplyNoise({.weights = weights, .frequency = 3, .isSigned = true, .accumulate = true});
    Smooth({0.7f});
}

}
