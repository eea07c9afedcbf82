/*
 * Makes rings of points and joins two of them into a closed prism, whose sides and ends share
 * their vertices.
 */
#include "models/mesh/PrismMesh.h"

namespace game {

using namespace engine;

std::vector<Vector3> UnitRing(int sides, int count) {
    auto step = 2 * Mathf::PI / float(sides);
    std::vector<Vector3> ring;
    // `count` may be less than `sides` for an open arc: 4 points of 6 sides span half a circle.
    for (int k = 0; k < count; ++k) ring.emplace_back(std::sin(float(k) * step), 0, std::cos(float(k) * step));
    return ring;
}

Ref<Mesh> BuildPrismMesh(std::span<const Vector3> startRing, std::span<const Vector3> endRing) {
    std::vector<Vector3> vertices(startRing.begin(), startRing.end());
    vertices.insert(vertices.end(), endRing.begin(), endRing.end());

    auto count = int(startRing.size());
    std::vector<std::int32_t> triangles;
    for (int k = 0; k < count; ++k) {
        auto previous = (k + count - 1) % count;
        // The ends are fans around point 0 with opposite windings; a k below 2 would repeat that
        // point.
        if (k >= 2) triangles.insert(triangles.end(), {k, previous, 0, count + k, count, count + previous});
        triangles.insert(triangles.end(), {previous, k, count + k, previous, count + k, count + previous});
    }

    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetTriangles(triangles);
    return mesh;
}

}
