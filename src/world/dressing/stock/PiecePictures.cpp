/*
 * Computes the pictures of leaves, creatures, shells and stones point by point, without textures
 * or stored state: the same place and cell give the same texel. A picture first measures
 * distances, from a midrib, a ray or a vein, and then turns them into shade, accent and cover
 * through soft thresholds. Leaves build on Outline and Feather with their root at v = 0, round
 * pictures on Polar, and the solid bodies at the end on bands and noise, mostly without a cover.
 * Edge may be given its limits in falling order, and then falls from 1 to 0 as the value grows.
 */
#include "world/dressing/stock/PiecePictures.h"
#include "engine/math/Mathf.h"
#include "rendering/painting/Patterns.h"

namespace game::PiecePictures {

using namespace engine;
using namespace Patterns;
using Mathf::PI;

namespace {

/// Returns 1 where `distance` is below `limit`, with a soft edge.
float Within(float distance, float limit) { return Edge(limit + 0.012f, limit - 0.012f, distance); }

/// Returns 0 in the middle of each unit, and 1 at its ends.
float Zigzag(float value) { return std::abs(2 * (value - std::floor(value)) - 1); }

/// Rises from 0 at the root to 1 at `widest`, and falls to 0 at the tip.
float Outline(float along, float widest) {
    // `widest` must lie between 0 and 1, ends excluded, or this divides by zero. Places beyond the
    // root or the tip get a negative share, which becomes 0, so callers may pass a stretched
    // `along`. Halfway to the widest place the result is already 0.84.
    auto share = along < widest ? along / widest : (1 - along) / (1 - widest);
    return std::sqrt(std::max(std::sin(PI / 2 * std::max(share, 0.0f)), 0.0f));
}

/// A place on a disc whose rim has the radius 1.
struct Polar {
    // The turn is 0.5 straight up and jumps between 1 and 0 straight down. A count of rays must
    // therefore be whole, or a seam shows below the middle. Rays lie where turn * count + shift is
    // a whole number and a half.
    Polar(Vector2 uv, float rim)
        : radius(Vector2::Distance(uv, {0.5f, 0.5f}) / rim), turn(std::atan2(uv.x - 0.5f, uv.y - 0.5f) / (2 * PI) + 0.5f) {}

    /// 0 on each of `count` rays, and 1 between them.
    float OffRay(float count, float shift = 0) const { return Zigzag(turn * count + shift); }

