/*
 * Keeps a mesh's channels, triangles and blend shapes consistent with its vertices, and derives
 * bounds, normals and tangents from them. Vertices come first, since their count decides what the
 * other setters accept, then triangles. Checks run before writes, so a throw leaves the mesh as it
 * was. Tangents are computed last, because they need triangles, the first UV channel and normals.
 */
#include "engine/assets/Mesh.h"
#include <algorithm>

namespace engine {

void Mesh::RequireVertexCount(std::size_t count) const {
    if (count != vertices_.size()) throw game::ArgumentError("A mesh channel needs an entry for each vertex.");
}

void Mesh::SetVertices(std::span<const Vector3> vertices) {
    // With an equal count the old triangles and channels still fit, so moving the vertices keeps
    // them. The bounds aren't updated here.
    if (vertices.size() != vertices_.size()) {
        for (auto& subMesh : subMeshes_) subMesh.clear();
        for (auto& channel : uvs_) channel.clear();
        normals_.clear();
        tangents_.clear();
        colors_.clear();
        boneWeights_.clear();
        blendShapes_.clear();
        blendShapeIndices_.clear();
        levels_ = nullptr;
    }
    vertices_.assign(vertices.begin(), vertices.end());
    MarkChanged();
}

void Mesh::SetSubMeshCount(int count) {
    // a larger count can only come from damaged data
    if (count < 0 || count > 1 << 20) throw game::ArgumentRangeError("A mesh can't have so many sub-meshes.");
    subMeshes_.resize(std::size_t(count));
    levels_ = nullptr;
    MarkChanged();
}

std::vector<std::int32_t> Mesh::Triangles() const {
    std::vector<std::int32_t> all;
    for (auto& subMesh : subMeshes_) all.insert(all.end(), subMesh.begin(), subMesh.end());
    return all;
}

// Index 65535 still fits 16 bits; 65536 is the first that doesn't.
static bool NeedsWideIndices(std::span<const std::int32_t> indices) {
    return std::any_of(indices.begin(), indices.end(), [](auto index) { return index > 0xFFFF; });
}

void Mesh::SetTriangles(std::span<const std::int32_t> indices, int subMesh, bool calculateBounds) {
    if (subMesh < 0 || subMesh >= SubMeshCount()) throw game::IndexError("The mesh has no such sub-mesh.");
    if (indices.size() % 3 != 0) throw game::ArgumentError("A triangle has three corners.");
    if (std::any_of(indices.begin(), indices.end(), [this](auto index) { return index < 0 || index >= VertexCount(); }))
        throw game::IndexError("A triangle's vertex index is out of range.");
    subMeshes_[std::size_t(subMesh)].assign(indices.begin(), indices.end());
    // Only widens: new triangles with small indices leave the format at 32 bits until
    // `SetIndexFormat` or `Clear` runs.
    if (NeedsWideIndices(indices)) indexFormat_ = IndexFormat::UInt32;
    levels_ = nullptr;
    MarkChanged();
    if (calculateBounds) RecalculateBounds();
}

void Mesh::SetLevels(std::shared_ptr<const MeshLevels> levels) {
    levels_ = std::move(levels);
    MarkChanged();
}

void Mesh::SetIndexFormat(IndexFormat format) {
    indexFormat_ = std::any_of(subMeshes_.begin(), subMeshes_.end(), NeedsWideIndices) ? IndexFormat::UInt32 : format;
    MarkChanged();
}

void Mesh::AddBlendShapeFrame(const std::string& shape, BlendShapeFrame frame) {
    RequireVertexCount(frame.vertices.size());
    for (auto deltas : {&frame.normals, &frame.tangents})
        if (!deltas->empty()) RequireVertexCount(deltas->size());
    // Proposes the end of `blendShapes_` as the position. A known name keeps its old position, and
    // the frame joins that shape.
    auto [entry, isNew] = blendShapeIndices_.try_emplace(shape, blendShapes_.size());
    if (isNew) blendShapes_.push_back({shape, {}});
    blendShapes_[entry->second].frames.push_back(std::move(frame));
    MarkChanged();
}

void Mesh::Clear() {
    SetVertices({});
    subMeshes_.resize(1);
    bindposes.clear();
    bounds = {};
    indexFormat_ = IndexFormat::UInt16;
}

void Mesh::TearDown() {
    Clear();
    DeviceAsset::TearDown();
}

void Mesh::RecalculateBounds() {
    bounds = {};
    if (vertices_.empty()) return;
    // Starting at a vertex rather than at zero keeps the origin out of the box when the mesh lies
    // away from it.
    auto min = vertices_[0], max = min;
    for (auto& vertex : vertices_) {
        min = Vector3::Min(min, vertex);
        max = Vector3::Max(max, vertex);
    }
    bounds = Bounds::FromMinMax(min, max);
}

void Mesh::RecalculateNormals() {
    MarkChanged();
    normals_.assign(vertices_.size(), {});
    for (auto& triangles : subMeshes_)
        for (std::size_t i = 0; i < triangles.size(); i += 3) {
            auto& corner = vertices_[std::size_t(triangles[i])];
            // The cross product isn't normalized, so its length, twice the triangle's area, is the
            // weight: a right triangle with legs 2 and 3 adds a vector of length 6, one with legs
            // 1 and 1 a vector of length 1.
            auto normal =
                Vector3::Cross(vertices_[std::size_t(triangles[i + 1])] - corner, vertices_[std::size_t(triangles[i + 2])] - corner);
            for (auto k : {i, i + 1, i + 2}) normals_[std::size_t(triangles[k])] += normal;
        }
    for (auto& normal : normals_) {
        auto length = normal.Magnitude();   // tiny triangles have tiny normals that still count
        normal = length > 0 ? normal / length : Vector3::zero;
    }
}

void Mesh::RecalculateTangents() {
    MarkChanged();
    auto& uvs = uvs_[0];
    if (uvs.empty() || normals_.empty()) return tangents_.clear();
    // the direction in which the position changes with u (along) and with v (across)
    std::vector<Vector3> along(vertices_.size()), across(vertices_.size());
    for (auto& triangles : subMeshes_)
        for (std::size_t i = 0; i < triangles.size(); i += 3) {
            auto a = std::size_t(triangles[i]), b = std::size_t(triangles[i + 1]), c = std::size_t(triangles[i + 2]);
            auto side1 = vertices_[b] - vertices_[a], side2 = vertices_[c] - vertices_[a];
            auto uv1 = uvs[b] - uvs[a], uv2 = uvs[c] - uvs[a];
            // Twice the signed area in UV space. With uv1 = (1, 0) and uv2 = (0, 1) it is 1, and
            // the two directions are simply those of side1 and side2. At 0 the UVs give no
            // direction to divide out.
            auto area = uv1.x * uv2.y - uv2.x * uv1.y;
            if (area == 0) continue;
            auto triangleAlong = ((side1 * uv2.y - side2 * uv1.y) / area).Normalized();
            auto triangleAcross = ((side2 * uv1.x - side1 * uv2.x) / area).Normalized();
            for (auto corner : {a, b, c}) {
                along[corner] += triangleAlong;
                across[corner] += triangleAcross;
            }
        }
    tangents_.resize(vertices_.size());
    for (std::size_t i = 0; i < vertices_.size(); ++i) {
        auto tangent = Vector3::ProjectOnPlane(along[i], normals_[i]).Normalized();
        // Without a direction, as at a vertex that no triangle uses, a vector perpendicular to the
        // normal stands in: the rotation that turns forward to the normal takes right along.
        if (tangent == Vector3::zero) tangent = Quaternion::FromToRotation(Vector3::forward, normals_[i]) * Vector3::right;
        // Compares the summed direction of v with the one that normal and tangent imply; the sign
        // flips where the UVs are mirrored.
        tangents_[i] = Vector4(tangent, Mathf::Sign(Vector3::Dot(Vector3::Cross(normals_[i], tangent), across[i])));
    }
}

}
