#include "geometry/hull/BuildHullMesh.h"
#include "engine/system/Debug.h"
#include "geometry/hull/ConvexHullBuilder.h"

namespace game {

using namespace engine;

Ref<Mesh> BuildHullMesh(std::span<const Vector3D> points) {
    ConvexHullBuilder hull;
    try {
        hull.Build(points);
    } catch (const std::exception& error) {
        Debug::LogError(error.what());
        return {};
    }
    std::vector<Vector3> vertices;
    for (auto& point : hull.GetHullPoints()) vertices.push_back(Vector3(point));
    std::vector<std::int32_t> indices;
    for (auto& face : hull.GetHullFaceIndices()) {
        for (std::size_t i = 1; i + 1 < face.size(); ++i) indices.insert(indices.end(), {face[0], face[i], face[i + 1]});
    }
    auto triangles = int(indices.size() / 3);
    if (triangles > MaxHullTriangles)
        Debug::LogError("A convex hull has " + std::to_string(triangles) + " triangles, which is too many for a collider.");

    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetTriangles(indices);
    return mesh;
}

}
