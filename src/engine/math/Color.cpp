/*
 * Rounds colours to bytes and converts them between RGB and HSV, where hue is a fraction of a
 * circle of six parts.
 */
#include "engine/math/Color.h"
#include <array>
#include <cmath>

namespace engine {

Color::operator Color32() const {
    auto step = [](float channel) { return std::uint8_t(std::lrint(Mathf::Clamp01(channel) * 255)); };   // halves go to even
    return {step(r), step(g), step(b), step(a)};
}

Vector3 Color::RGBToHSV(const Color& color) {
    auto [r, g, b] = std::array{color.r, color.g, color.b};
    auto most = std::max({r, g, b});
    auto spread = most - std::min({r, g, b});
    // Grey has no hue, and the second test avoids dividing by a zero maximum when another channel
    // is negative.
    if (!(spread > 0) || most == 0) return {0, 0, most};
    auto sixths = most == r ? (g - b) / spread : most == g ? 2 + (b - r) / spread : 4 + (r - g) / spread;
    return {(sixths < 0 ? sixths + 6 : sixths) / 6, spread / most, most};
}

Color Color::HSVToRGB(float hue, float saturation, float brightness, bool light) {
    // For hue 1/3 the shifts 5, 3 and 1 give sixths of 1, 5 and 3, so `pale` is 1, 0 and 1: pure
    // green at full saturation.
    auto channel = [&](float shift) {
        auto sixths = Mathf::Repeat(hue * 6 + shift, 6);
        auto pale = Mathf::Clamp01(std::min(sixths, 4 - sixths));
        auto value = brightness * (1 - saturation * pale);
        return light ? value : Mathf::Clamp01(value);
    };
    return {channel(5), channel(3), channel(1)};
}

}
