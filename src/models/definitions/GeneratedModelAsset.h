#pragma once
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"

namespace game {

/// A pair of repeating textures that a bake projects onto a model from three sides.
struct TextureLayer {
    Ref<engine::Texture> colours;   ///< alpha is the height
    Ref<engine::Texture> normals;   ///< as `TexturePainter::PaintNormals` makes them
    bool tilingRelative = true;
    float tiling = 50;   ///< a tile's width: in percent of the model's size when relative, else in centimetres
    /// What the heights 0 and 1 become. Where the layers meet, the higher one shows. A height of 0.5 displaces nothing.
    float rangeMin = 0;
    float rangeMax = 1;
    float angle = 0;   ///< degrees by which the tiles are turned
};

/// The look of a generated model. Canes and trees use the textures as they are, without a bake.
class GeneratedModelAsset : public engine::Object {
public:
    TextureLayer firstLayer;                     ///< shows where a vertex's alpha is 1
    TextureLayer secondLayer;                    ///< shows where it is 0
    float vertexAlpha = 0.5f;                    ///< for the kinds that compute none
    engine::Color dirt = engine::Color::clear;   ///< what has settled in the hollows; its alpha is the share that it covers there
};

}
