#include "ui/views/Stroke.h"

namespace game {

using namespace engine;

void AddStroke(UiMesh& mesh, std::span<const Vector2> points, float width, const Color& color) {
    constexpr float Softness = 0.5f;   // on both sides of the edge
    const float offsets[] = {width / 2 + Softness, width / 2 - Softness, Softness - width / 2, -Softness - width / 2};
    Color edge = color;
    edge.a = 0;
    const Color32 colors[] = {Color32(edge), Color32(color), Color32(color), Color32(edge)};
    int former = 0;
    for (std::size_t i = 0; i < points.size(); ++i) {
        auto along = (points[std::min(i + 1, points.size() - 1)] - points[i > 0 ? i - 1 : 0]).Normalized();
        Vector2 aside(-along.y, along.x);
        auto first = mesh.AddVertex(points[i] + aside * offsets[0], colors[0]);
        for (int k = 1; k < 4; ++k) mesh.AddVertex(points[i] + aside * offsets[k], colors[k]);
        for (int k = 0; k < 3 && i > 0; ++k) {
            mesh.AddTriangle(former + k, first + k, first + k + 1);
            mesh.AddTriangle(former + k, first + k + 1, former + k + 1);
        }
        former = first;
    }
}

}
