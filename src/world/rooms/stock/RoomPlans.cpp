/*
 * Builds the plans of two rooms out of boxes, in centimetres, with y up and the inside of the room
 * at negative z. Lounge and Library each fill a Furnisher, whose methods append blocks, lights,
 * panes and stands to its plan, and return that plan. The order of calls matters, since Books
 * draws its numbers from the count of blocks so far. The same calls yield the same plan, which
 * RoomStock relies on when it builds one again.
 */
#include "world/rooms/stock/RoomPlans.h"
#include "rendering/painting/Patterns.h"

namespace game::RoomPlans {

using namespace engine;
using enum RoomFinish;

namespace {

// Both rooms have this shell; their back wall is at z = 0.
constexpr float HalfWidth = 250;
constexpr float Depth = 420;
constexpr float Height = 260;

constexpr Color Oak{0.82f, 0.63f, 0.45f};
constexpr Color Walnut{0.5f, 0.31f, 0.2f};
constexpr Color Cream{0.94f, 0.9f, 0.82f};
constexpr Color Brass{0.85f, 0.66f, 0.3f};
constexpr Color Iron{0.13f, 0.13f, 0.14f};
constexpr Color Rust{0.72f, 0.34f, 0.22f};
constexpr Color Mustard{0.86f, 0.64f, 0.22f};
constexpr Color Petrol{0.17f, 0.36f, 0.42f};
constexpr Color Sage{0.56f, 0.65f, 0.56f};
constexpr Color BookColours[] = {Rust, Petrol, Cream, Mustard, {0.42f, 0.15f, 0.17f}, {0.24f, 0.38f, 0.26f}, {0.2f, 0.24f, 0.38f}};

/// Puts furniture into a plan. All of it faces away from the back wall.
struct Furnisher {
    RoomPlan plan;

    void Add(const Vector3& min, const Vector3& max, RoomFinish finish, const Color& colour, std::optional<Vector3> inward = {}) {
        plan.blocks.push_back({{(min + max) / 2, (max - min) / 2}, finish, colour, inward});
    }
    /// Adds a block that stands on `foot`.
    void Stand(const Vector3& foot, const Vector3& size, RoomFinish finish, const Color& colour) {
        // `foot` is the middle of the underside: a size of (4, 14, 4) on (10, 0, -8) spans 8 to
        // 12, 0 to 14 and -10 to -6.
        Add(foot - Vector3(size.x, 0, size.z) / 2, foot + Vector3(size.x / 2, size.y, size.z / 2), finish, colour);
    }

    // The slabs extend outwards by 1 cm, so their visible faces lie exactly on the room's bounds.
    // The skirting boards at the end are ordinary blocks, and leave out the wall at -Depth.
    void Shell(const Color& floor, RoomFinish backFinish, const Color& back, const Color& sides) {
        constexpr float W = HalfWidth;
        Add({-W, -1, -Depth}, {W, 0, 0}, Planks, floor, Vector3::up);
        Add({-W, Height, -Depth}, {W, Height + 1, 0}, Paint, Cream, Vector3::down);
        Add({-W, 0, 0}, {W, Height, 1}, backFinish, back, Vector3::back);
        Add({-W, 0, -Depth - 1}, {W, Height, -Depth}, Paint, sides, Vector3::forward);
        Add({-W - 1, 0, -Depth}, {-W, Height, 0}, Paint, sides, Vector3::right);
        Add({W, 0, -Depth}, {W + 1, Height, 0}, Paint, sides, Vector3::left);
        Add({-W, 0, -1.5f}, {W, 10, 0}, Paint, Cream);
        Add({-W, 0, -Depth}, {-W + 1.5f, 10, 0}, Paint, Cream);
        Add({W - 1.5f, 0, -Depth}, {W, 10, 0}, Paint, Cream);
    }

    /// In the left wall, around that z.
    void Window(float z, const Color& curtains) {
        constexpr float X = -HalfWidth;
        plan.panes.push_back({{X, 155, z}, {0.5f, 70, 75}});
        for (auto y : {82.f, 175.f, 224.f}) Add({X, y, z - 78}, {X + 2, y + 4, z + 78}, Paint, Cream);
        for (auto side : {-76.f, 0.f, 76.f}) Stand({X + 1, 82, z + side}, {3, 146, 4}, Paint, Cream);
        for (auto side : {-1.f, 1.f}) {
            for (int fold = 0; fold < 6; ++fold)
                Stand({X + 6 + 3 * float(fold % 2), 4, z + side * (74 + 6 * float(fold))}, {4, 236, 6}, Cloth, curtains);
        }
        // The light is 25 cm into the room, in front of the frame and the curtains, which reach 11
        // cm at most and so can't block it. The large radius makes soft shadows.
        plan.lights.push_back({{X + 25, 175, z}, {0.85f, 0.87f, 0.9f}, {0.06f, 0.1f, 0.22f}, 330, 90});
    }

