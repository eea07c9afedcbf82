#pragma once
#include "engine/assets/Texture.h"

namespace game {

/// The textures of a clump's material.
class PlantTextureSet : public engine::Object {
public:
    Ref<engine::Texture> colours;   ///< the leaf atlas, which the vertex colours tint
    Ref<engine::Texture> normals;   ///< as `TexturePainter::PaintNormals` makes it
    Ref<engine::Texture> wilting;   ///< repeats; red is where a leaf withers first, green where a coating starts
};

}
