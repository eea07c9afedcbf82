/*
 * Merges the vertices of a mesh that share a quantized position, and remembers which source
 * corners went into each. `Build` walks the triangles, numbers each new place on first use and
 * writes the triangles anew with these numbers. `CollectCorners` then needs the finished triangles
 * and positions to group the corners for `CornersOf`.
 */
#include "geometry/simplify/WeldedMesh.h"
#include "geometry/simplify/QuantizedPositionKey.h"
#include <unordered_map>

namespace game {

using namespace engine;

namespace {

constexpr std::int32_t Unseen = -1;

bool IsFinite(const Vector3& v) { return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z); }

}

WeldedMesh WeldedMesh::Build(const Mesh& mesh, std::span<const Vector3> worldPositions) {
    auto& positions = mesh.Vertices();
    if (worldPositions.size() != positions.size()) throw ArgumentError("Welding needs a world position for each vertex of the mesh.");

    WeldedMesh welded;
    // Remembers the result for each source vertex, so a vertex shared by several triangles is
    // looked up by position only once.
    std::vector<std::int32_t> mergedInto(positions.size(), Unseen);
    std::unordered_map<QuantizedPositionKey, std::int32_t> vertexAt;
    vertexAt.reserve(positions.size());
    auto merge = [&](std::size_t source) {
        if (!IsFinite(positions[source])) throw ArgumentError("A mesh with a position that is not finite can't be welded.");
        // The count is taken before the lists grow, so it is the index that the new entry is about
        // to get.
        auto [entry, isNew] = vertexAt.try_emplace(QuantizedPositionKey(positions[source]), welded.VertexCount());
        if (isNew) {
            welded.localPositions.push_back(positions[source]);
            welded.worldPositions.push_back(worldPositions[source]);
            if (!mesh.BoneWeights().empty()) welded.boneWeights.push_back(mesh.BoneWeights()[source]);
        }
        return entry->second;
    };

    welded.subMeshes.resize(std::size_t(mesh.SubMeshCount()));
    for (int i = 0; i < mesh.SubMeshCount(); ++i) {
        auto& triangles = welded.subMeshes[std::size_t(i)];
        triangles.reserve(mesh.Triangles(i).size());
        for (auto index : mesh.Triangles(i)) {
            auto& vertex = mergedInto[std::size_t(index)];
            if (vertex == Unseen) vertex = merge(std::size_t(index));
            triangles.push_back(vertex);
        }
    }
    welded.CollectCorners(mesh);
    return welded;
}

void WeldedMesh::CollectCorners(const Mesh& mesh) {
    // a counting sort by merged vertex
    cornerStarts_.assign(localPositions.size() + 1, 0);
    for (auto& triangles : subMeshes)
        for (auto vertex : triangles) ++cornerStarts_[std::size_t(vertex) + 1];
    // Counts were stored one place late, so the sums become starts: vertices with 2, 1 and 3
    // corners turn 0, 2, 1, 3 into 0, 2, 3, 6.
    for (std::size_t i = 1; i < cornerStarts_.size(); ++i) cornerStarts_[i] += cornerStarts_[i - 1];

    corners_.resize(cornerStarts_.back());
    // The copy advances as corners are placed, while `cornerStarts_` must keep the starts for
    // `CornersOf`.
    auto next = cornerStarts_;
    for (std::size_t i = 0; i < subMeshes.size(); ++i) {
        auto& source = mesh.Triangles(int(i));
        for (std::size_t j = 0; j < source.size(); ++j)
            corners_[next[std::size_t(subMeshes[i][j])]++] = {.triangle = std::int32_t(j / 3), .vertex = source[j]};
    }
}

std::span<const TriangleCorner> WeldedMesh::CornersOf(int vertex) const {
    if (vertex < 0 || vertex >= VertexCount()) throw IndexError("The welded mesh has no such vertex.");
    auto start = cornerStarts_[std::size_t(vertex)];
    return std::span(corners_).subspan(start, cornerStarts_[std::size_t(vertex) + 1] - start);
}

}
