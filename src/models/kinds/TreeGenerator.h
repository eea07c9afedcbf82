#pragma once
#include "models/ProceduralGenerator.h"
#include "models/branches/BranchSettings.h"

namespace game {

/// A branching model as high as its scale. The asset's first layer covers the branches, its second the leaves.
class TreeGenerator final : public ProceduralGenerator {
public:
    TreeGenerator(const GeneratorInput& input, BranchSettings (*makePreset)());

    /// Each call grows another tree.
    Ref<engine::Mesh> GetMesh() override;
    /// Returns those of the last `GetMesh`; none before it.
    std::vector<Ref<engine::Mesh>> GetColliderMeshes() override { return colliderMeshes_; }

private:
    BranchSettings preset_;
    std::vector<Ref<engine::Mesh>> colliderMeshes_;
};

}
