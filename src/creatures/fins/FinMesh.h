#pragma once
#include "creatures/fins/VectorRig.h"
#include <array>

namespace game {

/// A triangle of a fin's front face.
struct TriangleRecord {
    std::int32_t a = 0;
    std::int32_t b = 0;
    std::int32_t c = 0;
    engine::Vector3 faceNormal = {};   ///< kept while the triangle has no area

    bool operator==(const TriangleRecord&) const = default;
};

/// One fin, or one of a pair.
struct FinSurface {
    /// Each has a twin on the back, with the vertices after its own and the opposite winding.
    std::vector<TriangleRecord> triangles;
    std::array<std::int32_t, 4> corners{};   ///< front vertices
};

/// The mesh of all soft fins of a fish. Each particle has two vertices: an even one for the front face and the next for the back.
/// UV channel 0 is the place in the atlas, 1 an anchor's world alternate direction, 2 the place in the side view.
class FinMesh {
public:
    /// Both overloads return the particle's front vertex. The particle must outlive the mesh.
    std::int32_t AddVertexPair(const RigPoint& particle, const engine::Vector2& atlasUv, const engine::Vector2& sideUv);
    std::int32_t AddVertexPair(const VectorRig& anchor, const engine::Vector2& atlasUv, const engine::Vector2& sideUv);
    /// Adds an anchor whose texture coordinates lie halfway between those of two vertices.
    std::int32_t AddVertexPairBetween(const VectorRig& anchor, std::int32_t first, std::int32_t second);
    /// Returns the surface's index.
    std::size_t AddSurface(FinSurface surface);
    void AddTriangle(std::size_t surface, const TriangleRecord& triangle) { surfaces_.at(surface).triangles.push_back(triangle); }

    /// Fills the mesh with all channels. Called once, after the last addition.
    void Upload(engine::Mesh& mesh);
    /// Moves the vertices to their particles, renews normals and tangents, and orders the surfaces from far to near for the eye.
    void Rebuild(engine::Mesh& mesh, const engine::Vector3& eye);

private:
    struct AnchorVertex {
        const VectorRig* anchor;
        std::int32_t vertex;
    };

    void ReadParticles();
    void SumFaces();
    void FinishNormalsAndTangents();
    /// Returns whether the order has changed.
    bool SortSurfaces(const engine::Vector3& eye);
    void UploadTriangles(engine::Mesh& mesh);

    std::vector<const RigPoint*> particles_;
    std::vector<AnchorVertex> anchorVertices_;
    std::vector<FinSurface> surfaces_;
    std::vector<float> surfaceDepths_;   ///< squared distances from the eye
    std::vector<std::size_t> surfaceOrder_;
    std::vector<std::int32_t> indices_;

    // One entry a vertex.
    std::vector<engine::Vector3> vertices_;
    std::vector<engine::Vector3> normals_;
    std::vector<engine::Vector3> tangentSums_;
    std::vector<engine::Vector4> tangents_;
    std::vector<engine::Vector2> atlasUvs_;
    std::vector<engine::Vector3> altDirections_;
    std::vector<engine::Vector2> sideUvs_;
};

}
