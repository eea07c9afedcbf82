/*
 * Tracks which triangles and vertices touch while a welded mesh loses vertices. The constructor
 * gives each source triangle a slot and links those with three different corners into lists by
 * vertex; `Collapse` then edits these lists, so they name live triangles only. Triangles die in
 * place and are never erased, which keeps their numbers and the ranges of the sub-meshes valid.
 * Positions are only read: a collapse changes corners, normals and texture indices.
 */
#include "geometry/simplify/SimplifierTopology.h"

namespace game {

using namespace engine;

SimplifierTopology::SimplifierTopology(const WeldedMesh& welded, const Mesh& source)
    : welded_(welded), hasUvs_(!source.UVs(0).empty()), faces_(welded.localPositions.size()), neighbours_(welded.localPositions.size()) {
    firstTriangles_.push_back(0);
    std::size_t indices = 0;
    for (auto& vertices : welded.subMeshes) indices += vertices.size();
    triangles_.reserve(indices / 3);
    for (std::size_t subMesh = 0; subMesh < welded.subMeshes.size(); ++subMesh) {
        auto& vertices = welded.subMeshes[subMesh];
        auto& sources = source.Triangles(int(subMesh));
        for (std::size_t i = 0; i + 2 < vertices.size(); i += 3) {
            auto& triangle = triangles_.emplace_back();
            triangle.vertices = {vertices[i], vertices[i + 1], vertices[i + 2]};
            if (hasUvs_) triangle.uvIndex = {sources[i], sources[i + 1], sources[i + 2]};
            AddTriangle(std::int32_t(triangles_.size()) - 1, source.UVs(0));
        }
        firstTriangles_.push_back(std::int32_t(triangles_.size()));
    }
}

void SimplifierTopology::AddTriangle(std::int32_t number, const std::vector<Vector4>& uvs) {
    auto& triangle = triangles_.back();
    auto [a, b, c] = triangle.vertices;
    // Such a triangle keeps its slot, so later numbers still match the source, but it stays dead
    // and enters no list.
    if (a == b || b == c || c == a) return;
    triangle.isLive = true;
    UpdateNormal(triangle);
    if (hasUvs_) ShareUvIndices(triangle, uvs);
    for (auto vertex : triangle.vertices) {
        faces_.Add(vertex, number);
        // Each corner takes its turn as `vertex`, so links always exist in both directions. Two
        // triangles can share an edge, hence `AddOnce`.
        for (auto other : triangle.vertices)
            if (other != vertex) neighbours_.AddOnce(vertex, other);
    }
}

void SimplifierTopology::ShareUvIndices(SimplifierTriangle& added, const std::vector<Vector4>& uvs) {
    auto uvAt = [&](std::int32_t source) { return Vector2(uvs[std::size_t(source)]); };
    for (std::size_t corner = 0; corner < 3; ++corner) {
        auto vertex = added.vertices[corner];
        auto& own = added.uvIndex[corner];
        for (auto face : faces_[vertex]) {
            auto other = Triangle(face).UvIndexAt(vertex);
            // Equal coordinates end up under one index, so that comparing indices is enough to
            // detect a seam later. If source vertices 4 and 9 lie in one place with the same
            // coordinate, a corner that brings 9 takes over the 4 of an earlier triangle.
            if (own != other && Vector2::Approximately(uvAt(own), uvAt(other))) own = other;
        }
    }
}

void SimplifierTopology::UpdateNormal(SimplifierTriangle& triangle) const {
    auto& middle = PositionOf(triangle.vertices[1]);
    // For corners (0,0,0), (0,1,0), (1,0,0) the sides are (0,1,0) and (1,-1,0), and the normal is
    // (0,0,-1).
    triangle.normal = Vector3::Cross(middle - PositionOf(triangle.vertices[0]), PositionOf(triangle.vertices[2]) - middle).Normalized();
}

std::vector<std::int32_t> SimplifierTopology::LiveTriangles(int subMesh) const {
    std::vector<std::int32_t> live;
    // Sub-meshes of 4 and 2 triangles give the starts 0, 4, 6, so sub-mesh 1 covers the numbers 4
    // and 5.
    auto end = firstTriangles_[std::size_t(subMesh) + 1];
    for (auto i = firstTriangles_[std::size_t(subMesh)]; i < end; ++i)
        if (Triangle(i).isLive) live.push_back(i);
    return live;
}

void SimplifierTopology::Collapse(std::int32_t from, std::int32_t into) {
    // This has to come before `MoveCorner`, after which a triangle no longer has `from` as a
    // corner to look up.
    if (hasUvs_) HandOverUvs(from, into);
    for (auto face : FacesOf(from))
        if (Triangle(face).HasVertex(into)) RemoveSide(face, from, into);
    // The sides removed above are still in the list of `from`, so dead triangles are skipped here.
    // `MoveCorner` adds to `faces_`, so the list is fetched again on each pass.
    for (auto i = FacesOf(from).size(); i-- > 0;)
        if (auto face = FacesOf(from)[i]; Triangle(face).isLive) MoveCorner(face, from, into);

    for (auto neighbour : NeighboursOf(from)) neighbours_.Remove(neighbour, from);
    neighbours_.Clear(from);
    faces_.Clear(from);
}

void SimplifierTopology::HandOverUvs(std::int32_t from, std::int32_t into) {
    // a moved corner takes the coordinate that its own side of a seam has at `into`
    for (auto face : FacesOf(from)) {
        auto& moving = triangles_[std::size_t(face)];
        if (moving.HasVertex(into)) continue;
        auto& uvIndex = moving.uvIndex[std::size_t(moving.CornerOf(from))];
        for (auto other : FacesOf(from)) {
            auto& side = Triangle(other);
            if (!side.HasVertex(into) || side.UvIndexAt(from) != uvIndex) continue;
            // If the corner has index 7 and a side has 7 at `from` and 12 at `into`, the corner
            // gets 12. The search must stop here, because `uvIndex` no longer names a coordinate
            // at `from`. Without a matching side the corner keeps its old coordinate.
            uvIndex = side.UvIndexAt(into);
            break;
        }
    }
}

void SimplifierTopology::RemoveSide(std::int32_t number, std::int32_t from, std::int32_t into) {
    auto& side = triangles_[std::size_t(number)];
    side.isLive = false;
    faces_.Remove(into, number);
    for (auto vertex : side.vertices) {
        if (vertex == from || vertex == into) continue;
        faces_.Remove(vertex, number);
        // The triangle has already left the list of `into`, so only others can keep the two
        // vertices neighbours. A link dropped here returns in `MoveCorner` if a moved triangle
        // joins them again.
        auto stillTouch = std::ranges::any_of(FacesOf(into), [&](auto face) { return Triangle(face).HasVertex(vertex); });
        if (stillTouch) continue;
        neighbours_.Remove(vertex, into);
        neighbours_.Remove(into, vertex);
    }
}

void SimplifierTopology::MoveCorner(std::int32_t number, std::int32_t from, std::int32_t into) {
    auto& triangle = triangles_[std::size_t(number)];
    triangle.vertices[std::size_t(triangle.CornerOf(from))] = into;
    // No duplicate can arise: triangles that already had `into` are dead by now and don't get
    // here.
    faces_.Add(into, number);
    for (auto vertex : triangle.vertices) {
        if (vertex == into || neighbours_.Contains(into, vertex)) continue;
        neighbours_.Add(into, vertex);
        neighbours_.Add(vertex, into);
    }
    UpdateNormal(triangle);
}

}