    // For a height of 152 and a width of 32, the shade spans 126.4 to 152, the pole ends inside it
    // at 129.6, and the light is in its middle at 139.2. RoomLighting ignores shades, or this one
    // would hide its own light.
    void Lamp(const Vector3& foot, float height, float width) {
        Stand(foot, {width * 0.55f, 2, width * 0.55f}, Paint, Iron);
        Stand(foot, {1.8f, height - width * 0.7f, 1.8f}, Paint, Brass);
        Stand(foot + Vector3::up * (height - width * 0.8f), {width, width * 0.8f, width}, LampShade, {1, 0.84f, 0.6f});
        plan.lights.push_back({foot + Vector3::up * (height - width * 0.4f), {1.1f, 0.72f, 0.36f}, {0.8f, 0.46f, 0.2f}, 75, 14, true});
    }

    // `x` is the middle, and the back stays 2 cm off the wall, so a depth of 54 puts the front at
    // -56. The body is set back behind the doors and darker than the top, which makes the gaps of
    // 0.8 cm between the doors show as dark lines.
    void Cabinet(float x, const Vector3& size, int doors, const Color& wood, const Color& fronts) {
        auto left = x - size.x / 2;
        auto front = -size.z - 2;
        for (auto legX : {left + 8, left + size.x - 8})
            for (auto legZ : {front + 6, -8.f}) Stand({legX, 0, legZ}, {4, 14, 4}, Wood, wood);
        Add({left + 1, 14, front + 2}, {left + size.x - 1, size.y - 3, -2}, Wood, wood * 0.7f);
        Add({left, size.y - 3, front}, {left + size.x, size.y, -2}, Wood, wood);
        auto doorWidth = (size.x - 4) / float(doors);
        for (int door = 0; door < doors; ++door) {
            auto edge = left + 2 + doorWidth * float(door);
            Add({edge + 0.4f, 15.5f, front + 1}, {edge + doorWidth - 0.4f, size.y - 4, front + 2}, Wood, fronts);
            // The handles of doors 0 and 1 are next to their common edge, as are those of 2 and 3.
            Stand({door % 2 == 0 ? edge + doorWidth - 4 : edge + 4, size.y - 24, front}, {1.2f, 11, 2}, Paint, Brass);
        }
    }

    /// A row against the back wall, with a gap now and then.
    void Books(float from, float to, float y) {
        // With draws below 1, which the index into BookColours needs too, a book is less than 6 cm
        // wide, so the last one still ends before `to`.
        for (auto x = from; x < to - 6;) {
            // The seed is taken before the book is added, and the count grows with each book. So
            // books differ, yet come out the same whenever the plan is built. A block added
            // earlier in the plan reshuffles them.
            auto draw = [seed = std::uint32_t(plan.blocks.size())](std::uint32_t n) { return Patterns::Hash(seed, n); };
            auto width = 3 + 3 * draw(0);
            auto& colour = BookColours[std::size_t(draw(1) * float(std::size(BookColours)))];
            Add({x, y, -17 - 4 * draw(2)}, {x + width - 0.3f, y + 19 + 8 * draw(3), -3}, Cloth, colour);
            x += width + (draw(4) < 0.1f ? 12.f : 0.f);
        }
    }

    void Bookcase(float from, float to) {
        for (auto x : {from, to}) Stand({x, 0, -14}, {3, 219, 26}, Wood, Walnut);
        // The boards' tops are at 8, 50, 92, 134, 176 and 218; the last one stays empty.
        for (float y = 8; y < 220; y += 42) {
            Add({from, y - 3, -26}, {to, y, -1}, Wood, Walnut);
            if (y < 200) Books(from + 2, to - 2, y);
        }
    }

    /// `size` is thinnest along the wall's normal.
    void Picture(const Vector3& centre, const Vector3& size, const Color& frame, const Color& tint = Color::white) {
        auto outward = size.x < size.z ? Vector3::right : Vector3::forward;
        // Returns half sizes: for (74, 54, 3), inset(2, 0.2) gives (35, 25, 1.7) and inset(6, 0.4)
        // gives (31, 21, 1.9). Each layer is smaller but sticks out farther, or the frame would
        // cover it.
        auto inset = [&](float border, float rise) { return size / 2 - (Vector3::one - outward) * border + outward * rise; };
        plan.blocks.push_back({{centre, size / 2}, Wood, frame});
        plan.blocks.push_back({{centre, inset(2, 0.2f)}, Paint, Cream});
        plan.blocks.push_back({{centre, inset(6, 0.4f)}, Painting, tint});
    }

    // The parts depend on each other's numbers: the base is 59 wide to fit between the arms, whose
    // inner sides are at 29.5, and the cushion rests on top of the seat, at 28.5 + 13 = 41.5.
    void Armchair(const Vector3& foot, const Color& cloth, const Color& cushion) {
        for (auto side : {-1.f, 1.f}) {
            for (auto z : {-30.f, 30.f}) Stand(foot + Vector3(side * 34, 0, z), {4, 14, 4}, Wood, Walnut);
            Stand(foot + Vector3(side * 35, 14, 0), {11, 42, 74}, Cloth, cloth);
        }
        Stand(foot + Vector3(0, 14, 0), {59, 14, 72}, Cloth, cloth * 0.85f);
        Stand(foot + Vector3(0, 28.5f, -8), {58, 13, 62}, Cloth, cloth);
        Stand(foot + Vector3(0, 28, 30), {59, 58, 15}, Cloth, cloth);
        Stand(foot + Vector3(6, 41.5f, 17), {34, 30, 10}, Cloth, cushion);
    }

