#pragma once
#include "engine/math/Vector.h"

namespace engine {

/// Eight bits a channel; packed, red is the low byte.
struct Color32 {
    std::uint8_t r = 0;
    std::uint8_t g = 0;
    std::uint8_t b = 0;
    std::uint8_t a = 0;

    constexpr bool operator==(const Color32&) const = default;
    static constexpr Color32 FromPacked(std::uint32_t packed) {
        return {std::uint8_t(packed), std::uint8_t(packed >> 8), std::uint8_t(packed >> 16), std::uint8_t(packed >> 24)};
    }
    constexpr std::uint32_t Packed() const { return r | g << 8 | b << 16 | std::uint32_t(a) << 24; }
};

/// Channels from 0 to 1; light may be brighter.
struct Color : Components<Color> {
    float r = 0;
    float g = 0;
    float b = 0;
    float a = 0;

    constexpr Color() = default;
    constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
    constexpr Color(const Color32& c) : r(c.r / 255.0f), g(c.g / 255.0f), b(c.b / 255.0f), a(c.a / 255.0f) {}
    /// Each channel to the nearest step, halves to the even one.
    explicit operator Color32() const;
    template <class F, class... V> static constexpr Color Each(F f, const V&... v) { return {f(v.r...), f(v.g...), f(v.b...), f(v.a...)}; }
    constexpr float Sum() const { return r + g + b + a; }
    constexpr bool operator==(const Color& o) const { return r == o.r && g == o.g && b == o.b && a == o.a; }

    /// Hue, saturation and brightness, each 0 to 1.
    static Vector3 RGBToHSV(const Color& color);
    /// Returns an opaque colour. A brightness above 1 is kept only if `light` is set.
    static Color HSVToRGB(float hue, float saturation, float brightness, bool light = false);

    static const Color white, black, clear;
};
inline constexpr Color Color::white{1, 1, 1, 1}, Color::black{0, 0, 0, 1}, Color::clear{0, 0, 0, 0};

}
