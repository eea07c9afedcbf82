// The elements of the mesh, and its refinement.
#include "models/mesh/QuadMesh.h"
#include "base/Errors.h"
#include "geometry/SubtractiveRandom.h"
#include "geometry/Triangle.h"
#include <utility>

namespace game {

using namespace engine;

namespace {

// Serves const and mutable lists alike, since the constness of the list carries over to the
// result. The -1 that `IndexOfFace` returns for an unknown face ends up as an exception here.
template <class List> auto& Checked(List& list, int index, const char* element) {
    if (index < 0 || index >= int(list.size()))
        throw IndexError("The quad mesh has no " + std::string(element) + " " + std::to_string(index) + ".");
    return list[std::size_t(index)];
}

/// An axis is locked only where it is in all of them.
template <class... Vertex> QuadVertex MeanVertex(const Vertex&... vertices) {
    constexpr float Share = 1.0f / sizeof...(Vertex);
    // The normals are left at zero until they are recalculated.
    return {.position = (... + vertices.position) * Share,
            .secondPosition = (... + vertices.secondPosition) * Share,
            .data = (... + vertices.data) * Share,
            .locks = {(... && vertices.locks.x), (... && vertices.locks.y), (... && vertices.locks.z)}};
}

void MoveUnlocked(Vector3& position, const Vector3& step, const LockedAxes& locks) {
    if (!locks.x) position.x += step.x;
    if (!locks.y) position.y += step.y;
    if (!locks.z) position.z += step.z;
}

}

QuadVertex& QuadMesh::Vertex(int index) { return Checked(vertices_, index, "vertex"); }
const QuadVertex& QuadMesh::Vertex(int index) const { return Checked(vertices_, index, "vertex"); }
const QuadFace& QuadMesh::Face(int index) const { return Checked(faces_, index, "face"); }
const MeshEdge& QuadMesh::Edge(int index) const { return Checked(edges_, index, "edge"); }

// Compares edges, corners and group, so a copy of a face still finds it after its index has
// changed, but not after it was split. Searches the whole list, and returns -1 if there is no
// match.
int QuadMesh::IndexOfFace(const QuadFace& face) const {
    auto found = std::ranges::find(faces_, face);
    return found == faces_.end() ? -1 : int(found - faces_.begin());
}

// Positive on the side that the normal points to. The normal has to be a unit vector for this to
// be a distance.
float QuadMesh::DistanceToPlane(int vertex, const Vector3& point, const Vector3& normal) const {
    return Vector3::Dot(Vertex(vertex).position - point, normal);
}

Vector3 QuadMesh::MeanOf(const QuadFace& face, Channel channel) const {
    auto& [a, b, c, d] = face.corners;
    return (vertices_[a].*channel + vertices_[b].*channel + vertices_[c].*channel + vertices_[d].*channel) * 0.25f;
}

// Adds the cross products of the two triangles beside the diagonal. Each is as long as twice its
// triangle's area, so a bent quad leans towards its larger half. The corners (0, 0, 0), (0, 0, 1),
// (1, 0, 1), (1, 0, 0) give (0, 1, 0) twice, and so the normal (0, 1, 0).
Vector3 QuadMesh::NormalOf(const QuadFace& face, Channel channel) const {
    auto toCorner = [&](int corner) { return vertices_[face.corners[corner]].*channel - vertices_[face.corners[0]].*channel; };
    auto diagonal = toCorner(2);
    return (Vector3::Cross(toCorner(1), diagonal) + Vector3::Cross(diagonal, toCorner(3))).Normalized();
}

// Picks the triangle of the corners 0, 1, 2 or that of 2, 3, 0 with equal chances, whatever their
// areas. The normal is the mean direction at the three corners and does not depend on the place;
// it needs vertex normals that were calculated before.
SurfacePoint QuadMesh::RandomPoint(const QuadFace& face, SubtractiveRandom& random) const {
    int first = random.NextDouble() < 0.5 ? 0 : 2;
    auto& a = vertices_[face.corners[first]];
    auto& b = vertices_[face.corners[first + 1]];
    auto& c = vertices_[face.corners[(first + 2) % 4]];
    auto u = float(random.NextDouble());
    auto v = float(random.NextDouble());
    return {.position = PointOnTriangle(a.position, b.position, c.position, u, v), .normal = (a.normal + b.normal + c.normal).Normalized()};
}

int QuadMesh::AddEdge(int a, int b) {
    edges_.push_back({a, b});
    return int(edges_.size()) - 1;
}

// The edges have to follow each other around the face. Edges 0 and 2 supply all four corners, and
// the edge after each tells which of its ends comes second: if edge 0 is {5, 3} and edge 1 is {5,
// 8}, edge 1 does not touch 3, so the face starts with the corners 3, 5.
QuadFace QuadMesh::MakeFace(const std::array<int, 4>& edges, int group) const {
    QuadFace face{.edges = edges, .group = group};
    for (int i : {0, 2}) {
        auto& edge = edges_[edges[i]];
        bool reversed = !edges_[edges[i + 1]].Touches(edge.b);
        face.corners[i] = reversed ? edge.b : edge.a;
        face.corners[i + 1] = reversed ? edge.a : edge.b;
    }
    return face;
}

// Has to follow each change of the faces: empty ranges are what makes `BuildNeighbourSets` collect
// the neighbours again.
void QuadMesh::OnFacesChanged() {
    normalsValid_ = false;
    neighbourRanges_.clear();
}

// Old vertices keep their indices; after them come the middles of the edges, in the order of the
// edges, and then the centres of the faces. Edge e becomes the edges 2e and 2e + 1. A box with 8
// vertices, 12 edges and 6 faces turns into one with 26, 48 and 24.
void QuadMesh::Subdivide() {
    // With a `groupDepth` of 1, the first call splits the groups along with the faces. Later calls
    // leave the groups as they are, and the new faces belong to none.
    bool splitsGroups = ++subdivisionCount_ <= groupDepth;
    auto oldEdges = std::exchange(edges_, {});
    auto oldFaces = std::exchange(faces_, {});
    int firstMiddle = VertexCount();
    vertices_.reserve(vertices_.size() + oldEdges.size() + oldFaces.size());
    edges_.reserve(2 * oldEdges.size() + 4 * oldFaces.size());
    faces_.reserve(4 * oldFaces.size());

    for (auto& edge : oldEdges) {
        // `VertexCount()` is the index that the middle is about to get, so the vertex may only be
        // added after both halves. The half with `edge.a` has to come first, as `SplitFace` counts
        // on it.
        AddEdge(edge.a, VertexCount());
        AddEdge(VertexCount(), edge.b);
        vertices_.push_back(MeanVertex(vertices_[edge.a], vertices_[edge.b]));
    }
    // The groups keep their numbers and lose their faces, which `SplitFace` fills in again.
    if (splitsGroups) groups_.assign(groups_.size(), {});
    if (islands_.empty()) {
        for (auto& face : oldFaces) SplitFace(face, oldEdges, firstMiddle, splitsGroups);
    }
    for (auto& island : islands_) {
        int firstChild = FaceCount();
        // The children of an island stand in one run from `firstChild`, four for each face in the
        // island's order, from which it works out its new faces. Once there are islands, a face in
        // none of them would be lost.
        for (int face : island.faces) SplitFace(oldFaces[face], oldEdges, firstMiddle, splitsGroups);
        island = island.Subdivided(firstChild);
    }
    OnFacesChanged();
}

void QuadMesh::SplitFace(const QuadFace& face, std::span<const MeshEdge> oldEdges, int firstMiddle, bool splitsGroups) {
    auto& [a, b, c, d] = face.corners;
    int centre = VertexCount();
    vertices_.push_back(MeanVertex(vertices_[a], vertices_[b], vertices_[c], vertices_[d]));

    // The halves of each edge in the direction of the ring, and the edges from the centre to their middles.
    std::array<int, 4> early, late, inner;
    for (int i = 0; i < 4; ++i) {
        int edge = face.edges[i];
        // An edge may be stored against the direction of this face's ring. If edge 5 is, its half
        // at corner i is edge 11 and the other one is edge 10.
        bool reversed = oldEdges[edge].a != face.corners[i];
        early[i] = 2 * edge + reversed;
        late[i] = 2 * edge + !reversed;
        inner[i] = AddEdge(centre, firstMiddle + edge);
    }
    // Each child's edge 0 runs parallel to its parent's, so that islands keep their orientation.
    const std::array<int, 4> children[] = {{early[0], inner[0], inner[3], late[3]},
                                           {late[0], early[1], inner[1], inner[0]},
                                           {inner[1], late[1], early[2], inner[2]},
                                           {inner[3], inner[2], late[2], early[3]}};
    // The children lie at the corners a, b, c and d in turn. Child 2, for example, has the corners
    // centre, middle of b and c, c, middle of c and d.
    int group = splitsGroups ? face.group : QuadFace::NoGroup;
    for (auto& edges : children) {
        faces_.push_back(MakeFace(edges, group));
        if (group != QuadFace::NoGroup) groups_[group].entries.push_back(faces_.back().corners);
    }
}

void QuadMesh::RecalculateNormals() {
    // `OnFacesChanged` and `ApplyNoise` clear this flag, so repeated calls in between cost
    // nothing.
    if (normalsValid_) return;
    for (auto& vertex : vertices_) {
        vertex.normal = {};
        if (!keepsSecondNormals) vertex.secondNormal = {};
    }
    std::vector<int> faceCounts(vertices_.size());
    for (auto& face : faces_) {
        auto normal = FaceNormal(face);
        auto secondNormal =
            keepsSecondNormals ? MeanOf(face, &QuadVertex::secondNormal).Normalized() : NormalOf(face, &QuadVertex::secondPosition);
        for (int corner : face.corners) {
            vertices_[corner].normal += normal;
            vertices_[corner].secondNormal += secondNormal;
            ++faceCounts[corner];
        }
    }
    for (int i = 0; i < VertexCount(); ++i) {
        // A vertex without faces keeps a zero normal instead of dividing by zero.
        if (faceCounts[i] == 0) continue;
        vertices_[i].normal /= float(faceCounts[i]);
        if (!keepsSecondNormals) vertices_[i].secondNormal /= float(faceCounts[i]);
    }
    normalsValid_ = true;
}

// Neighbours are all other corners of a vertex's faces, so the diagonal ones count too. They lie
// in one flat array, with a range for each vertex. Inside a regular grid a vertex has four faces
// and gets room for 12, of which it uses 8.
void QuadMesh::BuildNeighbourSets() {
    if (!neighbourRanges_.empty()) return;
    // Each vertex gets room for three neighbours a face; those that two faces share leave some of it unused.
    neighbourRanges_.resize(vertices_.size());
    for (auto& face : faces_) {
        for (int corner : face.corners) neighbourRanges_[corner].count += 3;
    }
    int total = 0;
    for (auto& range : neighbourRanges_) {
        range.first = total;
        // The count starts again at zero, since the loop below uses it as the place for the next
        // neighbour.
        total += std::exchange(range.count, 0);
    }
    neighbours_.resize(std::size_t(total));

    for (auto& face : faces_) {
        for (int corner : face.corners) {
            auto& range = neighbourRanges_[corner];
            int* known = &neighbours_[range.first];
            for (int other : face.corners) {
                if (other != corner && std::find(known, known + range.count, other) == known + range.count) known[range.count++] = other;
            }
        }
    }
}

// Moves each vertex towards the mean of its neighbours: with an amount of 0.5, one at 0 whose
// neighbours average 3 goes to 1.5. Second positions are smoothed in the same way, so that the
// grain keeps pace with the shape.
void QuadMesh::Smooth(float amount) {
    BuildNeighbourSets();
    amount = Mathf::Clamp01(amount);
    std::vector<Vector3> before(vertices_.size());
    for (Channel channel : {&QuadVertex::position, &QuadVertex::secondPosition}) {
        // All means are taken from this copy, so the result does not depend on the order of the
        // vertices.
        for (int i = 0; i < VertexCount(); ++i) before[i] = vertices_[i].*channel;
        for (int i = 0; i < VertexCount(); ++i) {
            auto [first, count] = neighbourRanges_[i];
            Vector3 target;
            for (int at = first; at < first + count; ++at) target += before[neighbours_[at]];
            if (count > 0) target /= float(count);
            MoveUnlocked(vertices_[i].*channel, (target - before[i]) * amount, vertices_[i].locks);
        }
    }
}

void QuadMesh::ApplyNoise(const INoiseSource& noise, const NoisePass& pass) {
    // All vertices are pushed along the normals from before the pass, whatever their neighbours
    // have done meanwhile.
    RecalculateNormals();
    for (int i = 0; i < VertexCount(); ++i) {
        auto weights = pass.weights.At(i);
        auto& vertex = vertices_[i];
        auto place = Vector3::Scale(vertex.position, pass.frequency.perAxis);
        auto push = noise.Evaluate(place.x, place.y, place.z);
        // A noise of -0.4 becomes 0.3, and a weight of 0.15 then moves the vertex by 0.045 along a
        // unit normal.
        if (!pass.isSigned) push = (push + 1) * 0.5f;
        // Adds the push before the weights, so locks and weights do not change what is recorded.
        if (pass.accumulate) vertex.data.x += push;
        MoveUnlocked(vertex.position, Vector3::Scale(vertex.normal * push, weights), vertex.locks);
        // Uses the push found at the first position, so both positions rise and sink together.
        if (pass.alsoSecond) MoveUnlocked(vertex.secondPosition, Vector3::Scale(vertex.secondNormal * push, weights), vertex.locks);
    }
    normalsValid_ = false;
}

}
