#include "scenes/catalogue/stock/DeviceSigns.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include "scenes/catalogue/stock/SignCanvas.h"

namespace game::DeviceSigns {

using engine::Color;
using Point = SignCanvas::Point;
using Patterns::Hash;
using TexturePainter::Shaded;

namespace {

constexpr Color Plastic{0.32f, 0.35f, 0.4f}, Steel{0.7f, 0.73f, 0.77f}, White{0.95f, 0.96f, 0.96f};
constexpr Color Glass{0.72f, 0.88f, 0.95f, 0.75f}, Water{0.25f, 0.6f, 0.92f};

/// Strews discs over a rectangle, one near each place of a grid.
void Strew(SignCanvas& canvas, Point from, Point to, float spacing, float radius, const Color& colour) {
    std::uint32_t index = 0;
    for (float y = from.y; y <= to.y; y += spacing) {
        for (float x = from.x; x <= to.x; x += spacing, ++index) {
            const Point jitter(Hash(index, 1) - 0.5f, Hash(index, 2) - 0.5f);
            canvas.Disc(Point(x, y) + jitter * (0.6f * spacing), radius * (0.7f + 0.6f * Hash(index, 3)), colour);
        }
    }
}

/// Calls `draw` with the centre and the colour of each piece of a pyramid, from the top.
void Pile(int rows, const Color& colour, const std::function<void(Point, float radius, const Color&)>& draw) {
    const float spacing = 84 / float(rows);
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column <= row; ++column) {
            auto random = [&](std::uint32_t which) { return Hash(std::uint32_t(row), std::uint32_t(column), which); };
            const Point place(float(column) - float(row) / 2 + 0.2f * random(0) - 0.1f, 0.72f * float(rows - 1 - row) + 0.15f * random(1));
            draw(Point(50, 16 + spacing / 2) + place * spacing, spacing * 0.56f, Shaded(colour, 0.82f + 0.3f * random(2)));
        }
    }
}

void Bubbles(SignCanvas& canvas, Point from) {
    for (float i = 0; i < 3; ++i) canvas.Ring(from + Point(i == 1 ? 7 : 0, i * 9), 2.2f + i, 0.9f, {0.6f, 0.85f, 1});
}

void Star(SignCanvas& canvas, Point centre, float radius, const Color& colour) {
    for (auto arm : {Point(0, 1), Point(0.87f, 0.5f), Point(0.87f, -0.5f)})
        canvas.Line(centre - arm * radius, centre + arm * radius, 1.8f, colour);
}

void Bottle(SignCanvas& canvas, const Color& main) {
    canvas.Box({42, 66}, {58, 84}, 2, Shaded(main, 0.85f));
    canvas.Box({26, 6}, {74, 73}, 10, main);
    canvas.Box({38, 81}, {62, 95}, 3, Plastic);
    canvas.Box({31, 18}, {69, 56}, 3, White);
}

/// `direction` is 1 for upwards and -1 for downwards.
void LabelArrow(SignCanvas& canvas, float direction, const Color& colour) {
    const Point tip(50, 37 + 12 * direction);
    canvas.Line({50, 37 - 12 * direction}, tip, 2.8f, colour);
    for (float side : {-9.0f, 9.0f}) canvas.Line(tip, tip + Point(side, -9 * direction), 2.8f, colour);
}

}

void Skimmer(SignCanvas& canvas, const Color& main) {
    canvas.Taper({50, 28}, {50, 66}, 20, 8, Glass);
    Strew(canvas, {41, 24}, {60, 46}, 8, 2.4f, White);
    canvas.Box({32, 68}, {68, 90}, 3, Glass);
    canvas.Box({34, 70}, {66, 79}, 2, {0.5f, 0.36f, 0.16f});
    canvas.Box({29, 88}, {71, 95}, 3, main);
    canvas.Line({78, 14}, {78, 56}, 3.5f, main);
    canvas.Box({22, 5}, {84, 17}, 4, main);
}

