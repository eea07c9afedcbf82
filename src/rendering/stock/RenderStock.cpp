#include "rendering/stock/RenderStock.h"
#include "engine/assets/loading/Resources.h"
#include "engine/scene/GameObject.h"
#include "rendering/stock/EffectStock.h"
#include "rendering/stock/FilterStock.h"
#include "rendering/stock/Masks.h"

namespace game::RenderStock {

using namespace engine;

namespace {

struct QualityFacts {
    std::int32_t baseRings;
    float ringsPerSize;
    std::int32_t textureSize;   ///< of colour and relief; sheen gets half of it
    std::int32_t thumbnailSize;
    int maskAtlasSize;
    int cacheCapacity;
};

// clang-format off
constexpr QualityFacts FullQuality  {.baseRings = 40, .ringsPerSize = 1,     .textureSize = 1024, .thumbnailSize = 256, .maskAtlasSize = 512, .cacheCapacity = 24};
constexpr QualityFacts SmallQuality {.baseRings = 16, .ringsPerSize = 0.25f, .textureSize = 64,   .thumbnailSize = 32,  .maskAtlasSize = 128, .cacheCapacity = 4};
// clang-format on

/// The rig stands beyond every scene, so that its camera sees nothing else on whichever layer it is asked to draw. Only along z:
/// an offset in x or y would cost precision in the image.
constexpr Vector3 RigPosition = {0, 0, -20000};

const QualityFacts& FactsOf(RenderQuality quality) { return quality == RenderQuality::Small ? SmallQuality : FullQuality; }

Ref<Material> MaterialOf(std::string_view shader) { return New<Material>(Shader::Find(shader)); }

/// Returns an orthographic camera on an inactive object, which draws only when its `Render` is called.
Ref<Camera> AddCamera(std::string name, GameObject& parent) {
    auto object = New<GameObject>(std::move(name), &parent.GetTransform());
    object->SetActive(false);
    auto camera = object->AddComponent<Camera>();
    camera->SetEnabled(false);
    camera->orthographic = true;
    camera->clearFlags = CameraClearFlags::SolidColor;
    camera->allowHDR = false;
    return camera;
}

Ref<OffscreenRenderRig> AddRig(GameObject& parent) {
    auto object = New<GameObject>("Offscreen rig", &parent.GetTransform());
    object->GetTransform().SetLocalPosition(RigPosition);
    auto rig = object->AddComponent<OffscreenRenderRig>();
    rig->meshFilter = object->AddComponent<MeshFilter>();
    rig->meshRenderer = object->AddComponent<MeshRenderer>();
    rig->meshRenderer->reflectionProbeUsage = ReflectionProbeUsage::Off;
    // Fixed bounds, so that one layer with a broken vertex can't get the whole batch culled.
    rig->meshRenderer->SetLocalBounds(Bounds::FromMinMax(Vector3::zero, Vector3::one));
    rig->previewBlitMaterial = MaterialOf(Shaders::GrowEdges);
    rig->offsetPassBlitMaterial = MaterialOf(Shaders::FinishNormals);

    rig->camera = AddCamera("Offscreen camera", *object);
    rig->camera->GetTransform().SetLocalPosition({0.5f, 0.5f, -10});
    rig->camera->orthographicSize = 0.5f;
    rig->camera->nearClipPlane = 1;
    rig->camera->farClipPlane = 20;
    rig->camera->allowMSAA = false;
    return rig;
}

/// The light is the camera's child: it shines from above the viewer's left shoulder, and only while the camera is active.
void AddThumbnailCamera(RenderManager& manager) {
    auto pivot = New<GameObject>("Thumbnail pivot", &manager.GetTransform());
    manager.thumbnailCamera = AddCamera("Thumbnail camera", *pivot);
    auto lamp = New<GameObject>("Thumbnail light", &manager.thumbnailCamera->GetTransform());
    lamp->GetTransform().SetLocalEulerAngles({35, 20, 0});
    manager.thumbnailLight = lamp->AddComponent<Light>();
    manager.thumbnailLight->intensity = 0.8f;
    auto mask = LayerMask::Of({manager.Profile().thumbnails.layer});
    manager.thumbnailCamera->cullingMask = mask;
    manager.thumbnailLight->cullingMask = mask;
}

void RegisterMaterialLibrary(int atlasSize) {
    // The factory keeps what it made, so that unloading unused assets never takes the library from under a bake.
    Resources::Register(MaterialLibrary::ResourceName, [atlasSize, kept = Ref<MaterialLibrary>()]() mutable -> Ref<Object> {
        kept = Masks::CreateLibrary(atlasSize);
        return kept;
    });
}

}

Ref<RenderProfile> CreateProfile(RenderQuality quality) {
    auto& facts = FactsOf(quality);
    auto profile = New<RenderProfile>();
    profile->meshDetailPresets = {
        {.baseRings = facts.baseRings, .ringsPerSize = facts.ringsPerSize, .includeGills = true, .includeEye = true, .includeMouth = true}};
    profile->creatureLayer = 8;
    profile->itemLayer = 9;
    profile->plantLayer = 10;
    profile->groundLayer = 11;
    profile->creatureRenderLayer = 12;
    profile->itemRenderLayer = 13;
    profile->glassLayer = 14;
    profile->waterLayer = 15;
    profile->roomLayer = 16;
    profile->mirrorCopyLayer = 17;
    profile->variationEnabled = true;
    profile->textureDetail = {.primarySize = facts.textureSize,
                              .offsetSize = facts.textureSize,
                              .secondarySize = facts.textureSize / 2,
                              .layer = 31,
                              .cacheCapacity = facts.cacheCapacity};
    profile->thumbnails = {.size = facts.thumbnailSize, .layer = 30, .storeEnabled = true};
    profile->meshCacheCapacity = facts.cacheCapacity;
    return profile;
}

Ref<RenderManager> AddToScene(RenderQuality quality) {
    if (auto existing = RenderManager::Instance()) return existing;
    auto object = New<GameObject>("Render manager");
    object->staysForNextScene = true;
    auto manager = object->AddComponent<RenderManager>(CreateProfile(quality));
    manager->textureRenderer = AddRig(*object);
    AddThumbnailCamera(*manager);
    manager->blitMaterial = MaterialOf(Shaders::Recolour);
    manager->drawMaterial = MaterialOf(Shaders::Sprite);
    manager->replacementShader = Shader::Find(Shaders::Depth);
    manager->defaultPhysicMaterial = New<PhysicMaterial>();
    RegisterMaterialLibrary(FactsOf(quality).maskAtlasSize);
    EffectStock::RegisterTextures();
    FilterStock::RegisterTextures();
    return manager;
}

}
