/*
 * Copies a mesh's vertex channels and triangle indices into one buffer and draws ranges of it.
 * `Of` compares versions and, if they differ, has `Upload` size the buffer, append the channels,
 * and then append the indices of level 0 and of the further levels. `usedBytes_` is the write
 * position that these steps share, and `ranges_` records where each index list landed, for `Draw`
 * to look up.
 */
#include "engine/graphics/device/GlMesh.h"
#include "engine/assets/MeshLevels.h"
#include "engine/graphics/ShaderInterface.h"

namespace engine {

namespace {

using namespace ShaderInterface;

constexpr int ChannelCount = FirstUVChannel + Mesh::UVChannels;

struct Channel {
    std::span<const std::byte> bytes;
    GLsizei stride = 0;
    GLint components = 0;
    GLenum type = GL_FLOAT;
    GLuint offset = 0;   ///< within one vertex's element
};

// The channel only views the vector's memory and must not outlive it.
template <class T> Channel ChannelOf(const std::vector<T>& values, GLint components, GLenum type = GL_FLOAT, GLuint offset = 0) {
    return {std::as_bytes(std::span(values)), sizeof(T), components, type, offset};
}

std::array<Channel, ChannelCount> ChannelsOf(const Mesh& mesh) {
    std::array<Channel, ChannelCount> channels;
    channels[PositionChannel] = ChannelOf(mesh.Vertices(), 3);
    channels[NormalChannel] = ChannelOf(mesh.Normals(), 3);
    channels[TangentChannel] = ChannelOf(mesh.Tangents(), 4);
    channels[ColorChannel] = ChannelOf(mesh.Colors(), 4, GL_UNSIGNED_BYTE);
    channels[BoneIndexChannel] = ChannelOf(mesh.BoneWeights(), 4, GL_INT, offsetof(BoneWeight, bones));
    channels[BoneWeightChannel] = ChannelOf(mesh.BoneWeights(), 4, GL_FLOAT, offsetof(BoneWeight, weights));
    for (int uv = 0; uv < Mesh::UVChannels; ++uv) channels[std::size_t(FirstUVChannel + uv)] = ChannelOf(mesh.UVs(uv), 4);
    return channels;
}

std::span<const MeshLevel> LevelsOf(const Mesh& mesh) {
    if (!mesh.Levels()) return {};
    return mesh.Levels()->Get();
}

// Has to count the same lists that `Upload` appends, because the storage can't grow afterwards.
// Four positions of 12 bytes and two triangles need 48 + 24 = 72 bytes.
std::size_t BufferSize(const Mesh& mesh) {
    std::size_t size = 0;
    auto channels = ChannelsOf(mesh);
    for (auto& channel : channels) size += channel.bytes.size();
    size -= channels[BoneWeightChannel].bytes.size();   // shares the bytes of the bone indices
    for (int subMesh = 0; subMesh < mesh.SubMeshCount(); ++subMesh) size += std::span(mesh.Triangles(subMesh)).size_bytes();
    for (auto& level : LevelsOf(mesh))
        for (auto& indices : level.subMeshes) size += std::span(indices).size_bytes();
    return size;
}

}

GlMesh& GlMesh::Of(const Mesh& mesh) {
    auto& copy = SlotOf<GlMesh>(mesh);
    if (copy.version != mesh.Version()) copy.Upload(mesh);
    return copy;
}

void GlMesh::SetChannelDefaults() {
    for (GLuint channel = 0; channel < ChannelCount; ++channel) glVertexAttrib4f(channel, 0, 0, 0, 0);
    glVertexAttrib4f(ColorChannel, 1, 1, 1, 1);
    // An integer attribute needs integer values; the floats from the loop would be undefined
    // there.
    glVertexAttribI4i(BoneIndexChannel, 0, 0, 0, 0);
}

void GlMesh::Upload(const Mesh& mesh) {
    // New storage each time, so that the upload doesn't wait for draws that still read the old one.
    glNamedBufferData(buffer_.Name(), GLsizeiptr(BufferSize(mesh)), nullptr, version == 0 ? GL_STATIC_DRAW : GL_DYNAMIC_DRAW);
    // Must precede the first append, which starts at the front of the new storage.
    usedBytes_ = 0;
    UploadChannels(mesh);

    // `Draw` computes positions in this list, so each level has to supply `subMeshCount_` entries,
    // empty ones included. A shorter level would shift those after it.
    ranges_.clear();
    subMeshCount_ = std::size_t(mesh.SubMeshCount());
    for (int subMesh = 0; subMesh < mesh.SubMeshCount(); ++subMesh) AddRange(mesh.Triangles(subMesh));
    for (auto& level : LevelsOf(mesh))
        for (auto& indices : level.subMeshes) AddRange(indices);
    glVertexArrayElementBuffer(vertexArray_.Name(), buffer_.Name());
    // An exception before this line leaves the old version, so the next `Of` uploads again.
    version = mesh.Version();
}

void GlMesh::UploadChannels(const Mesh& mesh) {
    static_assert(BoneWeightChannel == BoneIndexChannel + 1);
    auto array = vertexArray_.Name();
    auto channels = ChannelsOf(mesh);
    std::size_t start = 0;
    for (GLuint location = 0; location < ChannelCount; ++location) {
        auto& channel = channels[location];
        if (channel.bytes.empty()) {
            // An earlier upload may have enabled the channel, which would then read outdated
            // offsets.
            glDisableVertexArrayAttrib(array, location);
            continue;
        }
        // The bone weights keep the `start` that the bone indices got one round earlier. Both read
        // the same elements, at different offsets.
        if (location != BoneWeightChannel) start = Append(channel.bytes);
        glEnableVertexArrayAttrib(array, location);
        glVertexArrayVertexBuffer(array, location, buffer_.Name(), GLintptr(start), channel.stride);
        // The first call keeps integers as they are. The second yields floats and scales colour
        // bytes, so 255 becomes 1.0.
        if (channel.type == GL_INT) glVertexArrayAttribIFormat(array, location, channel.components, channel.type, channel.offset);
        else glVertexArrayAttribFormat(array, location, channel.components, channel.type, channel.type == GL_UNSIGNED_BYTE, channel.offset);
    }
}

void GlMesh::AddRange(std::span<const std::int32_t> indices) {
    ranges_.push_back({.offset = Append(std::as_bytes(indices)), .count = GLsizei(indices.size())});
}

std::size_t GlMesh::Append(std::span<const std::byte> bytes) {
    if (!bytes.empty()) glNamedBufferSubData(buffer_.Name(), GLintptr(usedBytes_), GLsizeiptr(bytes.size()), bytes.data());
    // Returns the old position and moves on: with 48 bytes used, 24 more return 48 and leave 72.
    return std::exchange(usedBytes_, usedBytes_ + bytes.size());
}

void GlMesh::Draw(GLenum primitive, int level, int subMesh) const {
    // With two sub-meshes, sub-mesh 1 of level 1 is range 1 * 2 + 1 = 3. The sub-mesh is checked
    // by itself too, as sub-mesh 2 of level 0 would otherwise draw the first range of level 1.
    // Negative numbers become huge and fail the checks.
    auto index = std::size_t(level) * subMeshCount_ + std::size_t(subMesh);
    if (std::size_t(subMesh) >= subMeshCount_ || index >= ranges_.size()) return;
    auto& range = ranges_[index];
    if (range.count > 0) glDrawElements(primitive, range.count, GL_UNSIGNED_INT, reinterpret_cast<const void*>(range.offset));
}

}
