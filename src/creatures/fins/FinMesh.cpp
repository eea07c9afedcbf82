#include "creatures/fins/FinMesh.h"
#include <numeric>

namespace game {

using namespace engine;

namespace {

/// Returns how a triangle's position changes with u, given two edges in space and in the atlas.
Vector3 TangentOf(const Vector3& firstEdge, const Vector3& secondEdge, const Vector2& firstUv, const Vector2& secondUv) {
    auto tangent = firstEdge * secondUv.y - secondEdge * firstUv.y;
    auto determinant = firstUv.x * secondUv.y - secondUv.x * firstUv.y;
    // A seam has no area in the atlas. Dividing by its rounding error would drown the tangents of its neighbours.
    bool hasArea = std::abs(determinant) > 0.0001f * (firstUv.SqrMagnitude() + secondUv.SqrMagnitude());
    return hasArea ? tangent * (1 / determinant) : tangent;
}

}

std::int32_t FinMesh::AddVertexPair(const RigPoint& particle, const Vector2& atlasUv, const Vector2& sideUv) {
    auto front = std::int32_t(vertices_.size());
    particles_.push_back(&particle);
    vertices_.insert(vertices_.end(), 2, particle.position);
    atlasUvs_.insert(atlasUvs_.end(), 2, atlasUv);
    sideUvs_.insert(sideUvs_.end(), 2, sideUv);
    return front;
}

std::int32_t FinMesh::AddVertexPair(const VectorRig& anchor, const Vector2& atlasUv, const Vector2& sideUv) {
    auto front = AddVertexPair(static_cast<const RigPoint&>(anchor), atlasUv, sideUv);
    if (anchor.HasAltDirection()) anchorVertices_.push_back({&anchor, front});
    return front;
}

std::int32_t FinMesh::AddVertexPairBetween(const VectorRig& anchor, std::int32_t first, std::int32_t second) {
    auto middle = [&](const std::vector<Vector2>& uvs) { return (uvs.at(std::size_t(first)) + uvs.at(std::size_t(second))) / 2; };
    return AddVertexPair(anchor, middle(atlasUvs_), middle(sideUvs_));
}

std::size_t FinMesh::AddSurface(FinSurface surface) {
    surfaces_.push_back(std::move(surface));
    return surfaces_.size() - 1;
}

void FinMesh::Upload(Mesh& mesh) {
    normals_.resize(vertices_.size());
    tangents_.resize(vertices_.size());
    altDirections_.resize(vertices_.size());
    tangentSums_.resize(vertices_.size());
    surfaceDepths_.resize(surfaces_.size());
    surfaceOrder_.resize(surfaces_.size());
    std::iota(surfaceOrder_.begin(), surfaceOrder_.end(), 0);

    mesh.SetVertices(vertices_);
    mesh.SetUVs(0, atlasUvs_);
    mesh.SetUVs(2, sideUvs_);
    UploadTriangles(mesh);
    Rebuild(mesh, Vector3::zero);
    mesh.RecalculateBounds();
}

void FinMesh::Rebuild(Mesh& mesh, const Vector3& eye) {
    ReadParticles();
    SumFaces();
    FinishNormalsAndTangents();
    mesh.SetVertices(vertices_);
    mesh.SetNormals(normals_);
    mesh.SetTangents(tangents_);
    mesh.SetUVs(1, altDirections_);
    if (SortSurfaces(eye)) UploadTriangles(mesh);
}

void FinMesh::ReadParticles() {
    for (std::size_t i = 0; i < particles_.size(); ++i) vertices_[2 * i] = vertices_[2 * i + 1] = particles_[i]->position;
    for (auto [anchor, vertex] : anchorVertices_) altDirections_[vertex] = altDirections_[vertex + 1] = anchor->WorldAltDirection();
}

void FinMesh::SumFaces() {
    std::fill(normals_.begin(), normals_.end(), Vector3::zero);
    std::fill(tangentSums_.begin(), tangentSums_.end(), Vector3::zero);
    for (auto& surface : surfaces_) {
        for (auto& [a, b, c, faceNormal] : surface.triangles) {
            auto firstEdge = vertices_[b] - vertices_[a];
            auto secondEdge = vertices_[c] - vertices_[a];
            auto tangent = TangentOf(firstEdge, secondEdge, atlasUvs_[b] - atlasUvs_[a], atlasUvs_[c] - atlasUvs_[a]);
            auto cross = Vector3::Cross(firstEdge, secondEdge);
            if (auto length = cross.Magnitude(); !Mathf::Approximately(length, 0)) faceNormal = cross / length;
            for (auto vertex : {a, b, c}) {
                tangentSums_[vertex] += tangent;
                normals_[vertex] += faceNormal;
            }
        }
    }
}

void FinMesh::FinishNormalsAndTangents() {
    for (std::size_t front = 0; front < vertices_.size(); front += 2) {
        auto normal = normals_[front].Normalized();
        auto tangent = (tangentSums_[front] - normal * Vector3::Dot(normal, tangentSums_[front])).Normalized();
        normals_[front] = normal;
        normals_[front + 1] = -normal;
        tangents_[front] = Vector4(tangent, -1);
        tangents_[front + 1] = Vector4(tangent, 1);
    }
}

bool FinMesh::SortSurfaces(const Vector3& eye) {
    for (std::size_t i = 0; i < surfaces_.size(); ++i) {
        Vector3 sum;
        for (auto corner : surfaces_[i].corners) sum += vertices_[corner];
        surfaceDepths_[i] = (sum / 4 - eye).SqrMagnitude();
    }
    auto isFarther = [&](std::size_t first, std::size_t second) { return surfaceDepths_[first] > surfaceDepths_[second]; };
    if (std::is_sorted(surfaceOrder_.begin(), surfaceOrder_.end(), isFarther)) return false;
    std::sort(surfaceOrder_.begin(), surfaceOrder_.end(), isFarther);
    return true;
}

void FinMesh::UploadTriangles(Mesh& mesh) {
    indices_.clear();
    for (auto index : surfaceOrder_)
        for (auto& front : surfaces_[index].triangles)
            indices_.insert(indices_.end(), {front.a, front.b, front.c, front.c + 1, front.b + 1, front.a + 1});
    mesh.SetTriangles(indices_, 0, false);
}

}
