/*
 * Gathers vertices and triangles for one half of a fish in parallel arrays, then turns them into a
 * whole mesh. Parts append vertices and triangles first and smooth their normals afterwards,
 * because smoothing reads the positions of finished triangles. The conversion works on a copy: it
 * scales and flips the positions, appends a twin for each vertex off the mid plane, and fills the
 * mesh from the result. The table of twins made on the way also places the mirrored blend shape
 * deltas.
 */
#include "genome/body/PartMeshBuilder.h"
#include "base/Numbers.h"
#include "genome/body/BodyRig.h"
#include <unordered_map>

namespace game {

using engine::BoneWeight;
using engine::Vector3;

namespace {

Vector3 MirroredInZ(const Vector3& vector) { return {vector.x, vector.y, -vector.z}; }
Vector3 FlattenedNormal(const Vector3& normal) { return Vector3(normal.x, normal.y, 0).Normalized(); }

/// Returns the normal of a triangle in design space as the finished mesh has it, where y is flipped.
Vector3 FaceNormal(const Vector3& a, const Vector3& b, const Vector3& c) {
    // Flipping y mirrors the triangle, which turns its normal round as well: x and z change sign
    // and y stays. The corners (0, 0, 0), (1, 0, 0), (0, 1, 0) give (0, 0, 1) here and (0, 0, -1)
    // as the result, which points outwards on the half at z ≤ 0.
    auto normal = Vector3::Cross(b - a, c - a).Normalized();
    return {-normal.x, normal.y, -normal.z};
}

// The twin of a secondary bone has the next index, so bone 4 becomes 5 if the rig calls it
// secondary. Other bones carry both halves.
BoneWeight OnTwinBones(BoneWeight weight, const BodyRig& rig) {
    for (auto& bone : weight.bones)
        if (rig.IsSecondaryBone(bone)) ++bone;
    return weight;
}

}

std::size_t PartMeshBuilder::Checked(int index) const {
    if (index < 0 || index >= VertexCount()) throw IndexError("The fish's mesh has no vertex " + std::to_string(index) + ".");
    return static_cast<std::size_t>(index);
}

int PartMeshBuilder::AddVertex(const MeshVertex& vertex, const BoneWeight& weight) {
    // The cap is tested before the arrays grow, so a failed call leaves them equally long.
    if (VertexCount() >= MaxVertices) throw MeshTooLargeError("The fish's mesh has too many vertices.");
    positions_.push_back(vertex.position);
    normals_.push_back(vertex.normal);
    uvs_.push_back(vertex.uv);
    uv2s_.push_back(vertex.uv2);
    boneWeights_.push_back(weight);
    return VertexCount() - 1;
}

void PartMeshBuilder::AddTriangle(int a, int b, int c) {
    // Exactly `MaxIndices` is still allowed: 119997 indices take one more triangle, 120000 take
    // none.
    if (IndexCount() + 3 > MaxIndices)
        throw MeshTooLargeError("A fish's mesh may have " + std::to_string(MaxIndices) + " indices, and this one already has " +
                                std::to_string(IndexCount()) + ".");
    indices_.push_back(a);
    indices_.push_back(b);
    indices_.push_back(c);
}

MeshVertex PartMeshBuilder::GetVertex(int index) const {
    auto at = Checked(index);
    return {.position = positions_[at], .normal = normals_[at], .uv = uvs_[at], .uv2 = uv2s_[at]};
}

bool PartMeshBuilder::IsOnMidPlane(int index) const {
    auto at = Checked(index);
    return ApproxEqual(positions_[at].z, 0.0f) && ApproxEqual(normals_[at].z, 0.0f);
}

void PartMeshBuilder::SmoothNormals(int firstIndex, int endIndex, std::span<const SeamPair> seamPairs) {
    if (firstIndex < 0 || firstIndex + 2 >= endIndex || endIndex > IndexCount()) return;

    struct Faces {
        Vector3 sum;
        float count = 0;
    };
    std::unordered_map<int, Faces> facesAround;
    // One or two indices left over at the end of the range are ignored.
    for (int first = firstIndex; first + 2 < endIndex; first += 3) {
        auto corners = std::span(indices_).subspan(static_cast<std::size_t>(first), 3);
        auto normal = FaceNormal(PositionAt(corners[0]), PositionAt(corners[1]), PositionAt(corners[2]));
        for (int corner : corners) {
            auto& faces = facesAround[corner];
            // The face normals have unit length, so a small triangle counts as much as a large
            // one.
            faces.sum += normal;
            ++faces.count;
        }
    }
    for (auto& [vertex, faces] : facesAround) {
        auto mean = faces.sum / faces.count;
        // On the mid plane the normal loses its z, so that `IsOnMidPlane` holds and both halves
        // share the vertex.
        SetNormal(vertex, ApproxEqual(PositionAt(vertex).z, 0.0f) ? FlattenedNormal(mean) : mean);
    }
    // Seams come after all the means are set. The pairs are worked off in order, so a vertex in
    // two pairs carries the first result into the second.
    for (auto& pair : seamPairs) {
        auto mean = (normals_[Checked(pair.first)] + normals_[Checked(pair.second)]) * 0.5f;
        SetNormal(pair.first, mean);
        SetNormal(pair.second, mean);
    }
}

void PartMeshBuilder::CopyFlatNormals(int upperColumns, int lowerColumns) {
    // Both rings must be the last vertices added. With 4 upper and 3 lower columns a ring has 13
    // vertices; of 100 vertices, 87 to 99 then take their normals from 74 to 86.
    int ringLength = upperColumns + lowerColumns + 6;
    for (int vertex = VertexCount() - ringLength; vertex < VertexCount(); ++vertex)
        SetNormal(vertex, FlattenedNormal(normals_[Checked(vertex - ringLength)]));
}

void PartMeshBuilder::ScaleAndFlip() {
    for (auto& position : positions_) {
        position = (position + offset_) * scale_;
        position.y = -position.y;
    }
}

/// Returns the twin of each vertex of the first half. A vertex on the mid plane is its own twin.
std::vector<int> PartMeshBuilder::AppendMirrorImage(const BodyRig& rig) {
    // The count is taken before the twins' triangles are appended, so that these are not mirrored
    // again.
    auto halfIndexCount = indices_.size();
    // `AddTriangle` accepts vertices that do not exist yet, so the indices are checked here,
    // before they are used to look up twins.
    for (int index : indices_) Checked(index);

    std::vector<int> twins;
    twins.reserve(positions_.size());
    for (int vertex = 0, halfCount = VertexCount(); vertex < halfCount; ++vertex) {
        if (IsOnMidPlane(vertex)) {
            twins.push_back(vertex);
            continue;
        }
        auto twin = GetVertex(vertex);
        twin.position = MirroredInZ(twin.position);
        twin.normal = MirroredInZ(twin.normal);
        twins.push_back(AddVertex(twin, OnTwinBones(BoneWeightAt(vertex), rig)));
    }

    auto twinAt = [&](std::size_t corner) { return twins[static_cast<std::size_t>(indices_[corner])]; };
    // Mirroring reverses a triangle's winding, and swapping its last two corners restores it.
    for (std::size_t first = 0; first < halfIndexCount; first += 3) AddTriangle(twinAt(first), twinAt(first + 2), twinAt(first + 1));
    return twins;
}

engine::BlendShapeFrame PartMeshBuilder::MirroredFrame(const BlendDeltas& deltas, std::span<const int> twins) const {
    engine::BlendShapeFrame frame;
    frame.weight = 1;
    frame.vertices.resize(positions_.size());
    for (auto& [vertex, delta] : deltas) {
        if (vertex < 0 || vertex >= std::ssize(twins)) throw IndexError("A blend shape moves a vertex that the fish's mesh lacks.");
        auto at = static_cast<std::size_t>(vertex);
        // The twin comes first, so that a vertex which is its own twin keeps its delta.
        frame.vertices[static_cast<std::size_t>(twins[at])] = MirroredInZ(delta * scale_);
        // A delta is a difference between positions, so it is scaled but takes no offset.
        frame.vertices[at] = delta * scale_;
    }
    return frame;
}

/// Returns a copy of the vertices and triangles, with room for as many again.
PartMeshBuilder PartMeshBuilder::CopyWithRoomForTwins() const {
    PartMeshBuilder copy(scale_, offset_);
    auto copyTo = [](auto& target, const auto& source) {
        // `assign` keeps the reserved capacity, so appending the twins need not reallocate.
        target.reserve(2 * source.size());
        target.assign(source.begin(), source.end());
    };
    copyTo(copy.positions_, positions_);
    copyTo(copy.normals_, normals_);
    copyTo(copy.uvs_, uvs_);
    copyTo(copy.uv2s_, uv2s_);
    copyTo(copy.boneWeights_, boneWeights_);
    copyTo(copy.indices_, indices_);
    return copy;
}

Ref<engine::Mesh> PartMeshBuilder::ToMesh(const BodyRig& rig) const {
    auto whole = CopyWithRoomForTwins();
    whole.ScaleAndFlip();
    auto twins = whole.AppendMirrorImage(rig);

    auto mesh = New<engine::Mesh>();
    mesh->SetVertices(whole.positions_);
    mesh->SetNormals(whole.normals_);
    mesh->SetUVs(0, whole.uvs_);
    mesh->SetUVs(1, whole.uv2s_);
    mesh->SetTriangles(whole.indices_);
    mesh->SetBoneWeights(whole.boneWeights_);
    rig.SetBindPoses(*mesh, scale_, offset_);
    if (gillDeltas) mesh->AddBlendShapeFrame(GillShapeName, whole.MirroredFrame(*gillDeltas, twins));
    mesh->AddBlendShapeFrame(BulgeShapeName, whole.MirroredFrame(bulgeDeltas, twins));
    mesh->RecalculateTangents();
    return mesh;
}

}
