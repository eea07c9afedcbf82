#include "world/items/stock/Coatings.h"
#include "models/FixedNames.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;
using namespace Patterns;

namespace {

/// Returns how thick a coating is at a place, from 0 to 1.
using Thickness = float (*)(Vector2 uv, std::uint32_t seed);

float Cushions(Vector2 uv, std::uint32_t seed) {
    auto cushion = Cells(Warp(uv, {.columns = 12, .seed = seed}, 0.03f), {.columns = 14, .seed = seed + 1});
    return 0.35f * Edge(0.9f, 0, cushion.toCenter) + 0.65f * Edge(0.2f, 0.8f, Clouds(uv, {.columns = 48, .seed = seed + 2}, 2, 0.8f));
}

float Threads(Vector2 uv, std::uint32_t seed) {
    auto combed = Warp(uv, {.columns = 7, .seed = seed}, 0.04f);
    return Edge(0.25f, 0.75f,
                0.55f * Clouds(combed, {.columns = 72, .rows = 30, .seed = seed + 1}, 2) +
                    0.45f * Clouds(uv, {.columns = 9, .seed = seed + 2}, 3, 0.7f));
}

/// Discs that grow into each other, each palest at its rim.
float Crusts(Vector2 uv, std::uint32_t seed) {
    auto disc = Cells(Warp(uv, {.columns = 24, .seed = seed}, 0.018f), {.columns = 11, .seed = seed + 1});
    return 0.55f * Hash(disc.id, 1) + 0.25f * Edge(0.14f, 0, disc.toBorder) + 0.2f * Noise(uv, {.columns = 64, .seed = seed + 2});
}

float Flakes(Vector2 uv, std::uint32_t seed) {
    return 0.75f * Edge(0.25f, 0.75f, Clouds(uv, {.columns = 8, .seed = seed}, 5, 0.72f)) +
           0.25f * Hash(Cells(uv, {.columns = 40, .seed = seed + 1}).id, 1);
}

float Film(Vector2 uv, std::uint32_t seed) {
    return 0.7f * Edge(0.2f, 0.8f, Clouds(uv, {.columns = 6, .seed = seed}, 4, 0.6f)) + 0.3f * Blobs(uv, {.columns = 36, .seed = seed + 1});
}

struct CoatingFacts {
    const char* key;
    Thickness thickness;
    std::array<Color, 3> colours;   ///< from thin to thick
    Color waterColour;
    float repeats = 0.05f;   ///< in one unit
    bool needsLight = false;
    bool hidden = false;
};

// clang-format off
/// A row's place is the seed of its textures.
constexpr CoatingFacts Coatings[] = {
    {.key = CoatingNames::Moss,      .thickness = Cushions, .colours = {{{0.06f, 0.14f, 0.04f}, {0.17f, 0.31f, 0.07f}, {0.36f, 0.49f, 0.13f}}},
     .waterColour = {0.20f, 0.38f, 0.10f}, .repeats = 0.06f, .needsLight = true},
    {.key = CoatingNames::Lime,      .thickness = Flakes,   .colours = {{{0.66f, 0.62f, 0.53f}, {0.84f, 0.81f, 0.72f}, {0.96f, 0.94f, 0.88f}}},
     .waterColour = {0.75f, 0.76f, 0.72f}},
    {.key = "Rust",                  .thickness = Flakes,   .colours = {{{0.27f, 0.12f, 0.06f}, {0.58f, 0.26f, 0.09f}, {0.82f, 0.48f, 0.17f}}},
     .waterColour = {0.48f, 0.24f, 0.08f}},
    {.key = "Diatoms",               .thickness = Film,     .colours = {{{0.50f, 0.39f, 0.19f}, {0.39f, 0.27f, 0.11f}, {0.25f, 0.16f, 0.07f}}},
     .waterColour = {0.36f, 0.28f, 0.12f}, .needsLight = true},
    {.key = CoatingNames::SoftAlgae, .thickness = Threads,  .colours = {{{0.10f, 0.17f, 0.05f}, {0.17f, 0.28f, 0.07f}, {0.29f, 0.39f, 0.11f}}},
     .waterColour = {0.22f, 0.44f, 0.12f}, .needsLight = true, .hidden = true},
    {.key = CoatingNames::Coralline, .thickness = Crusts,   .colours = {{{0.28f, 0.11f, 0.21f}, {0.45f, 0.20f, 0.30f}, {0.68f, 0.46f, 0.48f}}},
     .waterColour = {0.55f, 0.28f, 0.45f}, .hidden = true},
};
// clang-format on

void PaintCoating(AppearanceEntry& coating, const CoatingFacts& facts, int resolution, std::uint32_t seed) {
    HeightMap thickness(resolution, [&](Vector2 uv) { return facts.thickness(uv, seed); });
    coating.texture = TexturePainter::Paint(resolution, [&](Vector2 uv) {
        auto colour = TexturePainter::Gradient(facts.colours, thickness.At(uv));
        colour.a = 0.5f + 0.5f * thickness.At(uv);
        return colour;
    });
    coating.normals = TexturePainter::PaintNormals(thickness, 0.01f);
    coating.growth = TexturePainter::Paint(resolution, [&](Vector2 uv) {
        auto earliness = 0.55f * thickness.At(uv) + 0.45f * Edge(0.25f, 0.75f, Clouds(uv, {.columns = 4, .seed = seed + 5}, 2));
        return Color(earliness, earliness, earliness);
    });
}

}

std::vector<Ref<AppearanceEntry>> CreateCoatings(int resolution) {
    std::vector<Ref<AppearanceEntry>> coatings;
    for (auto& facts : Coatings) {
        auto seed = std::uint32_t(10 * coatings.size());
        auto& coating = *coatings.emplace_back(New<AppearanceEntry>());
        coating.name = facts.key;
        coating.overlayStrength = facts.repeats;
        coating.overlayFlag = facts.needsLight;
        coating.colour = facts.waterColour;
        coating.hidden = facts.hidden;
        coating.paintTextures = [=, &facts](AppearanceEntry& entry) { PaintCoating(entry, facts, resolution, seed); };
    }
    return coatings;
}

}
