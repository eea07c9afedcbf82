/*
 * Paints a crab's colours, normals and gloss into one atlas, and tells the mesh builder through
 * `UVOf` where a point of a patch lies in it. `Paint` samples the texels once: `TexelAt` finds the
 * patch, undoes `UVOf` and calls the patch's painter, and the three maps are then read from the
 * stored texels. Painters get a point from 0 to 1. On the shell it is a place seen from above; on
 * limbs, x goes from the underside to the top and y from the root to the tip.
 */
#include "creatures/walkers/stock/CrabSkin.h"
#include "creatures/walkers/stock/CrabShell.h"
#include "engine/math/Shapes.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game::CrabSkin {

using namespace engine;
using namespace Patterns;
using TexturePainter::Shaded;

namespace {

struct Texel {
    Color colour;
    float height = 0.5f;
    float gloss = 1;   ///< times the kind's
};

Vector2 PlaceOnShell(Vector2 point) { return (point * 2 - Vector2::one) * CrabShell::TexturedReach; }

/// Blotches and freckles of the kind's second colour.
Color Mottled(const CrabFacts::Colours& colours, const Color& base, Vector2 point, int columns, int rows) {
    auto warped = Warp(point, {2 * columns, 2 * rows, 1}, 0.25f / float(columns + rows));
    auto blotches = Edge(0.5f, 0.6f, Clouds(warped, {columns, rows, 2}, 3, 0.7f));
    auto freckles = Blobs(warped, {4 * columns, 4 * rows, 3}, {.minRadius = 0.15f, .maxRadius = 0.35f, .density = 0.5f});
    auto colour = Color::Lerp(base, colours.mottle, colours.mottling * std::max(0.75f * blotches, freckles));
    return Shaded(colour, 0.75f + 0.5f * Clouds(point, {columns, rows, 4}, 3));
}

float Granules(Vector2 point, int columns, int rows) {
    return Blobs(point, {columns, rows, 5}, {.minRadius = 0.2f, .maxRadius = 0.45f, .softness = 0.9f, .density = 0.75f});
}

Texel Back(const CrabFacts& facts, Vector2 point) {
    const auto& colours = facts.colours;
    auto place = PlaceOnShell(point);
    auto bulge = CrabShell::PlateBulge(place);
    // 1 on the rim, teeth included, in each direction. The angle counts from the front, so x comes
    // first in `atan2`.
    auto outwards = place.Magnitude() / CrabShell::RimAt(facts.shell, std::atan2(place.x, place.y)).Magnitude();
    // A sculpt of 0.015 gives half-deep grooves, 0.03 or more full ones, and 0 none.
    auto depth = Mathf::Clamp01(facts.shell.sculpt / 0.03f);
    // The distance from the middle line replaces x, so both halves get the same blotches. At full
    // depth a groove is shaded 0.5 and a plate 1.1.
    auto colour = Shaded(Mottled(colours, colours.shell, {std::abs(point.x - 0.5f), point.y}, 9, 9), 1.1f - 0.6f * depth * (1 - bulge));
    return {.colour = Color::Lerp(colour, colours.joint, 0.5f * Edge(0.975f, 1, outwards)),
            .height = 0.7f * depth * bulge + 0.05f * Granules(point, 72, 72),
            .gloss = 1 - 0.5f * depth * (1 - bulge)};
}

/// The folded tail in the middle, and the plates that carry the legs.
Texel Belly(const CrabFacts& facts, Vector2 point) {
    auto place = PlaceOnShell(point);
    // Negative on the tail, which widens backwards: its half width is 0.06 at y = 0.2 and 0.16 at
    // y = -0.3.
    auto besideTail = std::abs(place.x) - (0.1f - 0.2f * place.y);
    auto seams = Bands(besideTail < 0 ? place.y : place.y - 0.3f * besideTail, besideTail < 0 ? 10 : 8, 0.1f);
    // An `Edge` with the larger bound first falls: the seams are gone by y = 0.25, and by 0.34 to
    // either side. The second term draws the tail's outline.
    auto groove =
        std::max(seams * Edge(0.25f, 0.2f, place.y) * Edge(0.34f, 0.26f, std::abs(place.x)), Edge(0.012f, 0, std::abs(besideTail)));
    auto flank = Mottled(facts.colours, facts.colours.leg, point, 9, 9);
    return {.colour = Shaded(Color::Lerp(facts.colours.belly, flank, Edge(0.26f, 0.4f, place.Magnitude())), 1 - 0.4f * groove),
            .height = 0.6f - 0.5f * groove + 0.15f * Granules(point, 40, 40),
            .gloss = 0.5f};
}

Texel Mouth(const CrabFacts& facts, Vector2 point) {
    auto seam = Edge(0.04f, 0, std::abs(point.y - 0.6f));
    auto colour = Color::Lerp(facts.colours.belly, facts.colours.leg, 0.2f + 0.6f * point.y);
    return {.colour = Shaded(Mottled(facts.colours, colour, point, 2, 2), 1 - 0.5f * seam), .height = 0.5f - 0.4f * seam};
}

Texel Eye(const CrabFacts& facts, Vector2 point) {
    auto stalk = Color::Lerp(facts.colours.leg, facts.colours.joint, point.y);
    // The ball starts just past the middle, before the mesh swells to its widest at 0.75, and
    // darkens towards its tip.
    auto ball = Color::Lerp(facts.colours.eye, {0.02f, 0.02f, 0.02f}, Edge(0.66f, 0.84f, point.y));
    return {.colour = Color::Lerp(stalk, ball, Edge(0.54f, 0.6f, point.y)), .gloss = 2};
}

/// Pale at its joints and underneath.
Texel Segment(const CrabFacts::Colours& colours, const Color& base, Vector2 point) {
    auto colour = Color::Lerp(colours.belly, Mottled(colours, base, point, 2, 5), 0.3f + 0.7f * Edge(0.1f, 0.45f, point.x));
    // Full in the last 2% at either end, gone 8% from it.
    auto joint = Edge(0.42f, 0.48f, std::abs(point.y - 0.5f));
    // x is the same on both flanks, so this makes two ridges, each 50 degrees from the top.
    auto ridge = Edge(0.08f, 0, std::abs(point.x - 0.72f));
    return {.colour = Color::Lerp(colour, colours.joint, 0.8f * joint),
            .height = 0.4f + 0.15f * (Granules(point, 10, 26) + ridge),
            .gloss = 0.7f};
}

Texel Leg(const CrabFacts& facts, Vector2 point) {
    auto band = Bands(point.y + 0.15f * Noise(point, {3, 4, 6}), 3, 0.4f, 0.3f);
    return Segment(facts.colours, Shaded(facts.colours.leg, 1.1f - 0.4f * band), point);
}

Texel Foot(const CrabFacts& facts, Vector2 point) {
    constexpr Color Horn{0.62f, 0.42f, 0.16f};
    return {.colour = Color::Lerp(Mottled(facts.colours, facts.colours.leg, point, 1, 4), Horn, Edge(0.45f, 0.9f, point.y))};
}

Texel Arm(const CrabFacts& facts, Vector2 point) {
    return Segment(facts.colours, Color::Lerp(facts.colours.leg, facts.colours.claw, 0.6f), point);
}

Color ClawColour(const CrabFacts::Colours& colours, Vector2 point) {
    auto colour = Color::Lerp(colours.clawUnderside, colours.claw, Edge(0.05f, 0.6f, point.x));
    return Shaded(colour, 1.05f - 0.4f * Edge(0.65f, 1, point.x));
}

Texel Palm(const CrabFacts& facts, Vector2 point) {
    auto granules = Granules(point, 14, 18) * Edge(0.2f, 0.8f, point.x);
    auto colour = Color::Lerp(ClawColour(facts.colours, point), facts.colours.clawUnderside, 0.45f * granules);
    return {.colour = Shaded(colour, 0.85f + 0.3f * Clouds(point, {3, 4, 7}, 3)), .height = 0.4f + 0.25f * granules, .gloss = 1.2f};
}

Texel Finger(const CrabFacts& facts, Vector2 point) {
    auto base = ClawColour(facts.colours, {0.25f + 0.45f * point.x, 0});
    return {.colour = Color::Lerp(base, facts.colours.fingerTip, Edge(0.35f, 0.9f, point.y)), .gloss = 1.2f};
}

Texel Bristle(const CrabFacts& facts, Vector2 point) {
    return {.colour = Color::Lerp(facts.colours.leg, facts.colours.joint, point.y), .gloss = 0};
}

struct PatchFacts {
    Rect area;   ///< in eighths of the atlas
    Texel (*paint)(const CrabFacts&, Vector2);
};

// clang-format off
/// By `Patch`. Together they cover the atlas.
constexpr PatchFacts Patches[] = {
    {{0, 0, 5, 5}, Back},
    {{5, 0, 3, 3}, Belly},
    {{5, 3, 1, 2}, Mouth},
    {{6, 3, 1, 2}, Eye},
    {{0, 5, 2, 3}, Leg},
    {{2, 5, 1, 3}, Foot},
    {{3, 5, 2, 3}, Arm},
    {{5, 5, 2, 3}, Palm},
    {{7, 5, 1, 3}, Finger},
    {{7, 3, 1, 2}, Bristle},
};
// clang-format on

/// Around each patch, so that its neighbours don't bleed into it. In eighths of the atlas.
constexpr Vector2 Gutter{0.12f, 0.12f};

Texel TexelAt(const CrabFacts& facts, Vector2 uv) {
    // The result is used unchecked, so the areas must leave no gap; here they fill all 64 squares.
    const auto& patch = *std::ranges::find_if(Patches, [&](const PatchFacts& candidate) { return candidate.area.Contains(uv * 8); });
    auto offset = uv * 8 - patch.area.Position() - Gutter;
    auto size = patch.area.Size() - Gutter * 2;
    // In the gutter the clamp repeats the patch's edge. On the leg, an x of 0.05 eighths gives an
    // offset of -0.07, hence 0.
    return patch.paint(facts, {Mathf::Clamp01(offset.x / size.x), Mathf::Clamp01(offset.y / size.y)});
}

}

