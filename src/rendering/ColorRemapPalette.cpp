/*
 * Creates, applies and prints a palette of six target colours. All three walk the KeyHues table,
 * which ties each colour to its label and shader property, so its order also sets the order of
 * random draws and of the printed text.
 */
#include "rendering/ColorRemapPalette.h"
#include "geometry/SubtractiveRandom.h"
#include "rendering/ShaderNames.h"
#include <iomanip>
#include <sstream>

namespace game {

using namespace engine;

namespace {

struct KeyHue {
    const char* label;
    Color ColorRemapPalette::*colour;
    const PropertyId& property;
};

// clang-format off
const KeyHue KeyHues[] = {
    {"Red",     &ColorRemapPalette::red,     ShaderProperties::RedTarget},
    {"Green",   &ColorRemapPalette::green,   ShaderProperties::GreenTarget},
    {"Blue",    &ColorRemapPalette::blue,    ShaderProperties::BlueTarget},
    {"Yellow",  &ColorRemapPalette::yellow,  ShaderProperties::YellowTarget},
    {"Magenta", &ColorRemapPalette::magenta, ShaderProperties::MagentaTarget},
    {"Cyan",    &ColorRemapPalette::cyan,    ShaderProperties::CyanTarget},
};
// clang-format on

Color ShiftHue(const Color& colour, float shift) {
    auto hsv = Color::RGBToHSV(colour);
    auto hue = hsv.x + shift;
    // Hues run from 0 to 1 and the shift is below 1, so one subtraction is enough: 0.667 + 0.5 =
    // 1.167 becomes 0.167, which turns blue into yellow.
    return Color::HSVToRGB(hue > 1 ? hue - 1 : hue, hsv.y, hsv.z);
}

}

ColorRemapPalette ColorRemapPalette::FromSeed(std::int32_t seed) {
    SubtractiveRandom random(seed);
    // The shift is drawn first, then one alpha per table row. Another draw or a different row
    // order would change the colours of existing seeds.
    auto shift = float(random.NextDouble());
    ColorRemapPalette palette;
    for (auto& hue : KeyHues) {
        auto& colour = palette.*hue.colour;
        colour = ShiftHue(colour, shift);
        // Alpha lies between 0.33 and 0.99, so each hue moves visibly but never completely.
        colour.a = float(random.NextDouble()) * 0.66f + 0.33f;
    }
    return palette;
}

void ColorRemapPalette::ApplyTo(Material& material) const {
    for (auto& hue : KeyHues) material.SetColor(hue.property, this->*hue.colour);
}

std::string ColorRemapPalette::ToString() const {
    std::ostringstream text;
    // The classic locale keeps the decimal point a point, whatever the system's language.
    text.imbue(std::locale::classic());
    text << std::fixed << std::setprecision(3);
    for (auto& hue : KeyHues) {
        auto& colour = this->*hue.colour;
        if (&hue != KeyHues) text << " ";
        text << hue.label << ": RGBA(" << colour.r << ", " << colour.g << ", " << colour.b << ", " << colour.a << ")";
    }
    return text.str();
}

}
