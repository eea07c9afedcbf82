/*
 * Sets up the one leaf mesh service of a world and the textures that plants share. The service
 * takes its layers from the render manager's profile. The textures are registered as a recipe,
 * which paints the leaf atlas and the wilting map when the address is loaded.
 */
#include "plants/stock/PlantStock.h"
#include "engine/assets/Material.h"
#include "engine/assets/loading/Addressables.h"
#include "engine/physics/PhysicMaterial.h"
#include "engine/scene/World.h"
#include "plants/clumps/PlantTextureSet.h"
#include "plants/leaves/LeafMeshService.h"
#include "plants/stock/LeafAtlas.h"
#include "rendering/RenderManager.h"
#include "rendering/ShaderNames.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game::PlantStock {

using namespace engine;

namespace {

/// Leaves slide past each other and past fish.
constexpr float Friction = 0;

// Two cloud patterns with different seeds fill red and green, so that the two channels vary
// independently; blue stays 0.
Color Patches(Vector2 uv) {
    auto spread = [&](std::uint32_t seed) { return Patterns::Edge(0.2f, 0.8f, Patterns::Clouds(uv, {.seed = seed}, 4, 0.6f)); };
    return {spread(1), spread(2), 0};
}

Ref<PlantTextureSet> PaintTextures(int atlasSize) {
    auto atlas = LeafAtlas::Paint(atlasSize);
    auto textures = New<PlantTextureSet>();
    textures->colours = atlas.colors;
    textures->normals = atlas.normals;
    // An eighth of the atlas in each direction: an atlas of 32 pixels gets a map of 4.
    textures->wilting = TexturePainter::Paint(atlasSize / 8, Patches);
    return textures;
}

}

void AddToScene(RenderQuality quality) {
    if (FindObjectOfType<LeafMeshService>()) return;
    auto& profile = RenderManager::Instance()->Profile();
    auto service = New<GameObject>("Leaf mesh service")->AddComponent<LeafMeshService>();
    service->segmentLayer = profile.plantLayer;
    service->rendererLayer = profile.itemRenderLayer;
    service->groundMask = LayerMask::Of({profile.itemLayer});   // the terrain too, but not the boundary
    service->rootExcludeLayers = LayerMask::Of({profile.groundLayer, profile.itemLayer, profile.plantLayer});
    service->plantPhysicMaterial = New<PhysicMaterial>(Friction);
    service->plantMaterial = New<Material>(Shader::Find(Shaders::Plant));
    // Captures the quality by value, since the painting runs after this function has returned.
    Addressables::Register(TextureAddress, [=] { return PaintTextures(quality == RenderQuality::Full ? LeafAtlas::FullSize : 32); });
}

}