Vector2 UVOf(Patch patch, Vector2 point) {
    // The order of `Patches` has to match the enum, which serves as the index.
    const auto& area = Patches[std::size_t(patch)].area;
    return (area.Position() + Gutter + Vector2::Scale(point, area.Size() - Gutter * 2)) / 8;
}

void Paint(const CrabFacts& facts, int size, PrefabAsset& asset) {
    const auto texels = TexturePainter::SampleTexels(size, size, [&](Vector2 uv) { return TexelAt(facts, uv); });
    // Stored in rows of `size` texels. A coordinate of 1 would fall outside its row, so uv must
    // stay below it.
    auto at = [&](Vector2 uv) -> const Texel& { return texels[std::size_t(int(uv.y * float(size)) * size + int(uv.x * float(size)))]; };

    asset.colours = TexturePainter::Paint(size, [&](Vector2 uv) { return at(uv).colour; });
    asset.normals = TexturePainter::PaintNormals(HeightMap(size, [&](Vector2 uv) { return at(uv).height; }), 0.014f);
    // The factor may exceed 1: an eye's 2 with a kind's 0.6 is cut to 1. Gloss goes into red
    // alone.
    asset.gloss = TexturePainter::Paint(size, [&](Vector2 uv) { return Color(Mathf::Clamp01(at(uv).gloss * facts.colours.gloss), 0, 0); });
}

}
