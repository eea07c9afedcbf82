#pragma once
#include "engine/math/Vector.h"
#include <cstdint>

/// What the pieces of the dressings look like. The pictures have no colours: a piece's own colour and the dressing's accent give those.
namespace game::PiecePictures {

struct Texel {
    float shade = 1;    ///< multiplies the colour; up to 2
    float accent = 0;   ///< the fraction of the accent colour
    float cover = 1;    ///< below one half the piece is cut away
};

/// `uv` runs from 0 to 1 over one cell of an atlas, and `cell` says which.
using Picture = Texel (*)(engine::Vector2 uv, std::uint32_t cell);

// Leaves and tufts: the root is in the middle of the lower edge.
Texel Blade(engine::Vector2 uv, std::uint32_t cell);
Texel Frond(engine::Vector2 uv, std::uint32_t cell);
Texel Plume(engine::Vector2 uv, std::uint32_t cell);
Texel Sprigs(engine::Vector2 uv, std::uint32_t cell);
Texel Lettuce(engine::Vector2 uv, std::uint32_t cell);
Texel OakLeaf(engine::Vector2 uv, std::uint32_t cell);
Texel AlmondLeaf(engine::Vector2 uv, std::uint32_t cell);

// Seen from above: the root is in the middle.
Texel CloverLeaf(engine::Vector2 uv, std::uint32_t cell);
Texel MossStar(engine::Vector2 uv, std::uint32_t cell);
Texel Liverwort(engine::Vector2 uv, std::uint32_t cell);
Texel Button(engine::Vector2 uv, std::uint32_t cell);
Texel Crown(engine::Vector2 uv, std::uint32_t cell);
Texel Duster(engine::Vector2 uv, std::uint32_t cell);
Texel Mushroom(engine::Vector2 uv, std::uint32_t cell);

// Wrapped around a body: u runs around it.
Texel Stalk(engine::Vector2 uv, std::uint32_t cell);
Texel Barnacle(engine::Vector2 uv, std::uint32_t cell);
Texel Shell(engine::Vector2 uv, std::uint32_t cell);
Texel Pebble(engine::Vector2 uv, std::uint32_t cell);
Texel Slate(engine::Vector2 uv, std::uint32_t cell);
Texel Porous(engine::Vector2 uv, std::uint32_t cell);
Texel Wood(engine::Vector2 uv, std::uint32_t cell);
Texel ConeScales(engine::Vector2 uv, std::uint32_t cell);
Texel Whorls(engine::Vector2 uv, std::uint32_t cell);
Texel Bead(engine::Vector2 uv, std::uint32_t cell);

}
