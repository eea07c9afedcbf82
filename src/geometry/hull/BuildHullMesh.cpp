/*
 * Turns the builder's polygons in double precision into triangles in single precision, and wraps
 * them in a mesh.
 */
#include "geometry/hull/BuildHullMesh.h"
#include "engine/system/Debug.h"
#include "geometry/hull/ConvexHullBuilder.h"

namespace game {

using namespace engine;

HullTriangles BuildHullTriangles(std::span<const Vector3D> points) {
    ConvexHullBuilder hull(points);
    HullTriangles result;
    for (auto& point : hull.GetHullPoints()) result.vertices.push_back(Vector3(point));
    for (auto& face : hull.GetHullFaceIndices()) {
        // Cuts the face into a fan around its first corner, which suits a convex face: corners 0
        // to 4 give 0 1 2, 0 2 3 and 0 3 4.
        for (std::size_t i = 1; i + 1 < face.size(); ++i) result.indices.insert(result.indices.end(), {face[0], face[i], face[i + 1]});
    }
    return result;
}

Ref<Mesh> BuildHullMesh(std::span<const Vector3D> points) {
    HullTriangles hull;
    // Flat input is common, so a failure ends as a log entry and does not reach the caller.
    try {
        hull = BuildHullTriangles(points);
    } catch (const std::exception& error) {
        Debug::LogError(error.what());
        return {};
    }
    auto triangles = int(hull.indices.size() / 3);
    if (triangles > MaxHullTriangles)
        Debug::LogError("A convex hull has " + std::to_string(triangles) + " triangles, which is too many for a collider.");

    auto mesh = New<Mesh>();
    mesh->SetVertices(hull.vertices);
    mesh->SetTriangles(hull.indices);
    return mesh;
}

}
