#include "ui/views/Stroke.h"

namespace game {

using namespace engine;

/// Returns the direction across the line at a bend, as long as keeps both parts equally wide. Sharp bends are blunt.
static Vector2 AcrossBend(const Vector2& before, const Vector2& after) {
    constexpr float Sharpest = 0.5f;
    auto along = (before + after).Normalized();
    auto width = std::max(Vector2::Dot(along, after), Sharpest);
    return Vector2(-along.y, along.x) / width;
}

void AddStroke(UiMesh& mesh, std::span<const StrokePoint> points, float width) {
    constexpr float Softness = 0.5f;   // on both sides of the edge
    const float offsets[] = {width / 2 + Softness, width / 2 - Softness, Softness - width / 2, -Softness - width / 2};
    auto directionFrom = [&](std::size_t i) { return (points[i + 1].place - points[i].place).Normalized(); };
    int former = 0;
    Vector2 before;
    for (std::size_t i = 0; i < points.size(); ++i) {
        auto after = i + 1 < points.size() ? directionFrom(i) : before;
        if (after.SqrMagnitude() == 0) after = before;   // two points in one place
        auto aside = AcrossBend(i > 0 ? before : after, after);
        before = after;

        Color edge = points[i].color;
        edge.a = 0;
        const Color32 inner(points[i].color), outer(edge);
        auto first = mesh.AddVertex(points[i].place + aside * offsets[0], outer);
        for (int k = 1; k < 4; ++k) mesh.AddVertex(points[i].place + aside * offsets[k], k < 3 ? inner : outer);
        for (int k = 0; k < 3 && i > 0; ++k) {
            mesh.AddTriangle(former + k, first + k, first + k + 1);
            mesh.AddTriangle(former + k, first + k + 1, former + k + 1);
        }
        former = first;
    }
}

void AddStroke(UiMesh& mesh, std::span<const Vector2> points, float width, const Color& color) {
    std::vector<StrokePoint> stroke;
    for (auto& point : points) stroke.push_back({point, color});
    AddStroke(mesh, stroke, width);
}

}
