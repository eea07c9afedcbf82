#pragma once
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"

namespace game {

/// A flat background for a tank's wall.
class WallBackgroundDefinition : public engine::Object {
public:
    enum class Kind : std::uint8_t {
        Gradient,
        StockPicture,   ///< loaded by its address, and fitted to the wall
        OwnPicture,     ///< given as a texture, and stretched over the wall
    };

    static Ref<WallBackgroundDefinition> Create(const engine::Color& top, const engine::Color& bottom);
    static Ref<WallBackgroundDefinition> CreateForAddress(std::string address, float aspect);
    static Ref<WallBackgroundDefinition> CreateForObject(Ref<engine::Texture> picture);

    Kind kind = Kind::Gradient;
    engine::Color topColour;
    engine::Color bottomColour;
    float aspect = 1;   ///< a stock picture's width over its height
    std::string assetKey;
    Ref<engine::Texture> texture;
};

}
