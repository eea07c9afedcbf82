/*
 * Runs a dive site from the choice of its template to its removal. `Create` picks the template and
 * attaches the driver to the host that `Build` has set up. The ground reports through
 * `groundArrived_`, an `Update` then starts the furnishing, and its end leads through
 * `CreateZones` to `EnterDiveView`, which switches the dive camera on and tells the driver.
 * `Update` also steers the diver by the driver's input and advances the shell and the look.
 * `driver_` is still empty while `Build` runs.
 */
#include "dives/DiveSiteSceneHost.h"
#include "core/values/SeededRandom.h"
#include "dives/DiveCamera.h"
#include "dives/DiveEnclosure.h"
#include "dives/DiveLooks.h"
#include "dives/DiveSiteTemplateCatalog.h"
#include "dives/IDiveSiteDriver.h"
#include "dives/ScanTargets.h"
#include "dives/SurfaceViewEmitter.h"
#include "dives/TriggerRelay.h"
#include "dives/shoals/ShoalSpawner.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/view/Camera.h"
#include "engine/view/ReflectionProbe.h"
#include "world/ISceneCreature.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostBoundary.h"
#include "world/hosts/HostCoatings.h"
#include "world/hosts/HostFlow.h"
#include "world/hosts/HostProbes.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/furnishing/HostFurnishing.h"
#include "world/hosts/furnishing/SceneSettings.h"
#include "world/items/ModelObject.h"
#include "world/lights/HostLights.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float Width = 1000;
constexpr float DiveSiteScale = 300;
constexpr AmbientLight Daylight{.intensity = 0.4f, .colour = Color::white};
/// The fraction of the far distance within which things can still be told apart.
constexpr float DistinctShare = 0.75f;
constexpr float SurfaceTriggerHeight = 200;
constexpr int ProbesPerSide = 5;
constexpr int SwarmCount = 20;
/// From this length on a creature prefers the roaming zones to those of the small fish.
constexpr float LargeCreatureSize = 30;

// Centred on the origin: x and z run from -500 to 500, and the floor lies half the height below 0.
Bounds VolumeOf(const SceneSettings& settings) { return {.center = {}, .extents = Vector3(Width, settings.height, Width) / 2}; }

// Extents are half sizes, so the margin is added on each side: 200 turns 1,000 square into 1,400.
// The height stays.
Bounds Widened(const Bounds& volume, float margin) { return {volume.center, volume.extents + Vector3(margin, 0, margin)}; }

}

// Creation

Ref<DiveSiteSceneHost> DiveSiteSceneHost::Create(const Ref<IDiveSiteDriver>& driver) {
    auto kind = driver->GetKind();
    auto pick = DiveSiteTemplateCatalog::Instance()->TryPick(kind, driver->GetSeed());
    if (!pick) throw NullReferenceError("The dive site of the kind " + std::to_string(kind) + " has no template.");
    // The driver's seed only picks the template. Ground and furnishing follow the template's own
    // seed, where 0 means none and a new `SeededRandom` supplies one.
    auto seed = pick->settings->seed != 0 ? pick->settings->seed : SeededRandom().GetSeed();
    auto look = driver->UsesSecondLook() ? DiveLook::Scan : DiveLook::Normal;
    auto host = Build(pick->settings, pick->companion, seed, look, driver->GetActivityMode());
    host->driver_ = driver;
    driver->AttachHost(host);
    return host;
}

Ref<DiveSiteSceneHost> DiveSiteSceneHost::Build(Ref<SceneSettings> settings, Ref<Object> companion, std::int32_t seed, DiveLook look,
                                                DiveActivity activity) {
    if (!settings) settings = DiveSiteTemplateCatalog::Instance()->GetDefaultTemplate();
    if (settings->groundEntries.empty()) throw ArgumentError("A dive site needs a ground.");
    auto host = New<GameObject>("Dive site host")->AddComponent<DiveSiteSceneHost>(settings, std::move(companion), seed, activity);
    host->BuildBoundaryColliders();
    // The look has to be set before the furnishing begins, since `AllowsScanTargets` answers by
    // it.
    host->Looks().SetLook(look);
    host->Setup();
    host->BuildReflectionProbes();
    if (host->IsAlternateSetup())
        for (int swarm = 0; swarm < SwarmCount; ++swarm) host->SpawnSwarm();
    return host;
}

