#pragma once
#include "base/Ranges.h"
#include "engine/assets/Texture2D.h"

namespace game {

/// The bands of a gauge, from the inside out. A missing one is FloatRange::None.
struct GaugeBands {
    FloatRange good;         ///< green
    FloatRange acceptable;   ///< yellow
    FloatRange outer;        ///< red at its ends
    FloatRange whole;        ///< what the gauge shows

    bool operator==(const GaugeBands&) const = default;
};

/// The colour of a gauge outside its bands. The numbers are fixed, and any other means black.
enum class GaugeBackground : std::uint8_t { Black, Red, Green, Yellow };

/// What a gauge is painted with.
struct GaugePaints {
    engine::Color32 red{255, 0, 0, 255}, yellow{255, 235, 4, 255}, green{0, 255, 0, 255};
};
/// The same in the palette's colours, in which the screens show all that is good, off or bad.
extern const GaugePaints PalettePaints;

/// Returns the colours of a gauge from its lowest to its highest value. Only the background is left if the gauge shows no range,
/// has no outer one, or if a range is reversed or no number. A range without end reaches as far as the gauge.
std::vector<engine::Color32> GaugeColours(const GaugeBands& ranges, GaugeBackground background, int steps, const GaugePaints& paints = {});
/// Returns a new texture with 100 of these colours in one row.
Ref<engine::Texture2D> GaugeTexture(const GaugeBands& ranges, GaugeBackground background, const GaugePaints& paints = {});

}
