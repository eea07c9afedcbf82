#include "models/stock/Surfaces.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;
using namespace Patterns;

namespace {

/// Clouds around 0.
float Swell(Vector2 uv, const Grid& grid, int octaves = 4, float persistence = 0.55f) {
    return Clouds(uv, grid, octaves, persistence) - 0.5f;
}

/// Returns 1 on lines that wander along u. They are broken, and most of their way is missing.
float Veins(Vector2 uv, int count, float width, std::uint32_t seed) {
    auto across = uv.y + uv.x + Swell(uv, {.columns = 2, .seed = seed}, 6, 0.45f) * 0.3f;
    auto strength = Edge(0.5f, 0.7f, Clouds(uv, {.columns = 3, .seed = seed + 1}, 3));
    return Bands(across, count, width * strength, width * 0.5f) * Edge(0, 0.3f, strength);
}

/// Returns the depth of round holes, from 0 outside to 1 in the centre of the largest.
float Holes(Vector2 uv, const Grid& grid, float density) {
    return Blobs(uv, grid, {.minRadius = 0.18f, .maxRadius = 0.48f, .softness = 0.55f, .density = density});
}

/// Stripes of even width that wind and fork, from -1 to 1: the phase of a sum of waves of one length.
float MazeWaves(Vector2 uv) {
    // Whole numbers of periods, so that the sum repeats.
    constexpr Vector2 Waves[] = {{7, -10}, {9, -8}, {10, -6}, {11, -4}, {12, -2}, {12, 1}, {12, 3}, {11, 5}, {10, 7}, {8, 9}, {6, 10}};
    Vector2 sum;
    std::uint32_t index = 0;
    for (auto wave : Waves) {
        auto phase = 2 * Mathf::PI * (Vector2::Dot(wave, uv) + Hash(++index, 5));
        sum += Vector2(std::cos(phase), std::sin(phase));
    }
    return sum.x / (sum.Magnitude() + 0.2f);
}

}

SurfaceTexel Surfaces::Granite(Vector2 uv) {
    auto crystal = Cells(Warp(uv, {.columns = 40, .seed = 1}, 0.008f), {.columns = 96, .seed = 2}).id;
    auto swell = Swell(uv, {.columns = 4, .seed = 3}, 5, 0.6f);
    return {.height = 0.5f + swell * 0.8f + (Hash(crystal, 1) - 0.5f) * 0.05f,
            .tone = 0.5f + swell * 0.6f + (Hash(crystal, 2) - 0.5f) * 0.6f,
            .accent = Hash(crystal, 3) < 0.14f ? 0.3f + 0.4f * Hash(crystal, 4) : 0};
}

SurfaceTexel Surfaces::Veined(Vector2 uv) {
    auto swell = Swell(uv, {.columns = 3, .seed = 10}, 6, 0.6f);
    auto grit = Swell(uv, {.columns = 64, .seed = 11}, 2);
    auto vein = Veins(uv, 1, 0.045f, 12);
    auto flecks = Edge(0.72f, 0.8f, Noise(uv, {.columns = 110, .seed = 13}));
    return {.height = 0.5f + swell * 0.7f + grit * 0.1f,
            .tone = 0.5f + swell * 0.9f + grit * 0.6f,
            .accent = std::max(vein * (0.75f + grit), 0.3f * flecks)};
}

SurfaceTexel Surfaces::Banded(Vector2 uv) {
    Vector2 bed(0.3f, uv.y + Swell(uv, {.columns = 2, .seed = 20}, 5, 0.4f) * 0.16f);
    auto beds = Swell(bed, {.columns = 1, .rows = 7, .seed = 21}, 4, 0.7f);
    auto grit = Swell(uv, {.columns = 24, .rows = 40, .seed = 22}, 3, 0.8f);
    return {.height = 0.5f + beds * 0.7f + grit * 0.2f,
            .tone = 0.5f + beds * 1.5f + grit * 0.35f,
            .accent = 0.7f * Edge(0.66f, 0.76f, Noise(bed, {.columns = 1, .rows = 23, .seed = 23}))};
}

