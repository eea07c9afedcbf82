#include "creatures/portraits/Thumbnails.h"
#include "core/EngineObjects.h"
#include "creatures/fins/FinCloth.h"
#include "creatures/fish/CreatureFactory.h"
#include "creatures/portraits/PortraitCamera.h"
#include "creatures/portraits/WithoutWater.h"
#include "engine/view/RenderSettings.h"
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

/// Returns the box around a fish at the origin, were it turned by the rotation.
Bounds MeasureTurned(const Creature& fish, const Quaternion& rotation) {
    auto min = Vector3::one * std::numeric_limits<float>::max();
    auto max = -min;
    for (const auto& mesh : {fish.Look().GetSkinMesh(), fish.Look().GetPartsMesh()}) {
        if (!mesh) continue;
        for (const auto& vertex : mesh->Vertices()) {
            auto turned = rotation * vertex;
            min = Vector3::Min(min, turned);
            max = Vector3::Max(max, turned);
        }
    }
    return Bounds::FromMinMax(min, max);
}

Ref<Texture2D> RenderFish(Creature& fish, const Quaternion& rotation, const ThumbnailOptions& options) {
    auto manager = RenderManager::Instance();
    const auto& settings = (options.profile ? *options.profile : manager->Profile()).thumbnails;
    if (options.palette) fish.ApplyPalette(*options.palette);
    if (!options.stamps.empty()) fish.Look().SetMarkings(options.stamps);
    fish.SetLayer(settings.layer);
    fish.SetScale(1);   // the skin is measured by its mesh, which doesn't grow
    Place(fish, Vector3::zero, Quaternion::identity);

    auto box = MeasureTurned(fish, rotation);
    auto extent = std::max(box.Size().x, box.Size().y);
    PortraitCamera camera(*manager, settings.layer, {.halfHeight = extent / 2, .distance = 2 * extent, .near = extent, .far = 3 * extent});
    fish.Look().SetViewer(camera.GetTransform());
    Place(fish, -box.center, rotation);

    TemporaryTexture picture(
        {.width = settings.size, .height = settings.size, .depthBits = 16, .format = settings.renderTextureFormat, .samples = 8});
    RenderInStudioLight(*manager, camera, picture.Get());
    return EngineObjects::ReadRenderTexture(picture.Get(), settings.textureFormat);
}

/// Takes a creature out of the picture at once, and destroys it, when the scope ends.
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
    if (!fish) throw NullReferenceError("This kind of creature has no vertices to frame.");
    consumed.fins = fish->Look().GetPartsModel();
    return RenderFish(*fish, rotation, options);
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
