#include "creatures/prefabs/PrefabSettings.h"
#include "creatures/fish/FishMaterials.h"
#include "creatures/prefabs/PrefabAsset.h"
#include "engine/view/Renderer.h"
#include "rendering/RenderManager.h"

namespace game {

using namespace engine;

PrefabSettings PrefabSettings::Of(RenderManager& manager, LayerMask groundMask, LayerMask obstacleMask) {
    FishMaterials::AddTemplates(manager);
    return {.groundMask = groundMask,
            .obstacleMask = obstacleMask,
            .colliderLayer = manager.Profile().creatureLayer,
            .skinLayer = manager.Profile().creatureRenderLayer,
            .colliderMaterial = manager.defaultPhysicMaterial,
            .skinMaterial = manager.skinTemplate,
            .castShadows = true};
}

PrefabSettings PrefabSettings::AmongScenery(RenderManager& manager) {
    const auto& profile = manager.Profile();
    auto scenery = LayerMask::Of({profile.groundLayer, profile.itemLayer});
    return Of(manager, scenery, scenery);
}

void PrefabSettings::Dress(Renderer& skin, const PrefabAsset& asset) const {
    skin.GetGameObject().SetLayer(skinLayer);
    auto material = New<Material>(*skinMaterial);
    material->SetTexture(coloursProperty, asset.colours);
    material->SetTexture(normalsProperty, asset.normals);
    material->SetTexture(glossProperty, asset.gloss);
    skin.SetSharedMaterial(material);
    if (!castShadows) return;
    skin.shadowCastingMode = ShadowCastingMode::On;
    skin.receiveShadows = true;
}

}
