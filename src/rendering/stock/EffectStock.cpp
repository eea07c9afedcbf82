#include "rendering/stock/EffectStock.h"
#include "engine/assets/Texture3D.h"
#include "engine/assets/loading/Resources.h"
#include "rendering/effects/PostEffect.h"
#include "rendering/effects/PostEffectProfile.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include <cmath>

namespace game::EffectStock {

using namespace engine;

namespace {

/// The curves of a grade are gentle, so few cells suffice.
constexpr int LookupSide = 12;

/// What a lookup does to the colours. Black and white stay as they are.
struct Grade {
    float punch = 0;      ///< the share of an S-curve
    Vector3 shadows;      ///< added to dark colours
    Vector3 highlights;   ///< added to bright ones
};

struct LookFacts {
    Grade grade;
    float sharpening = 0;
    float vibrance = 0;
    float bloomIntensity = 0;
    float bloomThreshold = 0;
    Color vignette;
    float fringe = 0;
    float shafts = 0;
};

/// In the order of `EffectLook`.
constexpr LookFacts Looks[] = {
    {.grade = {.punch = 0.3f, .shadows = {-0.012f, 0.002f, 0.014f}, .highlights = {0.018f, 0.008f, -0.012f}},
     .sharpening = 2,
     .vibrance = 0.8f,
     .bloomIntensity = 0.6f,
     .bloomThreshold = 0.7f,
     .vignette = {0.25f, 0.3f, 0.38f, 0.045f}},
    {.grade = {.punch = 0.2f, .shadows = {0.004f, 0, 0.006f}, .highlights = {0.03f, 0.012f, -0.022f}},
     .sharpening = 1.5f,
     .vibrance = 0.5f,
     .bloomIntensity = 0.5f,
     .bloomThreshold = 0.7f,
     .vignette = {0.3f, 0.26f, 0.24f, 0.04f}},
    {.grade = {.punch = 0.3f, .shadows = {-0.015f, 0, 0.02f}, .highlights = {0.025f, 0.012f, -0.012f}},
     .sharpening = 1.5f,
     .vibrance = 0.7f,
     .bloomIntensity = 0.7f,
     .bloomThreshold = 0.35f,
     .vignette = {0.1f, 0.22f, 0.32f, 0.06f},
     .fringe = 0.004f,
     .shafts = 0.5f},
};

Color Graded(const Vector3& colour, const Grade& grade) {
    auto curved = [&](float value) { return Mathf::Lerp(value, value * value * (3 - 2 * value), grade.punch); };
    auto light = Vector3::Dot(colour, {0.299f, 0.587f, 0.114f});
    // Peaks at 1, a third of the way from black and from white.
    auto toning = (grade.shadows * (1 - light) + grade.highlights * light) * (6.75f * light * (1 - light));
    return {curved(colour.x) + toning.x, curved(colour.y) + toning.y, curved(colour.z) + toning.z};
}

Ref<Texture3D> PaintLookup(const Grade& grade) {
    std::vector<Color> cells;
    for (int blue = 0; blue < LookupSide; ++blue) {
        for (int green = 0; green < LookupSide; ++green) {
            for (int red = 0; red < LookupSide; ++red)
                cells.push_back(Graded(Vector3(float(red), float(green), float(blue)) / float(LookupSide - 1), grade));
        }
    }
    auto lookup = New<Texture3D>(LookupSide, LookupSide, LookupSide);
    lookup->wrapMode = TextureWrapMode::Clamp;
    lookup->SetPixels(cells);
    return lookup;
}

/// Dried drops and specks, all out of focus. They are round on a wide screen, and spare its middle.
Ref<Object> PaintDirt() {
    return TexturePainter::Paint(256, 144, [](Vector2 uv) {
        auto drops = Patterns::Blobs(uv, {9, 5, 1}, {.minRadius = 0.18f, .maxRadius = 0.36f, .softness = 0.35f, .density = 0.55f});
        auto specks = Patterns::Blobs(uv, {23, 13, 2}, {.minRadius = 0.14f, .maxRadius = 0.32f, .softness = 0.6f, .density = 0.3f});
        auto outwards = 0.25f + 0.75f * Patterns::Edge(0.1f, 0.5f, (uv - Vector2(0.5f, 0.5f)).Magnitude());
        return TexturePainter::Shaded(Color(0.4f, 0.5f, 0.6f) * drops + Color(0.5f, 0.45f, 0.35f) * specks, outwards);
    });
}

/// u runs around the light, v with time.
Ref<Object> PaintShaftsPattern() {
    return TexturePainter::Paint(256, 16, [](Vector2 uv) {
        return TexturePainter::Shaded(Color::white, Patterns::Edge(0.3f, 0.8f, Patterns::Clouds(uv, {22, 3, 3}, 2, 0.6f)));
    });
}

}

void RegisterTextures() {
    Resources::Register(PostEffect::DirtResource, PaintDirt);
    Resources::Register(PostEffect::ShaftsPatternResource, PaintShaftsPattern);
}

Ref<PostEffectProfile> CreateProfile(EffectLook look) {
    auto& facts = Looks[std::size_t(look)];
    auto profile = New<PostEffectProfile>();
    auto& settings = profile->settings;
    settings.SharpenAmount = facts.sharpening;
    settings.EdgeSmoothingStrength = 0;   // the option of smooth edges does it better
    settings.Brightness = 1;
    settings.ColourContrast = 1;
    settings.Vibrance = facts.vibrance;
    settings.LookupEnabled = true;
    settings.LookupVolume = PaintLookup(facts.grade);

    settings.VignetteEnabled = true;
    settings.VignetteColour = facts.vignette;
    settings.VignetteClearRadius = 0.15f;
    settings.FringeEnabled = facts.fringe > 0;
    settings.FringeAmount = facts.fringe;
    settings.FringeClearRadius = 0.25f;

    settings.BloomIntensity = facts.bloomIntensity;
    settings.BloomThreshold = facts.bloomThreshold;
    settings.BloomMaxBrightness = 3;
    settings.BloomScreenRelative = true;
    settings.BloomSteadyPrefilter = true;
    settings.BloomSparesHighlights = true;
    settings.ShaftsEnabled = facts.shafts > 0;
    settings.ShaftsIntensity = facts.shafts;
    settings.ShaftsDownsample = 2;
    settings.FocusMaskCutoff = 0.15f;
    return profile;
}

}
