/*
 * Turns a quad mesh into meshes to draw, to bake textures with, and to collide with. The first two
 * share `Unwrap`, which copies a vertex for each grid point of an island, and `BuildSurface`,
 * which reads the chosen channels; so for the same quad mesh they agree in their vertex order,
 * texture layout and triangles. The collider meshes need no layout: they take the corners of face
 * groups or of the faces in a cell, and `VertexSubset` numbers these afresh. The quad mesh is only
 * read, so its normals have to be up to date beforehand.
 */
#include "models/mesh/MeshOutput.h"
#include "base/Errors.h"
#include "core/values/VectorMath.h"
#include "geometry/hull/BuildHullMesh.h"
#include <numeric>

namespace game::MeshOutput {

using namespace engine;

namespace {

// Both triangles share the diagonal from corner 0 to corner 2 and keep the winding of the quad.
std::array<int, 6> TrianglesOf(const QuadCorners& corners) {
    return {corners[0], corners[1], corners[2], corners[2], corners[3], corners[0]};
}

/// The mesh cut open along the borders of its islands.
struct Unwrapped {
    std::vector<int> sources;   ///< the quad mesh's vertex for each vertex
    std::vector<Vector2> uvs;
    std::vector<std::int32_t> triangles;
};

Unwrapped Unwrap(const QuadMesh& mesh) {
    auto& islands = mesh.Islands();
    if (islands.empty() || islands.front().points.empty()) throw ArgumentError("The quad mesh has no finished texture layout.");
    std::vector<std::vector<int>> grids;
    // Counts the copies of each vertex one place further on, so that the running sums give the
    // first copy of each and, at the end, the total. If the vertices 0, 1 and 2 lie on one, two
    // and one grid points, the entries become 0, 1, 3, 4, and vertex 1 gets the copies 1 and 2.
    std::vector<int> nextCopy(mesh.Vertices().size() + 1);
    for (auto& island : islands) {
        for (int vertex : grids.emplace_back(island.GridVertices(mesh.Faces()))) ++nextCopy[vertex + 1];
    }
    std::partial_sum(nextCopy.begin(), nextCopy.end(), nextCopy.begin());

    auto count = std::size_t(nextCopy.back());
    Unwrapped result{std::vector<int>(count), std::vector<Vector2>(count), std::vector<std::int32_t>(6 * mesh.Faces().size())};
    for (std::size_t i = 0; i < islands.size(); ++i) {
        auto& island = islands[i];
        std::vector<int> copies;
        for (std::size_t point = 0; point < grids[i].size(); ++point) {
            int copy = copies.emplace_back(nextCopy[grids[i][point]]++);
            result.sources[copy] = grids[i][point];
            result.uvs[copy] = island.points[point];
        }
        for (int row = 0; row < island.rows; ++row) {
            for (int column = 0; column < island.columns; ++column) {
                int upper = island.PointIndex(row, column);
                int lower = island.PointIndex(row + 1, column);
                // Each face writes to its own six places, so the triangles follow the order of the
                // faces and not that of the islands. A face in no island would keep six zeros.
                std::ranges::copy(TrianglesOf({copies[upper], copies[lower], copies[lower + 1], copies[upper + 1]}),
                                  result.triangles.begin() + 6 * island.FaceAt(row, column));
            }
        }
    }
    return result;
}

struct Channels {
    Vector3 QuadVertex::*position;
    Vector3 QuadVertex::*normal;
    float thirdCoordinate;
};

Ref<Mesh> BuildSurface(const QuadMesh& mesh, const Unwrapped& unwrapped, const Channels& channels) {
    std::vector<Vector3> positions, normals, uvs;
    std::vector<Vector4> tangents;
    for (std::size_t i = 0; i < unwrapped.sources.size(); ++i) {
        auto& vertex = mesh.Vertex(unwrapped.sources[i]);
        positions.push_back(vertex.*channels.position);
        normals.push_back(vertex.*channels.normal);
        // Depends on the normal alone, so the copies of a vertex on both sides of a cut get the
        // same tangent.
        tangents.push_back(TangentFromNormal(normals.back()));
        uvs.emplace_back(unwrapped.uvs[i].x, unwrapped.uvs[i].y, channels.thirdCoordinate);
    }
    auto result = New<Mesh>();
    result->SetVertices(positions);
    result->SetUVs(0, uvs);
    result->SetNormals(normals);
    result->SetTangents(tangents);
    result->SetTriangles(unwrapped.triangles);
    return result;
}

/// Numbers vertices in the order in which they first appear.
class VertexSubset {
public:
    // A vertex that is added again gets its first number back: 7, 3, 7 returns 0, 1, 0.
    int Add(int vertex) {
        auto [entry, isNew] = indices_.try_emplace(vertex, int(members_.size()));
        if (isNew) members_.push_back(vertex);
        return entry->second;
    }
    template <class Point> std::vector<Point> Positions(const QuadMesh& mesh) const {
        std::vector<Point> positions;
        for (int vertex : members_) positions.push_back(Point(mesh.Vertex(vertex).position));
        return positions;
    }

private:
    std::unordered_map<int, int> indices_;
    std::vector<int> members_;
};

int CellIndexOf(const Vector3& point, const Vector3& size, const CellCounts& counts) {
    auto along = [](float place, float extent, int cells) {
        return std::clamp(Mathf::FloorToInt((extent * 0.5f + place) / (extent / float(cells))), 0, cells - 1);
    };
    return along(point.x, size.x, counts.x) + counts.x * (along(point.y, size.y, counts.y) + counts.y * along(point.z, size.z, counts.z));
}

}

Ref<Mesh> BuildRenderMesh(const QuadMesh& mesh) {
    return BuildSurface(mesh, Unwrap(mesh), {.position = &QuadVertex::position, .normal = &QuadVertex::normal, .thirdCoordinate = 1});
}

Ref<Mesh> BuildBakeMesh(const QuadMesh& mesh, std::span<const VertexTints> tints) {
    // The tints belong to the quad mesh's vertices; `sources` spreads them to the copies below.
    if (tints.size() != mesh.Vertices().size()) throw ArgumentError("A bake mesh needs tints for each vertex.");
    auto unwrapped = Unwrap(mesh);
    auto result =
        BuildSurface(mesh, unwrapped, {.position = &QuadVertex::secondPosition, .normal = &QuadVertex::secondNormal, .thirdCoordinate = 0});
    std::vector<Color> colours;
    std::vector<Vector3> extras;
    std::vector<Vector4> dirt;
    for (int source : unwrapped.sources) {
        auto& [colour, extra, alpha, film] = tints[source];
        colours.emplace_back(colour.x, colour.y, colour.z, alpha);
        extras.push_back(extra);
        dirt.emplace_back(film.r, film.g, film.b, film.a);
    }
    result->SetColors(colours);
    result->SetUVs(1, extras);
    result->SetUVs(2, dirt);
    return result;
}

std::vector<Ref<Mesh>> BuildGroupMeshes(const QuadMesh& mesh) {
    std::vector<Ref<Mesh>> meshes;
    for (auto& group : mesh.Groups()) {
        // Skipped groups leave no gap, so an index in the result need not be the number of its
        // group.
        if (group.entries.empty()) continue;
        VertexSubset vertices;
        std::vector<std::int32_t> triangles;
        for (auto& corners : group.entries) {
            for (int corner : TrianglesOf(corners)) triangles.push_back(vertices.Add(corner));
        }
        auto& result = meshes.emplace_back(New<Mesh>());
        result->SetVertices(vertices.Positions<Vector3>(mesh));
        result->SetTriangles(triangles);
    }
    return meshes;
}

std::vector<Ref<Mesh>> BuildCellHullMeshes(const QuadMesh& mesh, const Vector3& size, CellCounts counts) {
    // Counts below 1 would leave no cells to put the faces in.
    counts = {std::max(counts.x, 1), std::max(counts.y, 1), std::max(counts.z, 1)};
    std::vector<VertexSubset> cells(std::size_t(counts.x * counts.y * counts.z));
    for (auto& face : mesh.Faces()) {
        // A face goes whole into the cell of its centre, even if it reaches into the next one, so
        // neighbouring hulls can overlap.
        auto& cell = cells[CellIndexOf(mesh.FaceCentre(face), size, counts)];
        for (int corner : face.corners) cell.Add(corner);
    }
    std::vector<Ref<Mesh>> hulls;
    for (auto& cell : cells) {
        auto points = cell.Positions<Vector3D>(mesh);
        // The corners of a single quad are not worth a hull. More points can still fail to give
        // one, and then the cell is left out too.
        if (points.size() <= QuadCorners().size()) continue;
        if (auto hull = BuildHullMesh(points)) hulls.push_back(hull);
    }
    return hulls;
}

}