void Canister(SignCanvas& canvas, const Color& main) {
    for (float side : {-1.0f, 1.0f}) {
        canvas.Line({50 + 10 * side, 72}, {50 + 10 * side, 90}, 3.5f, Steel);
        canvas.Line({50 + 10 * side, 90}, {50 + 32 * side, 92}, 3.5f, Steel);
    }
    canvas.Box({25, 5}, {75, 66}, 8, main);
    for (float y : {22.0f, 40.0f}) canvas.Line({31, y}, {69, y}, 1, Shaded(main, 0.6f));
    canvas.Box({22, 58}, {78, 78}, 6, Plastic);
    for (float x : {27.0f, 65.0f}) canvas.Box({x, 51}, {x + 8, 67}, 2, Steel);
}

void HangingFilter(SignCanvas& canvas, const Color& main) {
    canvas.Line({24, 60}, {24, 24}, 4, Steel);
    canvas.Box({17, 6}, {31, 28}, 5, Plastic);
    canvas.Box({12, 48}, {88, 84}, 6, main);
    canvas.Box({9, 80}, {91, 90}, 4, Plastic);
    for (float x : {52.0f, 60.0f, 68.0f, 76.0f}) canvas.Taper({x, 58}, {x, 18 + 14 * Hash(std::uint32_t(x))}, 4, 1.5f, Water);
    canvas.Box({45, 56}, {83, 65}, 2, Plastic);
}

void SpongeFilter(SignCanvas& canvas, const Color& main) {
    canvas.Line({50, 50}, {50, 70}, 5, Glass);
    canvas.Box({26, 12}, {74, 56}, 7, main);
    Strew(canvas, {34, 20}, {68, 50}, 7.5f, 1.8f, Shaded(main, 0.55f));
    canvas.Box({21, 5}, {79, 14}, 4, Plastic);
    Bubbles(canvas, {48, 76});
}

void GasBottle(SignCanvas& canvas, const Color& main) {
    canvas.Line({42, 66}, {42, 86}, 5, Steel);
    canvas.Line({42, 82}, {66, 82}, 3, Steel);
    canvas.Box({24, 5}, {60, 72}, 14, main);
    canvas.Box({24, 28}, {60, 46}, 0, White);
    canvas.Disc({70, 82}, 12, Plastic);
    canvas.Disc({70, 82}, 9, White);
    canvas.Line({70, 82}, {75, 87}, 1.2f, {0.85f, 0.15f, 0.1f});
    Bubbles(canvas, {74, 30});
}

void Heater(SignCanvas& canvas, const Color& main) {
    canvas.Line({50, 86}, {74, 94}, 1.8f, Plastic);
    canvas.Line({50, 17}, {50, 70}, 12, Glass);
    for (float y = 16; y < 50; y += 7) canvas.Line({43, y}, {57, y + 3}, 2, main);
    canvas.Disc({50, 60}, 3.5f, {1, 0.8f, 0.2f});
    canvas.Box({36, 68}, {64, 88}, 5, Plastic);
}

void AirPump(SignCanvas& canvas, const Color& main) {
    canvas.Line({60, 26}, {82, 26}, 2.5f, Glass);
    canvas.Line({82, 26}, {82, 50}, 2.5f, Glass);
    for (float x : {16.0f, 48.0f}) canvas.Box({x, 8}, {x + 10, 18}, 2, Plastic);
    canvas.Box({8, 14}, {66, 52}, 13, main);
    canvas.Disc({37, 34}, 9, White);
    canvas.Line({37, 34}, {41, 40}, 1.4f, Plastic);
    Bubbles(canvas, {79, 62});
}

void Chiller(SignCanvas& canvas, const Color& main) {
    for (float x : {34.0f, 66.0f}) canvas.Line({x, 76}, {x, 89}, 4.5f, Plastic);
    canvas.Box({16, 7}, {84, 80}, 7, Steel);
    canvas.Disc({50, 52}, 21, main);
    Star(canvas, {50, 52}, 14, White);
    for (float y : {16.0f, 23.0f}) canvas.Line({27, y}, {73, y}, 1.6f, Plastic);
}

