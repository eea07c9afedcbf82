#pragma once
#include "models/ProceduralGenerator.h"
#include <map>

namespace game {

/// What a `ProceduralGenerator` has made of one variant in one size. It owns the meshes and the baked textures.
class GrownModel {
public:
    /// Throws `ArgumentError` without a generator.
    explicit GrownModel(std::unique_ptr<ProceduralGenerator> generator);
    GrownModel(const GrownModel&) = delete;
    GrownModel& operator=(const GrownModel&) = delete;
    ~GrownModel();

    const ProceduralGenerator& Facts() const { return *generator_; }
    const Ref<engine::Mesh>& GetMesh() const { return mesh_; }
    const std::vector<Ref<engine::Mesh>>& GetColliderMeshes() const { return colliderMeshes_; }

private:
    std::unique_ptr<ProceduralGenerator> generator_;
    Ref<engine::Mesh> mesh_;
    std::vector<Ref<engine::Mesh>> colliderMeshes_;
};

/// Lets pieces that are alike share one model, for as long as any of them holds it.
class GrownModels {
public:
    /// Returns null for an unknown kind.
    std::shared_ptr<const GrownModel> GetOrGrow(const Ref<GeneratedModelDefinition>& definition, const Ref<GeneratedModelAsset>& asset,
                                                float size, int variant);

private:
    struct Entry {
        Ref<GeneratedModelDefinition> definition;   ///< held, so that no other one gets its address
        Ref<GeneratedModelAsset> asset;
        std::weak_ptr<const GrownModel> model;
    };
    using Key = std::tuple<const void*, const void*, float, int>;
    std::map<Key, Entry> entries_;
};

}
