#pragma once
#include "geometry/simplify/SimplifierTopology.h"

namespace game {

/// Makes a mesh of the triangles that a simplification has left. Their corners at one vertex are merged when texture coordinates and
/// colours agree; the first of them gives the normal and the tangent.
class ReducedMeshBuilder {
public:
    /// All three must outlive the builder.
    ReducedMeshBuilder(const engine::Mesh& source, const WeldedMesh& welded, const SimplifierTopology& topology);

    /// Adds a live triangle to the sub-mesh.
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

    std::int32_t FindOrAdd(const Output& wanted);
    bool LooksLike(const Output& a, const Output& b) const;
    /// Returns the source's value for each output, or nothing when the source has none.
    template <class T> std::vector<T> Gather(const std::vector<T>& channel, std::int32_t Output::*index) const;

    const engine::Mesh& source_;
    const WeldedMesh& welded_;
    const SimplifierTopology& topology_;
    std::vector<Output> outputs_;
    std::vector<std::int32_t> firstOutputs_;   ///< by welded vertex, or -1
    std::vector<std::vector<std::int32_t>> subMeshes_;
};

}
