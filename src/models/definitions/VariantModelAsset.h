#pragma once
#include "engine/assets/Mesh.h"
#include "engine/assets/Texture.h"

namespace game {

struct ModelLevel {
    Ref<engine::Mesh> mesh;
    float threshold = 0;   ///< the level serves sizes below this; the last level serves all others
};

/// The meshes and textures of a prepared model of size 1.
class VariantModelAsset : public engine::Object {
public:
    std::vector<ModelLevel> levels;                  ///< from the smallest size up
    std::vector<Ref<engine::Mesh>> colliderMeshes;   ///< each convex
    Ref<engine::Texture> colours;
    Ref<engine::Texture> normals;
};

}
