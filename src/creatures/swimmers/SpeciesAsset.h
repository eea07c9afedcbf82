#pragma once
#include "creatures/prefabs/PrefabAsset.h"
#include "engine/assets/Mesh.h"
#include <span>

namespace engine {
class Collider;
}

namespace game {

class BodySkinMaterial;
struct PrefabSettings;

/// A swimmer's asset. Its prefab carries the component that its registry spawns.
class SpeciesAsset : public PrefabAsset {
public:
    Ref<engine::Mesh> bodyMesh;
    std::vector<Ref<engine::Mesh>> colliderMeshes;   ///< by the index of the body's collider

    /// Gives a new swimmer's colliders and skin their meshes, materials and layers. Logs an error for a collider whose mesh is missing.
    void Dress(std::span<const Ref<engine::Collider>> colliders, BodySkinMaterial& skin, const PrefabSettings& settings) const;

private:
    void DressCollider(engine::Collider& collider, std::size_t index, const PrefabSettings& settings) const;
};

}
