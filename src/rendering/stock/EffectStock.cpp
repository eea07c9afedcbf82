#include "rendering/stock/EffectStock.h"
#include "engine/assets/Texture3D.h"
#include "engine/assets/loading/Resources.h"
#include "rendering/effects/PostEffect.h"
#include "rendering/effects/PostEffectProfile.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include "rendering/stock/ColourGrade.h"
#include <cmath>

namespace game::EffectStock {

using namespace engine;

namespace {

/// The curves of a grade are gentle, so few cells suffice.
constexpr int LookupSide = 12;
constexpr int DirtWidth = 256;
constexpr int DirtHeight = 144;

struct LookFacts {
    ColourGrade grade;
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
    {.grade = {.punch = 0.35f, .shadows = {-0.008f, 0.001f, 0.01f}, .highlights = {0.012f, 0.008f, -0.01f}},
     .sharpening = 2,
     .vibrance = 0.8f,
     .bloomIntensity = 1.8f,
     .bloomThreshold = 0.68f,
     .vignette = {0.25f, 0.3f, 0.38f, 0.045f}},
    {.grade = {.punch = 0.2f, .shadows = {0.004f, 0, 0.006f}, .highlights = {0.03f, 0.012f, -0.022f}},
     .sharpening = 1.5f,
     .vibrance = 0.5f,
     .bloomIntensity = 1.2f,
     .bloomThreshold = 0.74f,
     .vignette = {0.3f, 0.26f, 0.24f, 0.04f}},
    {.grade = {.punch = 0.3f, .shadows = {-0.015f, 0, 0.02f}, .highlights = {0.025f, 0.012f, -0.012f}},
     .sharpening = 1.5f,
     .vibrance = 0.7f,
     .bloomIntensity = 0.7f,
     .bloomThreshold = 0.35f,
     .vignette = {0.1f, 0.22f, 0.32f, 0.06f},
     .fringe = 0.004f,
     .shafts = 0.35f},
};

Ref<Texture3D> PaintLookup(const ColourGrade& grade) {
    std::vector<Color> cells;
    for (int blue = 0; blue < LookupSide; ++blue) {
        for (int green = 0; green < LookupSide; ++green) {
            for (int red = 0; red < LookupSide; ++red)
                cells.push_back(grade.Apply(Vector3(float(red), float(green), float(blue)) / float(LookupSide - 1)));
        }
    }
    auto lookup = New<Texture3D>(LookupSide, LookupSide, LookupSide);
    lookup->wrapMode = TextureWrapMode::Clamp;
    lookup->SetPixels(cells);
    return lookup;
}

/// Adds a soft disc. Only the texels under it are visited, which is far cheaper than a pattern.
void AddSpeck(std::vector<Color32>& pixels, const Vector2& centre, float radius, const Color& colour) {
    auto add = [](std::uint8_t& channel, float light) { channel = std::uint8_t(std::min(float(channel) + 255 * light, 255.0f)); };
    for (auto y = std::max(int(centre.y - radius), 0); y < std::min(int(centre.y + radius) + 1, DirtHeight); ++y) {
        for (auto x = std::max(int(centre.x - radius), 0); x < std::min(int(centre.x + radius) + 1, DirtWidth); ++x) {
            auto cover = Patterns::Edge(radius, 0.5f * radius, std::hypot(float(x) - centre.x, float(y) - centre.y));
            auto& pixel = pixels[std::size_t(y * DirtWidth + x)];
            add(pixel.r, colour.r * cover);
            add(pixel.g, colour.g * cover);
            add(pixel.b, colour.b * cover);
        }
    }
}

/// A few dried drops and many specks, all out of focus. They are round on a wide screen, and fainter in its middle.
Ref<Object> PaintDirt() {
    std::vector<Color32> pixels(DirtWidth * DirtHeight, {0, 0, 0, 255});
    for (std::uint32_t speck = 0; speck < 110; ++speck) {
        Vector2 place(Patterns::Hash(speck, 1), Patterns::Hash(speck, 2));
        auto radius = 2 + 9 * std::pow(Patterns::Hash(speck, 3), 3.0f);
        auto colour = Color::Lerp({0.3f, 0.4f, 0.5f}, {0.5f, 0.42f, 0.3f}, Patterns::Hash(speck, 4));
        auto strength = 0.2f + 0.8f * Patterns::Edge(0.1f, 0.5f, (place - Vector2(0.5f, 0.5f)).Magnitude());
        AddSpeck(pixels, {place.x * DirtWidth, place.y * DirtHeight}, radius, colour * strength);
    }
    auto dirt = New<Texture2D>(DirtWidth, DirtHeight);
    dirt->wrapMode = TextureWrapMode::Clamp;
    dirt->SetPixels32(pixels);
    dirt->Apply();
    return dirt;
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
