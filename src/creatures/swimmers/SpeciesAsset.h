#pragma once
#include "creatures/prefabs/PrefabAsset.h"
#include "engine/assets/Mesh.h"

namespace game {

/// A swimmer's asset. Its prefab carries a `FishBody`.
class SpeciesAsset : public PrefabAsset {
public:
    Ref<engine::Mesh> bodyMesh;
    std::vector<Ref<engine::Mesh>> colliderMeshes;   ///< by the index of the body's collider
};

}
