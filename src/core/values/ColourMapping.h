#pragma once
#include "engine/math/Color.h"
#include <cstdint>

namespace game {

/// Constrains colours to one hue, saturation, brightness or fixed colour. Default and Identity accept every colour.
class ColourMapping {
public:
    /// The numbers are fixed.
    enum class Mode : std::uint8_t { Default, Hue, Saturation, Brightness, FixedColour, Identity };

    ColourMapping() = default;
    static ColourMapping FromHue(float hue) { return {Mode::Hue, hue, {}}; }
    static ColourMapping FromSaturation(float saturation) { return {Mode::Saturation, saturation, {}}; }
    static ColourMapping FromBrightness(float brightness) { return {Mode::Brightness, brightness, {}}; }
    static ColourMapping FixedColour(engine::Color32 colour) { return {Mode::FixedColour, 0, colour}; }
    static ColourMapping Identity() { return {Mode::Identity, 0, {}}; }

    Mode GetMode() const { return mode_; }
    bool Accepts(engine::Color32 colour) const;
    /// Returns an accepted colour unchanged. Otherwise returns the fixed colour, or an opaque colour with the target channel replaced.
    engine::Color32 Map(engine::Color32 colour) const;

    bool operator==(const ColourMapping&) const = default;

private:
    ColourMapping(Mode mode, float target, engine::Color32 colour) : mode_(mode), target_(target), colour_(colour) {}

    Mode mode_ = Mode::Default;
    float target_ = 0;   ///< 0 to 1
    engine::Color32 colour_;
};

}
