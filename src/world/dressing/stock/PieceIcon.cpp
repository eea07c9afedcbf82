/*
 * Paints a small icon by laying copies of one picture over each other. LayoutOf compares the
 * picture with known ones to choose a tuft or a heap, and lists the copies from back to front. For
 * each point of the icon, the painter turns the point into a copy's own frame, samples the picture
 * there and blends it over what lies behind. A copy's index is also its cell and the seed of its
 * colour, so reordering the list changes more than the overlap.
 */
#include "world/dressing/stock/PieceIcon.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include <algorithm>

namespace game {

using namespace engine;
using namespace PiecePictures;

namespace {

constexpr int IconSize = 64;

/// Where a piece's picture lies in the icon.
struct Placement {
    Vector2 centre;
    Vector2 up;   ///< of length 1
    Vector2 size;
};

struct Layout {
    std::vector<Placement> pieces;   ///< from the back to the front
    bool isBody = false;             ///< the picture has no outline of its own, and is shown on a rounded shape
};

bool IsOneOf(Picture picture, std::initializer_list<Picture> pictures) { return std::ranges::find(pictures, picture) != pictures.end(); }

Vector2 Leaning(float radians) { return {std::sin(radians), std::cos(radians)}; }

std::vector<Placement> Tuft(int count, float width) {
    std::vector<Placement> pieces;
    // Counts down so that the middle leaf comes last, in front. With 5 leaves, side runs 0.8,
    // -0.8, 0.4, -0.4, 0; an even count would be lopsided.
    for (int i = count - 1; i >= 0; --i) {
        const float side = float((i + 1) / 2 * (i % 2 == 0 ? 2 : -2)) / float(count);
        const float length = 0.88f - 0.3f * std::abs(side);
        const auto up = Leaning(side * 0.7f);
        pieces.push_back({Vector2(0.5f + side * 0.08f, 0.07f) + up * (length / 2), up, {width, length}});
    }
    return pieces;
}

std::vector<Placement> Heap(Vector2 size) {
    constexpr Vector2 Places[]{{0.47f, 0.73f}, {0.66f, 0.52f}, {0.35f, 0.5f}, {0.78f, 0.28f}, {0.22f, 0.27f}, {0.51f, 0.25f}};
    std::vector<Placement> pieces;
    for (auto& place : Places) pieces.push_back({place, Leaning(6.3f * Patterns::Hash(std::uint32_t(pieces.size()), 3)), size});
    return pieces;
}

Layout LayoutOf(Picture picture) {
    if (picture == Stalk) return {Tuft(9, 0.1f), true};
    if (picture == Blade) return {Tuft(9, 0.12f)};
    if (IsOneOf(picture, {Frond, Plume, Sprigs, Lettuce})) return {Tuft(5, 0.42f)};
    if (IsOneOf(picture, {OakLeaf, AlmondLeaf})) return {Heap({0.3f, 0.46f})};
    if (IsOneOf(picture, {CloverLeaf, MossStar, Liverwort, Button, Crown, Duster, Mushroom})) return {Heap({0.42f, 0.42f})};
    // A picture that isn't named above ends here and loses its own outline, so a new leaf must be
    // added to a list.
    return {Heap(picture == Wood ? Vector2(0.16f, 0.52f) : Vector2(0.29f, 0.38f)), true};
}

}

Ref<Texture> PaintPieceIcon(Picture picture, const std::array<Color, 2>& colours, const Color& accent) {
    const auto layout = LayoutOf(picture);
    auto icon = TexturePainter::Paint(IconSize, [&](Vector2 point) {
        Color result(colours[0].r, colours[0].g, colours[0].b, 0);
        for (std::uint32_t index = 0; index < layout.pieces.size(); ++index) {
            auto& [centre, up, size] = layout.pieces[index];
            const auto offset = point - centre;
            // The first part measures along (up.y, -up.x), the copy's right-hand side. Dividing by
            // the size puts its edges at -0.5 and 0.5.
            const Vector2 local((offset.x * up.y - offset.y * up.x) / size.x, Vector2::Dot(offset, up) / size.y);
            if (std::abs(local.x) >= 0.5f || std::abs(local.y) >= 0.5f) continue;
            auto texel = picture(local + Vector2(0.5f, 0.5f), index);
            if (const float reach = 2 * Vector2::Distance(local, {}); layout.isBody) {
                texel.cover = Patterns::Edge(1, 0.9f, reach);
                // Uses the unturned offset, so that the light comes from the upper left however
                // the piece lies.
                texel.shade *= 1.15f - 0.55f * reach * reach + 1.2f * (offset.y - offset.x) * reach;
            }
            auto colour = Color::Lerp(Color::Lerp(colours[0], colours[1], Patterns::Hash(index, 7)), accent, texel.accent);
            // Of 6 pieces, the rearmost gets 0.85 and the front one 1.1, which keeps overlapping
            // pieces apart.
            const float depthShade = 0.8f + 0.3f * float(index + 1) / float(layout.pieces.size());
            result = Color::Lerp(result, TexturePainter::Shaded(colour, texel.shade * depthShade), Patterns::Edge(0.2f, 0.8f, texel.cover));
        }
        return result;
    });
    icon->wrapMode = TextureWrapMode::Clamp;
    return icon;
}

}
