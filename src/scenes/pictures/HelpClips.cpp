/*
 * Draws the help clips by code. Create picks the drawing function of a kind, and the clip's
 * callback runs it for a frame with a time from 0 to 1. Each function paints its whole picture
 * from that time alone, so a frame doesn't depend on the one before. Later shapes cover earlier
 * ones: a clip begins with the tank and ends with the pointer. Heights grow upward, with the sand
 * near 0.22 and the list's first row at 0.8.
 */
#include "scenes/pictures/HelpClips.h"
#include "scenes/pictures/Sketch.h"

namespace game {

using namespace engine;
using Mathf::InverseLerp;

namespace {

constexpr int Width = 640, Height = 360;
constexpr float FrameRate = 15;
// At 15 frames a second this makes 5 seconds, so a phase of 0.1 takes about half a second.
constexpr int FrameCount = 75;
constexpr float FloorHeight = 0.22f;

constexpr Color DeepWater{0.03f, 0.20f, 0.33f, 1}, LightWater{0.16f, 0.52f, 0.66f, 1};
constexpr Color Sand{0.80f, 0.68f, 0.47f, 1}, DarkSand{0.52f, 0.41f, 0.27f, 1};
constexpr Color Stone{0.42f, 0.44f, 0.47f, 1}, LightStone{0.60f, 0.62f, 0.64f, 1};
constexpr Color Leaf{0.22f, 0.55f, 0.27f, 1}, Moss{0.38f, 0.66f, 0.24f, 1};
constexpr Color Red{0.88f, 0.33f, 0.22f, 1}, Gold{0.95f, 0.74f, 0.25f, 1};
constexpr Color Panel{0.04f, 0.10f, 0.13f, 0.78f}, Row{1, 1, 1, 0.08f}, Accent{0.44f, 0.88f, 0.81f, 1};

/// Moves smoothly from 0 to 1 while the clip's time, which runs from 0 to 1, passes from one moment to the other.
float Phase(float time, float from, float to) { return Mathf::SmoothStep(0, 1, InverseLerp(from, to, time)); }
Vector2 Between(const Vector2& from, const Vector2& to, float phase) { return Vector2::Lerp(from, to, phase); }

// Things

void DrawTank(Sketch& sketch, float time, const std::function<float(float x)>& groundHeight) {
    // Fill paints where the first function is negative. Here that is everywhere, so the water
    // covers the former content.
    sketch.Fill([](auto&) { return -1.0f; }, [](const Vector2& point) { return Color::Lerp(DeepWater, LightWater, point.y); });
    for (int i = 0; i < 5; ++i) {
        // The roots lie 0.03 below the floor and the sand is painted after them, which hides their
        // ends.
        const Vector2 root(1.45f + 0.05f * float(i), FloorHeight - 0.03f);
        // One full swing in the clip, so the plants end as they began.
        const float sway = 0.03f * std::sin(2 * Mathf::PI * time + float(i));
        sketch.Stroke(root, root + Vector2(sway + 0.02f * float(i - 2), 0.34f + 0.07f * float(i % 3)), 0.035f, 0.008f, Leaf);
    }
    // The sand is fully dark 0.25 below its surface. Under a floor of 0.22 the lower edge gets to
    // 0.88 of that.
    sketch.Fill([&](const Vector2& point) { return point.y - groundHeight(point.x); },
                [&](const Vector2& point) { return Color::Lerp(Sand, DarkSand, (groundHeight(point.x) - point.y) * 4); });
}
float FlatGround(float x) { return FloorHeight + 0.012f * std::sin(5 * x); }

// The middle is 0.55 of the size above the foot but the half-height is 0.68, so 0.13 of the size
// sinks into the ground. The light patch is turned about the same middle and stays in place on the
// stone.
void DrawStone(Sketch& sketch, const Vector2& foot, float size, float turn = 0) {
    const auto middle = foot + Vector2(0, 0.55f * size);
    sketch.Ellipse(middle, {size, 0.68f * size}, Stone, turn);
    sketch.Ellipse(middle + Sketch::Turned({-0.2f * size, 0.2f * size}, turn), {0.62f * size, 0.34f * size}, LightStone, turn);
}

/// `direction` is 1 to the right and -1 to the left.
void DrawFish(Sketch& sketch, const Vector2& middle, float size, const Color& color, float wag = 0, float direction = 1) {
    // Maps the fish's own coordinates, in which it looks to the right and 1 is half its body's
    // length.
    auto at = [&](float x, float y) { return middle + Vector2(x * direction, y) * size; };
    std::array tail{at(-0.7f, 0), at(-1.5f, 0.5f + wag), at(-1.5f, -0.5f + wag)};
    // Mirroring reverses the order of the corners. The swap makes them run clockwise in both
    // directions, as those of the pointer do.
    if (direction > 0) std::swap(tail[1], tail[2]);
    sketch.Triangle(tail, color);
    sketch.Ellipse(middle, {size, 0.48f * size}, color);
    sketch.Ellipse(at(0.1f, -0.18f), {0.7f * size, 0.18f * size}, {1, 1, 1, 0.35f});
    sketch.Ellipse(at(0.62f, 0.1f), {0.1f * size, 0.1f * size}, {0.03f, 0.05f, 0.06f, 1});
}

void DrawPointer(Sketch& sketch, const Vector2& tip, bool isPressed) {
    if (isPressed) sketch.Ring(tip, {0.05f, 0.05f}, 0.01f, Accent);
    // The dark triangle is drawn first and slightly larger, which leaves a rim around the white
    // one.
    for (auto [grown, color] : {std::pair(0.012f, Color(0.02f, 0.05f, 0.06f, 1)), std::pair(0.0f, Color(1, 1, 1, 1))})
        sketch.Triangle({tip + Vector2(-grown, 2 * grown), tip + Vector2(0.072f + 2 * grown, -0.078f - grown),
                         tip + Vector2(-grown, -0.108f - 2.5f * grown)},
                        color);
}

/// The place of a row in the list at the left.
Vector2 RowAt(int index) { return {0.24f, 0.8f - 0.2f * float(index)}; }
// The panel is centred on its rows: three of them lie at 0.8, 0.6 and 0.4, and 0.9 - 0.3 gives
// 0.6. A `chosen` of -1 marks none.
void DrawList(Sketch& sketch, int rows, int chosen) {
    sketch.RoundedBox({0.24f, 0.9f - 0.1f * float(rows)}, {0.4f, 0.2f * float(rows) + 0.04f}, 0.04f, Panel);
    for (int i = 0; i < rows; ++i)
        sketch.RoundedBox(RowAt(i), {0.35f, 0.17f}, 0.025f, i == chosen ? Color(Accent.r, Accent.g, Accent.b, 0.3f) : Row);
}

// Clips

void DrawEditing(Sketch& sketch, float time) {
    constexpr Vector2 StoneFoot{1.05f, 0.2f};
    // Both moments come just after the pointer has arrived, at 0.3 on the row and at 0.7 on the
    // stone.
    const bool isOpen = time > 0.35f, isSelected = time > 0.75f;
    DrawTank(sketch, time, FlatGround);
    DrawStone(sketch, StoneFoot, 0.17f);
    DrawList(sketch, 4, isOpen ? 1 : -1);
    sketch.Stroke(RowAt(0) - Vector2(0.08f, 0.03f), RowAt(0) + Vector2(0.08f, -0.03f), 0.03f, 0.03f, Sand);
    DrawStone(sketch, RowAt(1) - Vector2(0, 0.03f), 0.06f);
    DrawFish(sketch, RowAt(2), 0.06f, Red);
    sketch.Ellipse(RowAt(3), {0.045f, 0.045f}, Gold);
    if (isSelected) sketch.Ring(StoneFoot + Vector2(0, 0.09f), {0.23f, 0.18f}, 0.012f, Accent);
    auto pointer = Between({0.75f, 0.55f}, RowAt(1), Phase(time, 0.05f, 0.3f));
    // Starts from the result of the first move. That one ends at 0.3 and this one begins at 0.45,
    // so the pointer rests on the row for the click in between.
    pointer = Between(pointer, StoneFoot + Vector2(0, 0.1f), Phase(time, 0.45f, 0.7f));
    DrawPointer(sketch, pointer, (isOpen && time < 0.42f) || (isSelected && time < 0.82f));
}

void DrawGround(Sketch& sketch, float time) {
    constexpr float HillPlace = 0.6f, HollowPlace = 1.15f, Breadth = 0.2f;
    const float hill = Phase(time, 0.1f, 0.48f), hollow = Phase(time, 0.62f, 0.95f);
    // A bell curve: 1 at its place, and about 0.37 at a distance of Breadth.
    auto bump = [](float x, float place) { return std::exp(-std::pow((x - place) / Breadth, 2.0f)); };
    // The tank and the pointer use this same function, which keeps the pointer on the surface
    // while the ground moves.
    auto height = [&](float x) { return FlatGround(x) + 0.24f * hill * bump(x, HillPlace) - 0.13f * hollow * bump(x, HollowPlace); };
    DrawTank(sketch, time, height);
    // The move from hill to hollow fits between the end of the one at 0.48 and the start of the
    // other at 0.62. The sine adds about four short strokes to and fro.
    const float x = Mathf::Lerp(HillPlace, HollowPlace, Phase(time, 0.5f, 0.6f)) + 0.04f * std::sin(25 * time);
    const Vector2 pointer(x, height(x));
    sketch.Ring(pointer, {0.2f, 0.05f}, 0.01f, Accent);
    DrawPointer(sketch, pointer, true);
}

void DrawFishChoice(Sketch& sketch, float time) {
    DrawTank(sketch, time, FlatGround);
    for (int i = 0; i < 5; ++i) {
        // The fish come one after another: the first from 0.32 to 0.7, the fifth from 0.64 to
        // 0.94.
        const float arrival = Phase(time, 0.32f + 0.08f * float(i), 0.7f + 0.06f * float(i));
        const Vector2 place(0.75f + 0.19f * float(i), 0.62f + 0.11f * std::sin(2.4f * float(i)));
        const float swim = 0.02f * std::sin(4 * Mathf::PI * time + float(i));
        if (arrival > 0)
            DrawFish(sketch, Between(place + Vector2(1.2f, 0.1f), place, arrival) + Vector2(0, swim), 0.075f, Red, 5 * swim, -1);
    }
    DrawList(sketch, 3, time > 0.28f ? 1 : -1);
    DrawFish(sketch, RowAt(0), 0.07f, Gold);
    DrawFish(sketch, RowAt(1), 0.07f, Red);
    DrawFish(sketch, RowAt(2), 0.07f, LightStone);
    DrawPointer(sketch, Between({0.8f, 0.4f}, RowAt(1), Phase(time, 0.02f, 0.24f)), time > 0.28f && time < 0.36f);
}

void DrawDecorating(Sketch& sketch, float time) {
    constexpr Vector2 Goal{1.0f, 0.2f};
    // One phase drives the stone's place, its size and the pointer, so that they stay together.
    const float carried = Phase(time, 0.25f, 0.55f);
    const float turn = 0.45f * Phase(time, 0.68f, 0.92f);
    DrawTank(sketch, time, FlatGround);
    const auto foot = Between(RowAt(0) - Vector2(0, 0.04f), Goal, carried);
    DrawList(sketch, 3, carried > 0 ? 0 : -1);
    DrawStone(sketch, RowAt(0) - Vector2(0, 0.04f), 0.07f);
    sketch.Stroke(RowAt(1) - Vector2(0.1f, 0.04f), RowAt(1) + Vector2(0.1f, 0.04f), 0.05f, 0.015f, DarkSand);
    for (int i = -1; i <= 1; ++i)
        sketch.Stroke(RowAt(2) - Vector2(0, 0.06f), RowAt(2) + Vector2(0.04f * float(i), 0.05f), 0.02f, 0.006f, Leaf);
    // At the start this stone has the place and size of the one in the list, so it seems to be
    // lifted out of it.
    if (carried > 0) DrawStone(sketch, foot, Mathf::Lerp(0.07f, 0.2f, carried), turn);
    // 0.11 is 0.55 of the final size 0.2, the point about which DrawStone turns the stone. The
    // ring is thus centred on it.
    const auto middle = Goal + Vector2(0, 0.11f);
    const auto grip = middle + Sketch::Turned({0.27f, 0}, turn);
    if (time > 0.6f) {
        sketch.Ring(middle, {0.27f, 0.27f}, 0.01f, Accent);
        sketch.Ellipse(grip, {0.025f, 0.025f}, Accent);
    }
    auto pointer = Between({0.7f, 0.5f}, RowAt(0), Phase(time, 0.02f, 0.2f));
    pointer = Between(pointer, middle, carried);
    // The pointer is at the grip by 0.67, before the turn begins at 0.68, and then follows it
    // round.
    pointer = Between(pointer, grip, Phase(time, 0.58f, 0.67f));
    DrawPointer(sketch, pointer, (time > 0.22f && time < 0.57f) || time > 0.67f);
}

void DrawStrewing(Sketch& sketch, float time) {
    constexpr int Tufts = 42;
    constexpr Vector2 Foot{0.9f, 0.2f};
    constexpr float Size = 0.3f;
    DrawTank(sketch, time, FlatGround);
    DrawStone(sketch, Foot, Size);
    const float painted = Phase(time, 0.1f, 0.9f);
    /// Along the top of the stone, from its left to its right.
    auto path = [&](float t) {
        // Follows the outline that DrawStone gives the stone, with the same 0.55 and 0.68. At 0.5
        // the angle is a right one, the top; the ends stop short of the sides.
        const float angle = Mathf::PI * (0.93f - 0.86f * t);
        return Foot + Vector2(Size * std::cos(angle), 0.55f * Size + 0.68f * Size * std::sin(angle));
    };
    // Half painted gives 21 of the 42 tufts. They lie in the path's order, so none runs ahead of
    // the ring but for its scatter.
    for (int i = 0; i < Tufts * painted; ++i) {
        // The scatter comes from the index, so a tuft keeps its place and colour from frame to
        // frame. Random numbers would make it flicker.
        const float spread = std::sin(float(i) * 12.9f);
        const auto tuft = path(float(i) / Tufts) + Vector2(0.02f * spread, -0.035f + 0.03f * std::cos(float(i) * 7.1f));
        sketch.Ellipse(tuft, {0.027f, 0.022f}, Color::Lerp(Leaf, Moss, 0.5f + 0.5f * spread));
    }
    sketch.Ring(path(painted), {0.08f, 0.08f}, 0.01f, Accent);
    DrawPointer(sketch, path(painted), true);
}

using Draw = void (*)(Sketch& sketch, float time);
Draw DrawOf(ClipKind kind) {
    switch (kind) {
        case ClipKind::Editing: return DrawEditing;
        case ClipKind::Ground: return DrawGround;
        case ClipKind::Fish: return DrawFishChoice;
        case ClipKind::Decorations: return DrawDecorating;
        case ClipKind::Dressing: return DrawStrewing;
    }
    // Reached by a value outside the enumeration, for which Create returns an empty reference.
    return nullptr;
}

}

Ref<VideoClip> HelpClips::Create(ClipKind kind) {
    auto draw = DrawOf(kind);
    if (!draw) return {};
    return New<VideoClip>(Width, Height, FrameRate, FrameCount, [draw](int frame, Texture2D& picture) {
        Sketch sketch(Width, Height);
        // Divided by the last frame's index, so that frame 74 gets exactly 1 and the final phases
        // are completed.
        draw(sketch, float(frame) / (FrameCount - 1));
        sketch.WriteTo(picture);
    });
}

}
