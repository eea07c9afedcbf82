/*
 * Paints the textures of a swimmer and defines how its mesh maps onto them. The texture is divided
 * into horizontal strips, one for each `Piece`. `CoordinateOf` places a mesh vertex in its strip,
 * and `TexelAt` goes the opposite way, from a texel back to the piece and the place on it, then
 * chooses colour, height and gloss. `Paint` does this once per texel and splits the results into
 * three textures.
 */
#include "creatures/swimmers/stock/SwimmerSkin.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game::SwimmerSkin {

using namespace engine;
using namespace Patterns;

namespace {

// Indexed by the value of `Piece`: a strip reaches from its own entry to the next, so the order
// has to match the enum.
constexpr float StripBounds[] = {0, 0.4f, 0.62f, 0.84f, 0.93f, 1};
// Keeps coordinates off the borders, where filtering would mix in the neighbouring strip. At 512
// texels it is about five texels wide.
constexpr float StripMargin = 0.01f;

struct Texel {
    Color colour;
    float height = 0.5f;
    float gloss = 0.35f;
};

/// Lays winding bands with dark edges, and specks, over a colour.
Color Marked(const SwimmerColours& colours, Color ground, Vector2 place, float strength) {
    auto wave = std::sin(32 * Noise(Warp(place, {9, 4, 2}, 0.03f), {4, 3, 5}) + 14 * place.x);
    auto banded = Color::Lerp(Color::Lerp(ground, colours.markingEdge, Edge(0.05f, 0.25f, wave)), colours.marking, Edge(0.45f, 0.7f, wave));
    auto speck = Blobs(place, {44, 14, 3}, {.minRadius = 0.08f, .maxRadius = 0.26f, .softness = 0.6f, .density = 0.5f});
    return Color::Lerp(Color::Lerp(ground, banded, colours.maze * strength), colours.marking, colours.freckles * strength * speck);
}

Texel Body(const SwimmerColours& colours, float along, float up) {
    auto ground = Color::Lerp(colours.belly, colours.back, Edge(0.2f, 0.5f, up + 0.15f * Edge(0.1f, 0.25f, along)));
    auto colour = Marked(colours, ground, {along, up}, Edge(0.15f, 0.4f, up + 0.5f * Edge(0.12f, 0.25f, along) - 0.15f));
    // The mouth is a line that rises slowly from 0.42 at the snout, within the heights where the
    // mesh blends into the jaw. It is darkened and also pressed into the height.
    auto mouth = Edge(0.022f, 0.006f, std::abs(up - 0.42f - 0.35f * along)) * Edge(0.085f, 0.06f, along);
    auto ribs = std::sin(along * 190) * Edge(0.2f, 0.3f, along) * Edge(0.62f, 0.5f, along) * Edge(0.35f, 0.1f, std::abs(up - 0.5f));
    return {Color::Lerp(colour, colours.markingEdge, 0.8f * mouth),
            0.45f + 0.06f * ribs + 0.08f * Noise({along, up}, {120, 40, 1}) - 0.3f * mouth};
}

/// `outward` runs from the root to the edge, and the rays lie side by side along `beside`.
Texel Fin(const SwimmerColours& colours, float outward, float beside, int rays) {
    // With no rays the cosine is 1 throughout, so the fin is evenly bright and smooth.
    auto ray = 0.5f + 0.5f * std::cos(2 * Mathf::PI * float(rays) * beside);
    auto colour = Marked(colours, colours.fin, {beside, outward * 0.5f}, Edge(0.8f, 0.6f, outward));
    colour = Color::Lerp(colour, colours.finEdge, Edge(0.72f, 0.92f, outward));
    return {TexturePainter::Shaded(colour, 0.78f + 0.22f * ray), 0.4f + 0.2f * ray, 0.25f};
}

// `uv.y` must not exceed 1, the last bound, or the search would run off the array. For 0.7 it
// passes 0.4 and 0.62 and stops at strip 2, the limb.
Texel TexelAt(const SwimmerColours& colours, Vector2 uv) {
    std::size_t strip = 0;
    while (uv.y > StripBounds[strip + 1]) ++strip;
    auto across = Mathf::InverseLerp(StripBounds[strip] + StripMargin, StripBounds[strip + 1] - StripMargin, uv.y);
    auto along = Mathf::InverseLerp(StripMargin, 1 - StripMargin, uv.x);
    switch (Piece(strip)) {
        case Piece::Body: return Body(colours, along, across);
        case Piece::Crest: return Fin(colours, across, along, 4 * colours.finRays);
        // With 11 rays this is 27 after whole-number division, of which the 0.4 leaves about 11
        // across the limb.
        case Piece::Limb: return Fin(colours, along, across * 0.4f, 5 * colours.finRays / 2);
        case Piece::Plume: return {Color::Lerp(colours.back, colours.plume, Edge(0.1f, 0.5f, along + std::abs(across - 0.5f))), 0.5f, 0.1f};
        case Piece::Eye: break;
    }
    // The eye's tube runs from back to front, so these limits draw rings around its tip: the iris
    // first, then the dark pupil.
    auto ball = Color::Lerp(colours.back, colours.iris, Edge(0.5f, 0.56f, along));
    return {Color::Lerp(ball, {0.02f, 0.02f, 0.03f}, Edge(0.74f, 0.78f, along)), 0.5f, 1};
}

}

Vector2 CoordinateOf(Piece piece, float along, float across) {
    auto strip = std::size_t(piece);
    return {Mathf::Lerp(StripMargin, 1 - StripMargin, along),
            Mathf::Lerp(StripBounds[strip] + StripMargin, StripBounds[strip + 1] - StripMargin, across)};
}

void Paint(const SwimmerColours& colours, int size, PrefabAsset& asset) {
    const auto texels = TexturePainter::SampleTexels(size, size, [&](Vector2 uv) { return TexelAt(colours, uv); });
    // Takes the texel that contains `uv`, so both coordinates have to stay below 1; at 1 the index
    // would leave its row or the list.
    auto at = [&](Vector2 uv) -> const Texel& { return texels[std::size_t(int(uv.y * float(size)) * size + int(uv.x * float(size)))]; };
    asset.colours = TexturePainter::Paint(size, [&](Vector2 uv) { return at(uv).colour; });
    asset.normals = TexturePainter::PaintNormals(HeightMap(size, [&](Vector2 uv) { return at(uv).height; }), 0.008f);
    asset.gloss = TexturePainter::Paint(size, [&](Vector2 uv) { return Color(at(uv).gloss, 0, 0); });
}

}
