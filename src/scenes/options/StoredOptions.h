#pragma once
#include "base/Map.h"
#include "settings/options/ContentOptions.h"

namespace game {

/// The world's switches, in the numbers under which they are stored. `ToggleSetting` has those of the options screen.
enum class WorldToggleOption : std::uint8_t {
    SurfaceDetail,
    LightEffects,
    Haze,
    Bloom,
    Tessellation,
    ContinuousReflections,
    CreatureSelfCollision,
    PlantSelfCollision,
    CreaturePlantCollision,
    LensDirt,
    SimpleShading,   ///< only in old files, from before shading became a choice
    SmoothEdges,
    DepthOfField = 13,
    HighFishLimit,
};

/// The options of graphics and sound as the settings file holds them. An option that is missing leaves the world's value as it is.
struct StoredOptions {
    /// Returns all that can be read. Unknown codes, levels outside 0 to 1 and whatever follows a cut are left out; of a code that is
    /// stored twice the last value holds. `version` is that of the file.
    static StoredOptions Read(ServiceContainer& context, std::span<const std::uint8_t> data, std::uint16_t version);
    Bytes Write(ServiceContainer& context) const;

    Map<WorldToggleOption, bool> toggles;
    Map<WorldLevelOption, float> levels;
    Map<WorldChoiceOption, WorldChoice> choices;
};

}
