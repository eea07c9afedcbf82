#include "core/values/ColourMapping.h"

namespace game {

using engine::Color;
using engine::Color32;
using engine::Vector3;

/// The part of a hue, saturation and brightness that a mode is about; null for the modes about none.
static float* PartOf(Vector3& hsv, ColourMapping::Mode mode) {
    switch (mode) {
        case ColourMapping::Mode::Hue: return &hsv.x;
        case ColourMapping::Mode::Saturation: return &hsv.y;
        case ColourMapping::Mode::Brightness: return &hsv.z;
        default: return nullptr;
    }
}

bool ColourMapping::Accepts(Color32 colour) const {
    if (mode_ == Mode::FixedColour) return colour == colour_;
    auto hsv = Color::RGBToHSV(colour);
    auto part = PartOf(hsv, mode_);
    return !part || *part == target_;
}

Color32 ColourMapping::Map(Color32 colour) const {
    if (Accepts(colour)) return colour;
    if (mode_ == Mode::FixedColour) return colour_;
    auto hsv = Color::RGBToHSV(colour);
    *PartOf(hsv, mode_) = target_;
    return Color32(Color::HSVToRGB(hsv.x, hsv.y, hsv.z, true));
}

}