void Thermostat(SignCanvas& canvas, const Color& main) {
    canvas.Box({14, 14}, {86, 86}, 12, White);
    canvas.Disc({50, 54}, 25, Plastic);
    canvas.Ring({50, 54}, 19, 2.2f, main);
    canvas.Taper({50, 54}, {60, 66}, 3.5f, 1.2f, White);
    canvas.Disc({28, 25}, 4.5f, Water);
    canvas.Disc({72, 25}, 4.5f, {0.92f, 0.25f, 0.15f});
}

void DosingUnit(SignCanvas& canvas, const Color& main) {
    constexpr Color Channels[]{{0.92f, 0.3f, 0.25f}, {0.3f, 0.75f, 0.35f}, {0.25f, 0.55f, 0.95f}};
    canvas.Box({5, 46}, {95, 88}, 7, main);
    float x = 22;
    for (auto& colour : Channels) {
        canvas.Line({x, 60}, {x, 32}, 1.8f, Glass);
        canvas.Taper({x, 16}, {x, 27}, 6, 0.8f, colour);
        canvas.Disc({x, 67}, 11.5f, colour);
        canvas.Disc({x, 67}, 4, White);
        x += 28;
    }
}

void Reservoir(SignCanvas& canvas, const Color& main) {
    canvas.Line({70, 24}, {88, 24}, 3.5f, Steel);
    canvas.Line({88, 24}, {88, 15}, 3.5f, Steel);
    canvas.Box({14, 8}, {74, 84}, 10, Glass);
    canvas.Box({18, 12}, {70, 62}, 7, main);
    for (float y : {26.0f, 40.0f, 54.0f, 68.0f}) canvas.Line({24, y}, {34, y}, 1.2f, White);
    canvas.Box({30, 82}, {58, 93}, 3, Plastic);
}

void Tin(SignCanvas& canvas, const Color& main) {
    canvas.Box({24, 8}, {76, 78}, 5, main);
    canvas.Box({20, 73}, {80, 90}, 4, Plastic);
    canvas.Disc({50, 42}, 18, White);
    Strew(canvas, {43, 35}, {58, 50}, 7, 2.6f, Shaded(main, 0.8f));
}

void Flakes(SignCanvas& canvas, const Color& main) {
    Pile(5, main, [&](Point centre, float radius, const Color& colour) {
        const Point half(radius * 0.5f, radius * (Hash(std::uint32_t(centre.x)) - 0.5f));
        canvas.Taper(centre - half, centre + half, radius * 0.7f, radius * 0.3f, colour);
    });
}

void EmptySlot(SignCanvas& canvas, const Color& main) {
    canvas.Ring({50, 50}, 30, 3.5f, main);
    canvas.Line({30, 30}, {70, 70}, 3.5f, main);
}

void Granules(SignCanvas& canvas, const Color& main) {
    Pile(11, main, [&](Point centre, float radius, const Color& colour) { canvas.Disc(centre, radius, colour); });
}

void Lumps(SignCanvas& canvas, const Color& main) {
    Pile(4, main, [&](Point centre, float radius, const Color& colour) {
        const Point half(radius * 0.3f, radius * 0.7f * (Hash(std::uint32_t(centre.x)) - 0.5f));
        canvas.Taper(centre - half, centre + half, radius * 0.9f, radius * 0.65f, colour);
        Strew(canvas, centre - Point(5, 3), centre + Point(3, 4), 6, 1.2f, Shaded(colour, 0.65f));
    });
}

void Balls(SignCanvas& canvas, const Color& main) {
    Pile(3, main, [&](Point centre, float radius, const Color& colour) {
        canvas.Disc(centre, radius * 0.95f, colour);
        Star(canvas, centre, radius * 0.6f, Shaded(colour, 0.6f));
    });
}

void Rings(SignCanvas& canvas, const Color& main) {
    Pile(3, main, [&](Point centre, float radius, const Color& colour) {
        canvas.Line(centre, centre + Point(4, 4), radius * 0.85f, Shaded(colour, 0.6f));
        canvas.Ring(centre, radius * 0.62f, radius * 0.25f, colour);
    });
}

