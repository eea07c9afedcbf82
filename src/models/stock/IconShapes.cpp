#include "models/stock/IconShapes.h"
#include "geometry/Segment2.h"
#include "rendering/painting/Patterns.h"

namespace game::IconShapes {

using namespace engine;
using namespace Patterns;

float LumpAt(Vector2 uv, Vector2 extents, float roughness) {
    Vector2 offset((uv.x - 0.5f) / extents.x, (uv.y - 0.5f) / extents.y);
    return Edge(0.5f, 0.48f, offset.Magnitude() + (Clouds(uv, {.columns = 4}, 3) - 0.5f) * roughness);
}

float SprayAt(Vector2 uv, int arms, float radius) {
    constexpr int Samples = 24;
    auto distance = Mathf::Infinity;
    for (int arm = 0; arm < arms; ++arm) {
        auto side = 2 * float(arm) / float(arms - 1) - 1;
        for (int sample = 0; sample <= Samples; ++sample) {
            auto along = float(sample) / Samples;
            Vector2 point(0.5f + side * (0.08f + 0.3f * along * along), 0.15f + along * (0.7f - 0.3f * side * side));
            distance = std::min(distance, Vector2::Distance(point, uv));
        }
    }
    return Edge(radius, radius - 0.015f, distance);
}

float Panel(Vector2 uv) {
    auto top = 0.75f + (Clouds(uv, {.columns = 6}, 2) - 0.5f) * 0.15f;
    return Edge(0.46f, 0.445f, std::abs(uv.x - 0.5f)) * Edge(0.24f, 0.255f, uv.y) * Edge(top, top - 0.015f, uv.y);
}

float Limb(Vector2 uv) {
    struct Piece {
        Vector2 from, to;
        float radius;
    };
    constexpr Piece Pieces[] = {{{0.13f, 0.3f}, {0.48f, 0.42f}, 0.085f},
                                {{0.48f, 0.42f}, {0.89f, 0.27f}, 0.07f},
                                {{0.44f, 0.42f}, {0.37f, 0.76f}, 0.045f},
                                {{0.66f, 0.37f}, {0.82f, 0.62f}, 0.042f},
                                {{0.26f, 0.36f}, {0.11f, 0.57f}, 0.038f}};
    auto distance = Mathf::Infinity;
    for (auto& piece : Pieces)
        distance = std::min(distance, Vector2::Distance(Segment2(piece.from, piece.to).ClosestPoint(uv), uv) - piece.radius);
    return Edge(0.015f, 0, distance);
}

}
