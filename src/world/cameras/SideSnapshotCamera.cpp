#include "world/cameras/SideSnapshotCamera.h"
#include "base/ScopeExit.h"
#include "engine/view/TemporaryTexture.h"
#include "rendering/RenderTargetDraw.h"
#include "world/cameras/CameraRig.h"
#include "world/cameras/Framing.h"
#include "world/glass/HostSurround.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/hosts/SuspendedParticles.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float Margin = 6;

void ShowSceneTo(Camera& camera, SceneHost& host) {
    CameraRig::SetViewCamera(camera);
    CameraRig::AdaptSceneToView(host, camera);
}

}

Ref<SideSnapshotCamera> SideSnapshotCamera::Create() {
    auto object = New<GameObject>("Side snapshot camera");
    auto camera = object->AddComponent<Camera>();
    camera->SetEnabled(false);
    camera->fieldOfView = CameraRig::DefaultFieldOfView;
    camera->backgroundColor = Color::clear;
    camera->cullingMask = WorldManager::Instance()->Layers().ViewMask();
    return object->AddComponent<SideSnapshotCamera>(camera);
}

Ref<SceneHost> SideSnapshotCamera::GetHost() { return WorldManager::Instance()->CurrentHost(); }

Ref<Texture2D> SideSnapshotCamera::Capture(int width, int height, SnapshotBackdrop backdrop) {
    auto host = GetHost();
    if (!Alive(host)) return {};
    auto& world = host->GetWorld();
    auto& specks = world.GetSuspendedParticles();
    TemporaryTexture rendered({.width = width, .height = height, .depthBits = 16, .samples = 4});
    ScopeExit restore([&, wasVisible = host->Surround().IsSurroundShown(), specksWereHidden = specks.AreSuspendedParticlesHidden()] {
        camera_->targetTexture = {};
        host->SetSceneVisible(wasVisible);
        specks.SetSuspendedParticlesHidden(specksWereHidden);
        auto modeSuspends = IsEditingMode(host->GetMode()) && host->GetMode() != HostMode::EditFish;
        host->Contents().SetCreatureModes(modeSuspends, /*settle*/ false);
        ShowSceneTo(world.ViewCamera(), *host);
    });

    camera_->clearFlags = backdrop == SnapshotBackdrop::Shown ? CameraClearFlags::Skybox : CameraClearFlags::SolidColor;
    host->Contents().SetCreatureModes(/*suspended*/ true, /*settle*/ false);
    specks.SetSuspendedParticlesHidden(true);
    host->SetSceneVisible(backdrop == SnapshotBackdrop::Shown);
    camera_->targetTexture = rendered.Get();
    Frame(WallSide::Front);
    ShowSceneTo(*camera_, *host);
    camera_->Render();
    return RenderTargetDraw::ReadPicture(rendered.Get(), TextureFormat::ARGB32);
}

void SideSnapshotCamera::Frame(WallSide side) {
    auto distance = Framing::DistanceToFitSide(*GetHost(), side, Framing::SpreadOf(*camera_, camera_->fieldOfView)) + Margin;
    camera_->nearClipPlane = 1;
    camera_->farClipPlane = 2000;
    GetTransform().SetPosition(Quaternion::Euler(0, Framing::YawFacing(side), 0) * Vector3::forward * distance);
    GetTransform().LookAt(Vector3::zero);
}

}
