/*
 * Sculpts a block by alternating subdivision with noise, so that early passes shape the whole and
 * later ones add finer furrows to the new vertices. Smoothing between the passes softens each
 * layer before the next is cut.
 */
#include "models/kinds/GrainedBlockGenerator.h"

namespace game {

using namespace engine;

void GrainedBlockGenerator::SculptBlock(const Grain& grain) {
    mesh_.groupDepth = 2;
    // At twice the reference size the noise is twice as strong, and the coarse and fine
    // frequencies double too. The first two passes keep their fixed frequencies.
    float growth = Scale() / grain.referenceSize;
    Vector3 reach{RandomRange(grain.minStretch, grain.maxStretch) * growth, growth, growth};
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
    Smooth({grain.smoothing});
    Refine();
    ApplyNoise({.weights = weights(5, 3, 3), .frequency = coarse, .isSigned = true});
    Refine({grain.furrowSmoothing});
    ApplyNoise({.weights = weights(2, 1, 1), .frequency = coarse, .isSigned = true, .accumulate = grain.accumulates});
    Smooth({grain.smoothing});
    if (grain.isDetailed) Refine();
    ApplyNoise({.weights = weights(1, 0.9f, 0.9f), .frequency = fine, .isSigned = true, .accumulate = grain.accumulates});
    Smooth({grain.smoothing});
}

}
