#include "creatures/portraits/Thumbnails.h"
#include "base/FunctionRef.h"
#include "core/EngineObjects.h"
#include "creatures/fins/FinCloth.h"
#include "creatures/fish/CreatureFactory.h"
#include "creatures/portraits/PortraitCamera.h"
#include "creatures/portraits/WithoutWater.h"
#include "creatures/prefabs/ModelHolder.h"
#include "engine/view/RenderSettings.h"
#include "engine/view/SkinnedMeshRenderer.h"
#include "engine/view/TemporaryTexture.h"
#include "genome/FishDesign.h"

namespace game::Thumbnails {

using namespace engine;

namespace {

constexpr Color AmbientLight{0.4f, 0.55f, 0.55f, 1};
constexpr float ModelSize = 10;

void RenderInStudioLight(const RenderManager& manager, PortraitCamera& camera, const Ref<RenderTexture>& target) {
    WithoutWater scope{manager.lightEffectsKeyword, manager.simpleShadingKeyword, manager.fineShadingKeyword, manager.diveWaterKeyword};
    Shader::Globals().SetKeyword(manager.thumbnailKeyword, true);
    RenderSettings::Current().fog = false;
    RenderSettings::Current().ambientLight = AmbientLight;
    camera.Render(target, Background);
}

/// Moves the fish, and its fins at rest with it.
void Place(Creature& fish, const Vector3& position, const Quaternion& rotation) {
    fish.GetTransform().SetPositionAndRotation(position, rotation);
    if (auto fins = fish.Look().GetPartsModel()) {
        fins->SyncParticles();
        fins->FitBounds();
    }
}

/// Returns the box around the meshes, were they turned by the rotation. Skips empty ones.
Bounds MeasureTurned(std::initializer_list<Ref<Mesh>> meshes, const Quaternion& rotation) {
    auto min = Vector3::one * std::numeric_limits<float>::max();
    auto max = -min;
    for (const auto& mesh : meshes) {
        if (!mesh) continue;
        for (const auto& vertex : mesh->Vertices()) {
            auto turned = rotation * vertex;
            min = Vector3::Min(min, turned);
            max = Vector3::Max(max, turned);
        }
    }
    return Bounds::FromMinMax(min, max);
}

/// Frames a box of that size around the origin. `place` brings the creature into it.
Ref<Texture2D> RenderBox(const Vector3& size, const ThumbnailSettings& settings, FunctionRef<void(PortraitCamera&)> place) {
    auto manager = RenderManager::Instance();
    auto extent = std::max(size.x, size.y);
    PortraitCamera camera(*manager, settings.layer, {.halfHeight = extent / 2, .distance = 2 * extent, .near = extent, .far = 3 * extent});
    place(camera);

    TemporaryTexture picture(
        {.width = settings.size, .height = settings.size, .depthBits = 16, .format = settings.renderTextureFormat, .samples = 8});
    RenderInStudioLight(*manager, camera, picture.Get());
    return EngineObjects::ReadRenderTexture(picture.Get(), settings.textureFormat);
}

Ref<Texture2D> RenderFish(Creature& fish, const Quaternion& rotation, const ThumbnailSettings& settings) {
    fish.SetScale(1);   // the skin is measured by its mesh, which doesn't grow
    Place(fish, Vector3::zero, Quaternion::identity);
    auto box = MeasureTurned({fish.Look().GetSkinMesh(), fish.Look().GetPartsMesh()}, rotation);
    return RenderBox(box.Size(), settings, [&](PortraitCamera& camera) {
        fish.Look().SetViewer(camera.GetTransform());
        Place(fish, -box.center, rotation);
    });
}

Ref<Texture2D> RenderPrepared(ModelHolder& holder, const Quaternion& rotation, const ThumbnailSettings& settings) {
    auto posed = New<Mesh>();
    holder.Skin()->BakeMesh(*posed);
    auto box = MeasureTurned({posed}, rotation);
    // The transform takes the limbs along as they were measured; a teleport would pose them again.
    return RenderBox(box.Size(), settings, [&](PortraitCamera&) { holder.GetTransform().SetPositionAndRotation(-box.center, rotation); });
}

/// Hides a creature at once, and destroys it, when the scope ends.
struct ConsumedModel {
    ~ConsumedModel() {
        if (fins) EngineObjects::DeactivateAndDestroy(&fins->GetGameObject());
        EngineObjects::DeactivateAndDestroy(body);
    }

    Ref<GameObject> body;
    Ref<FinCloth> fins{};   ///< they stand on a scene object of their own
};

}

Ref<Texture2D> RenderModelThumbnail(const Ref<ISceneCreature>& model, const Quaternion& rotation, const ThumbnailOptions& options) {
    ConsumedModel consumed{.body = &model->GetGameObject()};
    auto fish = As<Creature>(model);
    auto holder = As<ModelHolder>(model);
    if (fish) consumed.fins = fish->Look().GetPartsModel();
    else if (!holder || !holder->Skin()) throw NullReferenceError("This creature has no vertices to frame.");

    const auto& settings = (options.profile ? *options.profile : RenderManager::Instance()->Profile()).thumbnails;
    if (options.palette) model->ApplyPalette(*options.palette);
    if (fish && !options.stamps.empty()) fish->Look().SetMarkings(options.stamps);
    model->SetLayer(settings.layer);
    return fish ? RenderFish(*fish, rotation, settings) : RenderPrepared(*holder, rotation, settings);
}

Ref<Texture2D> RenderDesignThumbnail(const Ref<FishDesign>& design, const ThumbnailOptions& options) {
    design->Rebuild();
    auto rotation = design->IsWiderThanTall() ? Quaternion::Euler(-30, -45, 30) : Quaternion::Euler(0, -45, 20);
    return RenderModelThumbnail(CreatureFactory::BuildCreature(design, 0, ModelSize), rotation, options);
}

void RenderView(float size, const Vector2& offset, const Ref<RenderTexture>& target) {
    auto manager = RenderManager::Instance();
    PortraitCamera camera(*manager, manager->Profile().thumbnails.layer,
                          {.halfHeight = size / 2, .distance = size, .far = 2 * size, .offset = offset});
    RenderInStudioLight(*manager, camera, target);
}

}
