#include "creatures/swimmers/SpeciesAsset.h"
#include "creatures/prefabs/PrefabSettings.h"
#include "creatures/swimmers/BodySkinMaterial.h"
#include "engine/physics/MeshCollider.h"
#include "engine/view/SkinnedMeshRenderer.h"

namespace game {

using namespace engine;

void SpeciesAsset::DressCollider(Collider& collider, std::size_t index, const PrefabSettings& settings) const {
    collider.GetGameObject().SetLayer(settings.colliderLayer);
    collider.sharedMaterial = settings.colliderMaterial;
    auto meshCollider = dynamic_cast<MeshCollider*>(&collider);
    if (!meshCollider) return;
    if (index >= colliderMeshes.size()) Debug::LogError(prefab->name + " has more colliders than collider meshes.");
    else if (!Alive(colliderMeshes[index])) Debug::LogError(prefab->name + " lacks one of its collider meshes.");
    else meshCollider->SetSharedMesh(colliderMeshes[index]);
}

void SpeciesAsset::Dress(std::span<const Ref<Collider>> colliders, BodySkinMaterial& skin, const PrefabSettings& settings) const {
    for (std::size_t i = 0; i < colliders.size(); ++i) DressCollider(*colliders[i], i, settings);
    auto& renderer = *skin.GetRenderer();
    settings.Dress(renderer, *this);
    skin.SetMaterial(renderer.SharedMaterial());
    renderer.sharedMesh = bodyMesh;
    skin.FitBounds();
}

}
