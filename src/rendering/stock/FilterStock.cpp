#include "rendering/stock/FilterStock.h"
#include "engine/assets/loading/Resources.h"
#include "rendering/filters/ImageFilters.h"
#include "rendering/filters/LookupPresets.h"
#include "rendering/stock/ColourGrade.h"

namespace game::FilterStock {

using namespace engine;

namespace {

constexpr int StripSide = 16;

struct LookupFacts {
    LookupPreset preset;
    ColourGrade grade;
};
// clang-format off
constexpr LookupFacts Lookups[] = {
    {LookupPreset::Dawn,      {.punch = 0.3f, .shadows = {0.03f, -0.02f, 0.05f},   .highlights = {0.14f, 0.04f, -0.1f},  .saturation = 1.1f}},
    {LookupPreset::Lagoon,    {.punch = 0.5f, .shadows = {-0.08f, 0.03f, 0.06f},   .highlights = {0.02f, 0.06f, 0.02f},  .saturation = 1.35f}},
    {LookupPreset::Faded,     {.punch = 0,    .shadows = {0.08f, 0.07f, 0.1f},     .highlights = {0.03f, 0.01f, -0.04f}, .saturation = 0.55f}},
    {LookupPreset::Moonlight, {.punch = 0.6f, .shadows = {-0.07f, -0.03f, 0.1f},   .highlights = {-0.06f, 0.02f, 0.1f},  .saturation = 0.3f}},
};

/// Packed as 0xRRGGBB.
constexpr std::uint32_t PocketScreenColours[] = {0x1b2f1e, 0x3f6b3a, 0x7f9f3c, 0xc4d36a};
constexpr std::uint32_t ArcadeColours[] = {0x10141f, 0x24324f, 0x2f5d8a, 0x4fa4b8, 0xb3e0dc, 0xf4f4e4, 0x1f4a35, 0x3d7a3a,
                                           0x86b04a, 0xd8cf6a, 0x4a2b2a, 0x8a4b32, 0xc98a4b, 0xe8562f, 0x7a3a6e, 0x8a8f98};
// clang-format on

Color Unpack(std::uint32_t colour) { return Color32{std::uint8_t(colour >> 16), std::uint8_t(colour >> 8), std::uint8_t(colour), 255}; }

/// The eye tells greens apart best, and blues least.
float Distance(const Vector3& a, const Color& b) {
    auto red = a.x - b.r;
    auto green = a.y - b.g;
    auto blue = a.z - b.b;
    return 0.3f * red * red + 0.59f * green * green + 0.11f * blue * blue;
}

void RegisterPalette(PalettePreset preset, std::span<const std::uint32_t> colours) {
    Resources::Register(LookupResource(preset), [colours]() -> Ref<Object> {
        return PaintStrip([&](const Vector3& colour) {
            return Unpack(*std::ranges::min_element(colours, {}, [&](std::uint32_t other) { return Distance(colour, Unpack(other)); }));
        });
    });
}

/// Thresholds for eight times eight pixels, in an order that spreads those that are passed first.
Ref<Object> PaintPattern() {
    constexpr int Side = 8;
    auto pattern = New<Texture2D>(Side, Side);
    pattern->filterMode = FilterMode::Point;
    for (int y = 0; y < Side; ++y) {
        for (int x = 0; x < Side; ++x) {
            int rank = 0;
            for (int bit = 0; bit < 3; ++bit) {
                auto across = x >> bit & 1;
                auto up = y >> bit & 1;
                rank = rank * 4 + (across ^ up) * 2 + up;
            }
            auto threshold = (float(rank) + 0.5f) / float(Side * Side);
            pattern->SetPixel(x, y, {threshold, threshold, threshold});
        }
    }
    return pattern;
}

}

Ref<Texture2D> PaintStrip(const std::function<Color(const Vector3& colour)>& recolour) {
    auto strip = New<Texture2D>(StripSide * StripSide, StripSide);
    strip->wrapMode = TextureWrapMode::Clamp;
    std::vector<Color> pixels;
    for (int row = 0; row < StripSide; ++row) {
        for (int column = 0; column < StripSide * StripSide; ++column) {
            Vector3 cell(float(column % StripSide), float(StripSide - 1 - row), float(column / StripSide));
            pixels.push_back(recolour(cell / float(StripSide - 1)));
        }
    }
    strip->SetPixels(pixels);
    return strip;
}

void RegisterTextures() {
    for (auto& facts : Lookups)
        Resources::Register(LookupResource(facts.preset), [&facts]() -> Ref<Object> {
            return PaintStrip([&](const Vector3& colour) { return facts.grade.Apply(colour); });
        });
    RegisterPalette(PalettePreset::PocketScreen, PocketScreenColours);
    RegisterPalette(PalettePreset::Arcade, ArcadeColours);
    Resources::Register(std::string(ImageFilters::PatternResource), PaintPattern);
}

}
