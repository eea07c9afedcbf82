#pragma once
#include "models/definitions/VariantModelAsset.h"
#include "models/definitions/VariantModelDefinition.h"
#include "world/items/ModelObject.h"

namespace game {

/// A prepared model, scaled to its size. Its meshes and textures are shared with the others of its kind.
class VariantModelObject : public ModelObject {
public:
    static Ref<VariantModelObject> Create(const Ref<SceneHost>& owner, const Ref<VariantModelDefinition>& definition, ModelSpec spec);
    /// For `Create`.
    VariantModelObject(const Ref<SceneHost>& owner, const Ref<VariantModelDefinition>& definition, ModelSpec spec);

protected:
    bool OwnsMeshes() const override { return false; }
    void Build(SceneHost& owner, const Ref<engine::Object>& asset) override;
    void Rebuild() override;
    void Resize() override;

private:
    const Ref<engine::Mesh>& MeshForSize() const;
    void BuildScatter();

    const Ref<VariantModelDefinition> definition_;
    Ref<VariantModelAsset> asset_;
};

}
