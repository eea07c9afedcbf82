#pragma once
#include "world/hosts/furnishing/SceneSettings.h"

/// The short forms in which the built-in layouts and dive sites are written. Keys are looked up in the current world.
namespace game::LayoutRows {

/// One rule, as a row.
struct RuleFacts {
    std::vector<PlacementCandidate> what;
    int count = 1;
    engine::Vector2 scale;   ///< the least and the greatest
    RegionSpec region;
    RotationMode rotation = RotationMode::SmallTilt;
    float depth = 0;   ///< the fraction of its size that it sinks in
    float skipBelow = 0;
    GroundScatterBrush growth = {};
};

/// The items are stood upright on the ground.
PlacementRule Standing(RuleFacts facts);
/// The items fall, and stay if they come to rest on the ground.
PlacementRule Tumbling(RuleFacts facts);
/// The plants stand on the ground, wherever they have room.
PlacementRule Growing(const char* plant, int count, engine::Vector2 scale, RegionSpec region);

GroundScatterBrush Brush(const std::vector<const char*>& keys, float scaleMix, float coverage, SeedingArea area = {});
GroundEntry Ground(const char* first, const char* second, float low, float high, float slope);
Ref<AppearanceEntry> Coating(const char* key);

}
