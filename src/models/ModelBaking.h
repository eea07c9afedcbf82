#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "geometry/SubtractiveRandom.h"
#include "models/definitions/GeneratedModelAsset.h"

/// Projects an asset's two layers onto a bake mesh, and draws the result into the mesh's texture layout. The caller owns what is returned.
namespace game::ModelBaking {

struct Materials {
    Ref<engine::Material> colours;
    Ref<engine::Material> normals;
};

/// With `offsets`, twelve draws from it shift the layers' tiles; without, a tile's centre lies on the model's origin.
Materials CreateModelMaterials(const GeneratedModelAsset& asset, float modelSize, SubtractiveRandom* offsets);

// These two throw `NullReferenceError` without a `RenderManager` in the scene.
/// Alpha is the height. The result is a `Texture2D` when it has to be readable, else a `RenderTexture`.
Ref<engine::Texture> BakeColours(const Ref<engine::Mesh>& bakeMesh, const Ref<engine::Material>& material, int side, bool readable);
Ref<engine::Texture> BakeNormals(const Ref<engine::Mesh>& bakeMesh, const Ref<engine::Material>& material, int side);

}
