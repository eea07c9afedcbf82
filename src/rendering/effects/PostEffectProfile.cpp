/*
 * Copies a look between a profile and an effect by expanding the settings table once for each
 * direction, limited to the rows whose carrier is `Profile`.
 */
#include "rendering/effects/PostEffectProfile.h"
#include "rendering/effects/PostEffect.h"

namespace game {

namespace {

// The enumerators have to match the words in the table's carrier column, which the macros append
// to `Carrier::`.
enum class Carrier : std::uint8_t { Effect, Profile };

}

PostEffectProfile::PostEffectProfile() {
    settings.ExposureRateUp = 1;
    settings.ExposureRateDown = 0.7f;
}

void PostEffectProfile::ApplyTo(PostEffect& effect) const {
// Rows of the other carrier are skipped but still compiled, so they need a setter too.
#define SETTING(Name, Type, rule, carrier, ...)                                                                                            \
    if constexpr (Carrier::carrier == Carrier::Profile) effect.Set##Name(settings.Name);
#include "rendering/effects/PostEffectSettings.inc"
}

void PostEffectProfile::CaptureFrom(const PostEffect& effect) {
#define SETTING(Name, Type, rule, carrier, ...)                                                                                            \
    if constexpr (Carrier::carrier == Carrier::Profile) settings.Name = effect.Settings().Name;
#include "rendering/effects/PostEffectSettings.inc"
}

}
