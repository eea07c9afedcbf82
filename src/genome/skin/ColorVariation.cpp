/*
 * Varies a colour by pushing hue, saturation, value and alpha within their reaches; `ApplyRandom`
 * draws the factors and hands them to `Apply`.
 */
#include "genome/skin/ColorVariation.h"
#include "geometry/SubtractiveRandom.h"

namespace game {

using engine::Color;

bool ColorVariation::IsZero() const {
    auto sum = hueMinus + saturationMinus + valueMinus + alphaMinus + huePlus + saturationPlus + valuePlus + alphaPlus;
    return engine::Mathf::Approximately(0, sum);
}

Color ColorVariation::Apply(const Color& color, float hueFactor, float saturationFactor, float valueFactor, float alphaFactor) const {
    if (IsZero()) return color;
    // Value 0.5 with minus 0.1 and plus 0.3 runs from 0.4 at factor 0 to 0.8 at 1, and is
    // unchanged at 0.25, not at 0.5.
    auto push = [](float value, float minus, float plus, float factor) { return value + (minus + plus) * factor - minus; };
    auto hsv = Color::RGBToHSV(color);
    auto hue = push(hsv.x, hueMinus, huePlus, hueFactor);
    // Hue is a circle, so it wraps instead of clamping: 1.05 becomes 0.05 and -0.1 becomes 0.9.
    auto varied = Color::HSVToRGB(hue - std::floor(hue), push(hsv.y, saturationMinus, saturationPlus, saturationFactor),
                                  push(hsv.z, valueMinus, valuePlus, valueFactor));
    // The HSV form carries no alpha, so it is taken from the original colour.
    varied.a = engine::Mathf::Clamp01(push(color.a, alphaMinus, alphaPlus, alphaFactor));
    return varied;
}

Color ColorVariation::ApplyRandom(const Color& color, SubtractiveRandom& random) const {
    if (IsZero()) return color;
    std::array<float, 4> factors{};
    // The order is hue, saturation, value, alpha. Changing it would change the colours that a
    // given random sequence yields.
    for (auto& factor : factors) factor = float(random.Next(0, 1001)) * 0.001f;
    return Apply(color, factors[0], factors[1], factors[2], factors[3]);
}

}
