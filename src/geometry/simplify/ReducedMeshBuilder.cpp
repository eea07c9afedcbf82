/*
 * Tracks which source vertex each triangle corner takes its looks from while vertices collapse,
 * then builds a mesh from what is left. `Collapse` updates these sources and the topology
 * together. `AddTriangle` turns the corners of a triangle into shared outputs, and `WriteTo`
 * copies the channels for them. All collapses must precede the first `AddTriangle`, which records
 * the corners as they are at that moment.
 */
#include "geometry/simplify/ReducedMeshBuilder.h"

namespace game {

using namespace engine;

ReducedMeshBuilder::ReducedMeshBuilder(const Mesh& source, const WeldedMesh& welded)
    : source_(source),
      welded_(welded),
      topology_(welded, source),
      firstOutputs_(welded.localPositions.size(), -1),
      subMeshes_(welded.subMeshes.size()) {
    auto indices = source.Triangles();
    // Entries are found by triangle number, so they follow the order of the index list. An
    // incomplete triple at the end is dropped: 7 indices give 2 triangles.
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) sources_.push_back({indices[i], indices[i + 1], indices[i + 2]});
}

void ReducedMeshBuilder::Collapse(std::int32_t from, std::int32_t into) {
    // Has to come first: it needs the triangles around `from`, including those that join it to
    // `into`, as they are before the collapse.
    HandOverSources(from, into);
    topology_.Collapse(from, into);
}

void ReducedMeshBuilder::HandOverSources(std::int32_t from, std::int32_t into) {
    // a moved corner looks as the surface that it belongs to does at `into`
    for (auto face : topology_.FacesOf(from)) {
        if (topology_.Triangle(face).HasVertex(into)) continue;
        auto source = SourceAt(face, from);
        // Starting below the lowest likeness lets even a 0 be taken. On a tie the first side wins,
        // and without any side the corner keeps its source.
        auto bestLikeness = -1;
        for (auto side : topology_.FacesOf(from)) {
            if (!topology_.Triangle(side).HasVertex(into)) continue;
            auto likeness = LikenessAt(from, face, side);
            if (likeness <= bestLikeness) continue;
            bestLikeness = likeness;
            source = SourceAt(side, into);
        }
        // Only triangles without `into` are written and only those with it are copied from, so the
        // order of the faces doesn't matter.
        SourceAt(face, from) = source;
    }
}

// 2 means one source vertex serves both corners; 1 means that only the index of their first
// texture coordinate agrees; 0 means that neither does.
int ReducedMeshBuilder::LikenessAt(std::int32_t vertex, std::int32_t face, std::int32_t other) {
    if (SourceAt(face, vertex) == SourceAt(other, vertex)) return 2;
    return topology_.Triangle(face).UvIndexAt(vertex) == topology_.Triangle(other).UvIndexAt(vertex) ? 1 : 0;
}

void ReducedMeshBuilder::AddTriangle(int subMesh, std::int32_t triangle) {
    auto& corners = topology_.Triangle(triangle);
    for (std::size_t i = 0; i < 3; ++i)
        subMeshes_[std::size_t(subMesh)].push_back(FindOrAdd(
            {.vertex = corners.vertices[i], .source = sources_[std::size_t(triangle)][i], .uvSource = corners.uvIndex[i], .next = -1}));
}

// The outputs of one welded vertex form a list linked by index. If vertex 5 has outputs 3 and 9,
// `firstOutputs_[5]` is 3, `outputs_[3].next` is 9 and `outputs_[9].next` is -1.
std::int32_t ReducedMeshBuilder::FindOrAdd(const Output& wanted) {
    auto link = &firstOutputs_[std::size_t(wanted.vertex)];
    while (*link >= 0) {
        auto& output = outputs_[std::size_t(*link)];
        if (LooksLike(output, wanted)) return *link;
        link = &output.next;
    }
    // The link is written before the push, as it may point into `outputs_`, whose elements can
    // move when it grows.
    auto added = std::int32_t(outputs_.size());
    *link = added;
    outputs_.push_back(wanted);
    return added;
}

// Normals and tangents are left out, so corners that differ only in these merge. A channel that
// the source lacks counts as equal.
bool ReducedMeshBuilder::LooksLike(const Output& a, const Output& b) const {
    auto sameUvs = [this](int channel, std::int32_t first, std::int32_t second) {
        auto& uvs = source_.UVs(channel);
        return uvs.empty() || Vector2::Approximately(Vector2(uvs[std::size_t(first)]), Vector2(uvs[std::size_t(second)]));
    };
    auto& colours = source_.Colors();
    return sameUvs(0, a.uvSource, b.uvSource) && sameUvs(1, a.source, b.source) &&
           (colours.empty() || colours[std::size_t(a.source)] == colours[std::size_t(b.source)]);
}

template <class T> std::vector<T> ReducedMeshBuilder::Gather(const std::vector<T>& channel, std::int32_t Output::*index) const {
    std::vector<T> values;
    if (channel.empty()) return values;
    values.reserve(outputs_.size());
    for (auto& output : outputs_) values.push_back(channel[std::size_t(output.*index)]);
    return values;
}

void ReducedMeshBuilder::WriteTo(Mesh& target) const {
    target.Clear();
    target.SetVertices(Gather(welded_.localPositions, &Output::vertex));
    target.SetNormals(Gather(source_.Normals(), &Output::source));
    target.SetTangents(Gather(source_.Tangents(), &Output::source));
    target.SetUVs(0, std::span<const Vector4>(Gather(source_.UVs(0), &Output::uvSource)));
    target.SetUVs(1, std::span<const Vector4>(Gather(source_.UVs(1), &Output::source)));
    target.SetColors(std::span<const Color32>(Gather(source_.Colors(), &Output::source)));
    target.SetBoneWeights(Gather(welded_.boneWeights, &Output::vertex));
    target.bindposes = source_.bindposes;
    // A sub-mesh with no triangles left keeps its slot, so the numbering stays that of the source.
    target.SetSubMeshCount(int(subMeshes_.size()));
    for (std::size_t i = 0; i < subMeshes_.size(); ++i) target.SetTriangles(subMeshes_[i], int(i));
}

}