// The base class reads `*settings` before the pointer is moved. The far distance has to read
// `settings_`, as the parameter has been moved from by then, and this relies on `settings_` being
// declared before `farDistance_`.
DiveSiteSceneHost::DiveSiteSceneHost(Ref<SceneSettings> settings, Ref<Object> companion, std::int32_t seed, DiveActivity activity)
    : PlacementSceneHost(VolumeOf(*settings)),
      settings_(std::move(settings)),
      companion_(std::move(companion)),
      seed_(seed),
      farDistance_(settings_->normalLook.clearDistance + settings_->normalLook.fogDistance),
      activity_(activity),
      looks_(std::make_unique<DiveLooks>(*this)),
      targets_(std::make_unique<ScanTargets>(*this)),
      enclosure_(std::make_unique<DiveEnclosure>(*this)) {
    worldScale_ = DiveSiteScale;
}

DiveSiteSceneHost::~DiveSiteSceneHost() = default;

bool DiveSiteSceneHost::IsAlternateSetup() const { return settings_->alternateSetup; }

// The same seed gives the same entry on each call, so ground, coatings and build agree. `Build`
// has refused an empty list.
const GroundEntry& DiveSiteSceneHost::GetGroundEntry() const {
    return settings_->groundEntries[IndexForVariant(seed_, settings_->groundEntries.size())];
}

void DiveSiteSceneHost::Setup() {
    CreateGround();
    Lights().ResetLightLists();
    Lights().SetAmbientLight(Daylight);
    Lights().RefreshLighting();
    enclosure_->BuildSurface(GetSurfaceHeight());
    enclosure_->BuildShell();

    auto specks = SurfaceViewEmitter::Create(GetTransform());
    specks->AttachHost(this);
    specks->SetCamera(&ViewCamera());
    DiveCamera::Of(GetWorld()).ConfigureForHost();
}

void DiveSiteSceneHost::CreateGround() {
    GroundSite site{
        .area = GetGroundBounds(),
        .fineTextures = IsAlternateSetup(),
        .plainShader = settings_->groundEntries.front().plainShader,
        .overlay = settings_->groundOverlay,
    };
    // The build begins in `Update`: a ground whose textures are loaded already may report before the host has it, or a driver.
    auto ready = [host = WeakRef(this)](const Ref<ScenePart>&) {
        if (Alive(host)) host->groundArrived_ = true;
    };
    auto& entry = GetGroundEntry();
    SetGround(GroundBuilder::CreateForDiveSite(*this, site, entry, seed_, entry.firstSource, entry.secondSource, ready));
}

void DiveSiteSceneHost::BuildBoundaryColliders() {
    PlacementSceneHost::BuildBoundaryColliders();
    if (!IsAlternateSetup()) return;
    auto trigger = Boundary().AddTriggerBox({0, GetTopHeight(), 0}, {2 * Width, SurfaceTriggerHeight, 2 * Width});
    trigger->GetGameObject().AddComponent<TriggerRelay>(&DiveCamera::Of(GetWorld()).Body());
}

// The alternate setup makes do with one probe, while the usual one gets a grid of 5 x 5. The
// background is the normal look's colour, also under the scan look.
void DiveSiteSceneHost::BuildReflectionProbes() {
    auto perSide = IsAlternateSetup() ? 1 : ProbesPerSide;
    Probes().BuildGrid(GetVolumeBounds().Size(), perSide, perSide);
    for (auto& probe : Probes().ReflectionProbes()) probe->backgroundColor = settings_->normalLook.firstColour;
    auto size = Probes().ReflectionProbes().front()->size;
    auto text = [](float length) { return std::to_string(Mathf::RoundToInt(length)); };
    Debug::Log("Each reflection probe covers " + text(size.x) + " x " + text(size.y) + " x " + text(size.z) + ".");
}

void DiveSiteSceneHost::BeforeProbeRender(bool enabled) { Probes().SetBoxesOpen(enabled); }

void DiveSiteSceneHost::OnContentChanged() { Probes().RenderProbes(); }

// The build

std::optional<float> DiveSiteSceneHost::GetLoadProgress() const {
    // Stays at 0 while the ground is loading; the furnishing's own figure counts once it is
    // building or the site is done.
    return setupDone_ || Furnishing().IsBuilding() ? Furnishing().GetBuildProgress() : 0;
}

