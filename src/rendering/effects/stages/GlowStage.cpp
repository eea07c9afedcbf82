/*
 * Turns the bright parts of the frame into one glow texture and a coarser texture of light for the
 * dirt. RenderLayers runs first and draws the chosen layers through the auxiliary camera, and
 * Render binds them. It then builds pyramids of shrinking textures for bloom and streaks, draws
 * each pyramid back up into its finest level, and merges in the shafts. All passes share the
 * frame's material, so strength, tint and bound layers stay in force until the next helper
 * replaces them, and the order of the helpers matters.
 */
#include "rendering/effects/stages/GlowStage.h"
#include "base/Numbers.h"
#include "rendering/effects/stages/AuxiliaryCamera.h"

namespace game {

using namespace engine;
namespace Ids = PostEffectIds;

namespace {

using Target = EffectFrame::Target;
/// Each level is half as large as the one before. The reduced path leaves the last empty.
using Pyramid = std::array<Target, 6>;

/// The level whose light shows the dirt.
constexpr std::size_t DirtLevel = 3;
/// Keeps the streaks, whose intensity is relative to the bloom's, when that is 0.
constexpr float LeastIntensity = 0.0001f;

// An inclusive index: loops run up to and including 5 on the full path, or 4 otherwise.
std::size_t LastLevel(const EffectFrame& frame) { return frame.IsFull() ? 5 : 4; }

// Off the full path the settings are ignored. On it, a screen relative size runs from 512 at
// resolution 0 to the picture's height at 10, so a height of 1080 at resolution 5 gives 796.
int BaseSize(const EffectFrame& frame, int pictureHeight, bool screenRelative, int resolution) {
    if (!frame.IsFull()) return 256;
    return screenRelative ? int(Mathf::Lerp(512, float(pictureHeight), float(resolution) / 10)) : 512;
}

// Rounds down to a multiple of 4, so 798 becomes 796.
int BloomSize(const EffectFrame& frame, int pictureHeight) {
    return BaseSize(frame, pictureHeight, frame.settings.BloomScreenRelative, frame.settings.BloomResolution) / 4 * 4;
}

int StreakSize(const EffectFrame& frame, int pictureHeight) {
    return BaseSize(frame, pictureHeight, frame.settings.StreakScreenRelative, frame.settings.StreakResolution);
}

void SendStrength(const EffectFrame& frame, float intensity, float threshold) {
    frame.material.SetVector(Ids::GlowStrength, {intensity, 0, 0, threshold});
}

// The small extra matches the divisor in BuildStreaks. With a bloom of 0 and streaks of 0.5, the
// streaks are sent as 0.5 / 0.0001 = 5000, and 5000 times this 0.0001 is 0.5 again.
void SendBloomStrength(const EffectFrame& frame) {
    SendStrength(frame, frame.settings.BloomIntensity + (frame.settings.StreakEnabled ? LeastIntensity : 0), frame.settings.BloomThreshold);
}

void Prefilter(const EffectFrame& frame, bool steady, const Target& level) {
    frame.Draw(steady ? EffectPasses::SteadyPrefilter : EffectPasses::Prefilter, frame.source, level);
}

Pyramid BuildBloomLevels(EffectFrame& frame) {
    auto& settings = frame.settings;
    Pyramid levels;
    auto size = BloomSize(frame, frame.source->Height());
    // A base of 512 gives widths from 512 down to 16 on the full path, and 256 also ends at 16 on
    // the reduced one, which has one level less.
    for (std::size_t i = 0; i <= LastLevel(frame); ++i) levels[i] = frame.Keep(size >> i, frame.HeightFor(size >> i));

    SendBloomStrength(frame);
    Prefilter(frame, settings.BloomSteadyPrefilter, levels[0]);
    frame.Blur(levels[0], levels[0], 1);
    for (std::size_t i = 1; i <= LastLevel(frame); ++i) {
        // A level is either blurred straight out of the finer one, or shrunk by a pass of its own.
        // In the second case just the full path blurs it afterwards.
        if (frame.IsFull() ? settings.BloomBlurDownsampleFull : settings.BloomBlurDownsampleReduced) {
            frame.Blur(levels[i - 1], levels[i], 1);
            continue;
        }
        frame.Draw(EffectPasses::GlowDown, levels[i - 1], levels[i]);
        if (frame.IsFull()) frame.Blur(levels[i], levels[i], 1);
    }
    return levels;
}

/// Adds each level to the next finer one, and returns the bloom.
Target GatherBloom(EffectFrame& frame, const Pyramid& levels) {
    auto combines = frame.IsFull() && frame.settings.BloomLevelCombine;
    // Runs from the coarsest level to the finest, so level 0 ends up with the light of them all.
    // This draws into the caller's textures: the level used for the dirt also gains the light of
    // the levels below it.
    for (auto i = LastLevel(frame); i > 0; --i) {
        // The tint belongs to the last step alone, and not even there if the combining pass will
        // apply it. Otherwise it would be applied more than once.
        frame.material.SetColor(Ids::BloomTint, i == 1 && !combines ? frame.settings.BloomTint : Color::clear);
        frame.Draw(EffectPasses::GlowUp, levels[i], levels[i - 1]);
    }
    auto bloom = levels[0];
    // Happens on the full path alone, where the last level exists and can be the source. The
    // result needs a new texture because levels[0] is itself one of the inputs.
    if (combines) {
        for (std::size_t i = 0; i < Ids::BloomLevels.size(); ++i) frame.material.SetTexture(Ids::BloomLevels[i], levels[i]);
        frame.material.SetColor(Ids::BloomTint, frame.settings.BloomTint);
        bloom = frame.Keep(bloom->Width(), bloom->Height());
        frame.Draw(EffectPasses::CombineLevels, levels.back(), bloom);
    }
    // BuildStreaks draws with GlowUp too and sets no tint, so the bloom's must not linger here.
    frame.material.SetColor(Ids::BloomTint, Color::clear);
    return bloom;
}

/// Replaces the level with one that is blurred along the streaks.
void BlurOneWay(EffectFrame& frame, Target& level) {
    // One draw can't read and write the same texture, so the blur goes into a new one of equal
    // size.
    auto blurred = frame.Keep(level->Width(), level->Height());
    frame.material.SetFloat(Ids::BlurSpread, 1);
    frame.Draw(frame.settings.StreakVertical ? EffectPasses::BlurUp : EffectPasses::BlurAcross, level, blurred);
    level = blurred;
}

/// The streaks are in the first level.
Pyramid BuildStreaks(EffectFrame& frame) {
    auto& settings = frame.settings;
    Pyramid levels;
    auto size = StreakSize(frame, frame.source->Height());
    auto shape = float(frame.source->Height()) / float(frame.source->Width());
    SendStrength(frame, settings.StreakIntensity / (settings.BloomIntensity + LeastIntensity), settings.StreakThreshold);
    for (std::size_t i = 0; i <= LastLevel(frame); ++i) {
        // Only the side along the streaks shrinks from level to level; the other stays at the full
        // size. With a size of 512, a 1920 by 1080 source and a stretch of 4, the first level is
        // 512 * 0.5625 / 4 = 72 long and the next 36.
        auto along = ToInteger<int>(float(size >> i) * shape / settings.StreakStretch);
        levels[i] = settings.StreakVertical ? frame.Keep(size, along) : frame.Keep(along, size);
        if (i == 0) Prefilter(frame, settings.StreakSteadyPrefilter, levels[0]);
        else frame.Draw(EffectPasses::GlowDown, levels[i - 1], levels[i]);
        // The first level is blurred on every path. The coarser ones can go without on the reduced
        // path.
        if (i == 0 || frame.IsFull() || settings.StreakReblur) BlurOneWay(frame, levels[i]);
    }
    for (auto i = LastLevel(frame); i > 0; --i)
        frame.Draw(i == 1 ? EffectPasses::FinishStreak : EffectPasses::GlowUp, levels[i], levels[i - 1]);
    // The streaks' own strength and threshold are still in the material, so the bloom's go back in
    // for the passes that follow.
    SendBloomStrength(frame);
    return levels;
}

}

// The width is a multiple of 4 and the height follows the camera's shape: a base size of 512 with
// a downsample of 2 gives 256 by 144 for a 1920 by 1080 camera. Both textures stay in the members
// so that Bind can hand them over later, until ReleaseLayers drops them.
void GlowStage::Layers::Render(const EffectFrame& frame, AuxiliaryCamera& auxiliary, LayerMask mask, int baseSize) {
    auto width = ToInteger<int>(float(baseSize) / frame.settings.GlowLayerDownsample / 4) * 4;
    auto height = ToInteger<int>(float(frame.camera.PixelHeight()) / float(frame.camera.PixelWidth()) * float(width));
    colour = frame.Borrow(width, height);
    depth = EffectFrame::Borrow(width, height, RenderTextureFormat::Depth, 24);
    auto& camera = auxiliary.Imitate(frame.camera, mask, Color::black);
    camera.SetTargetBuffers(colour.Get(), depth.Get());
    camera.Render();
}

void GlowStage::Layers::Bind(Material& material) const {
    if (!colour) return;
    material.SetTexture(Ids::GlowLayerColour, colour.Get());
    material.SetTexture(Ids::GlowLayerDepth, depth.Get());
}

void GlowStage::RenderLayers(const EffectFrame& frame, AuxiliaryCamera& auxiliary) {
    auto& settings = frame.settings;
    auto height = frame.camera.PixelHeight();
    if (settings.BloomUsesLayers()) layers_.Render(frame, auxiliary, settings.BloomGlowLayers, BloomSize(frame, height));
    // Streaks that glow from the same layers as the bloom reuse its textures. If the bloom uses
    // none, the streaks' layers go into layers_.
    if (!settings.StreakUsesLayers() || (settings.BloomUsesLayers() && settings.StreakGlowLayers == settings.BloomGlowLayers)) return;
    auto& layers = settings.BloomUsesLayers() ? streakLayers_ : layers_;
    layers.Render(frame, auxiliary, settings.StreakGlowLayers, StreakSize(frame, height) / 4 * 4);
}

void GlowStage::ReleaseLayers() {
    layers_ = {};
    streakLayers_ = {};
}

void GlowStage::Render(EffectFrame& frame) {
    auto& settings = frame.settings;
    if (!settings.HasGlow() && !settings.DirtEnabled) return;
    Target glow, dirtLight;
    layers_.Bind(frame.material);
    // Dirt needs a pyramid even without bloom, but the streaks' will do if there is one. With dirt
    // alone the levels are not gathered.
    if (settings.BloomEnabled || (settings.DirtEnabled && !settings.StreakEnabled)) {
        auto levels = BuildBloomLevels(frame);
        glow = settings.BloomEnabled ? GatherBloom(frame, levels) : levels[0];
        dirtLight = levels[DirtLevel];
    }
    if (settings.StreakEnabled) {
        // If streakLayers_ is empty, the textures bound from layers_ remain in the material and
        // serve the streaks as well.
        streakLayers_.Bind(frame.material);
        auto streaks = BuildStreaks(frame);
        if (settings.BloomEnabled) {
            if (settings.DirtEnabled) frame.Draw(EffectPasses::Add, streaks[DirtLevel], dirtLight);
            frame.Draw(EffectPasses::Add, streaks[0], glow);
        } else {
            glow = streaks[0];
            dirtLight = streaks[DirtLevel];
        }
    }
    // The shafts come back with the glow already in them, so they replace it rather than being
    // added to it.
    if (auto shafts = shafts_.Render(frame, glow)) {
        if (settings.DirtEnabled && settings.BloomEnabled) frame.Draw(EffectPasses::Add, shafts, dirtLight);
        // Neither bloom nor streaks is on to supply an intensity, so the shafts go through at 1.
        if (!settings.BloomEnabled && !settings.StreakEnabled) frame.material.SetVector(Ids::GlowStrength, {1, 1, 1, 1});
        glow = shafts;
    }

    frame.material.SetKeyword(PostEffectKeywords::Glow, glow && settings.HasGlow());
    if (glow) Shader::SetGlobalTexture(Ids::GlowTexture, glow);
    else frame.material.SetVector(Ids::GlowStrength, {});
    if (settings.DirtEnabled) Shader::SetGlobalTexture(Ids::DirtLight, dirtLight);
}

}