    float radius;
    float turn;
};

// The largest circles in the textures of a cone with four and six sides, and of a star.
constexpr float SquareRim = 0.35f;
constexpr float HexagonRim = 0.43f;
constexpr float PentagonRim = 0.4f;

/// A stem with pairs of leaflets that point to its tip. `side` is the distance from the stem, and `width` the most that is covered.
float Feather(float side, float along, float width, float pairs, float fullness) {
    if (along <= 0 || along >= 1) return 0;
    auto reach = width * Outline(along, 0.35f) * (1.15f - 0.5f * along);
    // The share of each interval that a leaflet fills: `fullness` at the stem, 0 at the reach.
    // With 0.9, about 0.64 is filled halfway out, so the gaps widen outwards. A fullness above
    // 1.15 closes them beside the stem. The lower bound on the reach avoids a division by zero
    // near the ends.
    auto leaflet = fullness * std::sqrt(std::max(1 - side / std::max(reach, 0.001f), 0.0f));
    return std::max(Within(side, 0.07f * width), Edge(0, 0.15f, leaflet - Zigzag((along - 0.11f * side / width) * pairs)));
}

}

Texel Blade(Vector2 uv, std::uint32_t cell) {
    auto side = std::abs(uv.x - 0.5f);
    auto length = 0.8f + 0.19f * Hash(cell, 1);
    // The blade keeps its width until 0.6 below its tip, then narrows with the square root. At
    // length 0.9 it narrows from 0.3 on, and has half its width at 0.75.
    auto width = 0.42f * std::sqrt(Mathf::Clamp01((length - uv.y) / 0.6f)) * (0.8f + 0.2f * Edge(0, 0.3f, uv.y));
    // The halves are folded up beside the midrib, and fine veins run along them.
    auto folds = 1 + 0.15f * Within(side, 0.05f) - 0.25f * side / 0.42f + (uv.x < 0.5f ? 0.06f : -0.06f) + 0.06f * std::cos(75 * side);
    auto flecks = 0.8f + 0.4f * Clouds(uv, {.columns = 5, .rows = 11, .seed = cell}, 2);
    // The cover needs the test against the length, because a width of 0 would still leave a faint
    // line along the midrib.
    return {.shade = (0.57f + 0.68f * uv.y) * (0.85f + 0.3f * Hash(cell, 2)) * folds * flecks,
            .accent = Edge(0.4f, 1, uv.y * flecks) * Hash(cell, 3),
            .cover = uv.y < length ? Within(side, width) : 0};
}

Texel Frond(Vector2 uv, std::uint32_t /*cell*/) {
    auto side = std::abs(uv.x - 0.5f);
    // The leaflets span 0.12 to 0.99. A bare stalk covers the part below and runs on to 0.2, so
    // that the frond doesn't float above its root.
    return {.shade = (0.55f + 0.6f * uv.y) * (0.75f + 0.9f * side),
            .accent = 0.7f * Edge(0.5f, 1, uv.y + 0.4f * side),
            .cover = std::max(Feather(side, (uv.y - 0.12f) / 0.87f, 0.48f, 9, 0.9f), uv.y < 0.2f ? Within(side, 0.03f) : 0)};
}

Texel Plume(Vector2 uv, std::uint32_t cell) {
    // The sway is multiplied by v, so the stem bends more towards its tip but stays fixed at the
    // root. The cell shifts the bend and also adds three pairs of leaflets per step.
    auto side = std::abs(uv.x - 0.5f - 0.06f * uv.y * std::sin(5 * uv.y + 3 * float(cell)));
    return {.shade = 0.5f + 0.6f * uv.y + 0.5f * side,
            .accent = Edge(0.45f, 1.1f, uv.y + 0.9f * side),
            .cover = Feather(side, uv.y, 0.42f, 9 + 3 * float(cell), 0.9f)};
}

Texel Sprigs(Vector2 uv, std::uint32_t cell) {
    constexpr int Rows = 5, Columns = 7;
    constexpr float Width = 0.055f;
    // Below the sprigs lies a dark felt, which lets nothing through.
    auto fromMiddle = std::hypot((uv.x - 0.5f) / 0.4f, (uv.y - 0.36f) / 0.36f) + 0.4f * (Noise(uv, {.columns = 14, .seed = cell}) - 0.5f);
    Texel texel{.shade = 0.6f, .cover = Within(fromMiddle, 1)};
    for (int row = 0; row < Rows; ++row) {
        // Each row stands before the last.
        auto root = 0.58f - 0.145f * float(row);
        // The roots step down from 0.58 to 0, and later rows overwrite earlier ones, so the lowest
        // row is in front.
        if (uv.y < root || uv.y > root + 0.42f) continue;
        for (int column = 0; column < Columns; ++column) {
            // A sprig strays from its column's middle by at most about 0.22: 0.05 by its place,
            // 0.1 by its lean and 0.07 by its width. Raise the limit with any of these, or sprigs
            // are cut off along straight lines.
            if (std::abs(uv.x - 0.5f - 0.75f * (float(column) + 0.5f - Columns / 2.0f) / Columns) > 0.27f) continue;   // out of reach
            auto sprig = std::uint32_t(row * Columns + column);
            auto place = (float(column) + Hash(cell, sprig, 1) - Columns / 2.0f) / Columns;
            auto length = 0.42f * (1 - 0.7f * std::abs(place)) * (0.7f + 0.3f * Hash(cell, sprig, 2));
            auto height = (uv.y - root + 0.1f * place * place) / length;
            // Sprigs lean away from the middle in proportion to their place, with a random part
            // added. The shift grows with height, so the root stays put.
            auto side = std::abs(uv.x - 0.5f - 0.75f * place - (0.5f * place + 0.25f * (Hash(cell, sprig, 4) - 0.5f)) * length * height);
            if (height >= 1 || side > 1.2f * Width) continue;
            auto cover = Feather(side, height, Width, 6, 1.4f);
            // A sprig replaces the texel instead of blending with it. Its faint edge must be
            // skipped, or it would cut holes into the sprigs and the felt behind.
            if (cover < 0.5f) continue;
            texel = {.shade = (0.65f + 0.65f * height) * (0.8f + 0.4f * Hash(cell, sprig, 3)),
                     .accent = 0.7f * Edge(0.45f, 1, height),
                     .cover = cover};
        }
    }
    return texel;
}

Texel Lettuce(Vector2 uv, std::uint32_t /*cell*/) {
    // The noise moves the rim in and out, and the accent follows this uneven rim in a band 0.13
    // wide that fades towards the root.
    auto width = Outline(uv.y, 0.62f) * (0.36f + 0.15f * Noise(uv, {.columns = 9}));
    auto side = std::abs(uv.x - 0.5f);
    return {.shade = (0.5f + 0.55f * uv.y) * (0.75f + 0.5f * Clouds(uv, {.columns = 9, .rows = 3}, 2)),
            .accent = 0.8f * Edge(0.13f, 0, width - side) * uv.y,
            .cover = Within(side, width)};
}

Texel OakLeaf(Vector2 uv, std::uint32_t /*cell*/) {
    auto side = std::abs(uv.x - 0.5f);
    auto offVein = Zigzag((uv.y - 0.35f * side) * 5);
    // The lobes end on the veins, where the width is full, and the bays between them cut it to
    // half. Changing the number of veins changes the lobes with it.
    auto width = 0.48f * Outline((uv.y - 0.1f) / 0.89f, 0.6f) * (1 - 0.5f * offVein * offVein);
    auto vein = std::max(Within(side, 0.015f), 0.7f * Edge(0.12f, 0.03f, offVein));
    // In the lower half a thin stalk remains where the blade has no width. Above, the limit is -1
    // and not 0, since 0 would leave a faint line beyond the tip.
    return {.shade = (0.6f + 0.8f * Clouds(uv, {.columns = 5})) * (1.1f - 0.25f * offVein),
            .accent = 0.7f * vein,
            .cover = Within(side, std::max(width, uv.y < 0.5f ? 0.022f : -1))};
}

Texel AlmondLeaf(Vector2 uv, std::uint32_t /*cell*/) {
    auto side = std::abs(uv.x - 0.5f);
    auto offVein = Zigzag((uv.y - 0.3f * side) * 9);
    auto vein = std::max(Within(side, 0.013f), 0.5f * Edge(0.14f, 0.03f, offVein));
    // The blade is widest at about two thirds of its length and, unlike the oak leaf, takes
    // nothing from the veins, so its edge stays whole.
    auto width = 0.46f * Outline((uv.y - 0.07f) / 0.92f, 0.66f) * (0.7f + 0.4f * uv.y);
    return {.shade = (0.55f + 0.9f * Clouds(uv, {.columns = 3, .seed = 2})) * (0.9f + 0.15f * offVein),
            .accent = 0.7f * vein,
            .cover = Within(side, std::max(width, uv.y < 0.5f ? 0.018f : -1))};
}

Texel CloverLeaf(Vector2 uv, std::uint32_t /*cell*/) {
    Polar place(uv, 0.49f);
    // The shift puts the four rays straight up, down and to the sides. The outline falls from 1 on
    // a ray to 0.935 halfway, then steeply to 0.15, which keeps the leaflets joined in the middle.
    auto offRay = place.OffRay(4, 0.5f);
    // Fine veins fan out over each leaflet, and its base is darker.
    auto offVein = place.OffRay(52, 0.4f * Noise(uv, {.columns = 6}));
    auto vein = Edge(0.45f, 0.1f, offVein) * Edge(0.1f, 0.5f, place.radius);
    return {.shade = (0.5f + 0.55f * Edge(0, 0.75f, place.radius)) * (1.08f - 0.45f * offRay * offRay) * (0.94f + 0.14f * vein),
            .accent = 0.2f * vein + 0.3f * Edge(0.8f, 1, place.radius) + 0.35f * Edge(0.05f, 0.02f, offRay),
            .cover = Within(place.radius, std::max(std::sqrt(1 - std::pow(offRay, 3.0f)), 0.15f))};
}

Texel MossStar(Vector2 uv, std::uint32_t cell) {
    Polar place(uv, SquareRim);
    auto rays = float(7 + cell);
    // The half shift sets the short inner rays into the gaps of the long outer ones. They reach
    // 0.7 against 1, and are drawn brighter so that they seem to lie on top.
    auto inner = Within(place.radius, 0.7f - 0.55f * place.OffRay(rays, 0.5f));
    auto outer = Within(place.radius, 1 - 0.95f * place.OffRay(rays));
    return {.shade = (0.55f + 0.6f * place.radius) * (1 + 0.35f * inner),
            .accent = 0.6f * inner * Edge(0.1f, 0.6f, place.radius),
            .cover = std::max(inner, outer)};
}

Texel Liverwort(Vector2 uv, std::uint32_t cell) {
    Polar place(uv, SquareRim);
    // The shift depends on the radius, so the lobes curve on their way out.
    auto offRay = place.OffRay(float(4 + cell), 0.15f * std::sin(5 * place.radius + float(cell)));
    // Each lobe forks at its end.
    auto reach = (1 - 0.75f * std::pow(offRay, 4.0f)) * (1 - 0.16f * Edge(0.25f, 0, offRay));
    // The lobe reaches 0.84 on its ray, almost 1 at a quarter of the way to the gap, and 0.25 in
    // the gap, which makes the notch. The accent follows this forked rim.
    return {.shade = (0.6f + 0.55f * place.radius) * (0.75f + 0.3f * Edge(0, 0.25f, offRay)),
            .accent = 0.8f * Edge(0.25f, 0, reach - place.radius),
            .cover = Within(place.radius, reach)};
}

Texel Button(Vector2 uv, std::uint32_t cell) {
    Polar place(uv, SquareRim);
    auto offRay = place.OffRay(float(18 + 2 * cell));
    auto skirt = Edge(0.58f, 0.66f, place.radius);
    // The ring is darkest at 0.55 and has faded by 0.68, so it also shades the inner edge of the
    // skirt.
    auto darkRing = Edge(0.13f, 0.03f, std::abs(place.radius - 0.55f));
    auto mouth = Edge(0.2f, 0.12f, place.radius);
    return {.shade = (1.2f - 0.3f * offRay * place.radius) * (1 - 0.65f * darkRing) * (0.3f + 0.7f * Edge(0.03f, 0.08f, place.radius)),
            .accent = std::max(skirt, mouth),
            .cover = Within(place.radius, 1 - 0.4f * offRay * offRay)};
}

Texel Crown(Vector2 uv, std::uint32_t /*cell*/) {
    Polar place(uv, PentagonRim);
    auto offRay = place.OffRay(8);
    // Between the rays the outline would shrink to 0.15, but a disc of 0.32 is kept. It holds the
    // ring at 0.24, where the accent drops from 0.9 to 0.15.
    return {.shade = (0.9f + 0.3f * Edge(0.2f, 0.6f, place.radius)) * (1.05f - 0.25f * offRay * Edge(0.15f, 0.3f, place.radius)),
            .accent = 0.9f - 0.75f * Edge(0.24f, 0.06f, std::abs(place.radius - 0.24f)),
            .cover = Within(place.radius, std::max(1 - 0.85f * std::pow(offRay, 1.6f), 0.32f))};
}

Texel Duster(Vector2 uv, std::uint32_t /*cell*/) {
    Polar place(uv, HexagonRim);
    auto offRay = place.OffRay(30);
    // The bands peak at the radii 0.23, 0.62 and 1. The last factor all but removes the first,
    // which leaves the middle plain.
    return {.shade = (0.35f + 0.85f * Edge(0, 0.45f, place.radius)) * (1.1f - 0.4f * offRay),
            .accent = Edge(0.35f, 0.65f, Zigzag(2.6f * place.radius + 0.4f)) * Edge(0.2f, 0.35f, place.radius),
            .cover = Within(place.radius, 1 - 0.42f * offRay * offRay)};
}

Texel Mushroom(Vector2 uv, std::uint32_t /*cell*/) {
    Polar place(uv, 0.455f);
    auto offRay = place.OffRay(26, 0.5f * Noise(uv, {.columns = 7}));
    // The beads fade in between the radii 0.2 and 0.4, so that none lies over the lips or the dark
    // opening within them.
    auto beads = Blobs(uv, {.columns = 17}, {.minRadius = 0.2f, .maxRadius = 0.36f, .density = 0.7f}) * Edge(0.2f, 0.4f, place.radius);
    auto lips = Edge(0.17f, 0.1f, place.radius);
    return {.shade =
                (0.75f + 0.3f * place.radius + 0.3f * beads) * (1.1f - 0.4f * offRay) * (0.25f + 0.75f * Edge(0.03f, 0.07f, place.radius)),
            .accent = std::max({0.85f * beads, lips, 0.7f * Edge(0.88f, 0.98f, place.radius)}),
            .cover = Within(place.radius, 0.98f - 0.04f * offRay)};
}

Texel Stalk(Vector2 uv, std::uint32_t /*cell*/) {
    return {.shade = 0.65f + 0.55f * Edge(0, 0.85f, uv.y), .accent = Edge(0.74f, 0.97f, uv.y)};
}

Texel Barnacle(Vector2 uv, std::uint32_t /*cell*/) {
    // The barnacle mesh has its rim at v = 0.5, and the wall's look sets in just before it. Move
    // both together, or the dark of the crater spills over the rim.
    auto wall = Edge(0.36f, 0.48f, uv.y);
    // Six seams lie at odd twelfths of u, which are the dents between the plates of the mesh.
    auto seam = Edge(0.72f, 1, 1 - Zigzag(6 * uv.x));
    auto beak = Edge(0.24f, 0.08f, uv.y) * Edge(0.03f, 0.2f, Zigzag(2 * uv.x));
    auto ribs = 0.75f + 0.45f * Noise(uv, {.columns = 42, .rows = 2});
    return {.shade = Mathf::Lerp(0.1f + 0.6f * beak, ribs * (1 - 0.55f * seam) * (1.55f - 0.85f * uv.y), wall),
            .accent = wall * Edge(0.5f, 0.75f, uv.y) * Edge(0.35f, 0.65f, Noise(uv, {.columns = 24, .rows = 1, .seed = 3}))};
}

Texel Shell(Vector2 uv, std::uint32_t /*cell*/) {
    auto offRib = Zigzag(13 * uv.x);
    // The rim ends at 0.985 on a rib and at 0.945 in a groove. The grooves flatten towards v = 0,
    // where the ribs run together.
    return {.shade = 1.15f - 0.5f * offRib * offRib * Edge(0, 0.4f, uv.y),
            .accent = 0.85f * Edge(0.42f, 0.62f, Clouds(uv, {.columns = 1, .rows = 7}, 2)),
            .cover = Within(uv.y, 0.985f - 0.04f * offRib * offRib)};
}

Texel Pebble(Vector2 uv, std::uint32_t /*cell*/) {
    // The wave makes one whole turn over u, so the vein meets itself where the texture closes
    // around the stone.
    auto vein = Edge(0.03f, 0.008f, std::abs(uv.y - 0.42f - 0.13f * std::sin(2 * PI * uv.x)));
    return {.shade = 0.55f + 0.55f * Clouds(uv, {.columns = 4}) + 0.35f * Noise(uv, {.columns = 48}), .accent = 0.4f * vein};
}

Texel Slate(Vector2 uv, std::uint32_t /*cell*/) {
    // Many more rows than columns stretch the noise into thin layers across v; in the wood below,
    // the reverse gives grain along v.
    return {.shade = 0.5f + Clouds(uv, {.columns = 3, .rows = 22}, 3),
            .accent = 0.6f * Edge(0.55f, 0.75f, Clouds(uv, {.columns = 4, .seed = 5}))};
}

Texel Porous(Vector2 uv, std::uint32_t /*cell*/) {
    auto pores = Blobs(uv, {.columns = 16, .rows = 11}, {.minRadius = 0.15f, .maxRadius = 0.4f, .softness = 0.6f, .density = 0.85f});
    return {.shade = (0.8f + 0.5f * Clouds(uv, {.columns = 8})) * (1 - 0.55f * pores),
            .accent = 0.7f * Edge(0.52f, 0.7f, Clouds(uv, {.columns = 3, .seed = 7}))};
}

Texel Wood(Vector2 uv, std::uint32_t /*cell*/) {
    auto grain = Clouds(uv, {.columns = 18, .rows = 2}, 3);
    return {.shade = 0.45f + 0.9f * Edge(0.3f, 0.65f, grain), .accent = 0.6f * Edge(0.55f, 0.75f, Clouds(uv, {.columns = 4, .seed = 9}))};
}

Texel ConeScales(Vector2 uv, std::uint32_t /*cell*/) {
    // The scales lie where two sets of spirals cross.
    auto offScale = std::max(Zigzag(7 * uv.x + 5 * uv.y), Zigzag(7 * uv.x - 5 * uv.y));
    // The multiples of u must stay whole for the spirals to close around the cone. Shade falls
    // from 1.3 on a scale to 0.2 in the grooves.
    return {.shade = 1.3f - 1.1f * Edge(0.55f, 0.95f, offScale), .accent = 0.7f * Edge(0.5f, 0.1f, offScale)};
}

Texel Whorls(Vector2 uv, std::uint32_t /*cell*/) {
    // One seam winds from each pole to the middle.
    auto offWhorl = Zigzag(uv.x + 4.5f * std::sqrt(std::min(uv.y, 1 - uv.y)));
    // The seam makes 4.5 * sqrt(0.5), about 3.2 turns, between a pole and the middle. Both halves
    // give the same value at v = 0.5, so they join there without a break.
    return {.shade = (1.1f - 0.7f * Edge(0.6f, 1, offWhorl)) * (0.85f + 0.3f * Noise(uv, {.columns = 40, .rows = 2})),
            .accent = Edge(0.3f, 0.15f, offWhorl)};
}

Texel Bead(Vector2 uv, std::uint32_t /*cell*/) {
    auto swirl = Edge(0.12f, 0.02f, std::abs(uv.y - 0.5f - 0.2f * std::sin(2 * PI * uv.x)));
    return {.shade = 1.25f - 0.5f * std::sin(PI * uv.y), .accent = 0.5f * swirl};
}

}
