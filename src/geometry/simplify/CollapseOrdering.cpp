/*
 * Takes a mesh apart in the order of cost. `Weigh` gives a vertex its target and its place in the
 * heap; `CollapseCheapest` then pops one, records it, merges it in the topology and prices its
 * former neighbours again, while other vertices keep the cost they had.
 */
#include "geometry/simplify/CollapseOrdering.h"

namespace game {

using namespace engine;

static float LongestSide(const Bounds& bounds) {
    auto size = bounds.Size();
    return std::max({size.x, size.y, size.z});
}

CollapseOrdering::CollapseOrdering(const WeldedMesh& welded, const Mesh& source, const CollapseOptions& options, std::vector<float> biases)
    : topology_(welded, source),
      costs_(topology_, options, LongestSide(source.bounds)),
      heap_(welded.localPositions.size()),
      biases_(std::move(biases)),
      vertexCount_(welded.VertexCount()) {
    order_.vertices.assign(welded.localPositions.size(), -1);
    order_.targets.assign(welded.localPositions.size(), -1);
}

void CollapseOrdering::Weigh(std::int32_t vertex) {
    auto collapse = FindCheapest(vertex);
    order_.targets[std::size_t(vertex)] = collapse.target;
    heap_.Push(vertex, collapse.cost);
}

void CollapseOrdering::CollapseCheapest() {
    auto vertex = heap_.Pop();
    if (vertex == CollapseHeap::NoVertex) throw InvalidOperationError("A vertex was collapsed before all had been weighed.");
    // Filled from the back: of 5 vertices, the first to go lands in entry 4 and the last in entry
    // 0.
    order_.vertices[std::size_t(--vertexCount_)] = vertex;
    auto target = order_.targets[std::size_t(vertex)];
    if (target < 0) return;

    // Noted before the collapse, which changes who is next to whom.
    auto neighbours = topology_.NeighboursOf(vertex);
    neighbours_.assign(neighbours.begin(), neighbours.end());
    topology_.Collapse(vertex, target);
    for (auto neighbour : neighbours_) {
        auto collapse = FindCheapest(neighbour);
        order_.targets[std::size_t(neighbour)] = collapse.target;
        heap_.Update(neighbour, collapse.cost);
    }
}

}
