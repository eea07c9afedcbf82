#pragma once
#include "engine/math/Color.h"
#include "genome/skin/SkinCodes.h"
#include <vector>

namespace game {

/// A library mask laid over a whole surface, or along a feature such as a lip.
struct SkinTexture {
    MaterialEntryId entryId = 0;
    engine::Color color = engine::Color::white;
    LayerBlendMode blendMode = LayerBlendMode::Normal;
    engine::Vector2 size{1, 1};   ///< the tiling of an overlay, or the half extents of a spot or band
    bool enabled = true;

    bool operator==(const SkinTexture&) const = default;
    /// Mixes what matches, and takes what differs from either. Draws from the engine's random numbers. The result is enabled.
    static SkinTexture Blend(const SkinTexture& a, const SkinTexture& b);
};

/// The textures of each channel.
struct SkinTextureSet {
    std::vector<SkinTexture> primary;
    std::vector<SkinTexture> offset;
    std::vector<SkinTexture> secondary;   ///< also serves the spare channels
    std::vector<SkinTexture> overlay;

    bool operator==(const SkinTextureSet&) const = default;
    const std::vector<SkinTexture>& GetArray(MarkingChannel channel) const;
    int GetCount(MarkingChannel channel) const { return int(GetArray(channel).size()); }
};

}
