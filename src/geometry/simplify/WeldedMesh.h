#pragma once
#include "engine/assets/Mesh.h"

namespace game {

/// A corner of a triangle of the source mesh.
struct TriangleCorner {
    std::int32_t triangle = 0;   ///< counted within its own sub-mesh
    std::int32_t vertex = 0;     ///< in the source mesh

    bool operator==(const TriangleCorner&) const = default;
};

/// A mesh whose vertices are merged by position, across the seams of texture and normals and across its sub-meshes.
///
///     auto welded = WeldedMesh::Build(mesh, worldPositions);
///     for (int vertex : welded.subMeshes[0]) Use(welded.localPositions[vertex]);
struct WeldedMesh {
    using Vector3 = engine::Vector3;

    /// One entry for each merged vertex, in the order in which the triangles first use them. The first source vertex at a place
    /// gives the position, the world position and the bone weight. Vertices that no triangle uses are left out.
    std::vector<Vector3> localPositions;
    std::vector<Vector3> worldPositions;
    std::vector<engine::BoneWeight> boneWeights;   ///< empty when the source mesh has none
    /// The triangles of each sub-mesh, three indices into the lists above for each.
    std::vector<std::vector<std::int32_t>> subMeshes;

    /// `worldPositions` has an entry for each vertex of the mesh. Throws `ArgumentError` when it has not, or when a position is not
    /// finite.
    static WeldedMesh Build(const engine::Mesh& mesh, std::span<const Vector3> worldPositions);

    int VertexCount() const { return int(localPositions.size()); }
    /// Returns the corners that were merged into the vertex, in the order of the triangles.
    std::span<const TriangleCorner> CornersOf(int vertex) const;

private:
    void CollectCorners(const engine::Mesh& mesh);

    std::vector<TriangleCorner> corners_;     ///< grouped by merged vertex
    std::vector<std::size_t> cornerStarts_;   ///< one more than there are vertices
};

}
