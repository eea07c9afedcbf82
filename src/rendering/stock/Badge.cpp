#include "rendering/stock/Badge.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;

/// Returns 1 inside and 0 outside of a shape, given the distance to its edge: negative inside.
static float Cover(float distance) { return Patterns::Edge(0.012f, -0.012f, distance); }

/// The fish swims to the right. Its body is where two discs overlap, and its tail widens from its root to a notched end.
static float FishAt(const Vector2& place) {
    auto body = std::max(std::hypot(place.x - 0.08f, place.y - 0.42f), std::hypot(place.x - 0.08f, place.y + 0.42f)) - 0.7f;
    auto fromRoot = -0.4f - place.x;
    auto height = std::abs(place.y);
    auto tail = std::max({height - 0.05f - 0.9f * fromRoot, -0.05f - fromRoot, fromRoot - 0.16f - 0.4f * height});
    auto eye = 0.05f - std::hypot(place.x - 0.4f, place.y - 0.07f);
    return Cover(std::max(std::min(body, tail), eye));
}

Ref<Texture2D> PaintBadge(int size) {
    constexpr Color Sea{0.05f, 0.3f, 0.4f};
    constexpr Color Foam{0.92f, 0.97f, 0.96f};
    return TexturePainter::Paint(size, [&](Vector2 uv) {
        auto place = (uv - Vector2(0.5f, 0.5f)) * 2;
        auto radius = place.Magnitude();
        auto ring = Cover(std::abs(radius - 0.88f) - 0.025f);
        auto color = Color::Lerp(Sea, Foam, std::max(ring, FishAt(place)));
        color.a = Cover(radius - 0.97f);
        return color;
    });
}

}
