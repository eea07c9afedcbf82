/*
 * Estimates a generated model's mass as the cube of its size times a fill fraction that depends on
 * its kind. A size of 10 gives 1000 * 0.5 = 500 for a Pebble but 20 for a Cane. Kinds without a
 * case, such as LargePanel, count as a full cube.
 */
#include "models/definitions/GeneratedModelDefinition.h"

namespace game {

namespace {

/// Roughly the fraction of its size's cube that a model fills.
float MassFactorOf(GeneratorKind kind) {
    using enum GeneratorKind;
    // clang-format off
    switch (kind) {
        case Pebble: case RiverStone: case LongStone: case PittedStone: case RoughStone:
        case MossBall: case MottledStone: case CraggyRock: case DomeCoral:
            return 0.5f;
        case Slab: case LiveRock: case RidgedRock: case Driftwood:
        case TubeCoral: case DiscCoral: case PlateCoral: case LowAnemone: case CarpetAnemone: case Anemone:
            return 0.25f;
        case Root:
            return 0.1f;
        case Cane: case DriedCane: case Tree: case SeaFan:
            return 0.02f;
        default:
            return 1;
    }
    // clang-format on
}

}

float GeneratedModelDefinition::MassFromSize(float size) const { return size * size * size * MassFactorOf(kind); }

}
