#include "world/items/VariantModelObject.h"
#include "engine/physics/Rigidbody.h"
#include "rendering/ShaderNames.h"
#include "world/dressing/DressingSurface.h"
#include "world/hosts/SceneHost.h"
#include "world/items/ModelLibrary.h"

namespace game {

using namespace engine;

Ref<VariantModelObject> VariantModelObject::Create(const Ref<SceneHost>& owner, const Ref<VariantModelDefinition>& definition,
                                                   ModelSpec spec) {
    auto object = New<GameObject>(definition->name)->AddComponent<VariantModelObject>(owner, definition, std::move(spec));
    object->LoadAsset<VariantModelAsset>(definition->assetAddress);
    return object;
}

VariantModelObject::VariantModelObject(const Ref<SceneHost>& owner, const Ref<VariantModelDefinition>& definition, ModelSpec spec)
    : ModelObject(owner, definition, std::move(spec)), definition_(definition) {}

void VariantModelObject::Build(SceneHost& owner, const Ref<Object>& asset) {
    asset_ = As<VariantModelAsset>(asset);
    if (asset_->levels.empty()) return;
    if (auto host = GetHost(); host && host->GetKind() != HostKind::DiveSite) size_ = ClampSize(size_);
    ApplyModel(owner, MeshForSize(), asset_->colliderMeshes, definition_->MassFromSize(size_));
    buildValue_ = definition_->buildValue;
    GetTransform().SetLocalScale(Vector3::one * size_);
    OnBuilt();
    BuildScatter();
}

void VariantModelObject::Rebuild() {
    auto library = ModelLibrary::GetInstance();
    auto& original = definition_->useSecondBaseMaterial ? library->GlazedMaterial() : library->MainMaterial();
    materials_ = {CopyMaterial(original, asset_->colours, asset_->normals)};
    materials_.front()->SetFloat(ShaderProperties::Gloss, definition_->materialFloat);
}

void VariantModelObject::Resize() {
    body_->SetMass(definition_->MassFromSize(size_));
    ShowMesh(MeshForSize());
    GetTransform().SetLocalScale(Vector3::one * size_);
    MoveConstrained(GetPosition());
    BuildScatter();
}

const Ref<Mesh>& VariantModelObject::MeshForSize() const {
    auto& levels = asset_->levels;
    return std::find_if(levels.begin(), levels.end() - 1, [&](const ModelLevel& level) { return level.threshold > size_; })->mesh;
}

void VariantModelObject::BuildScatter() {
    if (!definition_->scatterSettings) return;
    auto growth = Mathf::InverseLerp(definition_->minSize, definition_->maxSize, size_);
    SetScatterSet(ScatterOnPaintedTriangles(*generatedMesh_, definition_->scatterSettings, growth, size_));
}

}
