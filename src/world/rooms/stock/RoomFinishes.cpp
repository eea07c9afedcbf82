/*
 * Computes how the finishes of a room look. A function for each finish gives the colour at a
 * texture coordinate, and a table pairs it with its tile size and gloss; FactsOf reads that table
 * by the enumerator's value. FinishCoordinate leads from a point on a block to the place in the
 * texture, along axes that it takes from RightOnFace.
 */
#include "world/rooms/stock/RoomFinishes.h"
#include "base/EnumName.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

// The table below is sized by this count and read by enumerator value, so a finish after the last
// one would index past its end.
static_assert(RoomFinishCount == EnumCount<RoomFinish>, "RoomFinishCount in RoomPlan.h doesn't name the last enumerator.");

using namespace engine;
using namespace Patterns;

namespace {

Color Grey(float level) { return {level, level, level}; }

Color Plaster(Vector2 uv) { return Grey(0.95f + 0.05f * Clouds(uv, {8, 8, 1}, 3)); }

/// A board with its year rings, which part into long arches, and with short pores. `rings` lie across the tile.
Color Timber(Vector2 uv, int rings, std::uint32_t seed) {
    // Few cells along the board and more across it make the long arches. A bend of 0.1 moves 36
    // rings by 1.8 years.
    auto bend = Noise(uv, {2, std::max(rings / 12, 1), seed}) + 0.05f * Noise(uv, {3, rings / 2, seed + 1});
    auto year = Mathf::Repeat(float(rings) * (uv.y + 0.5f * bend), 1);
    // Rises slowly until 0.8 of a year and falls back to 0 by its end, which gives each ring one
    // sharp side.
    auto lateWood = Edge(0, 0.8f, year) * Edge(1, 0.8f, year) * (0.3f + 1.2f * Noise(uv, {2, rings / 3, seed + 4}));
    auto fibres = Clouds(uv, {4, 8 * rings, seed + 2}, 2, 0.7f);
    auto pores = Edge(0.64f, 0.8f, Noise(uv, {28, 14 * rings, seed + 3})) * (0.4f + 0.6f * lateWood);
    auto tone = 1 - 0.17f * lateWood - 0.25f * (fibres - 0.5f) - 0.2f * pores;
    return {tone, tone * (0.85f + 0.15f * tone), tone * (0.75f + 0.25f * tone)};
}

Color Wood(Vector2 uv) { return Timber(uv, 36, 2); }

/// A place in rows of slabs that are staggered against each other.
struct Slab {
    std::uint32_t id;
    Vector2 toJoint;   ///< in texture coordinates
};

// Shifts each row by `stagger` slabs and wraps at the tile's edge. With 4 columns, 14 rows and a
// stagger of 0.5, (0.1, 0.1) lies in row 1 at 0.9, so the id is 31 and the joints are 0.025 and
// 0.029 away. uv.y mustn't be negative, as the row becomes unsigned.
Slab SlabAt(Vector2 uv, int columns, int rows, float stagger) {
    auto row = std::floor(uv.y * float(rows));
    auto along = Mathf::Repeat(uv.x * float(columns) + row * stagger, float(columns));
    auto toEdge = [](float place) { return 0.5f - std::abs(Mathf::Repeat(place, 1) - 0.5f); };
    return {std::uint32_t(row) * 31 + std::uint32_t(along), {toEdge(along) / float(columns), toEdge(uv.y * float(rows)) / float(rows)}};
}

Color Planks(Vector2 uv) {
    auto plank = SlabAt(uv, 1, 10, 0.37f);
    auto joint = Edge(0, 0.004f, std::min(plank.toJoint.x, plank.toJoint.y));
    return TexturePainter::Shaded(Timber(uv, 80, plank.id), (0.78f + 0.2f * Hash(plank.id)) * (0.55f + 0.45f * joint));
}

Color Brick(Vector2 uv) {
    auto brick = SlabAt(uv, 4, 14, 0.5f);
    auto clay = Color::Lerp({0.55f, 0.27f, 0.2f}, {0.76f, 0.47f, 0.33f}, Hash(brick.id));
    auto colour = Color::Lerp({0.68f, 0.63f, 0.56f}, clay, Edge(0.002f, 0.007f, std::min(brick.toJoint.x, brick.toJoint.y)));
    return TexturePainter::Shaded(colour, 0.8f + 0.35f * Clouds(uv, {24, 24, 5}, 3));
}

Color Cloth(Vector2 uv) { return Grey(0.78f + 0.13f * (Noise(uv, {96, 12, 3}) + Noise(uv, {12, 96, 4}))); }

/// Hills under an evening sun.
Color Painting(Vector2 uv) {
    auto colour = Color::Lerp({0.98f, 0.72f, 0.48f}, {0.93f, 0.88f, 0.78f}, Edge(0.45f, 1, uv.y));
    colour = Color::Lerp(colour, {0.86f, 0.36f, 0.2f}, Edge(0.115f, 0.105f, Vector2::Distance(uv, {0.66f, 0.68f})));
    // Each hill covers the sky, the sun and the hills before it, so they run from far to near.
    // Ridges sink by 0.14 per hill, which keeps the farther ones in sight.
    for (std::uint32_t hill = 0; hill < 4; ++hill) {
        auto ridge = 0.48f - 0.14f * float(hill) + 0.22f * Noise({uv.x, 0}, {3, 1, hill + 7});
        auto slope = Color::Lerp({0.6f, 0.66f, 0.62f}, {0.1f, 0.24f, 0.28f}, float(hill) / 3);
        colour = Color::Lerp(colour, slope, Edge(ridge + 0.004f, ridge - 0.004f, uv.y));
    }
    return colour;
}

Color LampShade(Vector2 uv) { return Grey(1 - 0.9f * (uv.y - 0.45f) * (uv.y - 0.45f) - 0.6f * (uv.x - 0.5f) * (uv.x - 0.5f)); }

// clang-format off
constexpr RoomFinishFacts Finishes[RoomFinishCount] = {
    {.tileSize = {120, 120},                      .gloss = 0.05f, .colourAt = Plaster},
    {.tileSize = {180, 150}, .fineness = {1, 4},  .gloss = 0.5f,  .colourAt = Planks},
    {.tileSize = {140, 50},  .fineness = {1, 4},  .gloss = 0.35f, .colourAt = Wood},
    {.tileSize = {40, 40},                        .gloss = 0,     .colourAt = Cloth},
    {.tileSize = {100, 100}, .fineness = {2, 2},  .gloss = 0,     .colourAt = Brick},
    {.tileSize = {},                              .gloss = 0.1f,  .colourAt = Painting},
    {.tileSize = {},                              .gloss = 0,     .colourAt = LampShade},
};
// clang-format on

}

