#include "creatures/prefabs/PrefabSettings.h"
#include "creatures/prefabs/PrefabAsset.h"
#include "engine/view/Renderer.h"

namespace game {

using namespace engine;

void PrefabSettings::Dress(Renderer& skin, const PrefabAsset& asset) const {
    skin.GetGameObject().SetLayer(skinLayer);
    auto material = New<Material>(*skinMaterial);
    material->SetTexture(mainTextureProperty, asset.mainTexture);
    material->SetTexture(secondTextureProperty, asset.secondTexture);
    material->SetTexture(thirdTextureProperty, asset.thirdTexture);
    skin.SetSharedMaterial(material);
    if (!castShadows) return;
    skin.shadowCastingMode = ShadowCastingMode::On;
    skin.receiveShadows = true;
}

}
