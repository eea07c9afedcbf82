/*
 * Writes a mesh to a binary stream and rebuilds it from one. Write and ReadBody have to visit the
 * same parts in the same order: index format, vertex channels, sub-meshes, bind poses, bone
 * weights, bounds and blend shapes. Changing either side alone makes every later part misread.
 * Both directions require the main thread before they touch a mesh.
 */
#include "persistence/payloads/MeshHolder.h"
#include "core/IActionScheduler.h"
#include <limits>

namespace game {

using engine::IndexFormat;
using engine::Mesh;

// A specialization has to be declared before the template is first used for its type, so this
// stands above the code that writes and reads bone weights.
template <> inline constexpr bool IsRawValue<engine::BoneWeight> = true;

/// Texture coordinates are stored with two components.
static std::vector<engine::Vector2> ToVector2s(const std::vector<engine::Vector4>& uvs) {
    std::vector<engine::Vector2> converted;
    converted.reserve(uvs.size());
    for (auto& uv : uvs) converted.push_back(engine::Vector2(uv));
    return converted;
}

void MeshHolder::Write(DataWriter& writer) const {
    writer.Context().Resolve<IActionScheduler>().RequireMainThread();
    if (!engine::Alive(mesh)) throw ResultException("There is no mesh.");   // a destroyed mesh is empty and would overwrite a good file
    writer.WriteHeader(PayloadKind::Mesh, Version);

    // Vertex channels carry the same limit here as in ReadBody, so that a mesh which can be saved
    // is not too long to load.
    auto limited = [](auto& channel) { return Limited(channel, MaxArrayLength); };
    writer.Fields(mesh->GetIndexFormat(), limited(mesh->Vertices()), limited(mesh->Colors()), limited(mesh->Normals()),
                  limited(mesh->Tangents()));
    for (int channel = 0; channel < Mesh::UVChannels; ++channel) writer.WriteArray(ToVector2s(mesh->UVs(channel)));

    writer.WriteInt(mesh->SubMeshCount());
    // The flag tells whether the indices are 16-bit. It isn't stored per sub-mesh: ReadBody
    // derives it from the index format, which therefore comes first in the stream.
    for (int i = 0; i < mesh->SubMeshCount(); ++i) writer.WriteIntArray(mesh->Triangles(i), mesh->GetIndexFormat() == IndexFormat::UInt16);
    writer.WriteArray(mesh->bindposes);
    writer.WriteArray(mesh->BoneWeights());
    writer.Fields(mesh->bounds.center, mesh->bounds.Size());

    writer.WriteInt(std::int32_t(mesh->BlendShapes().size()));
    for (auto& shape : mesh->BlendShapes()) {
        writer.Fields(shape.name, std::int32_t(shape.frames.size()));
        for (auto& frame : shape.frames) {
            writer.WriteFloat(frame.weight);
            // The loop variable is a copy, so resizing it pads what is written and leaves the
            // mesh's own frame as it was.
            for (auto deltas : {frame.vertices, frame.normals, frame.tangents}) {
                deltas.resize(mesh->Vertices().size());   // the format needs a delta for each vertex, even if the frame has none
                writer.WriteArray(deltas);
            }
        }
    }
}

static void ReadBody(DataReader& reader, Mesh& mesh) {
    constexpr auto Max = MeshHolder::MaxArrayLength;
    constexpr auto Unlimited = std::numeric_limits<std::int32_t>::max();

    auto format = IndexFormat(reader.ReadInt());
    mesh.SetIndexFormat(format);
    mesh.SetVertices(reader.ReadVector3Array(Max));
    mesh.SetColors(reader.ReadColor32Array(Max));
    mesh.SetNormals(reader.ReadVector3Array(Max));
    mesh.SetTangents(reader.ReadVector4Array(Max));
    for (int channel = 0; channel < Mesh::UVChannels; ++channel) mesh.SetUVs(channel, reader.ReadVector2Array(Max));

    // each sub-mesh takes at least the count of its indices
    mesh.SetSubMeshCount(int(reader.ReadCount(Unlimited, sizeof(std::int32_t), DataReader::NegativeCount::Throws)));
    for (int i = 0; i < mesh.SubMeshCount(); ++i)
        mesh.SetTriangles(reader.ReadIntArray(Unlimited, format == IndexFormat::UInt16), i, false);
    mesh.bindposes = reader.ReadArray<engine::Matrix4x4>(Unlimited);
    mesh.SetBoneWeights(reader.ReadArray<engine::BoneWeight>(Unlimited));
    mesh.bounds.center = reader.ReadVector3();
    // The stream holds the full size, while the mesh keeps half of it: a stored size of 4 gives an
    // extent of 2.
    mesh.bounds.extents = reader.ReadVector3() / 2;

    // Counting down to zero makes a negative count read as no shapes; the frame loop below does
    // the same.
    for (auto shapes = reader.ReadInt(); shapes > 0; --shapes) {
        auto name = reader.ReadString();
        for (auto frames = reader.ReadInt(); frames > 0; --frames) {
            engine::BlendShapeFrame frame;
            reader.Fields(frame.weight, Limited(frame.vertices, Max), Limited(frame.normals, Max), Limited(frame.tangents, Max));
            // Frames are added one at a time under their shape's name, in stored order.
            mesh.AddBlendShapeFrame(name, std::move(frame));
        }
    }
}

MeshHolder MeshHolder::Read(DataReader& reader, std::uint16_t) {
    reader.Context().Resolve<IActionScheduler>().RequireMainThread();
    reader.ReadHeader(PayloadKind::Mesh, Version);
    auto mesh = New<Mesh>();
    // The mesh's setters receive values straight from the file. A ProgrammingError raised here is
    // thus caused by the data, and is reported as a format error like other damage.
    try {
        ReadBody(reader, *mesh);
    } catch (const ProgrammingError&) {
        throw DataFormatException("The parts of the mesh don't fit together.");
    }
    return {mesh};
}

}
