/*
 * Generates one setter for each row of the settings table, all running through a shared `Store`.
 * It drops a value equal to the current one, limits the rest, may mark the preset as custom, lets
 * dependent settings follow, and then may ask for a rebuild. Follow-ups write the fields directly,
 * so they start no further follow-ups.
 */
#include "rendering/effects/PostEffect.h"
#include "rendering/effects/PostEffectProfile.h"
#include "rendering/effects/PostEffectRenderer.h"
#include <cmath>

namespace game {

using namespace engine;

/// What a setter does besides storing.
struct StorageRule {
    // Applies to floats and whole numbers; `max` and `absolute` affect floats alone.
    float min = -Mathf::Infinity;
    float max = Mathf::Infinity;
    // Takes effect before the bounds: -3 becomes 3, which is then clamped.
    bool absolute = false;
    // Needed for values that a preset writes, because a named preset would overwrite them at the
    // next rebuild.
    bool endsPreset = false;
    bool rebuilds = true;
};

namespace {

// The table's column "stored as".
constexpr StorageRule AsGiven;
constexpr StorageRule Absolute{.absolute = true};
constexpr StorageRule EndsPreset{.endsPreset = true};
constexpr StorageRule NotNegativeEndsPreset{.min = 0, .endsPreset = true};
constexpr StorageRule WithoutRebuild{.rebuilds = false};
constexpr StorageRule AtLeast(float min) { return {.min = min}; }
constexpr StorageRule Between(float min, float max) { return {.min = min, .max = max}; }

constexpr Color ColourTintVignette{0, 0, 0, 32 / 255.0f};
constexpr Color RedTintVignette{1, 16 / 255.0f, 16 / 255.0f, 18 / 255.0f};

template <class T> bool IsSame(const T& a, const T& b) { return a == b; }
bool IsSame(const Color& a, const Color& b) { return Color::Approximately(a, b); }
bool IsSame(const Vector2& a, const Vector2& b) { return Vector2::Approximately(a, b); }
/// A destroyed object equals none.
template <class T> bool IsSame(const Ref<T>& a, const Ref<T>& b) { return a == b || (!Alive(a) && !Alive(b)); }
template <class T> bool IsSame(const WeakRef<T>& a, const WeakRef<T>& b) { return IsSame(a.Lock(), b.Lock()); }

// Colours, vectors, flags, enums and references have no bounds here and pass through.
template <class T> T Limited(const T& value, const StorageRule& /*rule*/) { return value; }
float Limited(float value, const StorageRule& rule) { return Mathf::Clamp(rule.absolute ? std::abs(value) : value, rule.min, rule.max); }
// The comparison is done in floats, so with the default bound of minus infinity it fails and the
// infinity is never converted to an int.
int Limited(int value, const StorageRule& rule) { return float(value) < rule.min ? int(rule.min) : value; }

/// A tint mode brings its own vignette, and excludes the lookup and the other mode.
void SwitchTintMode(PostEffectSettings& settings, bool on, bool& otherMode, const Color& vignette) {
    // Runs in both directions: switching a tint mode off also switches the vignette off, but
    // leaves its colour and shape.
    settings.VignetteEnabled = on;
    if (!on) return;
    otherMode = false;
    settings.LookupEnabled = false;
    settings.VignetteColour = vignette;
    settings.VignetteOffset = 0;
    settings.VignetteCircular = true;
}

}

// `setting` must be the field inside `settings_` and not a copy, as `FollowUp` recognises it by
// address. The follow-up comes after the assignment because it reads the new value.
template <class T> void PostEffect::Store(T& setting, const T& value, const StorageRule& rule) {
    if (IsSame(setting, value)) return;
    setting = Limited(value, rule);
    if (rule.endsPreset) settings_.Preset = LookPreset::Custom;
    FollowUp(&setting);
    if (rule.rebuilds) MarkDirty();
}

#define SETTING(Name, Type, rule, ...)                                                                                                     \
    void PostEffect::Set##Name(const Type& value) { Store(settings_.Name, value, rule); }
#include "rendering/effects/PostEffectSettings.inc"

void PostEffect::FollowUp(const void* setting) {
    if (setting == &settings_.Mode) {
        ApplyModeDefaults();
    } else if (setting == &settings_.FocusEnabled) {
        renderer_->Focus().RestartSmoothing();
    } else if (setting == &settings_.LookupEnabled && settings_.LookupEnabled) {
        settings_.ColourTintEnabled = false;
        settings_.RedTintEnabled = false;
    } else if (setting == &settings_.ColourTintEnabled) {
        SwitchTintMode(settings_, settings_.ColourTintEnabled, settings_.RedTintEnabled, ColourTintVignette);
    } else if (setting == &settings_.RedTintEnabled) {
        SwitchTintMode(settings_, settings_.RedTintEnabled, settings_.ColourTintEnabled, RedTintVignette);
    } else if (setting == &settings_.ToneMode && settings_.ToneMode == ToneCurve::Filmic) {
        settings_.Vibrance = 0;
        settings_.ColourContrast = 1;
    }
}

void PostEffect::ApplyModeDefaults() {
    // The minimal path leaves the focus and shaft values as they are, so they survive a switch to
    // it.
    if (settings_.Mode == RenderPath::Minimal) return;
    auto isFull = settings_.Mode == RenderPath::Full;
    settings_.FocusDownsample = isFull ? 1 : 2;
    settings_.FocusIterations = isFull ? 8 : 4;
    settings_.ShaftsDownsample = isFull ? 1 : 2;
}

void PostEffect::SetProfile(const Ref<PostEffectProfile>& profile) {
    if (IsSame(profile_, profile)) return;
    profile_ = profile;
    // Clearing the profile keeps the settings it has written.
    if (!Alive(profile_)) return;
    profile_->ApplyTo(*this);
    // Set last, so that the next rebuild doesn't replace the profile's values with those of a
    // preset.
    settings_.Preset = LookPreset::Custom;
}

void PostEffect::OnValidate() {
    if (settings_.RaiseNegativeFalloffs()) MarkDirty();
    // Clamped without a rebuild, since the focus stage reads the point directly from the settings
    // whenever it casts its ray.
    auto& point = settings_.FocusAutoFocusPoint;
    point = {Mathf::Clamp01(point.x), Mathf::Clamp01(point.y)};
}

}
