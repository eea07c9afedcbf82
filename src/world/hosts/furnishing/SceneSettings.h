#pragma once
#include "world/AppearanceEntry.h"
#include "world/ground/GroundEntry.h"
#include "world/hosts/InterestPoint.h"
#include "world/hosts/furnishing/EnvironmentSettings.h"
#include "world/hosts/furnishing/PlacementRule.h"

namespace game {

/// A wall background that a layout may draw.
struct LayoutWallBackground {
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

/// A box of a dive site in which creatures roam. All values are shares of the volume's size.
struct ZoneSpec {
    engine::Vector3 centre = {0.5f, 0.5f, 0.5f};   ///< from the lowest corner
    engine::Vector3 extents = {0.5f, 0.5f, 0.5f};
    InterestKind kind = InterestKind::RoamingZone;
};

/// A layout, from which `HostFurnishing` and a seed make a scene. It doesn't change while a scene is built from it.
class SceneSettings : public engine::Object {
public:
    std::vector<GroundEntry> groundEntries;   ///< the seed picks one
    /// Carried out in order. What is placed is in the way of what follows.
    std::vector<PlacementRule> rules;
    std::vector<LayoutWallBackground> wallBackgrounds;   ///< the seed picks one
    std::vector<GroundScatterBrush> groundPlacements;
    bool mayMirror = false;   ///< half the seeds exchange left and right
    float itemScale = 1;      ///< multiplies the size of each plant once it is placed

    CoatingRange firstCoating;   ///< without its pattern the scene's coatings and water stay as they are
    CoatingRange secondCoating;
    float turbidity = 0;

    // What only the template of a dive site has.
    bool alternateSetup = false;   ///< wide water: it has shoals, a single reflection probe and finer waves
    std::int32_t seed = 0;         ///< 0 takes one from the clock
    float height = 0;              ///< from the floor to the surface
    float flowStrength = 0;
    EnvironmentSettings normalLook;   ///< its two distances together are as far as the diver sees
    EnvironmentSettings scanLook;
    Ref<engine::Texture> surfaceTexture;   ///< the waves, in the form of `WorldAssets::waveNormals`
    Ref<AppearanceEntry> groundOverlay;    ///< may be empty
    std::vector<ZoneSpec> zones;
};

}
