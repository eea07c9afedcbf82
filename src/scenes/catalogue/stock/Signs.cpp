#include "scenes/catalogue/stock/Signs.h"
#include "modules/dives/DiveSiteCodes.h"
#include "records/living/WaterTypes.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include "scenes/catalogue/stock/SignCanvas.h"

namespace game::Signs {

using engine::Color;
using Point = SignCanvas::Point;
using TexturePainter::Shaded;

namespace {

constexpr int Size = 96;
constexpr Color Ink{0.1f, 0.11f, 0.14f}, Sand{0.85f, 0.74f, 0.52f}, Leaf{0.25f, 0.62f, 0.22f}, Goldfish{1, 0.55f, 0.12f};

struct SiteLook {
    Color water, floor, growth;
    float growthHeight;   ///< 0 for open water
    float growthRadius;
};

// clang-format off
/// In the order of DiveSiteCode.
constexpr SiteLook Sites[]{
    {.water = {0.30f, 0.50f, 0.40f}, .floor = {0.50f, 0.44f, 0.34f}, .growth = {0.30f, 0.20f, 0.12f}, .growthHeight = 38, .growthRadius = 3.5f},
    {.water = {0.18f, 0.48f, 0.56f}, .floor = {0.62f, 0.58f, 0.46f}, .growth = {0.42f, 0.44f, 0.46f}, .growthHeight = 12, .growthRadius = 10},
    {.water = {0.36f, 0.52f, 0.24f}, .floor = {0.28f, 0.22f, 0.14f}, .growth = {0.14f, 0.36f, 0.10f}, .growthHeight = 66, .growthRadius = 2.5f},
    {.water = {0.44f, 0.72f, 0.72f}, .floor = {0.58f, 0.54f, 0.50f}, .growth = {0.22f, 0.56f, 0.20f}, .growthHeight = 26, .growthRadius = 2.5f},
    {.water = {0.08f, 0.48f, 0.82f}, .floor = {0.90f, 0.84f, 0.70f}, .growth = {0.95f, 0.38f, 0.50f}, .growthHeight = 28, .growthRadius = 6},
    {.water = {0.22f, 0.78f, 0.82f}, .floor = {0.96f, 0.92f, 0.78f}, .growth = {0.36f, 0.66f, 0.30f}, .growthHeight = 16, .growthRadius = 2},
    {.water = {0.10f, 0.42f, 0.46f}, .floor = {0.34f, 0.34f, 0.32f}, .growth = {0.56f, 0.50f, 0.14f}, .growthHeight = 72, .growthRadius = 4.5f},
    {.water = {0.05f, 0.24f, 0.60f}, .floor = {0.04f, 0.16f, 0.44f}, .growth = {},                    .growthHeight = 0,  .growthRadius = 0},
};
// clang-format on

/// It faces left.
void Fish(SignCanvas& canvas, Point centre, float length, const Color& colour) {
    auto at = [&](float x, float y) { return centre + Point(x, y) * length; };
    for (float side : {-1.0f, 1.0f})
        canvas.Taper(at(0.27f, 0), at(0.47f, side * 0.13f), 0.03f * length, 0.06f * length, Shaded(colour, 0.8f));
    canvas.Taper(at(-0.14f, 0.1f), at(0.08f, 0.25f), 0.1f * length, 0.02f * length, Shaded(colour, 0.8f));
    canvas.Taper(at(-0.2f, 0), at(0.28f, 0), 0.19f * length, 0.04f * length, colour);
    canvas.Disc(at(-0.28f, 0.04f), 0.035f * length, Ink);
}

}

Ref<engine::Texture> Paint(Drawing drawing, const Color& main) {
    SignCanvas canvas;
    drawing(canvas, main);
    return canvas.Paint(Size);
}

Ref<engine::Texture> OfDiveSite(DiveSiteCode site) {
    auto& look = Sites[std::size_t(site)];
    SignCanvas canvas;
    canvas.Box({4, 4}, {96, 96}, 10, look.water);
    for (float x : {26.0f, 48.0f, 72.0f}) canvas.Taper({x, 90}, {x + 12, 34}, 2, 6, {1, 1, 1, 0.1f});
    for (std::uint32_t i = 0; i < 7 && look.growthHeight > 0; ++i) {
        const Point foot(17 + 11 * float(i), 18);
        const Point reach(14 * Patterns::Hash(i, 1) - 7, look.growthHeight * (0.5f + 0.5f * Patterns::Hash(i, 2)));
        canvas.Taper(foot, foot + reach, look.growthRadius, look.growthRadius * 0.5f,
                     Shaded(look.growth, 0.8f + 0.4f * Patterns::Hash(i, 3)));
    }
    canvas.Box({4, 4}, {96, 22}, 9, look.floor);
    Fish(canvas, {42, 66}, 32, DiveSiteCodes::IsAllowed(site, ItemKind::SaltWater) ? Color(1, 0.85f, 0.2f) : Color(0.85f, 0.88f, 0.9f));
    return canvas.Paint(Size);
}

void Tank(SignCanvas& canvas, const Color& main) {
    constexpr Color Frame{0.32f, 0.35f, 0.4f};
    canvas.Box({8, 20}, {92, 78}, 2, main);
    for (float lean : {-8.0f, 0.0f, 7.0f}) canvas.Taper({74, 28}, {74 + lean, 64 - std::abs(lean)}, 3, 1, Leaf);
    canvas.Box({8, 20}, {92, 31}, 2, Sand);
    Fish(canvas, {36, 53}, 34, Goldfish);
    canvas.Box({5, 75}, {95, 83}, 2, Frame);
    canvas.Box({5, 15}, {95, 22}, 2, Frame);
}

void FramedPicture(SignCanvas& canvas, const Color& main) {
    canvas.Box({6, 14}, {94, 86}, 4, {0.93f, 0.93f, 0.9f});
    canvas.Box({13, 21}, {87, 79}, 1, main);
    canvas.Disc({70, 64}, 8, {1, 0.85f, 0.3f});
    canvas.Taper({64, 33}, {66, 50}, 11, 2, Shaded(Leaf, 0.75f));
    canvas.Taper({38, 38}, {38, 62}, 16, 2, Leaf);
    canvas.Box({13, 21}, {87, 34}, 1, Shaded(Leaf, 0.6f));
}

}
