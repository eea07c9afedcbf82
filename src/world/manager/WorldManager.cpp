#include "world/manager/WorldManager.h"
#include "core/SceneInstance.h"
#include "engine/assets/Shader.h"
#include "engine/physics/Physics.h"
#include "engine/view/ViewSystem.h"
#include "rendering/RenderManager.h"
#include "rendering/ViewportScaleCamera.h"
#include "world/ShaderGlobals.h"
#include "world/WorldShell.h"
#include "world/cameras/CameraRig.h"
#include "world/cameras/ColourAnalysis.h"
#include "world/cameras/IDiver.h"
#include "world/cameras/WalkCamera.h"
#include "world/food/FoodPool.h"
#include "world/glass/PlanarReflectionCamera.h"
#include "world/ground/GroundBuilder.h"
#include "world/ground/GroundDust.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/PlacementSceneHost.h"
#include "world/hosts/SuspendedParticles.h"
#include "world/lights/GlobalTextureCamera.h"
#include "world/lights/HostDepthCamera.h"
#include "world/lights/HostLights.h"
#include "world/lights/MeshStamper.h"
#include "world/manager/HostSwitch.h"
#include "world/manager/ScreenEffects.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldFog.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldOptions.h"
#include "world/manager/WorldReflections.h"
#include "world/rooms/WorldRooms.h"
#include "world/surface/WaterSurface.h"

