#pragma once
#include "geometry/simplify/CollapseCosts.h"
#include "geometry/simplify/CollapseHeap.h"

namespace game {

/// How a welded mesh is taken apart. Playing it back down to any number of vertices gives the mesh at that detail.
struct CollapseOrder {
    /// By number of vertices left, less one: the vertex that goes next. So the first entry is the last to go.
    std::vector<std::int32_t> vertices;
    /// By vertex: the neighbour that it goes into, or -1.
    std::vector<std::int32_t> targets;
};

/// Collapses a mesh vertex by vertex, the cheapest first, and records the order.
///
///     CollapseOrdering ordering(welded, mesh, options, biases);
///     for (int vertex = 0; vertex < welded.VertexCount(); ++vertex) ordering.Weigh(vertex);
///     while (ordering.VertexCount() > 0) ordering.CollapseCheapest();
class CollapseOrdering {
public:
    /// `biases` has an entry for each welded vertex. Both meshes must outlive this.
    CollapseOrdering(const WeldedMesh& welded, const engine::Mesh& source, const CollapseOptions& options, std::vector<float> biases);

    /// Works out the vertex's first cost. Every vertex needs it before the first collapse.
    void Weigh(std::int32_t vertex);
    /// The number of vertices left.
    int VertexCount() const { return vertexCount_; }
    void CollapseCheapest();
    /// Complete once no vertex is left.
    CollapseOrder& Order() { return order_; }

private:
    CollapseCosts::Collapse FindCheapest(std::int32_t vertex) { return costs_.FindCheapest(vertex, biases_[std::size_t(vertex)]); }

    SimplifierTopology topology_;
    CollapseCosts costs_;
    CollapseHeap heap_;
    std::vector<float> biases_;
    CollapseOrder order_;
    int vertexCount_;
    std::vector<std::int32_t> neighbours_;   ///< of the vertex that is being collapsed
};

}
