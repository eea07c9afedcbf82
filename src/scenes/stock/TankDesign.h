#pragma once
#include "api/kinds/WaterPreset.h"
#include "engine/math/Vector.h"
#include "world/ground/GroundGenerators.h"
#include <span>

namespace game {

/// A finished tank, as rows of facts. Catalogue entries are given by their keys, lengths in centimetres.
struct TankDesign {
    struct Item {
        const char* model;
        int variant;
        float size;
        engine::Vector3 position;
        engine::Vector3 angles;
    };
    /// A patch of dressing: on the item with that index and in its space, or on the ground.
    struct Patch {
        static constexpr int Ground = -1;

        int carrier;
        const char* dressing;
        engine::Vector3 position;
        engine::Vector3 normal;
        float radius;
        float density;
        float pieceScale;
    };
    struct Shoal {
        const char* species;
        int count;
    };

    const char* key;   ///< no number, so that it differs from the keys of the player's tanks
    const char* nameKey;
    WaterType water;
    engine::Vector3 size;
    const char* wall;
    const char* firstMaterial;
    const char* secondMaterial;
    std::int32_t groundSeed;
    GroundGenerators::Hills hills;
    std::span<const Item> items;
    std::span<const Patch> patches;
    std::span<const Shoal> fish;
};

/// Each is what the layout of its name in `TankLayouts` gave for one seed. Written down, it needs no scene and no time to settle.
namespace TankDesigns {

extern const TankDesign Planted;
extern const TankDesign Reef;

}

}
