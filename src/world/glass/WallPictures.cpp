/*
 * Computes a picture's colour at one point from its coordinate, with fixed seeds and no state kept
 * between calls, so the points can be painted in any order. A scene starts from `SunlitWater` and
 * blends its ranks over that in array order, so a nearer rank covers those behind it. `presence`
 * limits how far a rank hides what is already there.
 */
#include "world/glass/WallPictures.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;
using namespace Patterns;

namespace {

/// One rank of a scene. Ranks are painted from the farthest to the nearest.
struct Rank {
    float height;     ///< how far up the picture it reaches
    int features;     ///< across the picture
    float presence;   ///< 0 is lost in the haze, 1 is clear
    Color colour;
};

/// `water` runs from the bottom to the top.
Color SunlitWater(Vector2 uv, std::span<const Color> water) {
    // The sun stands above the picture, at (0.36, 1.9). The offset across divided by the distance
    // down is constant along a line through it, so noise over this value fans out as rays. Up to v
    // = 1 the divisor is at least 0.9.
    auto fromSun = (uv.x - 0.36f) / (1.9f - uv.y);
    auto rays = Edge(0.4f, 0.85f, Clouds({fromSun, 0.5f}, {.columns = 22, .rows = 1, .seed = 5}, 2));
    auto glow = std::exp(-9 * fromSun * fromSun);
    // Below the sun `glow` is 1 and the top gets the last colour; far to the side the gradient
    // stops near 0.72 of its length, which leaves the water deeper.
    auto colour = TexturePainter::Gradient(water, uv.y * (0.72f + 0.28f * glow));
    return Color::Lerp(colour, water.back(), 0.4f * rays * uv.y * (0.3f + glow));
}

/// Returns how much of a place a rank of leaves covers, and how bright the leaf is there.
std::pair<float, float> LeafAt(Vector2 uv, const Rank& rank) {
    auto seed = std::uint32_t(rank.features);
    auto sway = 0.16f * uv.y * (Noise(uv, {.columns = 7, .rows = 2, .seed = seed}) - 0.5f);
    // The added 1 keeps the value positive where the sway is negative at the left edge, as the
    // unsigned leaf number needs.
    auto across = (uv.x + sway + 1) * float(rank.features);
    auto leaf = std::uint32_t(across);
    // The 1.55 includes that added 1, so leaves are shortest at u = 0.55, with a factor of 0.3. It
    // grows to about 1.1 at the left edge and leaves a gap of open water.
    auto thicket = 0.3f + 1.5f * std::abs(float(leaf) / float(rank.features) - 1.55f);
    auto along = uv.y / (rank.height * thicket * (0.45f + 0.55f * Hash(leaf, seed)));
    // The leaf narrows like half an ellipse from root to tip. Above the tip the root's argument
    // would be negative, so it is held at 0.
    auto halfWidth = 0.4f * std::sqrt(std::max(1 - along * along, 0.0f));
    auto offCentre = across - float(leaf) - 0.5f;
    auto cover = Edge(0, 0.2f, halfWidth - std::abs(offCentre));
    return {cover, (0.45f + 0.75f * along) * (0.75f + 0.5f * Hash(leaf, seed, 1) + 0.5f * offCentre)};
}

}

Color WallPictures::OpenWater(Vector2 uv) {
    constexpr Color Water[] = {{0.01f, 0.08f, 0.22f}, {0.03f, 0.28f, 0.52f}, {0.35f, 0.72f, 0.88f}};
    return SunlitWater(uv, Water);
}

Color WallPictures::Lagoon(Vector2 uv) {
    constexpr Color Water[] = {{0.05f, 0.36f, 0.52f}, {0.04f, 0.42f, 0.66f}, {0.12f, 0.60f, 0.80f}, {0.62f, 0.90f, 0.95f}};
    constexpr Color Sand{0.50f, 0.72f, 0.72f};
    constexpr Rank Ridges[] = {
        {.height = 0.62f, .features = 5, .presence = 0.3f, .colour = {0.02f, 0.24f, 0.45f}},
        {.height = 0.46f, .features = 7, .presence = 0.55f, .colour = {0.04f, 0.22f, 0.38f}},
        {.height = 0.30f, .features = 6, .presence = 0.8f, .colour = {0.08f, 0.21f, 0.31f}},
    };
    auto colour = Color::Lerp(SunlitWater(uv, Water), Sand, 0.8f * Edge(0.3f, 0, uv.y));
    for (auto& ridge : Ridges) {
        // A crest reaches at most 1.2 times the height plus 0.07 while `heads` stays within 1. For
        // the lowest ridge that is 0.43, below the limit of 0.45, so the skip cuts nothing off.
        if (uv.y > 1.5f * ridge.height) continue;
        auto seed = std::uint32_t(ridge.features);
        auto heads = Clouds(uv, {.columns = 30, .rows = 18, .seed = seed}, 3);
        // The term around 0.48 raises the ridge towards both sides and leaves a valley near the
        // middle.
        auto bank = Noise({uv.x, 0.5f}, {.columns = ridge.features, .rows = 1, .seed = seed}) + 1.6f * std::abs(uv.x - 0.48f) - 0.2f;
        auto belowCrest = ridge.height * std::min(bank, 1.2f) + 0.14f * (heads - 0.5f) - uv.y;
        auto lit = 0.35f + 1.1f * heads + 0.7f * Edge(0.1f, 0, belowCrest);
        colour = Color::Lerp(colour, TexturePainter::Shaded(ridge.colour, lit), ridge.presence * Edge(0, 0.014f, belowCrest));
    }
    return colour;
}

Color WallPictures::Riverbank(Vector2 uv) {
    constexpr Color Water[] = {{0.03f, 0.22f, 0.22f}, {0.10f, 0.44f, 0.44f}, {0.28f, 0.72f, 0.60f}, {0.70f, 0.98f, 0.82f}};
    // Heights above 1 are meant for the sides: in the gap of `LeafAt` the factor of 0.3 brings
    // 1.25 down to at most 0.375.
    constexpr Rank Thickets[] = {
        {.height = 1.25f, .features = 67, .presence = 0.25f, .colour = {0.08f, 0.26f, 0.14f}},
        {.height = 1.10f, .features = 53, .presence = 0.45f, .colour = {0.08f, 0.27f, 0.11f}},
        {.height = 0.90f, .features = 43, .presence = 0.65f, .colour = {0.10f, 0.30f, 0.09f}},
        {.height = 0.60f, .features = 37, .presence = 0.85f, .colour = {0.13f, 0.32f, 0.08f}},
    };
    auto colour = SunlitWater(uv, Water);
    for (auto& thicket : Thickets) {
        auto [cover, brightness] = LeafAt(uv, thicket);
        colour = Color::Lerp(colour, TexturePainter::Shaded(thicket.colour, brightness), thicket.presence * cover);
    }
    return colour;
}

}
