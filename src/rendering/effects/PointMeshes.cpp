/*
 * Spreads the numbered triangles over meshes of limited size. The x of a vertex counts on from
 * mesh to mesh, while the indices of each mesh start again at 0.
 */
#include "rendering/effects/PointMeshes.h"
#include <numeric>

namespace game {

using namespace engine;

static Ref<Mesh> CreateMesh(int firstVertex, int vertexCount) {
    std::vector<Vector3> vertices;
    for (int i = 0; i < vertexCount; ++i) vertices.emplace_back(float(firstVertex + i), 1.0f, 2.0f);
    std::vector<std::int32_t> triangles(std::size_t(vertexCount), 0);
    std::iota(triangles.begin(), triangles.end(), 0);
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetTriangles(triangles);
    return mesh;
}

void PointMeshes::SetPoints(int count) {
    if (count == points) return;
    for (auto& mesh : meshes) Object::DestroyImmediate(mesh);
    meshes.clear();
    points = count;
    // 30000 points need 90000 vertices, so the meshes get 65535 and 24465. As 65535 is divisible
    // by 3, no triangle is split between two meshes.
    for (int first = 0; first < 3 * count; first += MaxVertices)
        meshes.push_back(CreateMesh(first, std::min(3 * count - first, MaxVertices)));
}

}
