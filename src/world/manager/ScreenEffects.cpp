#include "world/manager/ScreenEffects.h"
#include "engine/view/Screen.h"
#include "rendering/effects/EdgeEffect.h"
#include "rendering/effects/HazeEffect.h"
#include "rendering/effects/PostEffect.h"
#include "rendering/effects/PostEffectProfile.h"
#include "rendering/stock/EffectStock.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldFog.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

namespace {

struct CameraFacts {
    EffectCamera camera;
    EffectLook look;
    bool blooms;
    float dirtIntensity;
    float dirtThreshold;
};

// clang-format off
constexpr CameraFacts Cameras[] = {
    {EffectCamera::Main, EffectLook::Tank, /*blooms*/ true,  /*dirtIntensity*/ 0.6f,  /*dirtThreshold*/ 0.4f},
    {EffectCamera::Walk, EffectLook::Room, /*blooms*/ false, /*dirtIntensity*/ 0.55f, /*dirtThreshold*/ 0.75f},
    {EffectCamera::Dive, EffectLook::Dive, /*blooms*/ true,  /*dirtIntensity*/ 0.6f,  /*dirtThreshold*/ 0.4f},
};
// clang-format on

void FollowBloom(PostEffect& effect, const CameraFacts& facts, const WorldOptionValues& options) {
    effect.SetBloomEnabled(options.bloom && facts.blooms);
}

void FollowLensDirt(PostEffect& effect, const CameraFacts& facts, const WorldOptionValues& options) {
    effect.SetDirtEnabled(options.lensDirt);
    if (!options.lensDirt) return;
    effect.SetDirtIntensity(facts.dirtIntensity);
    effect.SetDirtThreshold(facts.dirtThreshold);
}

}

void ScreenEffects::AddEffects(EffectCamera camera, GameObject& object) {
    auto& facts = Cameras[std::size_t(camera)];
    auto& options = world_.Options().Values();
    auto edges = object.AddComponent<EdgeEffect>();
    edges->SetEnabled(world_.Options().SmoothsEdgesOfImages());
    auto haze = object.AddComponent<HazeEffect>();
    haze->SetEnabled(options.haze);

    auto post = object.AddComponent<PostEffect>();
    post->SetProfile(EffectStock::CreateProfile(facts.look));
    post->SetApplyProfileOnEnable(false);   // it would undo the options whenever the camera takes over
    post->SetFocusDepthMaskLayers(LayerMask::Of({world_.Layers().creatureRenderLayer}));
    post->SetShaftsOcclusionLayers(world_.Layers().ObstacleMask());
    FollowBloom(*post, facts, options);
    FollowLensDirt(*post, facts, options);
    cameras_[std::size_t(camera)] = {.post = post, .haze = haze, .edges = edges};
}

Ref<PostEffect> ScreenEffects::GetPostEffect(EffectCamera camera) const {
    auto post = cameras_[std::size_t(camera)].post.Lock();
    return Alive(post) ? post : nullptr;
}

Ref<HazeEffect> ScreenEffects::Haze(EffectCamera camera) const {
    auto haze = cameras_[std::size_t(camera)].haze.Lock();
    return Alive(haze) ? haze : nullptr;
}

void ScreenEffects::ApplyBloom() {
    for (auto& facts : Cameras)
        if (auto post = GetPostEffect(facts.camera)) FollowBloom(*post, facts, world_.Options().Values());
}

void ScreenEffects::ApplyLensDirt() {
    for (auto& facts : Cameras)
        if (auto post = GetPostEffect(facts.camera)) FollowLensDirt(*post, facts, world_.Options().Values());
}

void ScreenEffects::ApplyHaze() {
    for (auto& facts : Cameras)
        if (auto haze = Haze(facts.camera)) haze->SetEnabled(world_.Options().Values().haze);
}

void ScreenEffects::ApplySmoothEdges() {
    for (auto& camera : cameras_)
        if (auto edges = camera.edges.Lock(); Alive(edges)) edges->SetEnabled(world_.Options().SmoothsEdgesOfImages());
}

void ScreenEffects::ApplyDepthOfField(bool on) {
    depthOfFieldOn_ = on && world_.Options().Values().depthOfFieldAllowed;
    ApplyDepthOfFieldTo(*GetPostEffect(EffectCamera::Main));
}

void ScreenEffects::ApplyDepthOfFieldTo(PostEffect& effect) const {
    effect.SetFocusEnabled(depthOfFieldOn_);
    if (depthOfFieldOn_) ConfigureDepthOfField(effect, world_.Options().Values().halfResolution ? 0.5f : 1);
}

void ScreenEffects::ConfigureDepthOfField(PostEffect& effect, float renderScale) {
    effect.SetFocusBokeh(false);
    effect.SetFocusSmoothingRate(1);
    effect.SetFocusSimpleFocalLength(0.25f);
    effect.SetFocusSize(float(Screen::Height()) / 4.75f * renderScale);
    effect.SetFocusForegroundEnabled(true);
    effect.SetFocusForegroundGap(0);
    effect.SetFocusExtraBlur(true);
    effect.SetFocusExtraBlurSpread(8);
    effect.SetFocusMaxBrightness(1);
    effect.SetFocusFarClipFactor(1);
    effect.SetFocusDownsample(1);
    effect.SetFocusIterations(4);
    effect.SetFocusMasksEnabled(true);
    effect.SetFocusDepthMaskDownsample(2);
    effect.SetFocusMode(PreparationHook::PreCull);
}

void ScreenEffects::SetDepthOfFieldTarget(const Ref<Transform>& target) {
    if (depthOfFieldOn_) GetPostEffect(EffectCamera::Main)->SetFocusTarget(target);
}

void ScreenEffects::UpdateHazeDistances() {
    auto& haze = Haze(EffectCamera::Main)->settings;
    auto cloudiness = world_.Fog().GetFogColor().a;
    auto& rig = world_.GetCameraRig();
    auto& host = world_.CurrentHost();
    auto hasWater = host && host->GetKind() != HostKind::Empty;
    if (cloudiness <= 0.01f || rig.GetMode() == CameraMode::External || !hasWater || !world_.Options().Values().haze) {
        haze = {.spread = haze.spread};
        return;
    }
    haze.distance = host->GetVolumeBounds().extents.Magnitude() + rig.GetTransform().Position().Magnitude();
    haze.range = haze.distance * 0.5f * cloudiness;
}

void ScreenEffects::ResetHazeEffects() {
    for (auto& facts : Cameras)
        if (auto haze = Haze(facts.camera)) haze->settings = {};
}

}
