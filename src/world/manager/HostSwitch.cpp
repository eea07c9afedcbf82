#include "world/manager/HostSwitch.h"
#include "core/EngineObjects.h"
#include "engine/assets/loading/Resources.h"
#include "rendering/ShaderNames.h"
#include "world/WorldManager.h"
#include "world/cameras/CameraRig.h"
#include "world/editing/CreatureFollowPoint.h"
#include "world/food/FoodPool.h"
#include "world/gizmo/WorldGizmo.h"
#include "world/hosts/PlacementSceneHost.h"
#include "world/hosts/SuspendedParticles.h"
#include "world/lights/GlobalTextureCamera.h"
#include "world/lights/HostDepthCamera.h"
#include "world/manager/WorldFog.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldOptions.h"
#include "world/manager/WorldReflections.h"
#include "world/rooms/WorldRooms.h"

namespace game {

using namespace engine;

namespace {

void SaveIfAllowed(SceneHost& host) {
    if (!host.GetSource() || host.GetSource()->CanSave()) host.SaveContent();
}

}

void HostSwitch::ShowSource(const Ref<ISceneSource>& source) {
    ClearCurrentHost();
    if (auto waiting = std::exchange(hostChangeRoutine_, {})) waiting->Stop();
    if (!source) return;

    // The old host's objects are torn down at the end of this frame, before the new one is built.
    hostChangeRoutine_ = world_.StartCoroutine([this, source, waited = false]() mutable {
        if (!std::exchange(waited, true)) return Wait::NextFrame();
        auto routine = std::exchange(hostChangeRoutine_, {});
        BeginShowScene(source);
        return Wait::Done();
    });
}

void HostSwitch::BeginShowScene(const Ref<ISceneSource>& source) {
    if (!source) return;
    Shader::DisableKeyword(ShaderKeywords::DiveSite);
    Shader::DisableKeyword(ShaderKeywords::DiveWater);
    world_.GetShell().RunTimedOperation(TransitionTo(source));
}

SceneTransition HostSwitch::TransitionTo(const Ref<ISceneSource>& source) {
    // The shell may keep the steps beyond the next request, and beyond the world. A stale transition counts as ready, so that it ends.
    auto isCurrent = [this, world = WeakRef(&world_), number = ++transitionNumber_] { return Alive(world) && number == transitionNumber_; };
    SceneTransition transition;
    transition.cover = [=, this] {
        if (isCurrent()) SetCurrentHost(source);
    };
    transition.reveal = [=, this] {
        if (isCurrent() && currentHost_) Reveal(*source);
    };
    transition.isReady = [=, this] { return !isCurrent() || !currentHost_ || currentHost_->AllPartsReady(); };
    transition.getProgress = [=, this] { return isCurrent() && currentHost_ ? currentHost_->GetLoadProgress() : std::nullopt; };
    return transition;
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
    world_.GetFollowPoint().SetHost(currentHost_);
    world_.Rooms().SetRoom(source->GetRoom());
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
    world_.GetFollowPoint().SetHost({});
    world_.GetCameraRig().SetTarget({});
    if (Alive(host)) SaveIfAllowed(*host);
    if (host->GetSource()) host->GetSource()->OnHostCleared();
    if (Alive(host)) EngineObjects::DeactivateAndDestroy(&host->GetGameObject());
    host->Release();
    world_.Food().ReleaseAllPellets();
    world_.GetSuspendedParticles().ReleaseSuspendedParticles();
    world_.Reflections().ClearReflectionSurfaces();
    world_.Rooms().SetRoomShown(false);
    currentHost_ = {};
    world_.Gizmo().SetGizmoTarget(GizmoMode::Hidden);
    Resources::UnloadUnusedAssets();
}

void HostSwitch::SaveIfReady() {
    if (Alive(currentHost_) && currentHost_->AllPartsReady()) SaveIfAllowed(*currentHost_);
}

void HostSwitch::RefreshOverheadCamera() {
    if (Alive(currentHost_)) world_.GetDepthCamera().Setup(*currentHost_);
    UpdateOverheadCamera();
}

void HostSwitch::UpdateOverheadCamera() { world_.GetDepthCamera().Render(currentHost_.Get()); }

}
