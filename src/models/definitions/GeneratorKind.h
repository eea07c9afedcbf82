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

/// How a new item lies on the ground.
enum class RestingPose : std::uint8_t {
    Upright,   ///< turned only about the vertical
    Tumbled    ///< any way, as only a lump looks right
};

/// What is known of all models of one kind before any is made.
struct GeneratorFacts {
    float fill = 1;   ///< roughly the fraction of its size's cube that a model fills
    RestingPose pose = RestingPose::Upright;
    bool isTree = false;   ///< its leaves are a part of its own mesh
};
/// From the table in `models/kinds/Kinds.cpp`. An unknown kind has the defaults.
const GeneratorFacts& FactsOf(GeneratorKind kind);

}
