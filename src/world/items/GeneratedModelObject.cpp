/*
 * Gives an item the mesh, colliders and textures of a grown model that it may share with others.
 * Once the asset has arrived, `Build` fetches the model through `Generate` and applies it;
 * `Resize` fetches another and exchanges each thing taken from the old one. Holding `model_` is
 * what keeps the shared meshes and textures alive.
 */
#include "world/items/GeneratedModelObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/ShaderNames.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/items/ModelLibrary.h"

namespace game {

using namespace engine;

namespace {

void SetTextures(Material& material, const TexturePair& textures) {
    material.SetTexture(ShaderProperties::MainTexture, textures.colours);
    material.SetTexture(ShaderProperties::NormalTexture, textures.normals);
}

}

Ref<GeneratedModelObject> GeneratedModelObject::Create(const Ref<SceneHost>& owner, const Ref<GeneratedModelDefinition>& definition,
                                                       ModelSpec spec) {
    auto object = New<GameObject>(definition->name)->AddComponent<GeneratedModelObject>(owner, definition, std::move(spec));
    object->LoadAsset<GeneratedModelAsset>(PickAsset(*definition, object->GetVariant()));
    return object;
}

GeneratedModelObject::GeneratedModelObject(const Ref<SceneHost>& owner, const Ref<GeneratedModelDefinition>& definition, ModelSpec spec)
    : ModelObject(owner, definition, std::move(spec)), definition_(definition) {}

std::string GeneratedModelObject::PickAsset(const GeneratedModelDefinition& definition, int variant) {
    return definition.assets.empty() ? "" : definition.assets[IndexForVariant(variant, definition.assets.size())];
}

void GeneratedModelObject::Build(SceneHost& owner, const Ref<Object>& asset) {
    // Kept because every later `Resize` needs it to fetch a model again.
    asset_ = As<GeneratedModelAsset>(asset);
    if (!Generate()) return;
    auto& facts = model_->Facts();
    ApplyModel(owner, model_->GetMesh(), model_->GetColliderMeshes(), facts.Mass());
    buildValue_ = facts.BuildValue();
    OnBuilt();
    SetScatterSet(facts.GetScatterSet());
}

// On failure the present model stays. On success the old one may be destroyed at once, if this was
// its last holder, so `Resize` must then replace everything that still shows its meshes or
// textures.
bool GeneratedModelObject::Generate() {
    auto model = ModelLibrary::GetInstance()->GetGrownModels().GetOrGrow(definition_, asset_, size_, GetVariant());
    if (!model) {
        Debug::LogError("No generator makes " + definition_->name + ".");
        return false;
    }
    model_ = std::move(model);
    return true;
}

// The order matters: the body's material comes first and the leaves' second, and the other methods
// rely on these indices. The materials are copies, so that textures and coatings of one item don't
// change the library's.
void GeneratedModelObject::Rebuild() {
    auto library = ModelLibrary::GetInstance();
    auto& body = model_->Facts().Textures();
    materials_ = {CopyMaterial(library->MainMaterial(), body.colours, body.normals)};
    if (auto& leaves = model_->Facts().SecondTextures())
        materials_.push_back(CopyMaterial(library->SecondLayerMaterial(), leaves->colours, leaves->normals));
}

void GeneratedModelObject::Resize() {
    if (!Generate()) return;
    SetScatterSet(model_->Facts().GetScatterSet());
    // The coordinates belong to the old mesh; `GetUvCache` reads them again when next asked.
    uvCache_.clear();
    ShowMesh(model_->GetMesh());
    ReplaceColliders();
    body_->SetMass(model_->Facts().Mass());
    ReplaceTextures();
    MoveConstrained(GetPosition());

    // Applies the present state again, so that an item that isn't held settles in its new shape.
    held_ = !held_;
    // `held_` was just flipped, so this passes the original value, which now differs from the
    // stored one and counts as a change.
    SetHeld(!held_);
}

void GeneratedModelObject::ReplaceColliders() {
    auto host = GetHost();
    // Null for an item without a host or not registered there; the mapping is then left alone,
    // both for the old colliders and the new.
    auto contents = host && host->Contents().HasSceneObject(this) ? &host->Contents() : nullptr;
    for (auto& collider : colliders_) {
        if (contents) contents->RemoveColliderMapping(collider);
        // A destroyed collider would go on colliding until the frame's end.
        collider->SetEnabled(false);
    }
    ReleaseColliders();
    SetColliderMeshes(model_->GetColliderMeshes());
    // New colliders don't know the item's trigger state, so it is set on them again.
    SetCollidersTrigger(IsTrigger());
    for (auto& collider : colliders_)
        if (contents) contents->AddColliderMapping(this, collider);
}

// Only the textures are exchanged. The materials themselves stay, and with them whatever else was
// set on them, such as coatings.
void GeneratedModelObject::ReplaceTextures() {
    SetTextures(*materials_.front(), model_->Facts().Textures());
    if (auto& leaves = model_->Facts().SecondTextures(); leaves && materials_.size() > 1) SetTextures(*materials_[1], *leaves);

    // The override materials, if there are any, still show the textures that were just released.
    auto overrides = materials_;
    MapToInstances(overrides);
    for (std::size_t index = 0; index < overrides.size(); ++index) overrides[index]->SetMainTexture(materials_[index]->MainTexture());
}

// Starts from the full list each time, so that the leaves return when `hidden` is false. Cutting
// it to one entry leaves the second layer without a material. The overrides are mapped last, since
// the assignment has put the plain materials back.
void GeneratedModelObject::SetScatterHidden(bool hidden) {
    if (!definition_->IsTree()) return ModelObject::SetScatterHidden(hidden);
    if (!Alive(meshRenderer_)) return;
    auto& shown = meshRenderer_->sharedMaterials;
    shown = materials_;
    if (hidden) shown.resize(1);
    if (IsOverrideActive()) MapToInstances(shown);
}

void GeneratedModelObject::SetBlendTextures(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                                            float secondAmount) {
    for (std::size_t index = 0; index < materials_.size(); ++index) SetOverlay(index, first, firstAmount, second, secondAmount);
}

Ref<Material> GeneratedModelObject::CreateOverrideMaterial(std::size_t index) const {
    auto material = ModelObject::CreateOverrideMaterial(index);
    // Only the leaves, at index 1, are cut out; the body at index 0 stays solid.
    material->SetKeyword(ShaderKeywords::Cutout, index > 0);
    return material;
}

const std::vector<Vector3>& GeneratedModelObject::GetUvCache() {
    // An empty cache means that it isn't filled yet. The returned reference stays valid, but its
    // contents are cleared by the next `Resize`.
    if (uvCache_.empty())
        for (auto& uv : generatedMesh_->UVs(0)) uvCache_.emplace_back(uv.x, uv.y, 1);
    return uvCache_;
}

void GeneratedModelObject::Release() {
    // The base class goes first, while the meshes still exist; giving up the model may destroy
    // them.
    ModelObject::Release();
    model_.reset();
}

}