// Null until the ground is built. The arguments aren't used, because the host's seed has settled
// the entry already.
const GroundEntry* DiveSiteSceneHost::GetBuildEntries(const SceneSettings& /*settings*/, SeededRandom& /*random*/) {
    return Alive(GetGround()) && GetGround()->IsBuilt() ? &GetGroundEntry() : nullptr;
}

bool DiveSiteSceneHost::AllowsScanTargets() const { return looks_->LookMode() == DiveLook::Scan; }

bool DiveSiteSceneHost::AllowsPlacement(int index) const { return !driver_ || driver_->AllowsPlacement(index); }

void DiveSiteSceneHost::RegisterTarget(const Ref<PlacedItem>& target) { targets_->RegisterTarget(target); }

bool DiveSiteSceneHost::IsTargetCollider(const Collider& collider) const { return bool(targets_->FindTarget(collider)); }

float DiveSiteSceneHost::DepthValue() const { return GetGroundEntry().floorValue; }

void DiveSiteSceneHost::ApplyCoatings(std::span<const CoatingLayer> layers, float /*turbidity*/) {
    Coatings().CoatSurfaces(layers, GetGroundEntry().floorValue);
}

// Zones are given as shares of the volume, measured from its lowest corner. A centre of 0.5 and an
// extent of 0.1 along x give -500 + 500 = 0, reaching 100 to either side.
void DiveSiteSceneHost::CreateZones() {
    auto volume = GetVolumeBounds();
    for (auto& zone : settings_->zones) {
        Bounds box{volume.Min() + Vector3::Scale(volume.Size(), zone.centre), Vector3::Scale(volume.Size(), zone.extents)};
        Interests().RegisterInterestPoint(New<BoxInterestPoint>(box, zone.kind));
    }
}

// `setupDone_` is set before the driver is told, so the driver finds `AllPartsReady` true. The
// probes are rendered last, after whatever the driver does in `OnHostReady`.
void DiveSiteSceneHost::EnterDiveView() {
    DiveCamera::Of(GetWorld()).SetActive(true);
    setupDone_ = true;
    if (driver_) driver_->OnHostReady();
    OnContentChanged();
}

// Must not be called on a host without a driver. A driver that returns no routine starts nothing.
void DiveSiteSceneHost::StartDriverRoutine() {
    if (auto routine = driver_->RunScene()) StartCoroutine(std::move(routine));
}

// The volume and the view

Bounds DiveSiteSceneHost::GetGroundBounds() const { return Widened(GetVolumeBounds(), farDistance_); }

// A wide region gains half the distinct distance on each side: with a far distance of 400 that is
// 0.75 * 400 / 2 = 150.
Bounds DiveSiteSceneHost::GetRegion(const RegionSpec& spec) const {
    return RegionOf(Widened(GetVolumeBounds(), spec.wideArea ? DistinctShare * farDistance_ / 2 : 0), spec);
}

// The height goes last so that `GetCameraMapPosition` can keep the first two shares as a map
// position. A quarter along x, halfway along z and on the floor is (0.25, 0.5, 0). Positions
// outside the volume aren't clamped.
Vector3 DiveSiteSceneHost::NormalizePosition(const Vector3& position) const {
    auto offset = position - GetVolumeBounds().Min();
    auto size = GetVolumeBounds().Size();
    return {offset.x / size.x, offset.z / size.z, offset.y / size.y};
}

Camera& DiveSiteSceneHost::ViewCamera() const { return DiveCamera::Of(GetWorld()).GetCamera(); }

// Starts with a box of size 1 around the eye, then grows to the surface straight above and to the
// corners of the view at the distinct distance. The corners are in camera space and have to be
// transformed first.
Bounds DiveSiteSceneHost::GetViewBounds() const {
    auto& camera = ViewCamera();
    auto eye = camera.GetTransform().Position();
    Bounds bounds{eye, Vector3::one / 2};
    bounds.Encapsulate(Vector3(eye.x, GetSurfaceHeight(), eye.z));
    for (auto& corner : camera.CalculateFrustumCorners({0, 0, 1, 1}, DistinctShare * farDistance_))
        bounds.Encapsulate(camera.GetTransform().TransformPoint(corner));
    return bounds;
}

Vector3 DiveSiteSceneHost::GetCameraForward() const { return ViewCamera().GetTransform().Forward(); }

