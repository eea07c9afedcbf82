#pragma once
#include "engine/math/Shapes.h"
#include <string>

namespace game {

/// The region of a design's texture atlas that one piece paints into. `LayoutAtlas` allots it.
struct AtlasRect {
    engine::Rect outer;     ///< as allotted, in texture coordinates
    engine::Rect inner;     ///< as used: `outer` less a margin, so that neighbours don't bleed in
    engine::Vector2 size;   ///< as requested, in design units

    bool operator==(const AtlasRect&) const = default;

    /// The margin is 5 % of a tiny region and falls to 0.5 % of one that spans the atlas.
    void SetRegion(const engine::Rect& region);
    /// Maps a piece's own texture coordinates into the atlas, whose rows run downwards.
    engine::Vector2 MapUv(float u, float v) const { return {inner.x + inner.width * u, 1 - inner.y - inner.height * v}; }
    engine::Vector2 MapUv(const engine::Vector2& uv) const { return MapUv(uv.x, uv.y); }
    float GetArea() const { return size.x * size.y; }
    /// Describes `outer`, for logs.
    std::string ToText() const;
};

}
