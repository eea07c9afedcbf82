/*
 * Joins the meshes of a canvas' graphics into shared vertex arrays, batches of indices and a table
 * of pieces. `Append` assigns each graphic its range, `Replace` overwrites a range of the same
 * shape, and `Place` fills the range's rows of the table. These change only the arrays here;
 * `Commit` copies what was flagged to the mesh and the table texture, and `Draw` then issues one
 * call per batch. A range holds until the next `Clear`.
 */
#include "engine/ui/canvas/CanvasMesh.h"
#include "engine/graphics/GraphicsSystem.h"

namespace engine {

// The table's layout, as `Interface.glsl` reads it.
static constexpr int PixelsPerPiece = 6;
static constexpr int PiecesPerRow = 128;

static bool HasGlass(const UiMesh& mesh) {
    return std::ranges::any_of(mesh.pieces, [](auto& piece) { return piece.box.fill == UiFill::Glass; });
}

void CanvasMesh::Clear() {
    positions_.clear();
    colors_.clear();
    places_.clear();
    pieces_.clear();
    verticesChanged_ = true;
    piecesChanged_ = true;
    batchCount_ = 0;
}

// Only the last batch can be joined, because a graphic put into an earlier one would be drawn
// below those in between. A graphic without a texture goes with any: textures A, none, A make one
// batch, while A, B, A make three. A batch that began without a texture takes the first that
// comes.
CanvasMesh::Batch& CanvasMesh::BatchFor(const Ref<Material>& material, const Ref<Texture>& texture, bool isGlass) {
    if (batchCount_ > 0) {
        auto& last = batches_[batchCount_ - 1];
        auto sharesTexture = !texture || !last.texture || last.texture == texture;
        if (last.material == material && last.isGlass == isGlass && sharesTexture) {
            if (texture) last.texture = texture;
            return last;
        }
    }
    if (batchCount_ == batches_.size()) batches_.emplace_back();
    auto& batch = batches_[batchCount_++];
    batch.material = material;
    batch.texture = texture;
    batch.isGlass = isGlass;
    batch.indices.clear();
    return batch;
}

CanvasMesh::Range CanvasMesh::Append(const UiMesh& mesh, const Ref<Material>& material, const Ref<Texture>& texture) {
    // The empty range names batch 0, which may not exist, so `Replace` has to check the count of
    // pieces before it looks up the batch.
    if (mesh.pieces.empty()) return {};
    auto& indices = BatchFor(material, texture, HasGlass(mesh)).indices;
    Range range{.batch = batchCount_ - 1,
                .firstIndex = indices.size(),
                .indexCount = mesh.indices.size(),
                .firstVertex = positions_.size(),
                .vertexCount = mesh.vertices.size(),
                .firstPiece = pieces_.size(),
                .pieceCount = mesh.pieces.size()};
    indices.resize(range.firstIndex + range.indexCount);
    positions_.resize(range.firstVertex + range.vertexCount);
    colors_.resize(positions_.size());
    places_.resize(positions_.size());
    pieces_.resize(range.firstPiece + range.pieceCount);
    Write(range, mesh);
    return range;
}

// Fits only if all counts are equal, since the ranges lie back to back, and if the batch would
// still be right. A texture that the batch doesn't have yet is refused too, and joining again then
// picks the batch. The caller must place the graphic afterwards, as the rows of the table aren't
// written here.
bool CanvasMesh::Replace(const Range& range, const UiMesh& mesh, const Ref<Material>& material, const Ref<Texture>& texture) {
    if (mesh.pieces.size() != range.pieceCount || mesh.vertices.size() != range.vertexCount || mesh.indices.size() != range.indexCount)
        return false;
    if (range.pieceCount == 0) return true;
    auto& batch = batches_[range.batch];
    if (batch.material != material || (texture && batch.texture != texture) || batch.isGlass != HasGlass(mesh)) return false;
    Write(range, mesh);
    return true;
}

void CanvasMesh::Write(const Range& range, const UiMesh& mesh) {
    verticesChanged_ = true;
    for (std::size_t i = 0; i < range.vertexCount; ++i) {
        auto& vertex = mesh.vertices[i];
        colors_[range.firstVertex + i] = vertex.color;
        places_[range.firstVertex + i] = {vertex.uv.x, vertex.uv.y, vertex.inBox.x, vertex.inBox.y};
    }
    for (std::size_t i = 0; i < range.pieceCount; ++i) {
        auto& piece = mesh.pieces[i];
        for (int k = piece.firstVertex; k < piece.firstVertex + piece.vertexCount; ++k) {
            auto& position = mesh.vertices[std::size_t(k)].position;
            // The piece's number counts through the whole canvas: the third piece of a graphic
            // whose `firstPiece` is 10 gets z = 12.
            positions_[range.firstVertex + std::size_t(k)] = {position.x, position.y, float(range.firstPiece + i)};
        }
    }
    auto indices = batches_[range.batch].indices.begin() + std::ptrdiff_t(range.firstIndex);
    for (auto index : mesh.indices) *indices++ = std::int32_t(range.firstVertex) + index;
}

void CanvasMesh::Commit() {
    if (verticesChanged_) CommitVertices();
    if (piecesChanged_) CommitPieces();
    verticesChanged_ = piecesChanged_ = false;
}

void CanvasMesh::CommitVertices() {
    mesh_->SetVertices(positions_);
    mesh_->SetColors(std::span<const Color32>(colors_));
    mesh_->SetUVs(0, std::span<const Vector4>(places_));
    mesh_->SetSubMeshCount(int(batchCount_));
    // Indices are compared first, so that a change of colours or positions alone doesn't set them
    // again.
    for (std::size_t i = 0; i < batchCount_; ++i)
        if (mesh_->Triangles(int(i)) != batches_[i].indices) mesh_->SetTriangles(batches_[i].indices, int(i), false);
}

void CanvasMesh::Place(const Range& range, const UiMesh& mesh, const Surroundings& surroundings) {
    piecesChanged_ = true;
    auto& matrix = surroundings.toScreen;
    Vector2 origin(matrix.m[0][3], matrix.m[1][3]);
    // Moves the whole graphic so that this point lands on a whole pixel: a point at (10.4, 20.7)
    // shifts the origin by (-0.4, 0.3). All pieces shift alike and keep their distances.
    if (mesh.pixelPoint) {
        auto point = Vector2(matrix.MultiplyPoint3x4(Vector3(*mesh.pixelPoint)));
        origin += Vector2(std::round(point.x), std::round(point.y)) - point;
    }
    auto scale = std::hypot(matrix.m[0][0], matrix.m[1][0]);
    for (std::size_t i = 0; i < range.pieceCount; ++i) {
        auto& piece = pieces_[range.firstPiece + i];
        piece = {};   // without axes nothing is left of its triangles
        if (surroundings.alpha <= 0) continue;
        auto& box = mesh.pieces[i].box;
        // Lengths become pixels here. At a scale of 1.5 a softness of 2 units gives a steepness of
        // 1 / (2 * 2 * 1.5) = 1/6, so the edge runs over 6 pixels. A mask's fade below one pixel
        // counts as one, which also avoids dividing by 0.
        piece = {.axes = {matrix.m[0][0], matrix.m[0][1], matrix.m[1][0], matrix.m[1][1]},
                 .origin = origin,
                 .alpha = surroundings.alpha,
                 .clipSteepness = 1 / std::max(surroundings.fade, 1.0f),
                 .clip = surroundings.clip,
                 .halfSize = box.halfSize * scale,
                 .radius = box.radius * scale,
                 .steepness = box.softness > 0 ? 1 / (2 * box.softness * scale) : 1,
                 .border = box.borderWidth > 0 ? box.borderColor : Color32(),
                 .fill = float(box.fill),
                 .borderWidth = box.borderWidth * scale,
                 .scale = scale};
    }
}

void CanvasMesh::CommitPieces() {
    static_assert(sizeof(Piece) == PixelsPerPiece * sizeof(Vector4));
    showsGlass_ = std::ranges::any_of(pieces_, [](auto& piece) { return piece.fill == float(UiFill::Glass); });
    constexpr int Width = PixelsPerPiece * PiecesPerRow;
    // There is at least one row, even without pieces: 0 pieces take 1 row and 300 take 3. Piece
    // 130 starts in row 1 at pixel (130 - 128) * 6 = 12.
    auto height = int(pieces_.size()) / PiecesPerRow + 1;
    if (table_->Width() != Width || table_->Height() != height) table_->Reinitialize(Width, height, TextureFormat::RGBAFloat);
    game::Bytes data(table_->Data().size());
    std::ranges::copy(std::as_bytes(std::span(pieces_)), std::as_writable_bytes(std::span(data)).begin());
    table_->LoadRawTextureData(std::move(data));
}

void CanvasMesh::Draw(const Ref<Texture>& atlas, const Ref<Texture>& blurredScreen) {
    static const PropertyId atlasId = "atlas", screenId = "blurredScreen", textureId = "mainTexture", tableId = "pieceTable";
    static const KeywordId textured = "TEXTURED", glass = "GLASS";
    if (!material_) material_ = New<Material>(Shader::Find("interface/Canvas"));
    drawCalls_.clear();
    for (std::size_t i = 0; i < batchCount_; ++i) {
        auto& batch = batches_[i];
        batch.values.SetTexture(atlasId, atlas);
        batch.values.SetTexture(screenId, blurredScreen);
        batch.values.SetTexture(textureId, batch.texture);
        batch.values.SetTexture(tableId, table_);
        batch.values.SetKeyword(textured, Alive(batch.texture));
        batch.values.SetKeyword(glass, batch.isGlass);
        auto& material = Alive(batch.material) ? *batch.material : *material_;
        auto& shader = *material.GetShader();
        // The call points at the batch's values, so `batches_` must not grow before the calls are
        // drawn.
        drawCalls_.push_back({.mesh = mesh_.Get(),
                              .subMesh = int(i),
                              .material = &material,
                              .shader = &shader,
                              .pass = &shader.Passes()[0],
                              .values = &batch.values});
    }
    GraphicsSystem::Current().Draw(drawCalls_);
}

}