SurfaceTexel Surfaces::Cleft(Vector2 uv) {
    constexpr float Sheets = 11;
    auto level = Clouds(uv, {.columns = 2, .rows = 4, .seed = 30}, 6, 0.45f) * Sheets;
    auto sheet = std::floor(level);
    auto rise = Edge(0.8f, 1, level - sheet);
    auto grit = Swell(uv, {.columns = 16, .rows = 32, .seed = 31}, 4, 0.75f);
    auto shade = Mathf::Lerp(Hash(std::uint32_t(sheet)), Hash(std::uint32_t(sheet) + 1), rise);
    return {.height = (sheet + rise) / Sheets + grit * 0.05f,
            .tone = 0.22f + 0.35f * level / Sheets + 0.25f * shade + grit * 0.4f - rise * (1 - rise) * 0.8f,
            .accent = 0.6f * Edge(0.52f, 0.85f, Clouds(uv, {.columns = 3, .seed = 32}, 6, 0.7f))};
}

SurfaceTexel Surfaces::Fractured(Vector2 uv) {
    // Each piece that broke off left a shallow hollow, and hollows meet in sharp ridges.
    auto warped = Warp(Warp(uv, {.columns = 4, .seed = 40}, 0.05f), {.columns = 14, .seed = 41}, 0.012f);
    auto hollow = [&](const Grid& grid) {
        auto toCenter = Cells(warped, grid).toCenter;
        return std::min(toCenter * toCenter, 0.7f);
    };
    auto relief = hollow({.columns = 4, .rows = 7, .seed = 42}) * 0.5f + hollow({.columns = 10, .rows = 15, .seed = 43}) * 0.26f +
                  hollow({.columns = 26, .rows = 34, .seed = 44}) * 0.12f - 0.2f;
    auto slope = Swell(uv, {.columns = 3, .seed = 45}, 3);
    auto grit = Swell(uv, {.columns = 50, .seed = 46}, 3, 0.9f);
    auto pits = Holes(warped, {.columns = 34, .seed = 47}, 0.16f);
    auto stain = Edge(0.5f, 0.75f, Clouds(uv, {.columns = 3, .seed = 48}, 5, 0.6f));
    return {.height = 0.45f + relief + slope * 0.35f + grit * 0.1f - pits * 0.16f,
            .tone = 0.46f + relief * 0.8f + slope * 0.4f + grit * 0.42f - pits * 0.35f,
            .accent = 0.45f * stain * Edge(0.12f, -0.12f, relief + grit * 0.2f)};
}

SurfaceTexel Surfaces::Porous(Vector2 uv) {
    auto warped = Warp(uv, {.columns = 12, .seed = 50}, 0.018f);
    auto hollow = Holes(warped, {.columns = 6, .seed = 51}, 0.55f) * 0.42f + Holes(warped, {.columns = 17, .seed = 52}, 0.6f) * 0.2f +
                  Holes(warped, {.columns = 44, .seed = 53}, 0.7f) * 0.1f;
    auto swell = Swell(uv, {.columns = 4, .seed = 54}, 6, 0.65f);
    return {.height = 0.66f + swell * 0.6f - hollow,
            .tone = 0.7f + swell * 0.7f - hollow * 1.4f,
            .accent = Edge(0.5f, 0.6f, Clouds(uv, {.columns = 4, .seed = 55}, 5, 0.65f)) * Edge(0.4f, 0, hollow) * 0.8f};
}

