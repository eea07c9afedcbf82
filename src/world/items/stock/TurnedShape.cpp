#include "world/items/stock/TurnedShape.h"
#include "base/FunctionRef.h"
#include "geometry/hull/BuildHullMesh.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;

namespace {

constexpr float Turn = 2 * Mathf::PI;

/// Returns the point at `v` of a Catmull-Rom spline.
Vector2 OnCurve(std::span<const Vector2> points, float v) {
    auto last = int(points.size()) - 1;
    auto place = Mathf::Clamp01(v) * float(last);
    auto segment = std::min(int(place), last - 1);
    auto at = [&](int offset) { return points[std::size_t(std::clamp(segment + offset, 0, last))]; };
    auto t = place - float(segment);
    auto cubic = (at(0) - at(1)) * 3 + at(2) - at(-1);
    auto square = at(-1) * 2 - at(0) * 5 + at(1) * 4 - at(2);
    return at(0) + (at(1) - at(-1) + (square + cubic * t) * t) * (t / 2);
}

struct MeshArrays {
    std::vector<Vector3> vertices;
    std::vector<Vector3> normals;
    std::vector<Vector2> uvs;
    std::vector<std::int32_t> triangles;
};

/// Adds a grid over u and v, from 0 to 1. Seen from its front, u runs to the right and v upwards.
void AddGrid(MeshArrays& mesh, int columns, int rows, FunctionRef<Vector3(float u, float v)> pointAt,
             FunctionRef<Vector2(float u, float v)> uvAt) {
    constexpr float Step = 0.002f;
    for (int row = 0; row <= rows; ++row) {
        for (int column = 0; column <= columns; ++column) {
            auto u = float(column) / float(columns);
            auto v = float(row) / float(rows);
            // On the axis itself the surface has no width to take a normal from.
            auto inner = Mathf::Clamp(v, 2 * Step, 1 - 2 * Step);
            auto across = (pointAt(u + Step, inner) - pointAt(u - Step, inner)) / Step;
            auto along = (pointAt(u, inner + Step) - pointAt(u, inner - Step)) / Step;
            auto index = std::int32_t(mesh.vertices.size());
            mesh.vertices.push_back(pointAt(u, v));
            mesh.normals.push_back(Vector3::Cross(along, across).Normalized());
            mesh.uvs.push_back(uvAt(u, v));
            auto below = index - columns - 1;
            if (row > 0 && column > 0) mesh.triangles.insert(mesh.triangles.end(), {below - 1, index - 1, index, below - 1, index, below});
        }
    }
}

/// `side` is 1 or -1.
Vector3 OnHandle(const TurnedHandles& handles, float side, float u, float v) {
    auto angle = (v - 0.5f) * 0.72f * Turn;
    Vector3 outwards(side * std::cos(angle), std::sin(angle), 0);
    Vector3 spine(side * handles.centre.x + outwards.x * handles.radii.x, handles.centre.y + outwards.y * handles.radii.y, 0);
    return spine + (outwards * std::cos(u * Turn) + Vector3(0, 0, 1.4f * side) * std::sin(u * Turn)) * (handles.thickness / 2);
}

}

Vector3 TurnedShape::PointAt(float u, float v) const {
    auto point = OnCurve(profile, v);
    auto radius = point.x;
    auto height = point.y;
    auto angle = u * Turn;
    if (frillHeight > 0) {
        auto reach = Mathf::InverseLerp(frillStart, 0.5f, radius);
        auto wave = std::sin(7 * angle + 1.1f * std::sin(2 * angle)) + 0.45f * std::sin(3 * angle + 1);
        height += frillHeight * reach * reach * wave;
        radius *= 1 - 0.06f * reach * (1 + wave) - 0.02f * (1 + std::sin(5 * angle));
    }
    return {radius * std::cos(angle), height, radius * std::sin(angle)};
}

Ref<Mesh> TurnedShape::BuildMesh(int sides) const {
    MeshArrays arrays;
    AddGrid(
        arrays, sides, sides, [&](float u, float v) { return PointAt(u, v); }, [](float u, float v) { return Vector2(u, v); });
    for (auto side : {1.0f, -1.0f}) {
        if (!handles) break;
        AddGrid(
            arrays, sides / 6, sides / 3, [&](float u, float v) { return OnHandle(*handles, side, u, v); },
            [&](float u, float v) { return Vector2(0.3f * v, handles->textureV + 0.04f * u); });
    }
    std::vector<Color> colours;
    for (auto& uv : arrays.uvs) colours.push_back(uv.y > paintedFrom ? Color(1, 0, 0) : Color::black);

    auto mesh = New<Mesh>();
    mesh->SetVertices(arrays.vertices);
    mesh->SetNormals(arrays.normals);
    mesh->SetUVs(0, arrays.uvs);
    mesh->SetColors(colours);
    mesh->SetTriangles(arrays.triangles);
    mesh->RecalculateTangents();
    return mesh;
}

std::vector<Ref<Mesh>> TurnedShape::BuildColliderMeshes() const {
    constexpr int Sides = 14;
    constexpr int Rings = 8;
    std::vector<Ref<Mesh>> meshes;
    for (auto& stretch : hulls) {
        std::vector<Vector3D> points;
        for (int ring = 0; ring < Rings; ++ring) {
            auto v = Mathf::Lerp(stretch.x, stretch.y, float(ring) / (Rings - 1));
            for (int side = 0; side < Sides; ++side) points.emplace_back(PointAt(float(side) / Sides, v));
        }
        if (auto hull = BuildHullMesh(points)) meshes.push_back(hull);
    }
    return meshes;
}

Ref<Texture> TurnedShape::PaintIcon(int size, const Color& colour) const {
    std::vector<float> radii(std::size_t(size), 0);
    auto radiusAt = [&](float y) -> float& { return radii[std::size_t(std::clamp(int(y * float(size)), 0, size - 1))]; };
    for (int step = 0; step <= 8 * size; ++step) {
        auto point = OnCurve(profile, float(step) / float(8 * size));
        radiusAt(point.y + 0.5f) = std::max(radiusAt(point.y + 0.5f), point.x);
    }
    return TexturePainter::Paint(size, [&](Vector2 uv) {
        auto across = (uv.x - 0.5f) / std::max(radiusAt(uv.y), 0.001f);
        auto shaded = TexturePainter::Shaded(colour, 1.1f - 0.4f * std::min(std::abs(across + 0.3f), 1.3f));
        shaded.a = Patterns::Edge(1.05f, 0.95f, std::abs(across));
        return shaded;
    });
}

}
