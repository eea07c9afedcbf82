#pragma once
#include "engine/assets/Material.h"
#include <string>

namespace game {

/// A target colour for each of six key hues. A colour's alpha says how far its hue moves there, so the default changes nothing.
struct ColorRemapPalette {
    engine::Color red = {1, 0, 0, 0};
    engine::Color green = {0, 1, 0, 0};
    engine::Color blue = {0, 0, 1, 0};
    engine::Color yellow = {1, 1, 0, 0};
    engine::Color magenta = {1, 0, 1, 0};
    engine::Color cyan = {0, 1, 1, 0};

    bool operator==(const ColorRemapPalette&) const = default;

    static constexpr ColorRemapPalette Default() { return {}; }
    /// Returns the key hues, turned around the colour wheel by one amount. Saved tanks hold the seed, so the result may never change.
    static ColorRemapPalette FromSeed(std::int32_t seed);

    bool IsDefault() const { return *this == Default(); }
    /// Sets the six colours of a material that recolours, such as the render manager's `blitMaterial`.
    void ApplyTo(engine::Material& material) const;
    std::string ToString() const;
};

}