SurfaceTexel Surfaces::Cindery(Vector2 uv) {
    auto warped = Warp(uv, {.columns = 9, .seed = 120}, 0.03f);
    auto bubbles = Holes(warped, {.columns = 7, .seed = 121}, 0.3f) * 0.3f + Holes(warped, {.columns = 16, .seed = 122}, 0.6f) * 0.28f +
                   Holes(warped, {.columns = 36, .seed = 123}, 0.75f) * 0.2f + Holes(uv, {.columns = 80, .seed = 124}, 0.7f) * 0.12f;
    auto swell = Swell(uv, {.columns = 4, .seed = 125}, 4, 0.6f);
    auto grit = Swell(uv, {.columns = 60, .seed = 126}, 2, 0.9f);
    return {.height = 0.68f + swell * 0.5f + grit * 0.1f - bubbles,
            .tone = 0.66f + swell * 0.5f + grit * 0.45f - bubbles * 1.1f,
            .accent = 0.5f * Edge(0.5f, 0.66f, Clouds(uv, {.columns = 4, .seed = 127}, 5, 0.65f)) * Edge(0.3f, 0, bubbles)};
}

SurfaceTexel Surfaces::Encrusted(Vector2 uv) {
    auto warped = Warp(uv, {.columns = 9, .seed = 120}, 0.03f);
    auto hollow = Holes(warped, {.columns = 7, .seed = 121}, 0.4f) * 0.35f + Holes(warped, {.columns = 19, .seed = 122}, 0.5f) * 0.2f +
                  Holes(warped, {.columns = 50, .seed = 123}, 0.7f) * 0.12f;
    auto swell = Swell(uv, {.columns = 5, .seed = 124}, 6, 0.7f);
    auto growth = Swell(uv, {.columns = 2, .seed = 125}, 3);
    // The algae form thin plates with pale rims, through which the rock's light and dark still show.
    auto plate = Cells(Warp(uv, {.columns = 14, .seed = 126}, 0.02f), {.columns = 13, .seed = 127});
    auto cover = Edge(0.46f, 0.66f, Clouds(uv, {.columns = 3, .seed = 128}, 5, 0.6f)) * Edge(0.3f, 0, hollow);
    return {.height = 0.62f + swell * 0.65f - hollow,
            .tone = 0.55f + swell * 0.85f + growth * 0.7f - hollow * 1.5f + 0.16f * cover * Edge(0.12f, 0, plate.toBorder),
            .accent = cover * (0.25f + 0.35f * Hash(plate.id, 1))};
}

SurfaceTexel Surfaces::Grain(Vector2 uv) {
    // The fibres part around knots.
    auto knot = Blobs(uv, {.columns = 2, .rows = 5, .seed = 60}, {.minRadius = 0.2f, .maxRadius = 0.42f, .softness = 1, .density = 0.4f});
    auto flow = Warp(uv, {.columns = 2, .rows = 3, .seed = 61}, 0.045f) + Vector2(0, knot * 0.035f);
    auto ridges = Swell(flow, {.columns = 1, .rows = 16, .seed = 62}, 3, 0.7f);
    auto fibres = Swell(flow, {.columns = 3, .rows = 80, .seed = 63}, 2, 0.9f);
    auto split = [&](const Grid& grid, float width) {
        return Edge(width, 0, Cells(flow, grid).toBorder) * Edge(0.48f, 0.62f, Noise(uv, {.columns = 5, .rows = 9, .seed = grid.seed}));
    };
    auto cracks =
        std::max(split({.columns = 1, .rows = 12, .seed = 64}, 0.07f), 0.7f * split({.columns = 3, .rows = 30, .seed = 65}, 0.1f));
    auto weathering = Swell(uv, {.columns = 3, .rows = 5, .seed = 66});
    auto height = 0.58f + ridges * 0.4f + fibres * 0.3f - cracks * 0.4f - knot * knot * 0.2f;
    return {.height = height,
            .tone = 0.5f + ridges * 0.35f + fibres * 0.55f + weathering * 0.5f - cracks * 0.55f - knot * knot * 0.3f,
            .accent = 0.55f * Edge(0.55f, 0.85f, 0.55f + weathering + fibres * 0.5f) * (1 - cracks)};
}

SurfaceTexel Surfaces::Felt(Vector2 uv) {
    auto tufts = Clouds(uv, {.columns = 14, .seed = 70}, 4, 0.9f);
    return {.height = tufts, .tone = 0.5f + (tufts - 0.5f) * 1.3f + Swell(uv, {.columns = 3, .seed = 71}) * 0.5f};
}

