#pragma once
#include "geometry/simplify/SimplifierTopology.h"

namespace game {

/// Collapses vertices of a mesh and makes a new mesh of the triangles that are left. Their corners at one vertex are merged when
/// texture coordinates and colours agree; the first of them gives the normal and the tangent.
class ReducedMeshBuilder {
public:
    /// Both must outlive the builder.
    ReducedMeshBuilder(const engine::Mesh& source, const WeldedMesh& welded);

    void Collapse(std::int32_t from, std::int32_t into);
    /// The triangles of a sub-mesh that are left.
    std::vector<std::int32_t> LiveTriangles(int subMesh) const { return topology_.LiveTriangles(subMesh); }
    void AddTriangle(int subMesh, std::int32_t triangle);
    /// Replaces the content of the target, but not its name. The target gets the first two texture channels.
    void WriteTo(engine::Mesh& target) const;

private:
    /// Where a vertex of the new mesh takes its values from.
    struct Output {
        std::int32_t vertex;     ///< in the welded mesh
        std::int32_t source;     ///< in the source mesh
        std::int32_t uvSource;   ///< in the source mesh, for the first texture channel
        std::int32_t next;       ///< the next output of the same welded vertex, or -1
    };

    void HandOverSources(std::int32_t from, std::int32_t into);
    /// Returns how surely two triangles belong to one surface around the vertex, without a seam between them.
    int LikenessAt(std::int32_t vertex, std::int32_t face, std::int32_t other);
    std::int32_t& SourceAt(std::int32_t triangle, std::int32_t vertex) {
        return sources_[std::size_t(triangle)].at(std::size_t(topology_.Triangle(triangle).CornerOf(vertex)));
    }
    std::int32_t FindOrAdd(const Output& wanted);
    bool LooksLike(const Output& a, const Output& b) const;
    /// Returns the source's value for each output, or nothing when the source has none.
    template <class T> std::vector<T> Gather(const std::vector<T>& channel, std::int32_t Output::*index) const;

    const engine::Mesh& source_;
    const WeldedMesh& welded_;
    SimplifierTopology topology_;
    /// By triangle: the source vertex that gives each corner everything but its place and its first texture coordinate.
    std::vector<SimplifierTriangle::Corners> sources_;
    std::vector<Output> outputs_;
    std::vector<std::int32_t> firstOutputs_;   ///< by welded vertex, or -1
    std::vector<std::vector<std::int32_t>> subMeshes_;
};

}
