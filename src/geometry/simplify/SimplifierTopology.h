#pragma once
#include "geometry/IndexLists.h"
#include "geometry/simplify/WeldedMesh.h"

namespace game {

/// A triangle between welded vertices.
struct SimplifierTriangle {
    using Corners = std::array<std::int32_t, 3>;

    Corners vertices{};   ///< clockwise, as in the source mesh
    /// The source vertex that gives each corner its texture coordinate. The corners of a vertex differ in it only across a seam.
    /// Zeros in a mesh without coordinates.
    Corners uvIndex{};
    engine::Vector3 normal;   ///< of length 1, or zero for a triangle without area
    bool isLive = false;

    /// Returns -1 when the vertex is no corner.
    int CornerOf(std::int32_t vertex) const {
        for (int i = 0; i < 3; ++i)
            if (vertices[std::size_t(i)] == vertex) return i;
        return -1;
    }
    bool HasVertex(std::int32_t vertex) const { return CornerOf(vertex) >= 0; }
    /// The vertex must be a corner.
    std::int32_t UvIndexAt(std::int32_t vertex) const { return uvIndex.at(std::size_t(CornerOf(vertex))); }
};

/// How the vertices and triangles of a welded mesh are connected while vertices are collapsed into their neighbours.
/// A triangle's number is its place among the triangles of all sub-meshes of the source mesh.
class SimplifierTopology {
public:
    /// Leaves out the triangles with two corners in one place. Both meshes must outlive the topology.
    SimplifierTopology(const WeldedMesh& welded, const engine::Mesh& source);

    int VertexCount() const { return welded_.VertexCount(); }
    const engine::Vector3& PositionOf(std::int32_t vertex) const { return welded_.localPositions[std::size_t(vertex)]; }
    /// The live triangles around a vertex.
    std::span<const std::int32_t> FacesOf(std::int32_t vertex) const { return faces_[vertex]; }
    /// The vertices that share a live triangle with a vertex.
    std::span<const std::int32_t> NeighboursOf(std::int32_t vertex) const { return neighbours_[vertex]; }
    const SimplifierTriangle& Triangle(std::int32_t number) const { return triangles_[std::size_t(number)]; }
    /// The live triangles of a sub-mesh, in their first order.
    std::vector<std::int32_t> LiveTriangles(int subMesh) const;
    bool HasUvs() const { return hasUvs_; }

    /// Moves the triangles of `from` to its neighbour `into` and removes those between the two.
    void Collapse(std::int32_t from, std::int32_t into);

private:
    void AddTriangle(std::int32_t number, const std::vector<engine::Vector4>& uvs);
    void ShareUvIndices(SimplifierTriangle& added, const std::vector<engine::Vector4>& uvs);
    void HandOverUvs(std::int32_t from, std::int32_t into);
    /// Removes a triangle of the edge that collapses.
    void RemoveSide(std::int32_t number, std::int32_t from, std::int32_t into);
    void MoveCorner(std::int32_t number, std::int32_t from, std::int32_t into);
    void UpdateNormal(SimplifierTriangle& triangle) const;

    const WeldedMesh& welded_;
    bool hasUvs_;
    std::vector<SimplifierTriangle> triangles_;
    std::vector<std::int32_t> firstTriangles_;   ///< of each sub-mesh, and the end of the last
    IndexLists faces_;
    IndexLists neighbours_;
};

}
