#include "world/manager/HostSwitch.h"
#include "core/EngineObjects.h"
#include "engine/assets/loading/Resources.h"
#include "engine/system/Memory.h"
#include "rendering/ShaderNames.h"
#include "world/IDiveSiteSource.h"
#include "world/cameras/CameraRig.h"
#include "world/cameras/IDiver.h"
#include "world/cameras/WalkCamera.h"
#include "world/food/FoodPool.h"
#include "world/hosts/PlacementSceneHost.h"
#include "world/hosts/SuspendedParticles.h"
#include "world/lights/GlobalTextureCamera.h"
#include "world/lights/HostDepthCamera.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldFog.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/manager/WorldReflections.h"
#include "world/rooms/WorldRooms.h"

namespace game {

using namespace engine;

namespace {

void SaveIfAllowed(SceneHost& host) {
    if (host.CanSave()) host.SaveContent();
}

void SetDiveKeywords(bool on) {
    Shader::Globals().SetKeyword(ShaderKeywords::DiveSite, on);
    Shader::Globals().SetKeyword(ShaderKeywords::DiveWater, on);
}

}

bool HostSwitch::IsLoading() const { return Alive(currentHost_) && !currentHost_->AllPartsReady(); }

void HostSwitch::ShowSource(const Ref<ISceneSource>& source) {
    ClearCurrentHost();
    RequestChange([this, source] { BeginShowScene(source); });
}

void HostSwitch::ShowDiveSite(const Ref<IDiveSiteSource>& source) {
    ClearCurrentHost();
    RequestChange([this, source] { BeginShowDiveSite(source); });
}

void HostSwitch::RequestChange(std::function<void()> begin) {
    auto waiting = std::exchange(hostChangeRoutine_, {});
    if (waiting) waiting->Stop();
    // The old host's objects are torn down at the end of this frame, before the new one is built.
    hostChangeRoutine_ = world_.StartCoroutine([this, begin = std::move(begin), waited = false]() mutable {
        if (!waited) {
            waited = true;
            return Wait::NextFrame();
        }
        auto routine = std::exchange(hostChangeRoutine_, {});
        begin();
        return Wait::Done();
    });
}

void HostSwitch::BeginShowScene(const Ref<ISceneSource>& source) {
    if (!source) return world_.Audio().ApplyAudioLevels();   // no other host ends what was heard of the last one
    SetDiveKeywords(false);
    RunTransition([this, source] { SetCurrentHost(source); }, [this, source] { Reveal(*source); });
}

void HostSwitch::BeginShowDiveSite(const Ref<IDiveSiteSource>& source) {
    if (!source) return;
    SetDiveKeywords(true);
    RunTransition([this, source] { SetCurrentDiveSite(*source); }, [] {});
}

void HostSwitch::RunTransition(std::function<void()> cover, std::function<void()> reveal) {
    // The shell may keep the steps beyond the next request, and beyond the world. A stale transition counts as ready, so that it ends.
    auto isCurrent = [this, world = WeakRef(&world_), number = ++transitionNumber_] { return Alive(world) && number == transitionNumber_; };
    SceneTransition transition;
    transition.cover = [=] {
        if (isCurrent()) cover();
    };
    transition.reveal = [=, this] {
        Memory::ReturnFreed();   // the former scene's
        if (isCurrent() && currentHost_) reveal();
    };
    transition.isReady = [=, this] { return !isCurrent() || !currentHost_ || currentHost_->AllPartsReady(); };
    transition.getProgress = [=, this] { return isCurrent() && currentHost_ ? currentHost_->GetLoadProgress() : std::nullopt; };
    world_.GetShell().RunTimedOperation(std::move(transition));
}

void HostSwitch::Reveal(ISceneSource& source) {
    currentHost_->OnContentChanged();
    if (world_.Lighting().IsNightMode()) world_.Lighting().SetNightMode(true);
    world_.RequestRefresh();
    source.OnShown();
}

void HostSwitch::SetCurrentHost(const Ref<ISceneSource>& source) {
    if (!source) return;
    TakeDownCurrentHost();
    currentHost_ = PlacementSceneHost::CreateForTank(source);
    ApplyVolumeBoundsToShaders(currentHost_.Get());
    world_.GetGlobalTextureCamera().SetHost(currentHost_.Get());

    world_.GetSuspendedParticles().BuildSuspendedParticles(*currentHost_);
    world_.Options().ApplyCameraCulling();
    FrameCurrentHost();
    world_.Lighting().SetNightMode(world_.GetShell().IsNightModeOn());
    RefreshOverheadCamera();
    world_.Fog().ApplyDefaultFog();
    world_.Rooms().SetRoom(source->GetRoom());
    if (!world_.Options().Values().sceneVisible) currentHost_->SetSceneVisible(false);
    world_.Audio().ApplyAudioLevels();
    hostChanged_.Raise(currentHost_);
}

void HostSwitch::SetCurrentDiveSite(IDiveSiteSource& source) {
    TakeDownCurrentHost();
    currentHost_ = source.CreateHost();
    ApplyVolumeBoundsToShaders(currentHost_.Get());
    world_.GetGlobalTextureCamera().SetHost(currentHost_.Get());
    RefreshOverheadCamera();
    world_.Fog().SetFogColor(Color::clear);
    world_.Rooms().SetRoom({});
    world_.Audio().ApplyAudioLevels();
    hostChanged_.Raise(currentHost_);
}

void HostSwitch::FrameCurrentHost() {
    auto& rig = world_.GetCameraRig();
    rig.FitFrontViewToHost();
    rig.ApplyMode(world_.GetShell().IsFrontViewOn() ? CameraMode::FrontView : CameraMode::Orbit);
    rig.ComputeMaxDistance(*currentHost_);
}

void HostSwitch::ClearCurrentHost() {
    ++transitionNumber_;
    TakeDownCurrentHost();
}

void HostSwitch::TakeDownCurrentHost() {
    auto host = currentHost_;
    if (!host) return;
    world_.GetCameraRig().SetTarget({});
    LeaveInsideViews();
    if (Alive(host)) SaveIfAllowed(*host);
    host->OnTakenDown();
    if (Alive(host)) EngineObjects::DeactivateAndDestroy(&host->GetGameObject());
    host->Release();
    world_.Food().ReleaseAllPellets();
    world_.GetSuspendedParticles().ReleaseSuspendedParticles();
    world_.Reflections().ClearReflectionSurfaces();
    world_.Rooms().SetRoomShown(false);
    currentHost_ = {};
    ApplyVolumeBoundsToShaders(nullptr);
    world_.Options().SetPaused(false);   // as the next host begins
    hostChanged_.Raise({});
    Resources::UnloadUnusedAssets();
}

void HostSwitch::LeaveInsideViews() {
    auto& walker = world_.GetWalkCamera();
    if (walker.IsCameraEnabled()) walker.SetActive(false);
    walker.ForgetPlace();
    if (world_.IsDiving()) world_.Diver()->SetActive(false);
}

void HostSwitch::SaveIfReady() {
    if (Alive(currentHost_) && currentHost_->AllPartsReady()) SaveIfAllowed(*currentHost_);
}

void HostSwitch::RefreshOverheadCamera() {
    if (Alive(currentHost_)) world_.DepthCamera().Setup(*currentHost_);
    UpdateOverheadCamera();
}

void HostSwitch::UpdateOverheadCamera() {
    if (!IsLoading()) world_.DepthCamera().Render(currentHost_.Get());
}

}
