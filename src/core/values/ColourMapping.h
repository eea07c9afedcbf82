#pragma once
#include "engine/math/Color.h"
#include <cstdint>

namespace game {

/// A rule about colours: which ones it accepts, and what it makes of any. Without a target it accepts and keeps all.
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
    /// The colour itself when it is accepted; else it takes on the target, and becomes opaque when that is only a part of it.
    engine::Color32 Map(engine::Color32 colour) const;

    bool operator==(const ColourMapping&) const = default;

private:
    ColourMapping(Mode mode, float target, engine::Color32 colour) : mode_(mode), target_(target), colour_(colour) {}

    Mode mode_ = Mode::Default;
    float target_ = 0;   ///< 0 to 1
    engine::Color32 colour_;
};

}
