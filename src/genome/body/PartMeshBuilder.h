#pragma once
#include "engine/assets/Mesh.h"
#include "genome/body/BlendDeltas.h"
#include "genome/body/MeshVertex.h"
#include <optional>
#include <span>
#include <vector>

namespace game {

class BodyRig;

/// A fish's mesh has more vertices or indices than `PartMeshBuilder` allows.
struct MeshTooLargeError : Error {
    using Error::Error;
};

/// Two vertices in one place whose normals have to agree.
struct SeamPair {
    int first = 0;
    int second = 0;
};

/// Whether a triangle's corners are taken in their order, or with the last two swapped so that it faces the other way.
enum class Winding { AsGiven, Reversed };

/// Collects the half of a fish at z ≤ 0, in design space, and mirrors it into a skinned mesh. The body's sweep fills it first, then
/// each generator appends its part. A triangle on the flank runs counter-clockwise in the design's x and y.
///
/// Operations that read a vertex throw `IndexError` when there is none at that index.
class PartMeshBuilder {
public:
    using Vector2 = engine::Vector2;
    using Vector3 = engine::Vector3;

    /// The caps hold for the whole mesh, so the half that is collected may use about half of each.
    static constexpr int MaxVertices = 40000;
    static constexpr int MaxIndices = 120000;

    /// How the gill covers open. Without a list the mesh has no such blend shape.
    std::optional<BlendDeltas> gillDeltas;
    /// How the underside swells; see `BodySurface::RecordBlendDelta`.
    BlendDeltas bulgeDeltas;

    /// The mesh's positions will be scale · (position + offset), with y negated.
    PartMeshBuilder(float scale, const Vector3& offset) : scale_(scale), offset_(offset) {}

    /// The index that the next vertex gets.
    int VertexCount() const { return static_cast<int>(positions_.size()); }
    int IndexCount() const { return static_cast<int>(indices_.size()); }
    const std::vector<Vector3>& Positions() const { return positions_; }
    const std::vector<std::int32_t>& Indices() const { return indices_; }

    /// Returns the new vertex's index. Throws `MeshTooLargeError` at the cap.
    int AddVertex(const MeshVertex& vertex, const engine::BoneWeight& weight);
    /// The vertices need not exist yet. Throws `MeshTooLargeError` at the cap.
    void AddTriangle(int a, int b, int c);
    void AddTriangle(int a, int b, int c, Winding winding) { winding == Winding::AsGiven ? AddTriangle(a, b, c) : AddTriangle(a, c, b); }

    MeshVertex GetVertex(int index) const;
    Vector3 PositionAt(int index) const { return positions_[Checked(index)]; }
    engine::BoneWeight BoneWeightAt(int index) const { return boneWeights_[Checked(index)]; }
    void SetNormal(int index, const Vector3& normal) { normals_[Checked(index)] = normal; }
    /// Returns whether both halves would share the vertex: its position and normal have a z within 0.001 of 0.
    bool IsOnMidPlane(int index) const;

    /// Gives the vertices of the triangles in [firstIndex, endIndex) of the indices the mean of their faces' normals, not
    /// renormalised, then averages each seam pair. Does nothing when the range holds no triangle or runs past the end.
    void SmoothNormals(int firstIndex, int endIndex, std::span<const SeamPair> seamPairs = {});
    /// Gives the last ring of a hinged mouth the normals of the ring before it, flattened into the mid plane.
    /// Such a ring has six vertices beside the columns of its lips.
    void CopyFlatNormals(int upperColumns, int lowerColumns);

    /// Returns the whole fish: scaled, mirrored, with bind poses, tangents and blend shapes. The builder stays as it is.
    /// Throws `MeshTooLargeError`, before any mesh exists, when both halves exceed a cap.
    Ref<engine::Mesh> ToMesh(const BodyRig& rig) const;

private:
    std::size_t Checked(int index) const;
    PartMeshBuilder CopyWithRoomForTwins() const;
    void ScaleAndFlip();
    std::vector<int> AppendMirrorImage(const BodyRig& rig);
    engine::BlendShapeFrame MirroredFrame(const BlendDeltas& deltas, std::span<const int> twins) const;

    float scale_;
    Vector3 offset_;
    std::vector<Vector3> positions_;
    std::vector<Vector3> normals_;
    std::vector<Vector2> uvs_;
    std::vector<Vector2> uv2s_;
    std::vector<engine::BoneWeight> boneWeights_;
    std::vector<std::int32_t> indices_;
};

}