const RoomFinishFacts& FactsOf(RoomFinish finish) { return Finishes[int(finish)]; }

// On floors and ceilings the cross product with up would be zero, so they take the room's right
// instead.
Vector3 RightOnFace(const Vector3& normal) { return normal.y != 0 ? Vector3::right : Vector3::Cross(normal, Vector3::up); }

Vector2 FinishCoordinate(const RoomBlock& block, const Vector3& point, const Vector3& normal) {
    auto right = RightOnFace(normal);
    auto up = Vector3::Cross(right, normal);
    auto lengthAlong = [&](const Vector3& axis) { return std::abs(Vector3::Dot(block.box.Size(), axis)); };
    auto tile = FactsOf(block.finish).tileSize;
    if (tile.x <= 0) {
        // The factor 0.98 maps the face to 0.01 to 0.99, which keeps its edges off the texture's
        // border.
        auto share = [&](const Vector3& axis) { return 0.5f + 0.98f * Vector3::Dot(point - block.box.center, axis) / lengthAlong(axis); };
        return {share(right), share(up)};
    }
    // Boards are cut along the grain. Those that lie behind each other come from other places in the wood.
    if (tile.x != tile.y && lengthAlong(up) > lengthAlong(right)) std::swap(right, up);
    // Two parallel wooden faces 42 cm apart take their grain from places 294 cm apart.
    auto depth = tile.x != tile.y ? 7 * Vector3::Dot(point, normal) : 0;
    return {(Vector3::Dot(point, right) + depth) / tile.x, (Vector3::Dot(point, up) + depth) / tile.y};
}

}
