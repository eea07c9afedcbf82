#pragma once
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"

namespace game {

/// How a coating, such as a kind of algae, looks on glass, ground and items.
class AppearanceEntry : public engine::Object {
public:
    float overlayStrength = 0.05f;
    bool overlayFlag = false;
    /// The three textures repeat.
    Ref<engine::Texture> texture;         ///< its colours
    Ref<engine::Texture> secondTexture;   ///< its relief, as `TexturePainter::PaintNormals` makes it
    Ref<engine::Texture> thirdTexture;    ///< red is highest where it grows first
    engine::Color colour;                 ///< of the water that it clouds
    bool hidden = false;                  ///< can be looked up, but is not listed
};

}
