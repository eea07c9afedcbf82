#pragma once
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"
#include <string>

namespace game {

/// The textures of a ground material. Both repeat, and hold the relief's height in alpha.
class GroundTextureSet : public engine::Object {
public:
    Ref<engine::Texture> colours;
    Ref<engine::Texture> normals;
};

/// A sand, gravel or soil.
class GroundMaterial : public engine::Object {
public:
    float tileSize = 1;       ///< the width of one repeat of its textures
    std::string textureKey;   ///< the address of its `GroundTextureSet`
    float reliefHeight = 0;   ///< from the deepest gap between its grains to the highest grain

    /// From 0, which raises no dust, to 1. Each cloud has a colour between the two.
    float dustAmount = 0;
    engine::Color32 firstDustColour;
    engine::Color32 secondDustColour;

    // What it adds to the water's `WaterEffect`, for each unit of the tank's footprint.
    float nitrifyingRoom = 0;
    float denitrifyingRoom = 0;
    float tannin = 0;
};

}
