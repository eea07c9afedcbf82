#pragma once
#include "engine/assets/Texture.h"
#include "world/walls/ReliefNoise.h"

namespace game {

/// The look of a relief wall: two surfaces that a noise blends, and a fine grain over both. All textures repeat.
class BackgroundWallSettings : public engine::Object {
public:
    struct Surface {
        Ref<engine::Texture> colours;
        Ref<engine::Texture> normals;   ///< as `TexturePainter::PaintNormals` makes them
        float scale = 1;                ///< repeats in one unit
    };

    Surface first;
    Surface second;
    float blendMix = 0.5f;   ///< 0 shows only the first surface, 1 only the second
    WallColourNoise blendNoise;

    Ref<engine::Texture> grain;   ///< normals
    float grainScale = 1;

    WallColourNoise shadeNoise;   ///< the wall is darker where this is low
    float shadeStrength = 1;      ///< multiplies that noise
};

}
