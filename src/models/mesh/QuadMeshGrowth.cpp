// The operations that add faces: extrusion, bridges and copies.
#include "base/Errors.h"
#include "engine/math/Matrix4x4.h"
#include "engine/math/Quaternion.h"
#include "models/mesh/QuadMesh.h"
#include <map>
#include <numeric>

namespace game {

using namespace engine;

namespace {

// Builds new faces around vertices and edges that exist already. Extrusion and bridging take a
// copy of the old face, erase it, lay rails between two rings of corners and append the sides;
// replication starts from empty arrays and fills them copy by copy. New faces come from
// `MakeFace`, so the order in which edges are passed decides the ring of corners: edge i of a face
// joins corners i and i + 1. `OnFacesChanged` comes last, when the arrays are complete.
Matrix4x4 Placement(const Vector3& position, const Quaternion& rotation = Quaternion::identity) {
    return Matrix4x4::TRS(position, rotation, Vector3::one);
}

/// Merges each group into its first vertex, and removes the others. Returns the new index of each old vertex.
std::vector<int> Weld(std::vector<QuadVertex>& vertices, std::span<const std::vector<int>> groups) {
    // Tells for each vertex which one it merges into; at first that is itself.
    std::vector<int> keepers(vertices.size());
    std::iota(keepers.begin(), keepers.end(), 0);
    std::set<int> welded;
    for (auto& group : groups) {
        Vector3 sum;
        for (std::size_t i = 0; i < group.size(); ++i) {
            int member = group[i];
            if (member < 0 || member >= int(vertices.size()))
                throw IndexError("There is no vertex " + std::to_string(member) + " to weld.");
            // A vertex may be the first of several groups as long as it still keeps itself. Any
            // other repeat throws, so a keeper is never merged away and one lookup always reaches
            // the final vertex.
            bool isKept = i == 0 && keepers[member] == member;
            if (!welded.insert(member).second && !isKept) throw ArgumentError("Vertex " + std::to_string(member) + " is welded twice.");
            // A vertex that already led an earlier group counts here with the mean which that
            // group gave it.
            sum += vertices[member].position;
            keepers[member] = group.front();
        }
        if (!group.empty()) vertices[group.front()].position = sum / float(group.size());
    }

    // Filled for keepers only. With five vertices and the group {1, 3}, the keepers are 0, 1, 2,
    // 1, 4, and the result is 0, 1, 2, 1, 3.
    std::vector<int> newIndices(vertices.size());
    int kept = 0;
    for (int i = 0; i < int(vertices.size()); ++i) {
        if (keepers[i] != i) continue;
        newIndices[i] = kept;
        // `kept` never passes `i`, so no vertex is overwritten before it has been read.
        vertices[kept++] = vertices[i];
    }
    vertices.resize(std::size_t(kept));
    for (int& keeper : keepers) keeper = newIndices[keeper];
    return keepers;
}

}

// Appends one cap vertex for each corner, in the order of the corners; `ExtrudeFace` counts on
// that when it pairs them by index.
void QuadMesh::AddCapVertices(const QuadFace& face, const Extrusion& extrusion) {
    auto normal = FaceNormal(face);
    auto turn = Quaternion::identity;
    auto secondTurn = Quaternion::identity;
    // An offset that points into the face or along it doesn't turn the cap, which would otherwise
    // flip over: a face that looks up and is pushed down still looks up.
    if (extrusion.direction || Vector3::Dot(normal, extrusion.offset) > 0) {
        turn = Quaternion::FromToRotation(normal, extrusion.direction.value_or(extrusion.offset));
        secondTurn = Quaternion::FromToRotation(NormalOf(face, &QuadVertex::secondPosition), extrusion.secondOffset);
    }
    auto centre = FaceCentre(face);
    // Read from the right: the centre goes to the origin, the twist and then the turn are applied,
    // and the result goes to the moved centre.
    auto toCap = Placement(centre + extrusion.offset, turn * Quaternion::Euler(0, extrusion.twistDegrees, 0)) * Placement(-centre);
    auto toSecondCap = Placement(centre + extrusion.secondOffset, secondTurn) * Placement(-centre);
    for (int corner : face.corners) {
        // A copy, because `push_back` may move the array that a reference would point into.
        auto base = vertices_[corner];
        vertices_.push_back({.position = toCap.MultiplyPoint3x4(base.position),
                             .secondPosition = toSecondCap.MultiplyPoint3x4(base.secondPosition),
                             .data = base.data});
    }

    if (!extrusion.bendBase) return;
    // There is no shift to the centre here, unlike for the cap. Without a turn both matrices
    // change nothing. The cap was placed from the unbent corners, so this has to come after it.
    auto halfTurn = Placement(Vector3::zero, Quaternion::Lerp(turn, Quaternion::identity, 0.5f));
    auto secondHalfTurn = Placement(Vector3::zero, Quaternion::Lerp(secondTurn, Quaternion::identity, 0.5f));
    for (int corner : face.corners) {
        auto& base = vertices_[corner];
        base.position = halfTurn.MultiplyPoint3x4(base.position);
        base.secondPosition = secondHalfTurn.MultiplyPoint3x4(base.secondPosition);
    }
}

void QuadMesh::ExtrudeFace(int face, const Extrusion& extrusion) {
    // A copy, because the face is erased next while its corners and edges are still needed.
    auto base = Face(face);
    faces_.erase(faces_.begin() + face);
    // Groups name their faces by corners, so the entry has to go together with the face.
    if (base.group != QuadFace::NoGroup) std::erase(groups_[base.group].entries, base.corners);

    // Must be read before the cap is added: it is the index of the first cap vertex.
    int cap = VertexCount();
    AddCapVertices(base, extrusion);
    std::array<int, 4> rails, capRing;
    for (int i = 0; i < 4; ++i) rails[i] = AddEdge(base.corners[i], cap + i);
    // The last edge closes the ring: with `cap` 8 they are 8-9, 9-10, 10-11 and 11-8.
    for (int i = 0; i < 4; ++i) capRing[i] = AddEdge(cap + i, cap + (i + 1) % 4);

    int group = extrusion.newGroup ? int(groups_.size()) : QuadFace::NoGroup;
    if (extrusion.newGroup) groups_.emplace_back();
    for (int i = 0; i < 4; ++i) {
        // The side reuses the old face's edge, which keeps it joined to the neighbour there, and
        // shares each rail with the next side.
        faces_.push_back(MakeFace({capRing[i], rails[i], base.edges[i], rails[(i + 1) % 4]}, group));
        if (extrusion.newGroup) groups_.back().entries.push_back(faces_.back().corners);
    }
    // The cap stays outside the new group.
    faces_.push_back(MakeFace(capRing));
    islands_.clear();
    OnFacesChanged();
}

void QuadMesh::BridgeFaces(int first, int second) {
    if (first == second) return;
    // The higher index has to be erased first, or the lower one would shift it: after erasing 5,
    // face 2 is still face 2.
    if (first > second) std::swap(first, second);
    auto near = Face(first);
    auto far = Face(second);
    faces_.erase(faces_.begin() + second);
    faces_.erase(faces_.begin() + first);

    // Faces that look at each other have rings that run against each other.
    std::array<int, 4> rails;
    // Joins the near corners 0, 1, 2, 3 to the far corners 0, 3, 2, 1.
    for (int i = 0; i < 4; ++i) rails[i] = AddEdge(near.corners[i], far.corners[(4 - i) % 4]);
    faces_.push_back(MakeFace({far.edges[0], rails[3], near.edges[3], rails[0]}));
    faces_.push_back(MakeFace({near.edges[1], rails[2], far.edges[2], rails[1]}));
    faces_.push_back(MakeFace({rails[1], far.edges[3], rails[0], near.edges[0]}));
    faces_.push_back(MakeFace({rails[2], near.edges[2], rails[3], far.edges[1]}));
    islands_.clear();
    OnFacesChanged();
}

std::vector<std::vector<int>> QuadMesh::ReplicateAndWeld(std::span<const Vector3> offsets, std::span<const std::vector<int>> weldGroups,
                                                         const std::set<int>& skippedFaces) {
    std::vector<QuadVertex> copies;
    for (auto& offset : offsets) {
        for (auto& vertex : vertices_) copies.push_back({.position = vertex.position + offset, .data = vertex.data});
    }
    // Works on the local array, so a bad weld group throws before the mesh has changed.
    auto newIndices = Weld(copies, weldGroups);

    // `AddCopy` reads the old faces, edges and groups from here while the members are filled anew.
    auto original = *this;
    vertices_ = std::move(copies);
    edges_.clear();
    faces_.clear();
    groups_.clear();
    islands_.clear();
    // Shared by all copies, so that two copies whose edges were welded at both ends get one common
    // edge.
    EdgeLookup lookup;
    std::vector<std::vector<int>> vertexMaps;
    for (int copy = 0; copy < int(offsets.size()); ++copy) {
        auto first = newIndices.begin() + copy * original.VertexCount();
        auto& vertexMap = vertexMaps.emplace_back(first, first + original.VertexCount());
        // Uses the original's count, since that of this mesh grows: with 6 faces, face 1 of copy 2
        // is 13.
        auto isSkipped = [&](int face) { return skippedFaces.contains(copy * original.FaceCount() + face); };
        AddCopy(original, vertexMap, isSkipped, lookup);
    }
    OnFacesChanged();
    return vertexMaps;
}

void QuadMesh::AddCopy(const QuadMesh& original, std::span<const int> vertexMap, const std::function<bool(int face)>& isSkipped,
                       EdgeLookup& lookup) {
    // Finds the new face for a group's entry, which knows only the original corners.
    std::map<QuadCorners, int> copyOfFace;
    for (int index = 0; index < original.FaceCount(); ++index) {
        if (isSkipped(index)) continue;
        auto& face = original.faces_[index];
        std::array<int, 4> edges;
        for (int i = 0; i < 4; ++i) {
            auto& edge = original.edges_[face.edges[i]];
            edges[i] = GetOrCreateEdge(lookup, vertexMap[edge.a], vertexMap[edge.b]);
        }
        // The index that the face gets on the next line.
        copyOfFace[face.corners] = FaceCount();
        faces_.push_back(MakeFace(edges));
    }
    for (auto& group : original.groups_) {
        FaceGroup copy;
        for (auto& corners : group.entries) {
            auto found = copyOfFace.find(corners);
            // The face was skipped, so its entry is dropped.
            if (found == copyOfFace.end()) continue;
            faces_[found->second].group = int(groups_.size());
            copy.entries.push_back(faces_[found->second].corners);
        }
        // Added even when it is empty, so each copy contributes the same number of groups in the
        // same order.
        groups_.push_back(std::move(copy));
    }
}

}
