#include "scenes/controls/WorldControls.h"
#include "core/IActionScheduler.h"
#include "core/SceneInstance.h"
#include "core/ServiceContainer.h"
#include "dives/DiveCamera.h"
#include "dives/DiveSiteSceneHost.h"
#include "dives/ScanTargets.h"
#include "dives/showcase/ShowcaseSceneHost.h"
#include "editing/EditingTools.h"
#include "scenes/catalogue/KindGroups.h"
#include "scenes/controls/ShownHost.h"
#include "scenes/dives/SceneDiveSite.h"
#include "scenes/dives/SiteFish.h"
#include "scenes/game/WorldBridge.h"
#include "scenes/options/SceneOptions.h"
#include "scenes/tank/SceneDecoration.h"
#include "scenes/tank/SceneFish.h"
#include "scenes/tank/SceneTank.h"
#include "tank/lighting/Lamp.h"
#include "water/VesselShape.h"
#include "world/IObservableCreature.h"
#include "world/cameras/CameraRig.h"
#include "world/cameras/WalkCamera.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostSelection.h"
#include "world/items/BubbleEmitter.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldOptions.h"
#include "world/rooms/WorldRooms.h"

namespace game {

using namespace engine;

namespace {

constexpr FloatRange BrushRadii{2, 20};

HostMode HostModeFor(UiMode mode) {
    switch (mode) {
        case UiMode::Ground:
        case UiMode::StageGround: return HostMode::EditGround;
        case UiMode::Decorations:
        case UiMode::StageDecorations:
        case UiMode::StageTankDecorations: return HostMode::EditDecorations;
        case UiMode::Dressing:
        case UiMode::StageDressing: return HostMode::EditDressing;
        case UiMode::Fish:
        case UiMode::StageFish: return HostMode::EditFish;
        case UiMode::Lighting:
        case UiMode::StageLighting: return HostMode::EditLighting;
        case UiMode::WallBackgrounds:
        case UiMode::StageWallBackgrounds: return HostMode::EditWallBackground;
        case UiMode::Activity:
        case UiMode::ActivityStep:
        case UiMode::StageActivity:
        case UiMode::StageActivityStep:
        case UiMode::DiveActivity:
        case UiMode::DiveActivityStep:
        case UiMode::StageTankActivity:
        case UiMode::StageTankActivityStep: return HostMode::Watch;
        default: return HostMode::Normal;
    }
}

/// Returns the service of the record that the host shows, if any.
Ref<IRecordService> SubjectOf(const SceneHost& host) {
    if (auto site = dynamic_cast<const DiveSiteSceneHost*>(&host)) return As<SceneDiveSite>(site->Driver());
    return As<SceneTank>(host.GetSource());
}

Ref<PlacedItem> SelectedItem() {
    auto host = ShownHost();
    return host ? host->Selection().GetSelected() : nullptr;
}

GroundBuilder* ShownGround() {
    auto host = ShownHost();
    return host && Alive(host->GetGround()) ? host->GetGround().Get() : nullptr;
}

void SetDressingBrush(float HostBrush::*setting, double value) {
    if (auto host = ShownHost()) host->GetBrush().*setting = float(value);
}

}

SwitchCheck WorldControls::CheckPause(bool isPaused) const {
    auto host = ShownHost();
    return !host || (isPaused && host->GetMode() > HostMode::Watch) ? SwitchCheck::Blocked : SwitchCheck::Allowed;
}

SwitchCheck WorldControls::CheckGizmoMode(GizmoOption option) const {
    return option == GizmoOption::Turn && As<BubbleEmitter>(SelectedItem()) ? SwitchCheck::Blocked : SwitchCheck::Allowed;
}

UiModeCheck WorldControls::CheckUiMode(UiMode mode) const {
    return mode != UiMode::Decorations && SelectedItem() ? UiModeCheck::AnnounceFirst : UiModeCheck::Allowed;
}

void WorldControls::AnnounceTankHidden(bool isHidden) { Manager().Options().SetSceneVisible(!isHidden); }
void WorldControls::AnnouncePause(bool isPaused) { Manager().Options().SetPaused(isPaused); }
void WorldControls::AnnounceWalkMode(bool isOn) { Manager().GetWalkCamera().SetActive(isOn); }
void WorldControls::AnnounceNightMode(bool isOn) { Manager().Lighting().SetNightMode(isOn); }
void WorldControls::AnnounceRoomDisplay(bool isShown) { Manager().Rooms().SetRoomShown(isShown); }

void WorldControls::AnnounceFrontView(bool isFrontView) {
    // The next host reads the switch itself, and a diver keeps the view.
    if (!ShownHost() || Manager().IsDiving()) return;
    Manager().GetCameraRig().ApplyMode(isFrontView ? CameraMode::FrontView : CameraMode::Orbit);
    Manager().Audio().ApplyAudioLevels();
}

void WorldControls::AnnounceGizmoMode(GizmoOption option) {
    if (option <= GizmoOption::Off) EditingTools::Of(Manager()).Gizmo().SetGizmoTarget(WorldBridge::GizmoModeFor(option));
}

void WorldControls::AnnounceGroundEdit(bool isGroundEdit) {
    if (auto host = ShownHost()) host->SetGroundEditing(isGroundEdit);
}

void WorldControls::AnnounceInteractionFlag(bool isOn) {
    auto host = ShownHost();
    if (!host || cameraEnabled_ == isOn) return;
    cameraEnabled_ = isOn;
    Manager().GetCameraRig().GetCamera().SetEnabled(isOn);
    Manager().Options().SetPaused(!isOn || host->GetMode() == HostMode::EditFish);
}

void WorldControls::AnnounceUiMode(UiMode mode) {
    auto host = ShownHost();
    if (!host) return;
    const auto next = HostModeFor(mode);
    const bool leavesDecorations = host->GetMode() == HostMode::EditDecorations && next != HostMode::EditDecorations;
    if (leavesDecorations && SelectedItem()) host->Selection().SetSelected({});
    else host->SetMode(next);
}

void WorldControls::SelectDecoration(IDecorationService* decoration) {
    auto host = ShownHost();
    if (!host) return;
    if (!decoration) return host->Selection().SetSelected({});
    auto sceneDecoration = dynamic_cast<SceneDecoration*>(decoration);
    if (!sceneDecoration) return;
    if (sceneDecoration->Item() && !sceneDecoration->IsLoading()) host->Selection().SetSelected(sceneDecoration->Item());
    else sceneDecoration->SelectWhenCreated();
}

void WorldControls::SelectFish(IFishService* fish) {
    auto sceneFish = dynamic_cast<SceneFish*>(fish);
    if (auto host = ShownHost()) host->Selection().SetHighlighted(sceneFish ? sceneFish->GetCreature() : nullptr);
}

void WorldControls::SelectLamp(Lamp* lamp) {
    if (auto former = selectedLamp_.Lock()) former->SetMarked(false);
    selectedLamp_ = lamp;
    if (lamp) lamp->SetMarked(true);
}

GroundBrushSettings WorldControls::GetGroundBrushSettings(const VesselShape&, std::span<const GroundMaterialData* const>) const {
    return {.radius = {BrushRadii, 20}, .strength = {{0.1f, 1}, 1}};
}

void WorldControls::SetGroundBrushRadius(double radius) {
    if (auto ground = ShownGround()) ground->SetBrushSize(float(radius));
}

void WorldControls::SetGroundBrushStrength(double strength) {
    if (auto ground = ShownGround()) ground->SetBrushHardness(float(strength));
}

DressingBrushSettings WorldControls::GetDressingBrushSettings(const VesselShape&, const DressingData&) const {
    const HostBrush fresh;
    return {.radius = {BrushRadii, fresh.radius}, .strength = {{0, 1}, fresh.strength}, .falloff = {{0, 1}, fresh.falloff}};
}

void WorldControls::SetDressingBrushRadius(double radius) { SetDressingBrush(&HostBrush::radius, radius); }
void WorldControls::SetDressingBrushStrength(double strength) { SetDressingBrush(&HostBrush::strength, strength); }
void WorldControls::SetDressingBrushFalloff(double falloff) { SetDressingBrush(&HostBrush::falloff, falloff); }

Camera* WorldControls::GetCameraObject() const { return &Manager().GetCameraRig().GetCamera(); }

ViewSetting WorldControls::GetViewSetting(WallSide side) const {
    auto host = ShownHost();
    const auto view = host ? host->GetSideView(side) : std::nullopt;
    if (!view) return {};
    return {.screenPoint = GetCameraObject()->WorldToScreenPoint(view->position), .rotation = view->rotation, .isHidden = false};
}

std::optional<ThumbnailRecord> WorldControls::CaptureSubject() const {
    auto host = ShownHost();
    auto subject = host ? SubjectOf(*host) : nullptr;
    if (!subject) return {};
    auto image = CameraRig::CaptureCameraPng(Manager().ViewCamera(), CaptureQuality::Best);
    return ThumbnailRecord{subject->GetIdentity(), std::move(image.png), image.width, image.height};
}

std::optional<DiveSighting> WorldControls::GetDiveSighting() const {
    if (!Manager().IsDiving()) return {};
    auto& observation = DiveCamera::Of(Manager()).Observation();
    auto creature = observation.Observed();
    auto fish = creature ? As<SiteFish>(creature->GetHolder()) : nullptr;
    if (!fish) return {};
    return DiveSighting{
        .species = fish->species, .size = creature->GetSize(), .progress = observation.GetProgress(), .isInReach = observation.IsInReach()};
}

DiveMap WorldControls::GetDiveMap() const {
    auto host = dynamic_cast<DiveSiteSceneHost*>(ShownHost());
    if (!host || !Manager().IsDiving()) return {};
    auto within = [](const Vector2& place) { return Vector2(Mathf::Clamp01(place.x), Mathf::Clamp01(place.y)); };
    DiveMap map{.diver = within(host->GetCameraMapPosition())};
    const auto forward = host->GetCameraForward();
    map.heading = std::round(std::atan2(forward.x, forward.z) * Mathf::Rad2Deg);
    if (auto site = As<SceneDiveSite>(host->Driver())) map.ground = site->GetMap();
    if (host->GetActivityMode() != DiveActivity::Scan) return map;

    std::vector<Vector3> targets(std::size_t(host->Targets().GetTargetCount()));
    int count = 0;
    host->Targets().GetTargetPositions(targets, count);
    for (auto& target : targets) map.scannable.push_back(within(Vector2(target)));
    return map;
}

void WorldControls::SetObserving(bool isObserving) {
    auto host = dynamic_cast<DiveSiteSceneHost*>(ShownHost());
    if (auto site = host ? As<SceneDiveSite>(host->Driver()) : nullptr) site->SetObserving(isObserving);
}

VesselShape WorldControls::GetReferenceShape() const { return VesselShape::Box(100, 100, 100); }
std::vector<Ref<KindSet>> WorldControls::GetFixedKindGroups(GameListKind list) const { return KindGroups::GetFixedKindGroups(list); }

void WorldControls::ReportSaveSurvey(const SaveSurvey& survey) {
    SceneOptions::ApplyDefaults();
    context_.Resolve<SceneOptions>().NoteFormerVersion(survey.maxVersion);
}

/// Nothing is heard of the scene while the showcase covers it.
static void MuteCoveredScene() {
    if (auto world = SceneInstance<WorldManager>::Find()) world->Audio().SetSceneCovered(ShowcaseSceneHost::Instance()->IsOpen());
}

void WorldControls::OpenShowcase(const std::function<void()>& onReady) {
    ShowcaseSceneHost::Instance()->Open(onReady);
    MuteCoveredScene();
}

void WorldControls::CloseShowcase() {
    ShowcaseSceneHost::Instance()->Close();
    // Later, because another game may be about to take the place of the scene, which then stays silent.
    context_.Resolve<IActionScheduler>().Post(&MuteCoveredScene);
}

}
