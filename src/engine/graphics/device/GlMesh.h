#pragma once
#include "engine/assets/Mesh.h"
#include "engine/graphics/device/GlCopy.h"

namespace engine {

/// A mesh on the device: one buffer that holds its channels and then its indices.
class GlMesh : public GlCopy {
public:
    /// Returns the mesh's copy, uploading it if it has changed.
    static GlMesh& Of(const Mesh& mesh);
    /// Sets what shaders read from the channels that a mesh lacks.
    static void SetChannelDefaults();

    void Bind() const { glBindVertexArray(vertexArray_.Name()); }
    /// The mesh must be bound. Level 0 has all triangles. A level or a sub-mesh that doesn't exist draws nothing.
    void Draw(GLenum primitive, int level, int subMesh) const;

private:
    struct IndexRange {
        std::size_t offset;   ///< in bytes
        GLsizei count;
    };
    void Upload(const Mesh& mesh);
    void UploadChannels(const Mesh& mesh);
    void AddRange(std::span<const std::int32_t> indices);
    /// Returns the offset in the buffer at which the bytes were put.
    std::size_t Append(std::span<const std::byte> bytes);

    GlObject vertexArray_ = GlObject::NewVertexArray();
    GlObject buffer_ = GlObject::NewBuffer();
    std::size_t usedBytes_ = 0;
    std::size_t subMeshCount_ = 0;
    std::vector<IndexRange> ranges_;   ///< of each sub-mesh, level after level
};

}
