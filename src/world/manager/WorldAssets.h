#pragma once
#include "base/Ref.h"

namespace engine {
class Material;
class PhysicMaterial;
class Texture;
}

namespace game {

/// What several parts of the world share. A material that only one class uses is made by that class.
struct WorldAssets {
    Ref<engine::PhysicMaterial> standardPhysicMaterial;    ///< of the ground and of placed items
    Ref<engine::PhysicMaterial> placementPhysicMaterial;   ///< of an item while it is dropped into place
    Ref<engine::PhysicMaterial> boundaryPhysicMaterial;    ///< of the boxes that keep bodies in the water
    Ref<engine::Material> skybox;
    Ref<engine::Material> overrideMaterial;   ///< copied by `ScenePart::SetMaterialOverride`
    Ref<engine::Texture> waterNoise;
    Ref<engine::Texture> waveNormals;

    static WorldAssets Create();
};

}
