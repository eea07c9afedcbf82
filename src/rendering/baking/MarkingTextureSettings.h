#pragma once
#include "engine/assets/RenderTexture.h"
#include "rendering/baking/BakePass.h"

namespace game {

/// The sizes and formats of a fish's baked textures. Texture sizes are in pixels, fish sizes in centimetres.
struct MarkingTextureSettings {
    std::int32_t primarySize = 1024;   ///< also of the overlay pass, and of the textures of scales
    std::int32_t offsetSize = 1024;
    std::int32_t secondarySize = 512;
    float largeDesignSize = 20;   ///< larger fish get textures of twice the size
    float smallDesignSize = 7;    ///< smaller fish get textures of half the size
    std::int32_t layer = 31;      ///< on which the rig draws
    engine::RenderTextureFormat renderFormat = engine::RenderTextureFormat::ARGB32;
    engine::RenderTextureFormat combinedFormat = engine::RenderTextureFormat::ARGB32;   ///< of the primary texture with its overlay
    std::int32_t cacheCapacity = 0;                                                     ///< of the render manager's texture sets

    bool operator==(const MarkingTextureSettings&) const = default;

    constexpr std::int32_t AdjustSize(std::int32_t size, float fishSize) const {
        if (fishSize < smallDesignSize) return size / 2;
        return fishSize > largeDesignSize ? size * 2 : size;
    }
    /// `fishSize` is the design's `BodySize`. Marking channels beyond the passes get the secondary size.
    constexpr std::int32_t GetSize(BakePass pass, float fishSize) const {
        if (pass == BakePass::Primary || pass == BakePass::Overlay) return AdjustSize(primarySize, fishSize);
        return AdjustSize(pass == BakePass::Offset ? offsetSize : secondarySize, fishSize);
    }
    constexpr float GetTexelSize(BakePass pass, float fishSize) const { return 1 / float(GetSize(pass, fishSize)); }
};

}