    void Rug(const Vector3& centre, const Color& field, const Color& border) {
        // Each layer is smaller and 0.2 cm higher than the one before, so that their tops don't
        // coincide and a rim of each stays visible.
        Stand(centre, {230, 0.6f, 160}, Cloth, border);
        Stand(centre, {212, 0.8f, 142}, Cloth, Cream);
        Stand(centre, {202, 1, 132}, Cloth, field);
    }

    /// Boards and a rail along the right wall, and a picture on each side of its stand.
    void Panelling(const Color& paint, const Color& frames) {
        Add({HalfWidth - 1, 10, -Depth}, {HalfWidth, 92, 0}, Paint, paint);
        Add({HalfWidth - 3, 92, -Depth}, {HalfWidth, 96, 0}, Paint, paint);
        for (float z = -35; z > -Depth; z -= 55) Stand({HalfWidth - 1.5f, 10, z}, {1, 82, 6}, Paint, paint * 0.9f);
        for (auto z : {-88.f, -312.f}) Picture({HalfWidth - 1, 150, z}, {3, 52, 40}, frames);
    }

    /// The first stand is on a cabinet of that size, the second on the floor along the right wall.
    void Stands(const Vector3& cabinet, const Vector3& largest) {
        const Vector3 light(1, -0.6f, 0.5f);
        // Keeps 4 cm free at both ends of the cabinet's top, and 2 cm at its front and back.
        const Vector3 onTop(cabinet.x - 8, 70, cabinet.z - 4);
        plan.stands.push_back({{{0, cabinet.y + onTop.y / 2, -cabinet.z / 2 - 2}, onTop / 2}, 0, false, {0.5f, 0, 0.5f}, light});
        // Here the depth of `largest` points to the wall, with 8 cm left behind it: a depth of 100
        // puts the centre at x = 192.
        plan.stands.push_back({{{HalfWidth - 8 - largest.z / 2, largest.y / 2, -200}, largest / 2}, 90, true, {0.5f, 0, 1}, light});
    }
};

}

// Cabinet and Stands get the same `sideboard`, so that the first stand lies on its top.
RoomPlan Lounge() {
    const Vector3 sideboard(164, 68, 54);
    Furnisher room;
    room.Shell(Oak, Paint, Sage, Cream);
    room.Window(-190, Cream);
    room.Cabinet(0, sideboard, 4, Oak, Oak);
    room.Lamp({-112, 0, -26}, 152, 32);
    room.Armchair({-178, 0, -62}, Mustard, Petrol);
    room.Armchair({150, 0, -52}, Petrol, Rust);
    room.Lamp({222, 0, -28}, 152, 32);
    room.Rug({0, 0, -165}, Rust, Petrol);
    room.Picture({-22, 168, -1}, {74, 54, 3}, Oak);
    room.Picture({44, 162, -1}, {34, 42, 3}, Iron, {0.75f, 0.9f, 1});
    room.Panelling(Sage, Oak);
    room.Add({104, 142, -22}, {190, 145, 0}, Wood, Oak);
    // 145 is the top of the board that was added just before.
    room.Books(110, 184, 145);
    room.Stands(sideboard, {200, 100, 100});
    room.plan.views = {{-45, 122, -235}, {40, 112, -300}};
    return room.plan;
}

// The bookcases leave the middle to the cabinet, which spans -67 to 67, and to the lamp beside it
// at -94.
RoomPlan Library() {
    const Vector3 cabinet(134, 74, 54);
    Furnisher room;
    room.Shell({0.62f, 0.42f, 0.28f}, Brick, Color::white, {0.3f, 0.43f, 0.44f});
    room.Window(-210, Rust);
    room.Cabinet(0, cabinet, 4, Walnut, {0.62f, 0.4f, 0.25f});
    room.Bookcase(-205, -125);
    room.Bookcase(92, 172);
    room.Lamp({-94, 0, -28}, 148, 28);
    room.Lamp({212, 0, -52}, 148, 28);
    room.Armchair({-165, 0, -105}, {0.25f, 0.42f, 0.3f}, Mustard);
    room.Rug({0, 0, -170}, {0.48f, 0.17f, 0.17f}, {0.18f, 0.22f, 0.34f});
    room.Picture({0, 174, -1}, {84, 56, 3}, Brass);
    room.Panelling(Walnut, Brass);
    room.Stands(cabinet, {160, 80, 70});
    room.plan.views = {{50, 124, -235}, {-30, 112, -290}};
    return room.plan;
}

}
