/*
 * Runs a scene's life from loading to release and passes most work on to the topic objects it
 * owns. `Initialize` attaches the source and has it create parts, which report back through
 * `OnPartReady`, at once or later. When none is pending, `CompleteScene` runs the closing steps.
 * `Release` takes everything down again, except while the application quits.
 */
#include "world/hosts/SceneHost.h"
#include "core/EngineObjects.h"
#include "world/glass/HostSurround.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostBoundary.h"
#include "world/hosts/HostCoatings.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostFlow.h"
#include "world/hosts/HostProbes.h"
#include "world/hosts/HostRefresh.h"
#include "world/hosts/HostSelection.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/furnishing/HostFurnishing.h"
#include "world/lights/HostLights.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/rooms/WorldRooms.h"
#include "world/surface/WaterSurface.h"

namespace game {

using namespace engine;

namespace {

void DestroyPart(const Ref<ScenePart>& part) {
    if (Alive(part)) EngineObjects::DeactivateAndDestroy(&part->GetGameObject());
}

}

SceneHost::SceneHost()
    : world_(&*WorldManager::Instance()),
      contents_(std::make_unique<HostContents>(*this)),
      flow_(std::make_unique<HostFlow>(*this)),
      interests_(std::make_unique<InterestPoints>()),
      coatings_(std::make_unique<HostCoatings>(*this)),
      boundary_(std::make_unique<HostBoundary>(*this)),
      probes_(std::make_unique<HostProbes>(*this)),
      lights_(std::make_unique<HostLights>(*this)),
      surround_(std::make_unique<HostSurround>(*this)),
      furnishing_(std::make_unique<HostFurnishing>(*this)),
      refresh_(std::make_unique<HostRefresh>(*this)),
      selection_(std::make_unique<HostSelection>(*this)) {}

SceneHost::~SceneHost() = default;

WorldManager& SceneHost::GetWorld() const {
    // The host does not keep the manager alive, so every access has to check for it.
    if (auto world = world_.Peek()) return *world;
    throw NullReferenceError("The host's world manager is gone.");
}

void SceneHost::Initialize(const Ref<ISceneSource>& source, float glassThickness, const ViewValues& viewValues) {
    source_ = source;
    source_->Attach(this);
    brush_.settings = source_->GetBrushSettings();
    glassThickness_ = glassThickness;
    viewValues_ = viewValues;
    surface_ = WaterSurface::Create(*this);
    CreateParts();
    lights_->ResetLightLists();
    OnInitialized();
    lights_->RebuildLights();

    // A part may have been delivered at once, before the others were announced.
    expectedParts_ = pendingParts_ + deliveredParts_;
    // Until the expected count is set, `OnPartReady` cannot complete the scene. If all parts came
    // during creation, nobody else would do it. With 5 parts of which 2 came early, 3 are pending,
    // 5 are expected, and the last delivery completes the scene.
    if (deliveredParts_ > 0 && pendingParts_ <= 0) CompleteScene();
}

void SceneHost::CreateParts() {
    // The weak reference lets a part arrive after the host is gone: the call then does nothing.
    ScenePartReadyHandler ready = [host = WeakRef(this)](const Ref<ScenePart>& part) {
        if (Alive(host)) host->OnPartReady(part);
    };
    ground_ = source_->CreateGround(pendingParts_, ready);
    source_->CreateParts(pendingParts_, ready);
    pendingParts_ += source_->ExtraPartCount();
    if (auto routine = source_->LoadParts(ready)) StartCoroutine(std::move(routine));
    backgroundWall_ = source_->CreateBackgroundWall(pendingParts_, ready);
}

void SceneHost::OnPartReady(const Ref<ScenePart>& part) {
    // Placement comes before the counting, because the last part completes the scene within this
    // same call.
    if (auto item = As<PlacedItem>(part); Alive(item)) item->ApplyPlacement();
    --pendingParts_;
    ++deliveredParts_;
    if (expectedParts_ && pendingParts_ == 0 && !complete_) CompleteScene();
}

void SceneHost::CompleteScene() {
    // Set first, so that a part reported during the steps below cannot start them again.
    complete_ = true;
    contents_->EvaluateProbes();
    // Comes before the dressing is regenerated, since clearing later would also drop points
    // registered from then on.
    interests_->ClearInterestPoints();
    contents_->RegenerateDressing();
    OnObjectsSettled();
    GetWorld().Options().RefreshGround();
    contents_->SettleCreatures();
    coatings_->RefreshCoatings();
    GetWorld().RequestRefresh();
    OnEditingEnded();
    source_->OnAllPartsReady();
}

std::optional<float> SceneHost::GetLoadProgress() const {
    // Covers both an unfinished announcement and a count of zero, which could not be divided by.
    // With 8 parts expected and 2 pending, the result below is 0.75.
    if (expectedParts_.value_or(0) <= 0) return 0.0f;
    return Mathf::Clamp01(1 - float(pendingParts_) / float(*expectedParts_));
}

void SceneHost::SetGround(Ref<GroundBuilder> ground) {
    if (Alive(ground_)) Debug::LogError("The host has a ground already.");
    ground_ = std::move(ground);
}

void SceneHost::SetBackgroundWall(Ref<ScenePart> wall) {
    if (!surround_->GetTankShell()) {
        Debug::LogError("The host has no glass to put a wall behind.");
        return;
    }
    if (wall == backgroundWall_) return;
    // The member already holds the new wall when the old one is destroyed. An empty reference just
    // removes the wall, without the notification below.
    DestroyPart(std::exchange(backgroundWall_, std::move(wall)));
    if (Alive(backgroundWall_)) OnBackgroundWallReplaced();
}

Vector3 SceneHost::GetFlowAt(const Vector3& point) const { return flow_->GetFlowAt(point); }

void SceneHost::AddCreature(const Ref<ISceneCreature>& creature) { contents_->AddCreature(creature); }

void SceneHost::RemoveCreature(const Ref<ISceneCreature>& creature) { contents_->RemoveCreature(creature); }

void SceneHost::RemoveSceneObject(const Ref<PlacedItem>& object) { contents_->RemoveSceneObject(object); }

void SceneHost::SetPaused(bool paused) {
    contents_->SetPaused(paused);

    if (Alive(surface_)) surface_->SetPaused(paused);
    GetWorld().Audio().ApplyAudioLevels();
}

void SceneHost::SetSceneVisible(bool visible) {
    if (Alive(surface_)) surface_->GetGameObject().SetActive(visible);
    surround_->SetVisible(visible);
    // Hiding the scene always hides the room, but showing it brings the room back only if its
    // display is switched on.
    GetWorld().Rooms().SetRoomShown(visible && GetWorld().Rooms().IsRoomDisplayOn());
    lights_->SetHidden(!visible);
    if (visible) GetWorld().RequestRefresh();
}

void SceneHost::OnContentChanged() { probes_->RefreshReflectionProbes(); }

void SceneHost::Update() {
    surround_->UpdateVisibility();

    flow_->Update();
    coatings_->Update();
}

// A host without a source has nobody to object and answers true.
bool SceneHost::CanSave() const { return !source_ || source_->CanSave(); }

void SceneHost::OnTakenDown() {
    if (source_) source_->OnHostCleared();
}

void SceneHost::OnApplicationQuit() {
    // Makes the later `Release` from `OnDestroy` return at once.
    quitting_ = true;
    contents_->SettleAll();
    // Contents are settled before saving, and only the host that is currently shown saves.
    if (GetWorld().CurrentHost().Get() == this && CanSave()) SaveContent();
}

void SceneHost::Release() {
    if (quitting_) return;
    furnishing_->UnloadPrivateScene();
    surround_->Release();
    // The exchange empties the member before its part is destroyed, so a repeated call finds
    // nothing left to destroy.
    DestroyPart(std::exchange(ground_, {}));
    DestroyPart(std::exchange(surface_, {}));
    boundary_->Release();
    probes_->Release();
    contents_->Release();
    DestroyPart(std::exchange(backgroundWall_, {}));
    lights_->Release();
}

}