namespace game {

using namespace engine;

namespace {

void CheckLayerSetup(const WorldLayers& layers) {
    auto creature = layers.creatureLayer;
    auto ground = layers.groundLayer;
    auto item = layers.itemLayer;
    auto plant = layers.plantLayer;
    if (creature == ground || creature == item || item == ground || plant == item)
        Debug::LogError("Creatures, ground, items and plants need layers of their own in the render profile.");

    const std::pair<int, int> colliding[] = {
        {creature, ground}, {creature, item}, {item, ground}, {ground, ground}, {item, item}, {ground, plant}, {item, plant},
    };
    for (auto [layer, otherLayer] : colliding) Physics::IgnoreLayerCollision(layer, otherLayer, false);
}

}

WorldManager::WorldManager(WorldScene scene)
    : scene_(std::move(scene)),
      hosts_(std::make_unique<HostSwitch>(*this)),
      options_(std::make_unique<WorldOptions>(*this)),
      audio_(std::make_unique<WorldAudio>(*this)),
      lighting_(std::make_unique<WorldLighting>(*this, scene_.sceneLight)),
      fog_(std::make_unique<WorldFog>(*this)),
      reflections_(std::make_unique<WorldReflections>()),
      effects_(std::make_unique<ScreenEffects>(*this)),
      rooms_(std::make_unique<WorldRooms>(*this)),
      food_(std::make_unique<FoodPool>(*this)),
      colours_(std::make_unique<ColourAnalysis>()) {}

WorldManager::~WorldManager() {
    auto view = World::Find() ? World::Find()->FindSystem<ViewSystem>() : nullptr;
    if (view) view->drawsCameras = true;
}

Ref<WorldManager> WorldManager::Instance() { return SceneInstance<WorldManager>::Require(); }

void WorldManager::Awake() {
    layers_ = WorldLayers::Of(RenderManager::Instance()->Profile());
    scene_.sceneLight->cullingMask = layers_.ReflectionMask() | LayerMask::Of({WorldLayers::SharedLayer, layers_.waterLayer,
                                                                               layers_.glassLayer, layers_.mirrorCopyLayer});
    GetDefaultSceneHost();
    CheckLayerSetup(layers_);
    options_->SetContinuousReflections(true);
    Shader::SetGlobalTexture(ShaderGlobals::WaterNoise, Assets().waterNoise);
    Shader::SetGlobalTexture(ShaderGlobals::WaveNormals, Assets().waveNormals);
    CreateHelpers();
    SetUpViews();
    food_->CreatePelletPool();
}

void WorldManager::SetUpViews() {
    effects_->AddEffects(EffectCamera::Main, GetCameraRig().GetGameObject());
    GetCameraRig().GetGameObject().AddComponent<ViewportScaleCamera>()->SetEnabled(false);
    walkCamera_ = WalkCamera::Create(*this);
}

void WorldManager::CreateHelpers() {
    planarReflection_ = New<GameObject>("Reflections", &GetTransform())->AddComponent<PlanarReflectionCamera>(*this);

    depthCamera_ = GetGameObject().AddComponent<HostDepthCamera>();
    depthCamera_->EnsureCamera();
    meshStamper_ = GetGameObject().AddComponent<MeshStamper>();
    globalTextureCamera_ = GlobalTextureCamera::Create(GetTransform());

    suspendedParticles_ = GetGameObject().AddComponent<SuspendedParticles>();

    groundDust_ = GetGameObject().AddComponent<GroundDust>();
}

void WorldManager::ShowSource(const Ref<ISceneSource>& source) { hosts_->ShowSource(source); }

void WorldManager::ShowDiveSite(const Ref<IDiveSiteSource>& source) { hosts_->ShowDiveSite(source); }

const Ref<SceneHost>& WorldManager::CurrentHost() const { return hosts_->CurrentHost(); }

const Ref<SceneHost>& WorldManager::GetDefaultSceneHost() {
    if (!Alive(defaultHost_)) defaultHost_ = PlacementSceneHost::CreateDefault();
    return defaultHost_;
}

Camera& WorldManager::ViewCamera() const {
    if (IsDiving()) return diver_->GetCamera();
    return walkCamera_->IsCameraEnabled() ? walkCamera_->GetCamera() : GetCameraRig().GetCamera();
}

void WorldManager::SetDiver(Ref<IDiver> diver) {
    diver_ = std::move(diver);
    options_->ApplyToDiver();
}

bool WorldManager::IsDiving() const { return diver_ && diver_->IsCameraEnabled(); }

void WorldManager::RequestRefresh(bool now) {
    reflections_->RequestRefresh();
    if (now) reflections_->RefreshReflections(options_->Values().continuousReflections);
}

void WorldManager::SignalCreatures() {
    if (options_->Values().paused || !CurrentHost()) return;
    audio_->PlaySound(SoundId::Knock);
    CurrentHost()->Contents().SignalCreatures();
}

Ref<Object> WorldManager::GetNamedObject(std::string_view name) const {
    auto object = scene_.namedObjects.TryGetValue(name);
    return object ? *object : nullptr;
}

void WorldManager::Update() {
    audio_->PlayPendingSound();
    auto host = CurrentHost();
    if (!Alive(host)) return;
    UpdateSurfaceSide(*host);
    if (options_->Values().paused) return;

    food_->AttractionStep();
    auto seconds = Time::DeltaTime();
    timeVector_ += Vector4(seconds / 20, seconds, 2 * seconds, 3 * seconds);
    Shader::SetGlobalVector(ShaderGlobals::WorldTime, timeVector_);
}

void WorldManager::UpdateSurfaceSide(SceneHost& host) {
    if (IsDefaultHost(host) || host.GetKind() == HostKind::DiveSite || !Alive(host.GetSurface())) return;
    auto height = walkCamera_->IsCameraEnabled() ? std::numeric_limits<float>::lowest() : GetCameraRig().GetTransform().Position().y;
    auto isAbove = host.GetSurface()->ApplyViewerHeight(height);
    host.Lights().SetDefaultLightsAboveWater(isAbove);
}

void WorldManager::LateUpdate() {
    hosts_->UpdateOverheadCamera();
    reflections_->RefreshReflections(options_->Values().continuousReflections);
    fog_->UpdateFogDistances();
    ViewSystem::Current().drawsCameras = !hosts_->IsLoading();
}

void WorldManager::OnApplicationPause(bool paused) {
    if (paused) hosts_->SaveIfReady();
}

}
