/*
 * Collects pairs of mesh and material for one drawing and destroys them afterwards, along with the
 * temporary textures that the materials hold.
 */
#include "rendering/baking/RenderBatch.h"
#include "engine/assets/RenderTexture.h"
#include "rendering/baking/MaterialLibrary.h"

namespace game {

using namespace engine;

static void ReleaseMainTexture(const Material& material) {
    auto texture = material.MainTexture();
    auto temporary = As<RenderTexture>(texture);
    if (!temporary) return;
    auto library = MaterialLibrary::Instance();
    // These two are still needed by the library's built-in entries, and other layers may use them
    // too.
    if (library && (texture == library->FirstTexture() || texture == library->SecondTexture())) return;
    RenderTexture::ReleaseTemporary(temporary);
}

static void DisposeOf(const MeshMaterialPair& item) {
    // The texture is reached through the material, so it has to be released before the material is
    // destroyed.
    if (Alive(item.material)) ReleaseMainTexture(*item.material);
    Object::Destroy(item.material);
    Object::Destroy(item.mesh);
}

void RenderBatch::Add(MeshMaterialPair item) {
    if (!Alive(item.mesh) || !Alive(item.material)) {
        // The batch owns the pair from the moment it is passed in, so the half that exists is
        // destroyed here.
        DisposeOf(item);
        return;
    }
    vertexCount_ += item.mesh->VertexCount();
    for (int subMesh = 0; subMesh < item.mesh->SubMeshCount(); ++subMesh) indexCount_ += int(item.mesh->Triangles(subMesh).size());
    items_.push_back(std::move(item));
}

void RenderBatch::Dispose() {
    for (auto& item : items_) DisposeOf(item);
    items_.clear();
    vertexCount_ = 0;
    indexCount_ = 0;
}

}
