#pragma once
#include "api/kinds/WaterPreset.h"
#include "engine/math/Vector.h"
#include "world/ground/GroundGenerators.h"
#include <span>

namespace game {

/// A finished tank, as rows of facts. Catalogue entries are given by their keys, lengths in centimetres.
/// Places count from the tank's centre: x to the right, z to the back.
struct TankDesign {
    /// A dressing, and how thickly it grows.
    struct Cover {
        const char* dressing = nullptr;
        float density = 0;
        float pieceScale = 1;
    };
    struct Item {
        const char* model;
        int variant;
        float size;
        engine::Vector3 place;   ///< y counts from the ground
        engine::Vector3 angles = {};
        Cover cover = {};      ///< on its upper side
        float coverLean = 0;   ///< how far the covered side turns from the top to the front, in degrees
    };
    /// A mound of the second ground material.
    struct Bank {
        engine::Vector2 centre;
        engine::Vector2 radii;
        float height;
    };
    /// A round patch of dressing on the ground.
    struct Bed {
        Cover cover;
        engine::Vector2 centre;
        float radius;
    };
    struct Shoal {
        const char* species;
        int count;
        float growth = 1;   ///< the length of the largest, as a fraction of a grown one's
    };

    struct Filter {
        const char* model;
        std::span<const char* const> media = {};   ///< one for each slot from the first on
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
    std::span<const Bank> banks;
    std::span<const Item> items;
    std::span<const Bed> beds;
    std::span<const Shoal> fish;
    std::span<const Filter> filters;
    float degrees;   ///< of the water, kept by a thermostat
};

/// Unlike a layout of `TankLayouts`, a design needs no scene and no time to settle.
namespace TankDesigns {

extern const TankDesign Planted;
extern const TankDesign Reef;

}

}
