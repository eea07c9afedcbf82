#include "world/manager/WorldOptions.h"
#include "engine/graphics/SystemInfo.h"
#include "engine/physics/Physics.h"
#include "engine/view/RenderSettings.h"
#include "rendering/ShaderNames.h"
#include "rendering/ViewportScaleCamera.h"
#include "world/cameras/CameraRig.h"
#include "world/cameras/IDiver.h"
#include "world/food/FoodPool.h"
#include "world/glass/PlanarReflectionCamera.h"
#include "world/ground/GroundBuilder.h"
#include "world/ground/GroundDust.h"
#include "world/hosts/SceneHost.h"
#include "world/lights/GlobalTextureCamera.h"
#include "world/lights/HostDepthCamera.h"
#include "world/manager/HostSwitch.h"
#include "world/manager/ScreenEffects.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldReflections.h"
#include "world/surface/WaterSurface.h"

namespace game {

using namespace engine;

namespace {

constexpr Color DefaultAmbientLight{0.6f, 0.6f, 0.6f};
constexpr int SmoothEdgeSamples = 4;

constexpr WorldOptionValues CaptureOptions = {
    .surfaceDetail = true,
    .shadingMode = ShadingMode::Fine,
    .tessellation = true,
    .continuousReflections = true,
    .haze = true,
    .smoothEdges = true,
    .bloom = true,
    .lensDirt = true,
    .diveSurfaceEffect = true,
};

constexpr bool ShowsCreatures(HostMode mode) {
    using enum HostMode;
    return mode == Normal || mode == Watch || mode == EditWallBackground || mode == EditFish || mode == EditLighting;
}

/// Returns the current host's ground, or null.
GroundBuilder* CurrentGround(const WorldManager& world) {
    auto& host = world.CurrentHost();
    return Alive(host) && Alive(host->GetGround()) ? host->GetGround().Get() : nullptr;
}

}

void WorldOptions::ApplyDefaultOptions() {
    if (!optionsInitialised_) {
        optionsInitialised_ = true;
        SetSurfaceDetail(true);
        SetLightEffects(true);
        SetSmoothEdges(true);
        SetDepthOfFieldAllowed(true);
        SetBloom(true);
        SetLensDirt(true);
        SetCreatureSelfCollision(true);
        SetPlantSelfCollision(true);
        SetCreaturePlantCollision(true);
        SetShadingMode(ShadingMode::Simple);
        SetTessellation(true);
        SetContinuousReflections(true);
        SetHaze(true);
        SetDiveSurfaceEffect(true);
        SetRipples(true);
        SetHalfResolution(false);
        SetHighFishLimit(false);
        world_.Effects().ResetHazeEffects();
        World::Current().application.targetFrameRate = -1;
        world_.GetShell().SaveBoolOptions();
    }
    RenderSettings::Current().ambientLight = DefaultAmbientLight;
    RenderSettings::Current().skybox = world_.Assets().skybox;
    world_.Lighting().RefreshEnvironment();
}

void WorldOptions::RaiseOptionsForCapture() {
    if (beforeCapture_) return;
    beforeCapture_ = values_;
    ApplyCaptureOptions(CaptureOptions);
    if (beforeCapture_->shadingMode != ShadingMode::Fine) world_.Hosts().UpdateOverheadCamera();
    if (!beforeCapture_->continuousReflections) world_.Reflections().RenderAllNow();
}

void WorldOptions::RestoreOptionsAfterCapture() {
    auto saved = std::exchange(beforeCapture_, {});
    if (saved) ApplyCaptureOptions(*saved);
}

void WorldOptions::ApplyCaptureOptions(const WorldOptionValues& values) {
    SetSurfaceDetail(values.surfaceDetail);
    SetBloom(values.bloom);
    SetLensDirt(values.lensDirt);
    SetShadingMode(values.shadingMode);
    SetTessellation(values.tessellation);
    SetContinuousReflections(values.continuousReflections);
    SetHaze(values.haze);
    SetSmoothEdges(values.smoothEdges);
    SetDiveSurfaceEffect(values.diveSurfaceEffect);
}

void WorldOptions::SetSurfaceDetail(bool on) {
    values_.surfaceDetail = on;
    Shader::Globals().SetKeyword(ShaderKeywords::SurfaceDetail, on);
    RefreshGround();
}

void WorldOptions::SetLightEffects(bool on) {
    values_.lightEffects = on;
    Shader::Globals().SetKeyword(ShaderKeywords::LightEffects, on);
    world_.GetGlobalTextureCamera().SetCameraEnabled(on);
}

void WorldOptions::SetShadingMode(ShadingMode mode) {
    values_.shadingMode = mode;
    Shader::Globals().SetKeyword(ShaderKeywords::SimpleShading, mode == ShadingMode::Simple);
    Shader::Globals().SetKeyword(ShaderKeywords::FineShading, mode == ShadingMode::Fine);
    if (IsShadingOn()) world_.DepthCamera().ApplyShadingValue(world_.CurrentHost().Get());
}

void WorldOptions::SetTessellation(bool on) {
    values_.tessellation = on && SystemInfo::SupportsTessellationShaders();
    if (auto ground = CurrentGround(world_)) ground->ApplyMaterials();
    RefreshGround();
}

void WorldOptions::SetContinuousReflections(bool on) {
    world_.Lighting().RefreshEnvironment();
    values_.continuousReflections = on;
    world_.RequestRefresh();
}

void WorldOptions::SetRipples(bool on) {
    values_.ripples = on && SystemInfo::SupportsComputeShaders();
    auto& host = world_.CurrentHost();
    if (!Alive(host) || !Alive(host->GetSurface())) return;
    host->GetSurface()->SetSimulationEnabled(values_.ripples);
}

void WorldOptions::SetSceneVisible(bool visible) {
    values_.sceneVisible = visible;
    if (auto& host = world_.CurrentHost(); Alive(host)) host->SetSceneVisible(visible);
}

void WorldOptions::SetHaze(bool on) {
    values_.haze = on;
    world_.Effects().ApplyHaze();
}

void WorldOptions::SetBloom(bool on) {
    values_.bloom = on;
    world_.Effects().ApplyBloom();
}

void WorldOptions::SetLensDirt(bool on) {
    values_.lensDirt = on;
    world_.Effects().ApplyLensDirt();
}

void WorldOptions::SetDepthOfFieldAllowed(bool allowed) {
    values_.depthOfFieldAllowed = allowed;
    if (!allowed) world_.Effects().ApplyDepthOfField(false);
}

void WorldOptions::SetSmoothEdges(bool on) {
    values_.smoothEdges = on;
    World::Current().quality.antiAliasing = on && edgeMethod_ == EdgeMethod::Samples ? SmoothEdgeSamples : 0;
    world_.Effects().ApplySmoothEdges();
}

void WorldOptions::SetEdgeMethod(EdgeMethod method) {
    edgeMethod_ = method;
    SetSmoothEdges(values_.smoothEdges);
}

void WorldOptions::SetDiveSurfaceEffect(bool on) {
    values_.diveSurfaceEffect = on;
    auto& host = world_.CurrentHost();
    if (Alive(host) && host->GetKind() == HostKind::DiveSite) world_.Diver()->SetSurfaceEffectEnabled(on);
}

void WorldOptions::SetHalfResolution(bool on) {
    values_.halfResolution = on;
    world_.GetCameraRig().GetGameObject().GetComponent<ViewportScaleCamera>()->SetEnabled(on);
    ApplyToDiver();
    // The size of the blur follows the resolution.
    if (world_.Effects().IsDepthOfFieldOn()) world_.Effects().ApplyDepthOfField(true);
}

void WorldOptions::SetVSyncMode(int mode) {
    values_.vSyncMode = mode;
    World::Current().quality.vSyncCount = mode >= 1 && mode <= 4 ? mode : 0;
}

void WorldOptions::SetCreatureSelfCollision(bool on) {
    values_.creatureSelfCollision = on;
    Physics::IgnoreLayerCollision(world_.Layers().creatureLayer, world_.Layers().creatureLayer, !on);
}

void WorldOptions::SetPlantSelfCollision(bool on) {
    values_.plantSelfCollision = on;
    Physics::IgnoreLayerCollision(world_.Layers().plantLayer, world_.Layers().plantLayer, !on);
}

void WorldOptions::SetCreaturePlantCollision(bool on) {
    values_.creaturePlantCollision = on;
    Physics::IgnoreLayerCollision(world_.Layers().plantLayer, world_.Layers().creatureLayer, !on);
}

void WorldOptions::SetHighFishLimit(bool high) {
    values_.highFishLimit = high;
    values_.fishLimit = high ? 100 : 50;
}

void WorldOptions::SetCameraSpeed(float speed) { values_.cameraSpeed = Mathf::Clamp01(speed); }

void WorldOptions::SetPaused(bool paused) {
    values_.paused = paused;
    if (auto& host = world_.CurrentHost(); Alive(host)) host->SetPaused(paused);
    world_.Food().SetPelletsPaused(paused);
    world_.GetGroundDust().PauseParticles(paused);
    ApplyToDiver();
}

void WorldOptions::ApplyToDiver() {
    auto& diver = world_.Diver();
    if (!diver) return;
    diver->GetCamera().GetGameObject().GetComponent<ViewportScaleCamera>()->SetEnabled(values_.halfResolution);
    diver->SetFrozen(values_.paused);
}

void WorldOptions::ApplyCameraCulling() {
    auto mode = world_.CurrentHost()->GetMode();
    auto& layers = world_.Layers();
    auto mask = LayerMask::Of({WorldLayers::SharedLayer, layers.itemRenderLayer, layers.glassLayer, layers.waterLayer, layers.roomLayer});
    if (ShowsCreatures(mode)) mask = mask | LayerMask::Of({layers.creatureRenderLayer});
    if (mode == HostMode::EditDecorations) mask = mask | LayerMask::Of({WorldLayers::GizmoLayer});
    world_.GetCameraRig().GetCamera().cullingMask = mask;
    world_.GetPlanarReflection().SetIncludeCreatures(ShowsCreatures(mode));
}

void WorldOptions::RefreshGround() {
    if (auto ground = CurrentGround(world_)) ground->RenderGroundMaps();
}

}
