#include "base/ScopeExit.h"
#include "core/EngineObjects.h"
#include "engine/assets/ImageConversion.h"
#include "engine/view/TemporaryTexture.h"
#include "rendering/RenderManager.h"
#include "rendering/RenderTargetDraw.h"
#include "rendering/effects/PostEffect.h"
#include "world/cameras/CameraRig.h"
#include "world/glass/HostSurround.h"
#include "world/glass/PlanarReflectionCamera.h"
#include "world/hosts/HostContents.h"
#include "world/manager/ScreenEffects.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/rooms/WorldRooms.h"
#include "world/surface/WaterSurface.h"

namespace game {

using namespace engine;

namespace {

constexpr int DepthBits = 16;
constexpr Color ThumbnailBackground{0.5f, 0.53f, 0.55f};

}

void CameraRig::AdaptSceneToView(SceneHost& host, const Camera& camera) {
    host.Surround().UpdateVisibility();
    if (Alive(host.GetSurface())) host.GetSurface()->ApplyViewerHeight(camera.GetTransform().Position().y);
    host.GetWorld().RequestRefresh(true);
}

/// Puts the rig, its camera and the host's look back as they were when this was made. An orbit that was under way stops.
class CameraRig::SavedView {
public:
    SavedView(CameraRig& rig, SceneHost& host)
        : rig_(rig),
          host_(host),
          viewCamera_(host.GetWorld().GetPlanarReflection().ViewCamera()),
          settings_(*rig.camera_),
          pose_{rig.GetTransform().Position(), rig.GetTransform().Rotation()},
          mode_(rig.mode_),
          target_(rig.target_),
          orbit_(rig.orbit_),
          frontView_(rig.frontView_) {}
    SavedView(const SavedView&) = delete;
    SavedView& operator=(const SavedView&) = delete;

    ~SavedView() {
        rig_.ApplyMode(mode_);
        rig_.SetOrbitState(orbit_);
        rig_.frontView_ = frontView_;
        rig_.GetTransform().SetPositionAndRotation(pose_.position, pose_.rotation);
        static_cast<CameraSettings&>(*rig_.camera_) = settings_;
        rig_.Follow(target_);
        if (!Alive(viewCamera_)) return;
        if (mode_ == CameraMode::External) SetViewCamera(*viewCamera_);
        AdaptSceneToView(host_, *viewCamera_);
    }

private:
    CameraRig& rig_;
    SceneHost& host_;
    Ref<Camera> viewCamera_;   ///< not the rig's while another camera has taken over
    CameraSettings settings_;
    ScenePose pose_;
    CameraMode mode_;
    Ref<Transform> target_;
    CameraOrbitState orbit_;
    FrontView frontView_;
};

Ref<RenderTexture> CameraRig::RenderCameraToTexture(Camera& camera, CaptureQuality quality, Component* effectToSkip) {
    auto world = WorldManager::Instance();
    auto skipsEffect = Alive(effectToSkip) && effectToSkip->IsEnabled();
    ScopeExit restore([&, formerTarget = camera.targetTexture] {
        if (skipsEffect) effectToSkip->SetEnabled(true);
        camera.targetTexture = formerTarget;
        if (quality == CaptureQuality::Best) world->Options().RestoreOptionsAfterCapture();
    });

    if (quality == CaptureQuality::Best) world->Options().RaiseOptionsForCapture();
    if (auto& host = world->CurrentHost(); Alive(host))
        for (auto& creature : host->Contents().Creatures()) creature->PrepareForCapture();
    auto texture = New<RenderTexture>(RenderTextureDescriptor{.width = camera.PixelWidth(),
                                                              .height = camera.PixelHeight(),
                                                              .depthBits = DepthBits,
                                                              .samples = World::Current().quality.antiAliasing});
    camera.targetTexture = texture;
    if (skipsEffect) effectToSkip->SetEnabled(false);
    camera.Render();
    return texture;
}

Screenshot CameraRig::CaptureCameraPng(Camera& camera, CaptureQuality quality, Component* effectToSkip) {
    auto rendered = RenderCameraToTexture(camera, quality, effectToSkip);
    auto pixels = EngineObjects::ReadRenderTexture(rendered, TextureFormat::RGB24);
    return {.png = ImageConversion::EncodeToPNG(*pixels), .width = pixels->Width(), .height = pixels->Height()};
}

Ref<Texture2D> CameraRig::RenderTankThumbnail(SceneHost& host) {
    auto& world = host.GetWorld();
    auto size = RenderManager::Instance()->Profile().thumbnails.size;
    TemporaryTexture rendered({.width = size, .height = size, .depthBits = DepthBits, .samples = 4});
    SavedView savedView(*this, host);
    Follow({});
    ScopeExit restoreOption([&, visible = world.Options().Values().sceneVisible] { world.Options().SetSceneVisible(visible); });
    // A thumbnail's background is even.
    auto effect = world.Effects().GetPostEffect(EffectCamera::Main);
    ScopeExit restoreVignette([&, on = effect->Settings().VignetteEnabled] { effect->SetVignetteEnabled(on); });
    effect->SetVignetteEnabled(false);

    camera_->targetTexture = rendered.Get();
    camera_->clearFlags = CameraClearFlags::SolidColor;
    camera_->backgroundColor = ThumbnailBackground;
    ApplyMode(CameraMode::FrontView);
    GetTransform().SetPosition(frontView_.ZoomedOutPosition());
    world.Options().SetSceneVisible(true);
    world.Rooms().SetRoomShown(false);
    AdaptSceneToView(host, *camera_);
    camera_->Render();

    return RenderTargetDraw::ReadPicture(rendered.Get(), TextureFormat::ARGB32);
}

}
