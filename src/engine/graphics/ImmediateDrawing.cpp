/*
 * Draws meshes at once with the pass chosen beforehand, and builds a mesh from vertices that
 * arrive one by one. `Begin` empties the lists, `AddVertex` fills them, and `End` loads them into
 * one reused mesh and sends it through `DrawMesh`. Both routes therefore need an earlier
 * `SelectPass`.
 */
#include "engine/graphics/ImmediateDrawing.h"
#include "engine/graphics/GraphicsSystem.h"

namespace engine {

void ImmediateDrawing::SelectPass(Ref<Material> material, int pass) {
    material_ = std::move(material);
    pass_ = pass;
}

void ImmediateDrawing::DrawMesh(const Mesh& mesh, const Matrix4x4& model) {
    if (!material_) throw game::InvalidOperationError("No pass is selected; call Material::SetPass first.");
    auto shader = material_->GetShader().Get();
    DrawCall call{.mesh = &mesh, .material = material_.Get(), .shader = shader, .pass = shader->FindPass(pass_), .model = &model};
    if (!call.pass || !Alive(material_) || !Alive(&mesh)) return;
    for (; call.subMesh < mesh.SubMeshCount(); ++call.subMesh) graphics_.Draw({&call, 1});
}

void ImmediateDrawing::PushMatrices() { savedMatrices_.push_back({graphics_.state.view, graphics_.state.projection}); }

void ImmediateDrawing::PopMatrices() {
    if (savedMatrices_.empty()) throw game::InvalidOperationError("No matrices are saved.");
    graphics_.state.view = savedMatrices_.back().view;
    graphics_.state.projection = savedMatrices_.back().projection;
    savedMatrices_.pop_back();
}

void ImmediateDrawing::Begin(GL::Primitive primitive) {
    primitive_ = primitive;
    uv_ = {};
    positions_.clear();
    uvs_.clear();
    indices_.clear();
}

void ImmediateDrawing::RequireBegun() const {
    if (!primitive_) throw game::InvalidOperationError("GL::Begin was not called.");
}

void ImmediateDrawing::AddVertex(const Vector3& position) {
    RequireBegun();
    positions_.push_back(position);
    uvs_.push_back(uv_);

    auto count = std::int32_t(positions_.size());
    auto corners = primitive_ == GL::Primitive::Quads ? 4 : 3;
    // Vertices of an unfinished triangle or quad stay in the lists, but no index refers to them.
    if (count % corners != 0) return;
    auto first = count - corners;
    // Fans out from the first corner. The eighth vertex of a run of quads gives `first` 4 and the
    // triangles 4, 5, 6 and 4, 6, 7.
    for (auto last = first + 2; last < count; ++last) indices_.insert(indices_.end(), {first, last - 1, last});
}

void ImmediateDrawing::End() {
    RequireBegun();
    // Closed before drawing, so that `AddVertex` needs a new `Begin` even if `DrawMesh` throws.
    primitive_.reset();
    mesh_->SetVertices(positions_);
    mesh_->SetUVs(0, uvs_);
    mesh_->SetTriangles(indices_);
    DrawMesh(*mesh_, Matrix4x4::identity);
}

}
