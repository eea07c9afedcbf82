#pragma once
#include "engine/assets/Material.h"

namespace game {

/// A grey mask of the material library: one channel of a rectangle in a texture.
struct MaterialEntry {
    engine::Vector2 offset = {0, 0};   ///< the rectangle's lower left corner, in texture coordinates
    engine::Vector2 scale = {1, 1};    ///< its size
    int channel = 0;                   ///< 0 to 3: red, green, blue, alpha
    Ref<engine::Texture> texture = {};
    int layer = 5;   ///< stored only

    bool operator==(const MaterialEntry&) const = default;

    engine::Vector2 GetMax() const { return offset + scale; }
    /// Maps a coordinate of the mask, from 0 to 1, into the texture.
    engine::Vector2 MapUV(engine::Vector2 uv) const { return {uv.x * scale.x + offset.x, uv.y * scale.y + offset.y}; }
    /// Maps a projective coordinate of the mask into the texture: x and y are mapped, then multiplied by z, which the shader divides by.
    engine::Vector3 ApplyScaleOffset(const engine::Vector3& uvw) const;
    /// Returns 1 in the entry's channel and 0 in the others. Throws `IndexError` for a channel outside 0 to 3.
    engine::Color GetChannelMask() const;

    // These make the entry the mask that shapes a layer.
    void ApplyRect(engine::Material& material) const;
    void ApplyChannel(engine::Material& material) const;
    void ApplyTexture(engine::Material& material) const { material.SetMainTexture(texture); }
    void ApplyAll(engine::Material& material) const;
};

}
