#pragma once
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"
#include <functional>
#include <string>

namespace game {

/// How a coating, such as a kind of algae, looks on glass, ground and items.
class AppearanceEntry : public engine::Object {
public:
    std::string name;                ///< its key
    float overlayStrength = 0.05f;   ///< repeats of its textures in one unit
    bool overlayFlag = false;        ///< on an item it starts where the light falls, not in the hollows
    /// The three textures repeat.
    Ref<engine::Texture> texture;   ///< its colours
    Ref<engine::Texture> normals;   ///< as `TexturePainter::PaintNormals` makes it
    Ref<engine::Texture> growth;    ///< red is highest where it grows first
    engine::Color colour;           ///< of the water that it clouds
    bool hidden = false;            ///< can be looked up, but is not listed
    /// If set, the library calls it to fill in the textures before it first hands the entry out.
    std::function<void(AppearanceEntry&)> paintTextures;
};

}
