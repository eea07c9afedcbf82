#pragma once
#include "world/ground/GroundMaterial.h"
#include <span>

namespace game {

/// Grains of one sort. Lengths are in world units.
struct GrainLayer {
    float minRadius = 0;
    float maxRadius = 0;
    float coverage = 0;     ///< the area of all its grains, as a multiple of the texture's
    float angularity = 0;   ///< 0 is worn round, 1 is freshly broken
    float stretch = 1.3f;   ///< the most by which a grain is longer than wide
    float lowest = 0;       ///< between these heights, as shares of the relief, the grains come to rest
    float highest = 0.5f;
    std::span<const engine::Color> colours = {};   ///< each grain takes one
};

/// What a ground material looks like.
struct GrainBed {
    std::span<const GrainLayer> layers;
    float gapBrightness = 0.4f;   ///< of the deepest gaps; the highest grains have 1
    float swell = 0;              ///< the height of gentle dimples and ripples, in world units
};

/// Pours the layers' grains onto a square of the material's tile size, and paints what is seen from above. The same seed gives the same.
Ref<GroundTextureSet> PaintGrains(const GrainBed& bed, const GroundMaterial& material, int resolution, std::uint32_t seed);

}
