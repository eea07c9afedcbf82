#pragma once
#include "engine/assets/ShaderIds.h"
#include "engine/scene/LayerMask.h"
#include "engine/scene/Object.h"

namespace engine {
class Material;
class PhysicMaterial;
class Renderer;
}

namespace game {

class PrefabAsset;
class RenderManager;

/// What all creatures of one `PrefabRegistry` share.
struct PrefabSettings {
    engine::LayerMask groundMask;     ///< what they stand on
    engine::LayerMask obstacleMask;   ///< what they turn away from
    int colliderLayer = 0;
    int skinLayer = 0;
    Ref<engine::PhysicMaterial> colliderMaterial;
    Ref<engine::Material> skinMaterial;   ///< copied for each creature
    bool castShadows = false;
    engine::PropertyId coloursProperty = "mainTexture";
    engine::PropertyId normalsProperty = "normalTexture";
    engine::PropertyId glossProperty = "sheenTexture";

    /// Returns the layers and materials of fish, with shadows. Adds the material templates if they are missing.
    static PrefabSettings Of(RenderManager& manager, engine::LayerMask groundMask, engine::LayerMask obstacleMask);
    /// Returns the settings of creatures to which the ground and all items are both ground and obstacle.
    static PrefabSettings AmongScenery(RenderManager& manager);

    /// Puts the skin on its layer and gives it a material of its own with the asset's textures. The caller destroys that material.
    void Dress(engine::Renderer& skin, const PrefabAsset& asset) const;
};

}