void Pad(SignCanvas& canvas, const Color& main) {
    for (float layer = 0; layer < 3; ++layer)
        canvas.Box({8 + 4 * layer, 22 + 18 * layer}, {84 + 4 * layer, 39 + 18 * layer}, 5, Shaded(main, 0.8f + 0.1f * layer));
    Strew(canvas, {24, 64}, {86, 71}, 5, 0.9f, Shaded(main, 0.7f));
}

void Sponge(SignCanvas& canvas, const Color& main) {
    canvas.Box({12, 20}, {88, 80}, 10, main);
    Strew(canvas, {22, 30}, {80, 72}, 9.5f, 2.4f, Shaded(main, 0.55f));
}

void Wool(SignCanvas& canvas, const Color& main) {
    Pile(3, main, [&](Point centre, float radius, const Color&) { canvas.Disc(centre * 0.8f + Point(10, 8), radius * 1.15f, main); });
}

void Block(SignCanvas& canvas, const Color& main) {
    canvas.Box({22, 22}, {88, 88}, 3, Shaded(main, 0.7f));
    canvas.Box({12, 12}, {78, 78}, 3, main);
    for (float y : {27.0f, 45.0f, 63.0f})
        for (float x : {27.0f, 45.0f, 63.0f}) canvas.Disc({x, y}, 4.5f, Shaded(main, 0.5f));
}

void Foam(SignCanvas& canvas, const Color& main) {
    Pile(4, main, [&](Point centre, float radius, const Color& colour) {
        canvas.Disc(centre, radius, {colour.r, colour.g, colour.b, 0.5f});
        canvas.Ring(centre, radius, 1, White);
    });
}

void RaisingBottle(SignCanvas& canvas, const Color& main) {
    Bottle(canvas, main);
    LabelArrow(canvas, 1, Shaded(main, 0.7f));
}

void LoweringBottle(SignCanvas& canvas, const Color& main) {
    Bottle(canvas, main);
    LabelArrow(canvas, -1, Shaded(main, 0.7f));
}

void AimingBottle(SignCanvas& canvas, const Color& main) {
    Bottle(canvas, main);
    canvas.Ring({50, 37}, 12, 2.2f, Shaded(main, 0.7f));
    canvas.Disc({50, 37}, 4.5f, Shaded(main, 0.7f));
}

void Tub(SignCanvas& canvas, const Color& main) {
    canvas.Box({17, 10}, {83, 68}, 7, White);
    canvas.Box({13, 64}, {87, 80}, 4, main);
    canvas.Box({17, 18}, {83, 56}, 0, main);
    LabelArrow(canvas, 1, White);
}

void Drop(SignCanvas& canvas, const Color& main) {
    canvas.Taper({50, 36}, {50, 91}, 29, 1.5f, main);
    canvas.Taper({33, 34}, {39, 52}, 4, 1.5f, {1, 1, 1, 0.6f});
}

void SparklingDrop(SignCanvas& canvas, const Color& main) {
    Drop(canvas, main);
    for (auto arm : {Point(0, 15), Point(15, 0), Point(0, -15), Point(-15, 0)})
        canvas.Taper({74, 70}, Point(74, 70) + arm, 3.2f, 0.5f, White);
}

void SaltedDrop(SignCanvas& canvas, const Color& main) {
    Drop(canvas, main);
    for (auto corner : {Point(44, 16), Point(58, 26), Point(46, 36)}) canvas.Box(corner, corner + Point(10, 10), 1, White);
}

void Tap(SignCanvas& canvas, const Color& main) {
    canvas.Line({40, 70}, {40, 88}, 3.5f, Steel);
    canvas.Line({29, 89}, {51, 89}, 3.5f, Plastic);
    canvas.Line({14, 68}, {66, 68}, 8, Steel);
    canvas.Box({58, 48}, {76, 76}, 7, Steel);
    canvas.Box({6, 54}, {15, 82}, 2, Plastic);
    canvas.Taper({67, 19}, {67, 42}, 12, 1, main);
}

}
