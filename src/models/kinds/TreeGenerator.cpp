/*
 * Hands the growing of a tree to BranchModelBuilder. Textures and a mass that ignores the scale
 * are set on construction, but the size and colliders come from the tree that GetMesh grows.
 */
#include "models/kinds/TreeGenerator.h"
#include "models/branches/BranchModelBuilder.h"

namespace game {

TreeGenerator::TreeGenerator(const GeneratorInput& input, BranchSettings (*makePreset)())
    : ProceduralGenerator(input), preset_(makePreset()) {
    textures_ = {Asset().firstLayer.colours, Asset().firstLayer.normals};
    secondTextures_ = {Asset().secondLayer.colours, Asset().secondLayer.normals};
    mass_ = 200;
}

Ref<engine::Mesh> TreeGenerator::GetMesh() {
    auto model = BranchModelBuilder::BuildMesh(preset_, Scale(), random_);
    colliderMeshes_ = std::move(model.colliders);
    size_ = model.size;
    return model.mesh;
}

}
