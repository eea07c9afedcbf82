/*
 * Sets up one material for colours and one for normals from an asset's two texture layers, then
 * renders a bake mesh with either into a square texture. `CreateModelMaterials` comes first, as
 * its materials are what the two bake functions are given to draw with. Baking takes its renderer
 * and layer from the scene's `RenderManager`.
 */
#include "models/ModelBaking.h"
#include "engine/graphics/SystemInfo.h"
#include "rendering/RenderManager.h"
#include "rendering/baking/OffscreenRender.h"

namespace game::ModelBaking {

using namespace engine;

namespace {

using ShaderProperties::ModelLayer;

void SetLayer(const Materials& materials, const ModelLayer& names, const TextureLayer& layer, float modelSize, SubtractiveRandom* offsets) {
    auto nextOffset = [&] { return offsets ? float(offsets->NextDouble()) : 0.5f; };
    std::array<Vector4, 3> shifts;
    // The shifts are drawn once, before the loop over the materials, so that colours and normals
    // get the same ones and stay aligned. Braces fix the order of the two draws.
    for (auto& shift : shifts) shift = {nextOffset(), nextOffset()};
    // A relative tiling is a percentage of the model's size: 50 on a model of size 20 gives a
    // width of 10, and the shader gets 0.1.
    float tileWidth = layer.tilingRelative ? layer.tiling * modelSize / 100 : layer.tiling;
    float angle = layer.angle * Mathf::Deg2Rad;

    for (auto& material : {materials.colours, materials.normals}) {
        material->SetTexture(names.colours, layer.colours);
        material->SetFloat(names.tiling, 1 / tileWidth);
        material->SetVectorArray(names.offsets, shifts);
        // The range is passed as a start and a length: 0.2 to 0.8 becomes (0.2, 0.6).
        material->SetVector(names.range, {layer.rangeMin, layer.rangeMax - layer.rangeMin});
        material->SetVector(names.rotation, {std::sin(angle), std::cos(angle)});
    }
    materials.normals->SetTexture(names.normals, layer.normals);
}

Ref<Texture> Bake(const MeshMaterialPair& item, int side, RenderTextureFormat format, std::optional<TextureFormat> readBackAs) {
    auto manager = RenderManager::Instance();
    OffscreenRender::BakeTarget canvas{.width = side, .height = side, .format = format, .layer = manager->Profile().textureDetail.layer};
    return OffscreenRender::RenderMeshToTexture(*manager->textureRenderer, canvas, item, {.applyBlit = true, .readBackAs = readBackAs});
}

}

Materials CreateModelMaterials(const GeneratedModelAsset& asset, float modelSize, SubtractiveRandom* offsets) {
    Materials materials{.colours = New<Material>(Shader::Find(Shaders::ModelColours)),
                        .normals = New<Material>(Shader::Find(Shaders::ModelNormals))};
    // The first layer takes the first six draws; swapping these calls would change the look of a
    // given seed.
    SetLayer(materials, ShaderProperties::FirstModelLayer, asset.firstLayer, modelSize, offsets);
    SetLayer(materials, ShaderProperties::SecondModelLayer, asset.secondLayer, modelSize, offsets);
    return materials;
}

Ref<Texture> BakeColours(const Ref<Mesh>& bakeMesh, const Ref<Material>& material, int side, bool readable) {
    // Every model has a texture of its own, so it takes four bits a channel where it can.
    bool compact = SystemInfo::SupportsRenderTextureFormat(RenderTextureFormat::ARGB4444) &&
                   SystemInfo::SupportsTextureFormat(TextureFormat::ARGB4444);
    std::optional<TextureFormat> readBackAs;
    // The texture is read back in the format it was rendered in, so `compact` asks for support of
    // both kinds.
    if (readable) readBackAs = compact ? TextureFormat::ARGB4444 : TextureFormat::ARGB32;
    return Bake({bakeMesh, material}, side, compact ? RenderTextureFormat::ARGB4444 : RenderTextureFormat::ARGB32, readBackAs);
}

Ref<Texture> BakeNormals(const Ref<Mesh>& bakeMesh, const Ref<Material>& material, int side) {
    return Bake({bakeMesh, material}, side, RenderTextureFormat::ARGB32, std::nullopt);
}

}
