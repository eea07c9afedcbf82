#include "scenes/catalogue/stock/SignCanvas.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include <algorithm>

namespace game {

using namespace engine;

void SignCanvas::Box(Point from, Point to, float rounding, const Color& colour) {
    const auto centre = (from + to) / 2, half = (to - from) / 2;
    auto distance = [=](Point point) {
        const float x = std::abs(point.x - centre.x) - half.x + rounding, y = std::abs(point.y - centre.y) - half.y + rounding;
        return std::hypot(std::max(x, 0.0f), std::max(y, 0.0f)) + std::min(std::max(x, y), 0.0f) - rounding;
    };
    shapes_.push_back({distance, std::min({half.x, half.y, rounding + 2}), colour, from.y, to.y});
}

void SignCanvas::Disc(Point centre, float radius, const Color& colour) {
    auto distance = [=](Point point) { return Vector2::Distance(point, centre) - radius; };
    shapes_.push_back({distance, radius, colour, centre.y - radius, centre.y + radius});
}

void SignCanvas::Ring(Point centre, float radius, float halfWidth, const Color& colour) {
    auto distance = [=](Point point) { return std::abs(Vector2::Distance(point, centre) - radius) - halfWidth; };
    shapes_.push_back({distance, halfWidth, colour, centre.y - radius - halfWidth, centre.y + radius + halfWidth});
}

void SignCanvas::Taper(Point from, Point to, float firstRadius, float secondRadius, const Color& colour) {
    const float length = Vector2::Distance(from, to);
    const auto axis = (to - from) / length;
    const float sine = std::clamp((firstRadius - secondRadius) / length, -0.99f, 0.99f);
    const float tangent = sine / std::sqrt(1 - sine * sine);
    auto distance = [=](Point point) {
        // The nearest of the circles that the stroke is swept from.
        const auto offset = point - from;
        const float across = std::abs(offset.x * axis.y - offset.y * axis.x);
        const float along = std::clamp(Vector2::Dot(offset, axis) - across * tangent, 0.0f, length);
        return Vector2::Distance(offset, axis * along) - std::lerp(firstRadius, secondRadius, along / length);
    };
    shapes_.push_back({distance, (firstRadius + secondRadius) / 2, colour, std::min(from.y - firstRadius, to.y - secondRadius),
                       std::max(from.y + firstRadius, to.y + secondRadius)});
}

Ref<Texture2D> SignCanvas::Paint(int size) const {
    constexpr Point TowardsLight(-0.3f, 0.4f);
    const float texel = 100 / float(size);
    auto picture = TexturePainter::Paint(size, [&](Vector2 uv) {
        const auto point = uv * 100;
        Color sum;   // multiplied by its alpha
        for (auto& [distanceOf, bevel, colour, bottom, top] : shapes_) {
            if (point.y < bottom - texel || point.y > top + texel) continue;
            const float distance = distanceOf(point);
            if (distance > texel) continue;
            const float facing = (distanceOf(point + TowardsLight) - distance) * 2;
            const float rim = Patterns::Edge(-bevel, 0, distance);
            auto lit = TexturePainter::Shaded(colour, 1 + rim * (0.24f * facing - 0.12f));
            lit.a = 1;
            sum = Color::Lerp(sum, lit, colour.a * Patterns::Edge(0.6f * texel, -0.6f * texel, distance));
        }
        return sum.a > 0 ? TexturePainter::Shaded(sum, 1 / sum.a) : Color(0.4f, 0.45f, 0.5f, 0);
    });
    picture->wrapMode = TextureWrapMode::Clamp;
    return picture;
}

}
