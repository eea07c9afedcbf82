#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "rendering/baking/BakePass.h"

namespace game {

struct MeshMaterialPair {
    Ref<engine::Mesh> mesh;
    Ref<engine::Material> material;
};

/// Meshes that are drawn over each other into one texture, in the order in which they were added. Owns the meshes and materials.
class RenderBatch {
public:
    BakePass pass = BakePass::Primary;
    engine::Color background = engine::Color::clear;

    RenderBatch() = default;
    explicit RenderBatch(BakePass bakePass) : pass(bakePass) {}

    /// A pair that lacks its mesh or its material, as a layer with an unknown mask does, is disposed of and not drawn.
    void Add(MeshMaterialPair item);
    const std::vector<MeshMaterialPair>& Items() const { return items_; }
    int VertexCount() const { return vertexCount_; }
    int IndexCount() const { return indexCount_; }

    /// Destroys the meshes and materials and empties the batch. Main textures that are temporaries go back to the pool, but for the
    /// two that are lent to the material library.
    void Dispose();

private:
    std::vector<MeshMaterialPair> items_;
    int vertexCount_ = 0;
    int indexCount_ = 0;
};

}
