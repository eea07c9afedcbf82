#include "world/rooms/stock/RoomFinishes.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;
using namespace Patterns;

namespace {

Color Grey(float level) { return {level, level, level}; }

Color Plaster(Vector2 uv) { return Grey(0.95f + 0.05f * Clouds(uv, {8, 8, 1}, 3)); }

float Grain(Vector2 uv, std::uint32_t seed) { return Clouds(Warp(uv, {3, 5, seed}, 0.012f), {2, 48, seed}, 3, 0.6f); }

Color Wood(Vector2 uv) { return Grey(0.62f + 0.45f * Grain(uv, 2)); }

/// A place in rows of slabs that are staggered against each other.
struct Slab {
    std::uint32_t id;
    Vector2 toJoint;   ///< in texture coordinates
};

Slab SlabAt(Vector2 uv, int columns, int rows, float stagger) {
    auto row = std::floor(uv.y * float(rows));
    auto along = Mathf::Repeat(uv.x * float(columns) + row * stagger, float(columns));
    auto toEdge = [](float place) { return 0.5f - std::abs(Mathf::Repeat(place, 1) - 0.5f); };
    return {std::uint32_t(row) * 31 + std::uint32_t(along), {toEdge(along) / float(columns), toEdge(uv.y * float(rows)) / float(rows)}};
}

Color Planks(Vector2 uv) {
    auto plank = SlabAt(uv, 1, 10, 0.37f);
    auto joint = Edge(0, 0.004f, std::min(plank.toJoint.x, plank.toJoint.y));
    return Grey((0.58f + 0.17f * Hash(plank.id) + 0.33f * Grain(uv, plank.id)) * (0.6f + 0.4f * joint));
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
    {.tileSize = 120, .gloss = 0.05f, .colourAt = Plaster},
    {.tileSize = 150, .gloss = 0.5f,  .colourAt = Planks},
    {.tileSize = 70,  .gloss = 0.35f, .colourAt = Wood},
    {.tileSize = 40,  .gloss = 0,     .colourAt = Cloth},
    {.tileSize = 100, .gloss = 0,     .colourAt = Brick},
    {.tileSize = 0,   .gloss = 0.1f,  .colourAt = Painting},
    {.tileSize = 0,   .gloss = 0,     .colourAt = LampShade},
};
// clang-format on

}

const RoomFinishFacts& FactsOf(RoomFinish finish) { return Finishes[int(finish)]; }

Vector3 RightOnFace(const Vector3& normal) { return normal.y != 0 ? Vector3::right : Vector3::Cross(normal, Vector3::up); }

Vector2 FinishCoordinate(const RoomBlock& block, const Vector3& point, const Vector3& normal) {
    auto right = RightOnFace(normal);
    auto up = Vector3::Cross(right, normal);
    if (auto tile = FactsOf(block.finish).tileSize; tile > 0) return Vector2(Vector3::Dot(point, right), Vector3::Dot(point, up)) / tile;
    auto share = [&](const Vector3& axis) {
        return 0.5f + 0.98f * Vector3::Dot(point - block.box.center, axis) / std::abs(Vector3::Dot(block.box.Size(), axis));
    };
    return {share(right), share(up)};
}

}
