#pragma once
#include "engine/assets/DeviceAsset.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix4x4.h"
#include "engine/math/Shapes.h"
#include <array>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

namespace engine {

class MeshLevels;

/// Up to four bones that move a vertex.
struct BoneWeight {
    std::array<std::int32_t, 4> bones{};
    std::array<float, 4> weights{};
    bool operator==(const BoneWeight&) const = default;
};

/// Per-vertex deltas, which apply in full at `weight`.
struct BlendShapeFrame {
    float weight = 0;
    std::vector<Vector3> vertices;
    std::vector<Vector3> normals;
    std::vector<Vector3> tangents;
    bool operator==(const BlendShapeFrame&) const = default;
};
struct BlendShape {
    std::string name;
    std::vector<BlendShapeFrame> frames;
    bool operator==(const BlendShape&) const = default;
};

/// How wide the indices are stored.
enum class IndexFormat : std::int32_t { UInt16, UInt32 };

/// A surface of triangles. A channel is empty or has an entry for each vertex, and every index is in range,
/// so drawing needs no checks. A setter that would break this throws and changes nothing.
/// `Version` follows the channels, triangles and blend shapes, but not the public fields. Setters reuse the capacity that is there.
class Mesh : public DeviceAsset {
public:
    static constexpr int UVChannels = 8;

    Bounds bounds;
    std::vector<Matrix4x4> bindposes;

    int VertexCount() const { return int(vertices_.size()); }
    const std::vector<Vector3>& Vertices() const { return vertices_; }
    const std::vector<Vector3>& Normals() const { return normals_; }
    /// `w` is the sign of the bitangent: 1 or -1.
    const std::vector<Vector4>& Tangents() const { return tangents_; }
    const std::vector<Color32>& Colors() const { return colors_; }
    const std::vector<BoneWeight>& BoneWeights() const { return boneWeights_; }
    /// Components that were not given are 0.
    const std::vector<Vector4>& UVs(int channel) const { return uvs_.at(std::size_t(channel)); }

    /// A different vertex count clears the other channels, the triangles and the blend shapes.
    void SetVertices(std::span<const Vector3> vertices);
    void SetNormals(std::span<const Vector3> normals) { Set(normals_, normals); }
    void SetTangents(std::span<const Vector4> tangents) { Set(tangents_, tangents); }
    void SetColors(std::span<const Color32> colors) { Set(colors_, colors); }
    void SetColors(std::span<const Color> colors) { Set(colors_, colors); }
    void SetBoneWeights(std::span<const BoneWeight> weights) { Set(boneWeights_, weights); }
    void SetUVs(int channel, std::span<const Vector2> uvs) { Set(uvs_.at(std::size_t(channel)), uvs); }
    void SetUVs(int channel, std::span<const Vector3> uvs) { Set(uvs_.at(std::size_t(channel)), uvs); }
    void SetUVs(int channel, std::span<const Vector4> uvs) { Set(uvs_.at(std::size_t(channel)), uvs); }

    int SubMeshCount() const { return int(subMeshes_.size()); }
    void SetSubMeshCount(int count);
    const std::vector<std::int32_t>& Triangles(int subMesh) const { return subMeshes_.at(std::size_t(subMesh)); }
    /// The indices of all sub-meshes, concatenated.
    std::vector<std::int32_t> Triangles() const;
    /// Three indices a triangle, clockwise as seen from its front.
    void SetTriangles(std::span<const std::int32_t> indices, int subMesh = 0, bool calculateBounds = true);
    IndexFormat GetIndexFormat() const { return indexFormat_; }
    /// The format is 32 bits whenever an index needs it, whatever is set here.
    void SetIndexFormat(IndexFormat format);

    /// What cameras draw that see the mesh from afar; may be null. Its indices must be the mesh's own, and copies of the mesh may share it.
    /// It is lost when the triangles or the number of vertices change.
    const std::shared_ptr<const MeshLevels>& Levels() const { return levels_; }
    void SetLevels(std::shared_ptr<const MeshLevels> levels);

    const std::vector<BlendShape>& BlendShapes() const { return blendShapes_; }
    /// Appends the frame to the shape of that name, creating the shape if needed.
    void AddBlendShapeFrame(const std::string& shape, BlendShapeFrame frame);

    /// Clears everything but the name.
    void Clear();
    void RecalculateBounds();
    /// Averages the triangles around each vertex, weighted by area.
    void RecalculateNormals();
    /// Uses the first UV channel and the normals; clears the tangents if either is missing.
    void RecalculateTangents();

protected:
    void TearDown() override;

private:
    void RequireVertexCount(std::size_t count) const;
    template <class To, class From> void Set(std::vector<To>& channel, std::span<const From> values) {
        if (!values.empty()) RequireVertexCount(values.size());
        if constexpr (std::same_as<To, From>) channel.assign(values.begin(), values.end());
        else {
            channel.clear();
            for (auto& value : values) channel.push_back(To(value));
        }
        MarkChanged();
    }

    IndexFormat indexFormat_ = IndexFormat::UInt16;
    std::vector<Vector3> vertices_;
    std::vector<Vector3> normals_;
    std::vector<Vector4> tangents_;
    std::vector<Color32> colors_;
    std::vector<BoneWeight> boneWeights_;
    std::array<std::vector<Vector4>, UVChannels> uvs_;
    std::vector<std::vector<std::int32_t>> subMeshes_{1};
    std::shared_ptr<const MeshLevels> levels_;
    std::vector<BlendShape> blendShapes_;
    std::unordered_map<std::string, std::size_t> blendShapeIndices_;   ///< positions in `blendShapes_`, by name
};

}
