/*
 * Fills in the values of a named look from a table, and raises two falloffs to zero.
 */
#include "rendering/effects/PostEffectSettings.h"
#include <algorithm>

namespace game {

namespace {

struct PresetFacts {
    LookPreset preset;
    float sharpenAmount, sharpenContrastLimit, sharpenMaxChange, vibrance, contrast, dither;
};

// clang-format off
constexpr PresetFacts Presets[] = {
    //                   amount  contrast limit  max change  vibrance  contrast  dither
    {LookPreset::Soft,   2,      0.065f,         0.4f,       0.5f,     1.005f,   0.02f},
    {LookPreset::Normal, 3,      0.07f,          0.45f,      1,        1.02f,    0.02f},
    {LookPreset::Strong, 4.75f,  0.075f,         0.5f,       1.5f,     1.03f,    0.022f},
    {LookPreset::Harsh,  6,      0.08f,          0.55f,      2.25f,    1.035f,   0.025f},
};
// clang-format on

}

void PostEffectSettings::ApplyPreset() {
    auto facts = std::ranges::find(Presets, Preset, &PresetFacts::preset);
    // `Custom` has no row, so its values stay untouched.
    if (facts == std::end(Presets)) return;
    SharpenAmount = facts->sharpenAmount;
    SharpenContrastLimit = facts->sharpenContrastLimit;
    SharpenMaxChange = facts->sharpenMaxChange;
    // This limit, the brightness and the red-green boost are the same for each preset, and so have
    // no column in the table.
    SharpenDepthLimit = 0.035f;
    Vibrance = facts->vibrance;
    ColourContrast = facts->contrast;
    DitherStrength = facts->dither;
    Brightness = 1.05f;
    RedGreenBoost = 0;
}

bool PostEffectSettings::RaiseNegativeFalloffs() {
    // Must be read before the two lines below, which remove the sign it looks for. The caller asks
    // for a rebuild only if this is true.
    auto wasNegative = BloomFarFalloff < 0 || EdgeSmoothingFalloff < 0;
    BloomFarFalloff = std::max(BloomFarFalloff, 0.0f);
    EdgeSmoothingFalloff = std::max(EdgeSmoothingFalloff, 0.0f);
    return wasNegative;
}

}
