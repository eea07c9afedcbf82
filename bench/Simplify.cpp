/*
 * Times how long CollapseOrdering takes to order all the vertices of a mesh for removal, beside a
 * bare loop with a heap and sums of similar size. BumpyRing makes the mesh, OrderOf runs the real
 * ordering, and BareWork replays its result once, unmeasured, to learn how many triangles surround
 * each vertex that gets weighed. Its Run then needs only those numbers and no mesh.
 */
#include "Ratio.h"
#include "engine/view/MeshFilter.h"
#include "geometry/index/FloatKeyHeap.h"
#include "geometry/simplify/CollapseOrdering.h"

using namespace game;
using namespace engine;

/// Returns a ring with bumps, of `side` times `side` vertices.
static Ref<Mesh> BumpyRing(int side) {
    std::vector<Vector3> vertices;
    std::vector<Vector2> uvs;
    std::vector<std::int32_t> triangles;
    // Wraps both ways, so that the last row and column join the first and the ring has no edge:
    // with side 100, at(99, 100) is 9900 and at(100, 3) is 3.
    auto at = [side](int around, int across) { return around % side * side + across % side; };
    for (int i = 0; i < side; ++i) {
        for (int j = 0; j < side; ++j) {
            auto around = float(i) / float(side) * 2 * Mathf::PI, across = float(j) / float(side) * 2 * Mathf::PI;
            // The tube's radius varies from 0.8 to 1.2, with five waves around the ring and three
            // across.
            auto thickness = 1 + 0.2f * std::sin(5 * around) * std::cos(3 * across);
            auto radius = 3 + thickness * std::cos(across);
            uvs.emplace_back(around, across);
            vertices.emplace_back(radius * std::cos(around), thickness * std::sin(across), radius * std::sin(around));
            triangles.insert(triangles.end(), {at(i, j), at(i, j + 1), at(i + 1, j)});
            triangles.insert(triangles.end(), {at(i + 1, j), at(i, j + 1), at(i + 1, j + 1)});
        }
    }
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetUVs(0, std::span<const Vector2>(uvs));
    mesh->SetTriangles(triangles);
    return mesh;
}

static CollapseOrder OrderOf(const WeldedMesh& welded, const Mesh& mesh) {
    CollapseOrdering ordering(welded, mesh, {}, std::vector<float>(welded.localPositions.size()));
    // Every vertex is weighed before the first collapse, so that the cheapest is chosen among them
    // all.
    for (int vertex = 0; vertex < welded.VertexCount(); ++vertex) ordering.Weigh(vertex);
    while (ordering.VertexCount() > 0) ordering.CollapseCheapest();
    return std::move(ordering.Order());
}

/// What any such ordering has to do: keep a heap, and compare the normals around each vertex whose surroundings change.
struct BareWork {
    std::vector<int> fans;   ///< the number of triangles around each vertex that is weighed

    BareWork(const WeldedMesh& welded, const Mesh& mesh) {
        SimplifierTopology topology(welded, mesh);
        auto order = OrderOf(welded, mesh);
        for (int vertex = 0; vertex < welded.VertexCount(); ++vertex) fans.push_back(int(topology.FacesOf(vertex).size()));
        // Replays the collapses from the back of the list. A vertex without a target was not
        // merged into another, so it changes no fan.
        for (auto vertex = order.vertices.rbegin(); vertex != order.vertices.rend(); ++vertex) {
            auto target = order.targets[std::size_t(*vertex)];
            if (target < 0) continue;
            auto neighbours = topology.NeighboursOf(*vertex);
            // Copied before the collapse, which changes the topology they come from. The fans are
            // then counted after it.
            std::vector<std::int32_t> changed(neighbours.begin(), neighbours.end());
            topology.Collapse(*vertex, target);
            for (auto neighbour : changed) fans.push_back(int(topology.FacesOf(neighbour).size()));
        }
    }

    void Run(int vertexCount) const {
        const std::vector<Vector3> normals(64, Vector3(0.6f, 0, 0.8f));
        auto bendOf = [](const Vector3& face, const Vector3& side) { return (1 - Vector3::Dot(face, side)) * 0.5f; };
        ObjectMinHeap<int> heap(vertexCount);
        int pops = 0;
        for (std::size_t i = 0; i < fans.size(); ++i) {
            auto cheapest = Mathf::Infinity;
            // At most 63 of the 64 normals, because the loop below also reads side + 1. A fan of 6
            // costs 6 times 6 rounds.
            auto faces = std::min(std::size_t(fans[i]), normals.size() - 1);
            for (std::size_t side = 0; side < faces; ++side) {
                float bend = 0;
                for (std::size_t face = 0; face < faces; ++face)
                    bend = std::max(bend, std::min(bendOf(normals[face], normals[side]), bendOf(normals[face], normals[side + 1])));
                cheapest = std::min(cheapest, bend * Vector3::Distance(normals[side], normals[side + 1]));
            }
            // The normals are all alike, so the sum is about zero. The added term scatters the
            // keys, 7919 for 1 and 5831 for 2, and gives the heap something to sort.
            heap.PushObject(int(i), cheapest + float(i * 7919 % 10007));
            if (heap.Count() > vertexCount) pops += heap.PopObject();
        }
        benchmark::DoNotOptimize(pops);
    }
};

static void OrderCollapses(benchmark::State& state) {
    auto mesh = BumpyRing(int(state.range(0)));
    auto welded = WeldedMesh::Build(*mesh, mesh->Vertices());
    BareWork bare(welded, *mesh);
    MeasureBeside(
        state, "the bare heap and sums", [&] { benchmark::DoNotOptimize(OrderOf(welded, *mesh)); },
        [&] { bare.Run(welded.VertexCount()); });
}
BENCHMARK(OrderCollapses)->Name("Simplify/Order")->Arg(100)->Arg(200)->Unit(benchmark::kMillisecond);
