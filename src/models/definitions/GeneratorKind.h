#pragma once
#include <cstdint>

namespace game {

/// Which recipe makes a generated model. The numbers are fixed.
enum class GeneratorKind : std::int32_t {
    Pebble = 0,
    RiverStone,
    LongStone,
    PittedStone,
    RoughStone,
    Slab,
    RidgedRock,
    MossBall,
    MottledStone,
    CraggyRock,
    LiveRock,
    Driftwood = 1000,
    Root,
    DomeCoral = 2000,
    TubeCoral,
    DiscCoral,
    PlateCoral,
    LowAnemone = 3000,
    CarpetAnemone,
    Anemone,
    Cane = 4000,
    DriedCane,
    Tree = 5000,
    SeaFan,
    LargePanel = 1000000
};

}
