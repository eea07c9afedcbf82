#pragma once
#include "plants/clumps/PlantClumpSettings.h"
#include "plants/stock/LeafShapes.h"
#include <span>

namespace game {

/// A plant that comes with the game. `PlantSettings` and `PlantClumpSettings` explain the fields.
struct PlantFacts {
    struct Range {
        float min = 0;
        float max = 0;
    };
    struct Clump {
        Range count;
        Range spread;
        Range tilt;
        float segmentLength = 0;
    };
    /// A positive `mid` and `bulge` with a negative `end` arch a stem away from the clump's centre.
    struct Bend {
        Range mid;
        Range bulge;
        Range end;
        float twist = 0;
    };
    struct Branches {
        std::span<const engine::Color> palette;
        float nodeSpacing = 0;
        std::span<const float> chances;
        float radius = 0;
    };
    struct Foliage {
        std::span<const int> counts;
        std::span<const int> ringAngles;
        int stationsPerSpan = 0;
        float startDistance = 0;
        Range scale;
        float tipScale = 1;
        Range pitch;
        Range curl;
        float tiltJitter = 0;
        float widening = 1;   ///< of the leaf's shape
    };

    const char* name;
    const char* nameKey;
    std::int32_t suitedWaters;
    Range size;
    engine::Color iconColour;
    PlantKind kind;
    std::span<const StockLeaf> leaves;   ///< one that is listed twice is picked twice as often
    /// Of a single stem, colours to mix; of a branching plant, the gradient from a branch's base to its tip.
    std::span<const engine::Color> palette;
    float lengthVariation;
    Clump clump;
    Bend bend;
    Branches branches = {};
    Foliage foliage = {};

    /// Saved tanks hold only a name and a seed, so a released row never changes.
    static std::span<const PlantFacts> All();
    Ref<PlantClumpSettings> CreateSettings() const;
};

}
