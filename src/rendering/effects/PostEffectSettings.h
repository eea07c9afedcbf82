#pragma once
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"
#include "engine/scene/LayerMask.h"
#include "engine/scene/Transform.h"
#include <array>

namespace game {

/// All but `Custom` overwrite the values of sharpening, dither and colour at every rebuild.
enum class LookPreset { Soft = 10, Normal = 20, Strong = 30, Harsh = 40, Custom = 999 };
/// `Reduced` uses smaller textures and fewer passes; `Minimal` only sharpens, corrects the colours and draws the border.
enum class RenderPath : std::uint8_t { Full, Reduced, Minimal };
/// The camera's call in which masks and glow layers are rendered.
enum class PreparationHook : std::uint8_t { PreRender, PreCull };
enum class ToneCurve : std::uint8_t { None = 0, Filmic = 10 };
enum class ClosureMode : std::uint8_t { ToCentre, Downwards };
enum class OutlineTiming : std::uint8_t { BeforeBloom = 0, AfterLuminance = 10 };
enum class CameraModel : std::uint8_t { Simple, Lens };

/// Spikes around a light.
struct ShaftsFan {
    float length = 0;
    int count = 0;
    float width = 0;
    float turn = 0;   ///< radians

    bool operator==(const ShaftsFan&) const = default;
};

/// A reflection within the lens, on the line through the light and the image's middle.
struct ShaftsSpot {
    float size = 0;
    float position = 0;   ///< 0 is the middle, 1 opposite the light
    float brightness = 0;

    bool operator==(const ShaftsSpot&) const = default;
};

/// The short names by which the table of settings gives its types.
struct PostEffectTypes {
    using Color = engine::Color;
    using Vector2 = engine::Vector2;
    using LayerMask = engine::LayerMask;
    using FilterMode = engine::FilterMode;
    using TextureRef = Ref<engine::Texture>;
    using TransformRef = WeakRef<engine::Transform>;
    using LevelValues = std::array<float, 6>;   ///< one for each level of the bloom, the finest first
};

/// One field for each row of `PostEffectSettings.inc`, under the row's name.
struct PostEffectSettings : PostEffectTypes {
#define SETTING(Name, Type, rule, carrier, ...) Type Name{__VA_ARGS__};
#include "rendering/effects/PostEffectSettings.inc"

    /// Whether the composite adds light from bloom, streaks or shafts.
    bool HasGlow() const { return BloomEnabled || StreakEnabled || ShaftsEnabled; }
    bool BloomUsesLayers() const { return BloomEnabled && std::int32_t(BloomGlowLayers.bits) > 0; }
    bool StreakUsesLayers() const { return StreakEnabled && std::int32_t(StreakGlowLayers.bits) > 0; }
    bool UsesFocusMasks() const { return FocusEnabled && (FocusMasksEnabled || FocusSharpMaskLayers.bits != 0); }

    /// Writes the values of `Preset`.
    void ApplyPreset();
    /// Returns whether one of the two falloffs was negative.
    bool RaiseNegativeFalloffs();
};

}
