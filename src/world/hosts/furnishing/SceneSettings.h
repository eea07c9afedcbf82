#pragma once
#include "world/AppearanceEntry.h"
#include "world/ground/GroundEntry.h"
#include "world/hosts/furnishing/PlacementRule.h"

namespace game {

/// A wall background that a layout may draw.
struct WallBackgroundEntry {
    Ref<engine::Object> definition = {};   ///< a `WallBackgroundDefinition` or a `WallModel`
    /// For the freely coloured background.
    engine::Color topColour = {};
    engine::Color bottomColour = {};
    std::vector<GroundScatterBrush> wallPlacements = {};   ///< for a relief wall
};

/// A coating that covers a share between the two levels of a furnished scene's ground, stones and wood.
struct CoatingRange {
    Ref<AppearanceEntry> pattern = {};
    float minLevel = 0;
    float maxLevel = 0;
};

/// A layout, from which `HostFurnishing` and a seed make a scene. It doesn't change while a scene is built from it.
class SceneSettings : public engine::Object {
public:
    std::vector<GroundEntry> groundEntries;   ///< the seed picks one
    /// Carried out in order. What is placed is in the way of what follows.
    std::vector<PlacementRule> rules;
    std::vector<WallBackgroundEntry> wallBackgrounds;   ///< the seed picks one
    std::vector<GroundScatterBrush> groundPlacements;
    bool mayMirror = false;   ///< half the seeds exchange left and right
    float itemScale = 1;      ///< multiplies the size of each plant once it is placed

    CoatingRange firstCoating;   ///< without its pattern the scene's coatings and water stay as they are
    CoatingRange secondCoating;
    float turbidity = 0;
    float flowStrength = 0;   ///< for a dive site
};

}