Vector2 DiveSiteSceneHost::GetCameraMapPosition() const { return Vector2(NormalizePosition(ViewCamera().GetTransform().Position())); }

// The phase swings between -10 and 10 with time and with the sum of the coordinates, so points of
// equal sum sway together. The factors 1.3 and 1.14 keep the axes out of step, and no axis exceeds
// the wobble speed.
Vector3 DiveSiteSceneHost::GetFlowAt(const Vector3& point) const {
    auto phase = 10 * std::sin(GetWorld().TimeVector().y + point.x + point.y + point.z);
    return Vector3(std::sin(phase), std::sin(1.3f * phase), std::cos(1.14f * phase)) * Flow().WobbleSpeed();
}

// The life

void DiveSiteSceneHost::AddCreature(const Ref<ISceneCreature>& creature) {
    PlacementSceneHost::AddCreature(creature);
    AssignZone(*creature);
}

// A creature of exactly 30 counts as large. If the preferred kind has no zone the other is tried,
// and with neither the creature gets none.
void DiveSiteSceneHost::AssignZone(ISceneCreature& creature) {
    auto preferred = InterestKind::SmallFishZone;
    auto fallback = InterestKind::RoamingZone;
    if (creature.GetSize() >= LargeCreatureSize) std::swap(preferred, fallback);
    auto zone = Interests().RandomInterestPoint(preferred);
    if (!zone) zone = Interests().RandomInterestPoint(fallback);
    if (zone) creature.EnterZone(zone);
}

void DiveSiteSceneHost::SpawnSwarm() {
    auto spawner = ShoalSpawner::Instance();
    if (!spawner) return;
    // One factor scales fish, sway, speed and box together: 1.5 gives fish of 7.5 at a speed of
    // 62.5.
    auto scale = Random::Range(1.0f, 2.0f);
    auto count = Random::Range(20, 200);
    auto size = Vector3{Random::Range(25.0f, 80.0f), Random::Range(25.0f, 80.0f), Random::Range(80.0f, 100.0f)} * scale;
    ShoalSettings settings{
        .fishSize = 5 * scale,
        .count = count,
        .swayRadius = 5 * scale,
        .speed = 25 * scale + 25,
        .packingBox = {.center = {}, .extents = size / 2},
    };
    // The layer stays 5 below the surface and is 30 higher than the packing box. For a box 60
    // high, the centre is 50 down and the half height 45, so the layer reaches from 5 to 95 below.
    Bounds layer{.center = {0, GetSurfaceHeight() - 20 - size.y / 2, 0}, .extents = Vector3(Width, size.y + 30, Width) / 2};
    spawner->Spawn(settings, layer, farDistance_);
}

void DiveSiteSceneHost::SetPaused(bool paused) {
    PlacementSceneHost::SetPaused(paused);
    if (auto spawner = ShoalSpawner::Instance()) spawner->SetPaused(paused);
}

// Each frame

void DiveSiteSceneHost::Update() {
    PlacementSceneHost::Update();
    if (groundArrived_) {
        groundArrived_ = false;
        Furnishing().BeginBuild(settings_, companion_, seed_);
    }
    if (driver_) SteerDiver();
    // Comes after the steering, to judge the shell by where the diver is in this frame.
    enclosure_->UpdateShell(ViewCamera().GetTransform().Position());
    looks_->Update();
}

void DiveSiteSceneHost::SteerDiver() {
    auto& diver = DiveCamera::Of(GetWorld());
    diver.Move(driver_->GetMoveInput(), Time::DeltaTime());
    diver.Look(driver_->GetLookInput(), Time::DeltaTime());
}

// The end

bool DiveSiteSceneHost::CanSave() const { return driver_ ? driver_->CanSave() : PlacementSceneHost::CanSave(); }

// The shoals are held by the shared spawner and not by this host, so they are cleared here.
void DiveSiteSceneHost::OnTakenDown() {
    PlacementSceneHost::OnTakenDown();
    if (driver_) driver_->OnHostCleared();
    if (auto spawner = ShoalSpawner::Instance()) spawner->Clear();
}

void DiveSiteSceneHost::Release() {
    PlacementSceneHost::Release();
    if (IsQuitting()) return;
    targets_->ResetTargets();
    enclosure_->Release();
}

}
