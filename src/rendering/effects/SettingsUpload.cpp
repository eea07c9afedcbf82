/*
 * Translates the settings into shader keywords and packed vectors on a material. The keywords
 * decide which sections of the shader run, while the values are sent even for sections that are
 * off. A single choice of colour mode serves both the keywords and the colour values, so that the
 * two agree. Sharpening can also be sent alone, with a loss, without repeating the full upload.
 */
#include "rendering/effects/SettingsUpload.h"
#include "engine/assets/Material.h"
#include "engine/view/Camera.h"
#include "rendering/effects/PostEffectIds.h"
#include "rendering/effects/PostEffectSettings.h"
#include <cmath>
#include <numeric>

namespace game {

using namespace engine;
namespace Ids = PostEffectIds;
namespace Keywords = PostEffectKeywords;

namespace {

/// The one way in which the colours are remapped.
enum class ColourMode : std::uint8_t { None, LookupTexture, LookupVolume, ColourTint, RedTint, RedGreenBoost };

// The first match wins: lookup texture, lookup volume, colour tint, red tint, red-green boost. An
// enabled lookup whose textures are missing or destroyed falls through, so a tint or a boost of
// 0.2 can still take effect.
ColourMode ColourModeOf(const PostEffectSettings& settings) {
    if (settings.LookupEnabled && Alive(settings.LookupTexture)) return ColourMode::LookupTexture;
    if (settings.LookupEnabled && Alive(settings.LookupVolume)) return ColourMode::LookupVolume;
    if (settings.ColourTintEnabled) return ColourMode::ColourTint;
    if (settings.RedTintEnabled) return ColourMode::RedTint;
    return settings.RedGreenBoost > 0 ? ColourMode::RedGreenBoost : ColourMode::None;
}

// Writes each keyword whether on or off, so nothing lingers from earlier settings. Related
// sections exclude each other: plain focus gives way to masked focus, fringe to either of them,
// and at most one colour mode is on.
void UploadKeywords(Material& material, const PostEffectSettings& settings) {
    auto colourMode = ColourModeOf(settings);
    // clang-format off
    const std::pair<KeywordId, bool> sections[] = {
        {Keywords::Glow,             settings.HasGlow()},
        {Keywords::SparesHighlights, settings.BloomEnabled && settings.BloomSparesHighlights},
        {Keywords::GlowFalloff,      settings.HasGlow() && (settings.BloomFarFalloff > 0 || settings.BloomNearFalloff > 0)},
        {Keywords::GlowLayers,       settings.BloomUsesLayers() || settings.StreakUsesLayers()},
        {Keywords::Dirt,             settings.DirtEnabled},
        {Keywords::Fringe,           settings.FringeEnabled && !settings.FocusEnabled},
        {Keywords::Focus,            settings.FocusEnabled && !settings.UsesFocusMasks()},
        {Keywords::MaskedFocus,      settings.UsesFocusMasks()},
        {Keywords::Exposure,         settings.ExposureEnabled},
        {Keywords::FilmicTone,       settings.ToneMode == ToneCurve::Filmic},
        {Keywords::LookupTexture,    colourMode == ColourMode::LookupTexture},
        {Keywords::LookupVolume,     colourMode == ColourMode::LookupVolume},
        {Keywords::ColourTint,       colourMode == ColourMode::ColourTint},
        {Keywords::RedTint,          colourMode == ColourMode::RedTint},
        {Keywords::RedGreenBoost,    colourMode == ColourMode::RedGreenBoost},
        {Keywords::Outline,          settings.OutlineEnabled && !settings.OutlineSeparatePass},
        {Keywords::Darkness,         settings.LuminanceShiftEnabled || settings.VignetteEnabled},
        {Keywords::Vignette,         settings.VignetteEnabled && !Alive(settings.VignetteMask)},
        {Keywords::MaskedVignette,   settings.VignetteEnabled && Alive(settings.VignetteMask)},
    };
    // clang-format on
    for (auto [keyword, on] : sections) material.SetKeyword(keyword, on && settings.Mode != RenderPath::Minimal);
    // The two border keywords stay outside the table because the minimal path, which turns off
    // everything in it, still draws the border.
    material.SetKeyword(Keywords::Border, settings.BorderEnabled && !Alive(settings.BorderMask));
    material.SetKeyword(Keywords::MaskedBorder, settings.BorderEnabled && Alive(settings.BorderMask));
}

void UploadDetail(Material& material, const PostEffectSettings& settings, bool orthographic) {
    // A full upload starts without loss; a later call can reduce the amount.
    UploadSharpening(material, settings, 0);
    // The depth range is sent as its middle and half its length: 0.2 to 0.6 becomes 0.4 and 0.2.
    // The absolute value lets start and end be given in either order. An orthographic camera adds
    // 1000 to the reach, making it 1000.2 here.
    auto middle = (settings.SharpenStartDepth + settings.SharpenEndDepth) / 2;
    auto reach = std::abs(settings.SharpenEndDepth - settings.SharpenStartDepth) / 2 + (orthographic ? 1000.0f : 0);
    material.SetVector(Ids::DitherAndRange, {settings.DitherStrength, orthographic ? 0 : settings.DitherStartDepth, middle, reach});
    material.SetVector(Ids::EdgeSmoothing, {settings.EdgeSmoothingStrength, settings.EdgeSmoothingThreshold,
                                            settings.EdgeSmoothingFalloff * 10, settings.EdgeSmoothingReach});
    material.SetFloat(Ids::OutlineStrength, settings.OutlineStrength);
    material.SetColor(Ids::OutlineColour, settings.OutlineColour);
    material.SetVector(Ids::Fringe, {settings.FringeAmount, settings.FringeClearRadius});
}

void UploadColours(Material& material, const PostEffectSettings& settings) {
    material.SetVector(Ids::ColourBoost, {settings.Brightness, settings.ColourContrast, settings.Vibrance, settings.RedGreenBoost * 10});
    material.SetVector(Ids::ColourLevels, {settings.BlackLift, settings.ContrastPivot});
    material.SetColor(Ids::FilterColour, settings.FilterColour);
    material.SetVector(Ids::Exposure, {settings.ExposureMin, settings.ExposureMax, settings.ExposureRateDown, settings.ExposureRateUp});

    material.SetTexture(Ids::LookupTexture, settings.LookupTexture);
    material.SetTexture(Ids::LookupVolume, settings.LookupVolume);
    // Only the width is read, so the volume has to be a cube. A side of 32 gives 0.03125 for one
    // texel and 31 for the last index. Without a volume the old size remains, which does no harm
    // as the volume's keyword is off.
    if (Alive(settings.LookupVolume)) {
        auto side = float(settings.LookupVolume->Width());
        material.SetVector(Ids::LookupVolumeSize, {1 / side, side - 1});
    }
    // One shader value has two meanings, depending on the mode. For the colour tint it holds the
    // colour scaled by three times the squared alpha, so an alpha of 0.5 gives a factor of 0.75.
    // Otherwise its alpha holds the blend of the lookup.
    auto& tint = settings.TintColour;
    auto isTinted = ColourModeOf(settings) == ColourMode::ColourTint;
    material.SetColor(Ids::ColourMode,
                      isTinted ? Color(tint.r, tint.g, tint.b) * (3 * tint.a * tint.a) : Color(0, 0, 0, settings.LookupBlend));
}

void UploadVignette(Material& material, const PostEffectSettings& settings, const Camera* camera) {
    auto closure = settings.VignetteClosure;
    // The colour darkens as the vignette closes: at a closure of 0.25 it is halved, and from 0.5
    // on it is black.
    auto colour = settings.VignetteColour * std::max(0.0f, 1 - 2 * closure);
    // Taken from the settings again, because the multiplication above has scaled the alpha as
    // well. It has to be 0 while the vignette is off, since the luminance shift may keep the
    // shared section running.
    colour.a = settings.VignetteEnabled ? settings.VignetteColour.a * 32 : 0;
    material.SetColor(Ids::VignetteColour, colour);
    material.SetTexture(Ids::VignetteMask, settings.VignetteMask);
    if (camera) {
        // Grows with the closure: with a roundness of 1 it is 1 when open, about 2 at a closure of
        // 0.5 and 1001 when fully closed. The added 0.001 prevents a division by zero there.
        auto squeeze = 1.001f / (1.001f - closure) + settings.VignetteRoundness - 1;
        // A circle needs the aspect, so 16:9 gives 0.5625. It applies only while the vignette is
        // fully open; any closure changes to the squeeze. Without a camera the former shape stays.
        material.SetFloat(Ids::VignetteShape, settings.VignetteCircular && closure <= 0 ? 1 / camera->Aspect() : squeeze);
    }
    // Closing downwards lowers the centre by up to half the image: from 0.5 to 0 at full closure.
    auto drop = settings.VignetteClosureMode == ClosureMode::Downwards ? closure / 2 : 0;
    material.SetVector(Ids::VignetteCentre, {settings.VignetteCentre.x, settings.VignetteCentre.y - drop, settings.VignetteClearRadius});

    // The vignette shares its keyword with the shift, whose luminance is only measured while the shift is on.
    auto shift = settings.LuminanceShiftEnabled ? settings.LuminanceShiftAmount : 0;
    // The third value is half the closure plus the offset, so 0.6 and 0.1 give 0.4. Beyond a
    // closure of 0.99 it jumps to 1 and ignores the offset.
    material.SetVector(Ids::Darkness,
                       {shift, settings.LuminanceShiftThreshold, closure > 0.99f ? 1 : closure / 2 + settings.VignetteOffset});
}

void UploadBorder(Material& material, const PostEffectSettings& settings) {
    material.SetTexture(Ids::BorderMask, settings.BorderMask);
    // The rectangle has its own margins and softness for each axis and replaces the border's
    // colour with a fixed one. A margin of 0.1 gives a half-width of 0.4. The small addend keeps a
    // softness of 0 finite, at a slope of 10000.
    if (settings.BorderRectMode) {
        material.SetColor(Ids::BorderColour, {0, 1 / 128.0f, 0, 0});
        material.SetVector(Ids::BorderShape, {0.5f - settings.BorderMarginX, 1 / (settings.BorderSoftnessX + 0.0001f),
                                              0.5f - settings.BorderMarginY, 1 / (settings.BorderSoftnessY + 0.0001f)});
        return;
    }
    // The alpha sets the border's extent. Without a mask, 0.2 gives a start of about 0.4 from the
    // middle, and a larger alpha moves it inwards; with a mask the alpha is used directly.
    auto start = Alive(settings.BorderMask) ? settings.BorderColour.a : (1.00001f - settings.BorderColour.a) / 2;
    material.SetColor(Ids::BorderColour, settings.BorderColour);
    material.SetVector(Ids::BorderShape, {start, 50, start, 50});
}

void UploadGlow(Material& material, const PostEffectSettings& settings) {
    // Starts slightly above 0, so that weights that are all 0 can still be divided by it.
    auto sum = std::accumulate(settings.BloomLevelWeights.begin(), settings.BloomLevelWeights.end(), 0.00001f);
    // The weights are shares of their sum, but the extras are added afterwards and so can push the
    // total above 1. Weights of 1, 1, 2, 0, 0, 0 give level 2 a share of 0.5, and an extra of 0.1
    // makes it 0.6.
    auto weight = [&](std::size_t level) { return settings.BloomLevelWeights[level] / sum + settings.BloomLevelExtras[level]; };
    material.SetVector(Ids::FineWeights, {weight(0), weight(1), weight(2), weight(3)});
    material.SetVector(Ids::CoarseWeights, {weight(4), weight(5), settings.BloomMaxBrightness, sum});
    material.SetFloat(Ids::BloomFarFalloff, settings.BloomFarFalloff);
    material.SetFloat(Ids::BloomNearFalloff, settings.BloomNearFalloff);
    material.SetFloat(Ids::GlowLayerBias, settings.GlowLayerDepthBias);
    material.SetColor(Ids::StreakTint, settings.StreakTint);
    material.SetTexture(Ids::DirtTexture, settings.DirtTexture);
    // The second value is a slope that steepens with the threshold, from about 1 at a threshold of
    // 0 to 100 at 1. The bloom intensity counts as at least 1, so weak bloom doesn't dim the
    // dirt's factor.
    material.SetVector(Ids::Dirt,
                       {1, 1 / (1.01f - settings.DirtThreshold), settings.DirtIntensity, std::max(settings.BloomIntensity, 1.0f)});
}

void UploadLineView(Material& material, const PostEffectSettings& settings) {
    // The vertical view fixes the angle at a quarter turn and uses the offset; the angled view
    // does the reverse, with a fixed offset of -10. The direction is sent as cosine and sine.
    auto angle = settings.LineViewVertical ? Mathf::PI / 2 : settings.LineViewAngle;
    auto offset = settings.LineViewVertical ? settings.LineViewOffset : -10;
    material.SetVector(Ids::LineView, {std::cos(angle), std::sin(angle), offset, settings.LineViewWidth});
}

}

void UploadSettings(Material& material, const PostEffectSettings& settings, const Camera* camera) {
    // Without a camera the depth values are those for a perspective view.
    UploadDetail(material, settings, camera && camera->orthographic);
    UploadColours(material, settings);
    UploadVignette(material, settings, camera);
    UploadBorder(material, settings);
    UploadGlow(material, settings);
    UploadLineView(material, settings);
    UploadKeywords(material, settings);
    if (settings.FocusEnabled && settings.FocusAutoFocusLayers.bits != 0)
        Shader::SetGlobalFloat(Ids::FocusMaskCutoff, settings.FocusMaskCutoff);
}

void UploadSharpening(Material& material, const PostEffectSettings& settings, float loss) {
    // All four values share one vector, so a change of the loss has to send the limits again too.
    material.SetVector(Ids::Sharpening, {settings.SharpenAmount - loss, settings.SharpenDepthLimit, settings.SharpenMaxChange,
                                         settings.SharpenContrastLimit});
}

}
