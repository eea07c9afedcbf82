#pragma once
#include "world/items/GrownModel.h"
#include "world/items/ModelObject.h"

namespace game {

/// A model that a `ProceduralGenerator` grows from the variant number and the size. Pieces with the same variant and size
/// share their meshes and baked textures.
class GeneratedModelObject : public ModelObject {
public:
    static Ref<GeneratedModelObject> Create(const Ref<SceneHost>& owner, const Ref<GeneratedModelDefinition>& definition, ModelSpec spec);
    /// For `Create`.
    GeneratedModelObject(const Ref<SceneHost>& owner, const Ref<GeneratedModelDefinition>& definition, ModelSpec spec);
    /// Returns the address of the variant's asset; an empty text if the definition has none.
    static std::string PickAsset(const GeneratedModelDefinition& definition, int variant);

    /// Coats a tree's leaves too.
    void SetBlendTextures(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                          float secondAmount) override;
    /// Returns (u, v, 1) for each vertex of the mesh. Requires a built object.
    const std::vector<engine::Vector3>& GetUvCache();
    void Release() override;

protected:
    void Build(SceneHost& owner, const Ref<engine::Object>& asset) override;
    void Rebuild() override;
    void Resize() override;
    /// A tree sheds its leaves.
    void SetScatterHidden(bool hidden) override;
    bool OwnsMeshes() const override { return false; }
    Ref<engine::Material> CreateOverrideMaterial(std::size_t index) const override;

private:
    /// Takes the model for the present size. Returns false for an unknown kind.
    bool Generate();
    void ReplaceColliders();
    void ReplaceTextures();

    const Ref<GeneratedModelDefinition> definition_;
    Ref<GeneratedModelAsset> asset_;
    std::shared_ptr<const GrownModel> model_;
    std::vector<engine::Vector3> uvCache_;
};

}
