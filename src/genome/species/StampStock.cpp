#include "genome/species/StampStock.h"
#include "engine/scene/GameObject.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game::StampStock {

using namespace engine;

namespace {

constexpr int Side = 64;
constexpr float Softness = 0.04f;

// Each shape returns roughly how far a point of the square from -1 to 1 lies outside it; negative inside.

float OutsideDot(Vector2 point) { return point.Magnitude() - 0.85f; }
float OutsideRing(Vector2 point) { return std::abs(point.Magnitude() - 0.7f) - 0.17f; }

float OutsideStar(Vector2 point) {
    float fromRay = std::abs(std::remainder(std::atan2(point.x, point.y), 2 * Mathf::PI / 5));
    return point.Magnitude() * std::sin(fromRay + Mathf::PI / 10) - 0.28f;
}

float OutsideHeart(Vector2 point) {
    return Vector2(point.x, 1.25f * point.y + 0.25f - 0.8f * std::sqrt(std::abs(point.x))).Magnitude() - 0.75f;
}

float OutsideBolt(Vector2 point) {
    float middle = 0.45f * point.y + (point.y > 0 ? -0.18f : 0.18f);
    return std::abs(point.x - middle) - 0.34f * (0.9f - std::abs(point.y));
}

CatalogEntry Draw(Id id, float (*outside)(Vector2), const Color& colour) {
    auto texture = TexturePainter::Paint(Side, [&](Vector2 uv) {
        return Color(colour.r, colour.g, colour.b, Patterns::Edge(Softness, -Softness, outside(uv * 2 - Vector2::one)));
    });
    texture->wrapMode = TextureWrapMode::Clamp;
    return {.id = id, .sprite = New<Sprite>(texture, Rect{0, 0, Side, Side})};
}

}

Ref<StampCatalog> AddToScene() {
    if (auto existing = StampCatalog::Instance()) return existing;
    StampCatalog::Entries primary{Draw(Dot, OutsideDot, Color::white)};
    std::array<StampCatalog::Entries, 4> secondary{{{Draw(Ring, OutsideRing, {0.05f, 0.05f, 0.08f})},
                                                    {Draw(Star, OutsideStar, {1, 0.85f, 0.2f})},
                                                    {Draw(Heart, OutsideHeart, {0.95f, 0.15f, 0.3f})},
                                                    {Draw(Bolt, OutsideBolt, {0.2f, 0.8f, 1})}}};
    return New<GameObject>("Stamp catalogue")->AddComponent<StampCatalog>(primary, secondary);
}

}
