#include "world/ScenePart.h"
#include "core/EngineObjects.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/ShaderNames.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

void DestroyAll(std::vector<Ref<Material>>& materials) {
    for (auto& material : std::exchange(materials, {})) Object::Destroy(material);
}

}

void ScenePart::Register(ScenePartReadyHandler handler, std::optional<Vector3> position, std::optional<Quaternion> rotation,
                         const Ref<SceneHost>& holder) {
    if (handler) readyHandlers_.push_back(std::move(handler));
    if (position) positionOverride_ = position;
    if (rotation) rotationOverride_ = rotation;
    holder_ = holder;
}

void ScenePart::Initialize(SceneHost& host, PartMotion motion) {
    CreateVisual(host, motion);
    if (motion == PartMotion::Dynamic) AddBody();
    else body_ = {};
    meshFilter_ = visual_->AddComponent<MeshFilter>();
    meshRenderer_ = visual_->AddComponent<MeshRenderer>();
}

void ScenePart::CreateVisual(SceneHost& host, PartMotion motion) {
    host_ = &host;
    auto& layers = host.GetWorld().Layers();
    auto& object = GetGameObject();
    object.SetLayer(layers.itemLayer);
    object.isStatic = motion == PartMotion::Static;

    visual_ = New<GameObject>("Visual");
    visual_->isStatic = object.isStatic;
    visual_->GetTransform().SetParent(&GetTransform());
    visual_->SetLayer(layers.itemRenderLayer);
}

Renderer& ScenePart::GetRenderer() const { return *meshRenderer_; }

std::optional<int> ScenePart::VertexCount() const {
    if (!Alive(meshFilter_) || !Alive(meshFilter_->sharedMesh)) return {};
    return meshFilter_->sharedMesh->VertexCount();
}

void ScenePart::NotifyReady() {
    Ref<ScenePart> self = this;
    for (auto& handler : std::exchange(readyHandlers_, {})) handler(self);
}

void ScenePart::SetHost(const Ref<SceneHost>& host) { host_ = host; }

void ScenePart::AddBody() {
    body_ = GetGameObject().AddComponent<Rigidbody>();
    body_->SetUseGravity(true);
    body_->SetInterpolation(RigidbodyInterpolation::None);
    body_->SetDrag(1);
    body_->SetAngularDrag(1);
    body_->SetSleepThreshold(1);
}

void ScenePart::RemoveBody() {
    if (Alive(body_)) DestroyImmediate(std::exchange(body_, {}));
}

void ScenePart::SetColliderMeshes(std::span<const Ref<Mesh>> meshes) {
    colliders_.clear();
    for (auto& mesh : meshes) {
        auto collider = GetGameObject().AddComponent<MeshCollider>();
        collider->SetConvex(true);
        collider->SetSharedMesh(mesh);
        collider->sharedMaterial = WorldManager::Instance()->Assets().standardPhysicMaterial;
        colliders_.push_back(collider);
    }
}

void ScenePart::SetTrigger(bool isTrigger) {
    if (isTrigger_ == isTrigger) return;
    isTrigger_ = isTrigger;
    SetCollidersTrigger(isTrigger);
}

void ScenePart::SetCollidersTrigger(bool isTrigger) {
    for (auto& collider : colliders_)
        if (Alive(collider)) collider->SetTrigger(isTrigger);
}

void ScenePart::SetVisualHidden(bool hidden) {
    if (Alive(visual_)) visual_->SetActive(!hidden);
}

void ScenePart::SetMaterialOverride(bool on) {
    if (on == overrideActive_ || !EnsureMaterialInstances()) return;
    MapToInstances(GetRenderer().sharedMaterials);
    overrideActive_ = on;
}

bool ScenePart::EnsureMaterialInstances() {
    for (auto index = materialInstances_.size(); index < materials_.size(); ++index)
        materialInstances_.push_back(CreateOverrideMaterial(index));
    return !materials_.empty();
}

Ref<Material> ScenePart::CreateOverrideMaterial(std::size_t index) const {
    auto material = New<Material>(*WorldManager::Instance()->Assets().overrideMaterial);
    material->SetMainTexture(materials_[index]->MainTexture());
    return material;
}

void ScenePart::MapToInstances(std::vector<Ref<Material>>& materials) const {
    auto count = std::min(materials_.size(), materialInstances_.size());
    for (auto& material : materials) {
        for (std::size_t index = 0; index < count; ++index) {
            if (material != materials_[index] && material != materialInstances_[index]) continue;
            material = material == materials_[index] ? materialInstances_[index] : materials_[index];
            break;
        }
    }
}

void ScenePart::DisableFirstMaterialPass() {
    if (materials_.empty()) return;
    Debug::Log("The highlight of " + GetGameObject().name + " is switched off.");
    materials_.front()->SetShaderPassEnabled(ShaderPasses::Highlight, false);
}

void ScenePart::Hide() {
    if (!built_ || released_) return;
    GetGameObject().SetActive(false);
    Release();
}

void ScenePart::Release() {
    auto renderer = std::exchange(meshRenderer_, {});
    if (renderer) renderer->sharedMaterials.clear();
    DestroyAll(materials_);
    DestroyAll(materialInstances_);
    auto filter = std::exchange(meshFilter_, {});
    if (filter) filter->sharedMesh = {};
    if (OwnsMeshes()) Destroy(std::exchange(generatedMesh_, {}));
    ReleaseColliders();
    EngineObjects::DeactivateAndDestroy(std::exchange(visual_, {}));
}

void ScenePart::ReleaseColliders() {
    for (auto& collider : std::exchange(colliders_, {})) {
        if (auto meshCollider = As<MeshCollider>(collider); meshCollider && OwnsMeshes()) Destroy(meshCollider->SharedMesh());
        Destroy(collider);
    }
}

void ScenePart::OnDestroy() { Release(); }

}
