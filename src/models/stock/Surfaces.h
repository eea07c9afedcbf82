#pragma once
#include "models/stock/PaintLayer.h"

namespace game {

/// One place of a surface. All three run from 0 to 1.
struct SurfaceTexel {
    float height;
    float tone;         ///< picks the colour from the palette
    float accent = 0;   ///< how far the accent colour covers it
};

/// The patterns that are baked onto sculpted models. They have no colours of their own, and repeat.
namespace Surfaces {

// Stone
SurfaceTexel Granite(engine::Vector2 uv);     ///< crystals; some dark ones are the accent
SurfaceTexel Veined(engine::Vector2 uv);      ///< smooth, with a few veins of quartz as the accent
SurfaceTexel Banded(engine::Vector2 uv);      ///< beds along u; thin seams are the accent
SurfaceTexel Cleft(engine::Vector2 uv);       ///< thin sheets broken off in steps, with stains as the accent
SurfaceTexel Fractured(engine::Vector2 uv);   ///< shallow breaks that meet in sharp ridges, with rust in the depths as the accent
SurfaceTexel Porous(engine::Vector2 uv);      ///< holes of all sizes, with patches of a crust as the accent
SurfaceTexel Cindery(engine::Vector2 uv);     ///< burst bubbles from wide to tiny, with patches of ash as the accent
SurfaceTexel Encrusted(engine::Vector2 uv);   ///< a rough, pitted rock under old growth, with thin coralline algae as the accent

// Plants
SurfaceTexel Grain(engine::Vector2 uv);   ///< fibres along u, with bleached ridges as the accent
SurfaceTexel Felt(engine::Vector2 uv);

// Corals. The living tissue is the accent.
SurfaceTexel Maze(engine::Vector2 uv);        ///< winding ridges and valleys
SurfaceTexel Honeycomb(engine::Vector2 uv);   ///< walled cups
SurfaceTexel Pimpled(engine::Vector2 uv);     ///< small polyps on a wavy skin
SurfaceTexel Radiant(engine::Vector2 uv);     ///< ribs around a mouth in the centre; meant for one tile only

}

/// A pattern with its colours, and how it lies on a model.
struct SurfaceFacts {
    SurfaceTexel (*pattern)(engine::Vector2 uv);
    Palette palette;
    engine::Color accent;
    float depth;   ///< of the relief, as a fraction of a tile's width
    // As in `TextureLayer`.
    float tiling = 100;
    bool tilingRelative = true;
    float angle = 0;
    engine::Color dirt = engine::Color::clear;   ///< as in `GeneratedModelAsset`; the first surface's counts

    TextureLayer Paint(int textureSize) const;
};

/// For a `ModelLook`. With one surface, both layers show it.
template <const SurfaceFacts& first, const SurfaceFacts& second = first> void PaintSurfaces(GeneratedModelAsset& asset, int textureSize) {
    asset.firstLayer = first.Paint(textureSize);
    asset.secondLayer = &second == &first ? asset.firstLayer : second.Paint(textureSize);
    if (&second == &first) asset.vertexAlpha = 1;
    asset.dirt = first.dirt;
}

}
