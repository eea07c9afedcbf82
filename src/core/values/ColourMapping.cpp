/*
 * Tests and changes colours by converting them to HSV and looking at the one channel that the mode
 * selects. A fixed colour bypasses the conversion.
 */
#include "core/values/ColourMapping.h"

namespace game {

using engine::Color;
using engine::Color32;
using engine::Vector3;

/// Returns the HSV channel that the mode constrains, or null when it constrains none.
static float* ChannelOf(Vector3& hsv, ColourMapping::Mode mode) {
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
    auto channel = ChannelOf(hsv, mode_);
    // The comparison is exact, so a channel that is merely close to the target is not accepted.
    return !channel || *channel == target_;
}

Color32 ColourMapping::Map(Color32 colour) const {
    // Also returns for modes without a channel, so the pointer dereferenced below is not null.
    if (Accepts(colour)) return colour;
    if (mode_ == Mode::FixedColour) return colour_;
    auto hsv = Color::RGBToHSV(colour);
    *ChannelOf(hsv, mode_) = target_;
    // With saturation 0 as the target, pure red has HSV 0, 1, 1, which becomes 0, 0, 1: white.
    return Color32(Color::HSVToRGB(hsv.x, hsv.y, hsv.z, true));
}

}