SurfaceTexel Surfaces::Maze(Vector2 uv) {
    auto waves = MazeWaves(Warp(uv, {.columns = 4, .seed = 80}, 0.05f));
    auto ridge = (waves + 1) / 2;
    auto grit = Swell(uv, {.columns = 70, .seed = 81}, 2);
    return {.height = 0.25f + ridge * 0.5f + grit * 0.08f,
            .tone = ridge * 0.9f + grit * 0.5f,
            .accent = Edge(-0.45f, -0.9f, waves) * (0.8f + grit)};
}

SurfaceTexel Surfaces::Honeycomb(Vector2 uv) {
    auto cup = Cells(Warp(uv, {.columns = 8, .seed = 90}, 0.012f), {.columns = 10, .seed = 91}, 0.65f);
    auto wall = Edge(0.3f, 0.04f, cup.toBorder);
    auto ribs = std::sin(std::atan2(cup.offset.y, cup.offset.x) * 14) * wall * (1 - wall);
    return {.height = 0.28f + wall * 0.45f + ribs * 0.1f,
            .tone = wall * 0.9f + ribs * 0.45f - Edge(0.035f, 0, cup.toBorder) * 0.3f,
            .accent = Edge(0.27f, 0.15f, cup.toCenter) * Edge(0.02f, 0.08f, cup.toCenter)};
}

SurfaceTexel Surfaces::Pimpled(Vector2 uv) {
    auto toPolyp = Cells(uv, {.columns = 26, .seed = 100}, 0.85f).toCenter;
    auto swell = Swell(uv, {.columns = 5, .seed = 101}, 3);
    auto pimple = Edge(0.55f, 0.1f, toPolyp);
    return {.height = 0.45f + swell * 0.9f + pimple * 0.16f,
            .tone = 0.4f + swell * 1.2f + pimple * 0.3f,
            .accent = Edge(0.22f, 0.1f, toPolyp) * 0.9f};
}

SurfaceTexel Surfaces::Radiant(Vector2 uv) {
    auto offset = uv - Vector2(0.5f, 0.5f);
    auto reach = offset.Magnitude() * 2;
    auto turn = std::atan2(offset.y, offset.x) / (2 * Mathf::PI) + Swell(uv, {.columns = 6, .seed = 110}, 2) * 0.012f;
    auto ribs = Bands(turn, 56, 0.5f, 0.5f) * Edge(0.08f, 0.3f, reach);
    auto streaks = Swell({turn, reach * 0.5f}, {.columns = 18, .rows = 2, .seed = 111}, 3);
    auto mouth = Edge(0.06f, 0.02f, Vector2(offset.x, offset.y * 3).Magnitude());
    return {.height = 0.4f + ribs * 0.3f - mouth * 0.3f,
            .tone = (0.35f + ribs * 0.35f + streaks * 0.9f) * (1 - mouth),
            .accent = std::max(Edge(0.3f, 0.1f, reach + streaks * 0.3f) * (1 - mouth), Edge(0.7f, 1.1f, reach + streaks * 0.4f) * 0.8f)};
}

TextureLayer SurfaceFacts::Paint(int textureSize) const {
    const auto texels = TexturePainter::SampleTexels(textureSize, textureSize, pattern);
    auto texelAt = [&](Vector2 uv) -> const SurfaceTexel& {
        return texels[std::size_t(Mathf::FloorToInt(uv.y * float(textureSize)) * textureSize +
                                  Mathf::FloorToInt(uv.x * float(textureSize)))];
    };
    HeightMap heights(textureSize, [&](Vector2 uv) { return Mathf::Clamp01(texelAt(uv).height); });
    auto layer = PaintLayer(heights, depth, [&](Vector2 uv, float) {
        return Color::Lerp(TexturePainter::Gradient(palette, texelAt(uv).tone), accent, texelAt(uv).accent);
    });
    layer.tiling = tiling;
    layer.tilingRelative = tilingRelative;
    layer.angle = angle;
    return layer;
}

}
