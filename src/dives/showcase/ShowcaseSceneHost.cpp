/*
 * Runs a stage that is built once and can then be opened and closed repeatedly. Awake shuffles the
 * designs and creates the camera, backdrop, bubbles and probe. Open first fits the volume to the
 * display, since the walls, the camera's place, the probe and the largest size of the fish all
 * follow from it. Close releases the walls and the contents but keeps the other objects and the
 * design index, so the next opening moves on to another design. The delayed restart of the bubbles
 * reads the open and paused flags when its wait ends.
 */
#include "dives/showcase/ShowcaseSceneHost.h"
#include "core/EngineObjects.h"
#include "core/SceneInstance.h"
#include "dives/showcase/HostViewCamera.h"
#include "dives/showcase/ShowcaseStock.h"
#include "engine/effects/ParticleSystem.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/Random.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/ReflectionProbe.h"
#include "engine/view/Screen.h"
#include "genome/FishDesign.h"
#include "rendering/ShaderNames.h"
#include "world/ICreatureFactory.h"
#include "world/hosts/HostBoundary.h"
#include "world/hosts/HostContents.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float StageWidth = 120;
constexpr float StageDepth = 75;
/// The height, in pixels, of the screen that has the scale 1.
constexpr float ReferenceScreenHeight = 1888;
constexpr Vector3 BubbleSource{-30, -65, 0};
constexpr float ResumeDelay = 0.05f;
constexpr int MaxPoseAttempts = 50;

Quaternion RandomYaw() { return Quaternion::Euler(0, Random::Range(0.0f, 360.0f), 0); }

}

Ref<ShowcaseSceneHost> ShowcaseSceneHost::Instance() {
    auto instance = SceneInstance<ShowcaseSceneHost>::Find();
    return instance ? instance : Create(ShowcaseStock::Designs());
}

Ref<ShowcaseSceneHost> ShowcaseSceneHost::Create(std::vector<Ref<FishDesign>> designs) {
    // Awake indexes the list and StockNextDesign divides by its size, so an empty one must not get
    // past this point.
    if (designs.empty()) throw ArgumentError("A showcase needs a design.");
    return New<GameObject>("Showcase")->AddComponent<ShowcaseSceneHost>(std::move(designs));
}

ShowcaseSceneHost::ShowcaseSceneHost(std::vector<Ref<FishDesign>> designs)
    : PlacementSceneHost({.center = StageCentre, .extents = Vector3(StageWidth, StageDepth, StageDepth) / 2}),
      designs_(std::move(designs)) {}

ShowcaseSceneHost::~ShowcaseSceneHost() = default;

void ShowcaseSceneHost::Awake() {
    auto count = int(designs_.size());
    // Swapping only changes places, so each design stays in the list exactly once.
    for (auto& design : designs_) std::swap(design, designs_[std::size_t(Random::Range(0, count))]);
    index_ = std::size_t(Random::Range(0, count));

    stage_ = New<GameObject>("Stage", &GetTransform());
    // Must precede the creation of the children, which copy the stage's layer.
    stage_->SetLayer(WorldLayers::ShowcaseLayer);
    stage_->GetTransform().SetPosition(StageCentre);
    viewCamera_ = ShowcaseStock::CreateCamera(*this, *stage_);
    backdrop_ = ShowcaseStock::CreateBackdrop(*stage_);
    particles_ = ShowcaseStock::CreateBubbles(*stage_);
    BuildReflectionProbes();
}

// Opening and closing

void ShowcaseSceneHost::Open(const std::function<void()>& onDone) {
    if (!open_) {
        open_ = true;
        viewCamera_->SetCameraEnabled(true);
        // The walls take their size from the fitted volume, and FrameHost takes its distance from
        // it.
        FitVolumeToScreen();
        BuildBoundaryColliders();
        viewCamera_->FrameHost();

        backdrop_->GetGameObject().SetActive(true);
        // At 38.5 behind the centre, the backdrop lies just beyond the volume's rear face at 37.5,
        // and before the camera's far clip plane at 75.
        backdrop_->GetTransform().SetLocalPosition({0, 0, StageDepth / 2 + 1});
        backdrop_->SharedMaterial()->SetFloat(ShaderProperties::ScreenScale, float(Screen::Height()) / ReferenceScreenHeight);
        RenderProbe();
        StockNextDesign();

        particles_->GetGameObject().SetActive(true);
        particles_->GetTransform().SetLocalPosition(BubbleSource);
        particles_->Play();
    }
    if (onDone) onDone();
}

void ShowcaseSceneHost::FitVolumeToScreen() {
    auto display = Screen::CurrentResolution();
    // The width stays 120 and the height follows the view. A 16:9 display gives a height of 67.5,
    // or 33.75 if the camera's rectangle covers half the screen's height.
    auto aspect = float(display.width) / (float(display.height) * viewCamera_->GetCamera().rect.height);
    SetVolumeBounds({.center = StageCentre, .extents = Vector3(StageWidth, StageWidth / aspect, StageDepth) / 2});
}

void ShowcaseSceneHost::StockNextDesign() {
    // The index advances before use, so the first design shown is the one after Awake's random
    // pick. The remainder wraps it to the start of the list.
    index_ = (index_ + 1) % designs_.size();
    auto& design = designs_[index_];
    design->Rebuild();
    // A lower ratio gives a larger size: 1 gives 10, and 0.25 gives 20. Half the volume's height
    // is the limit.
    auto size = std::min(GetVolumeBounds().extents.y, std::sqrt(100 / design->GetHeightRatio()));
    // The factory may return nothing, and the stage then holds fewer fish. The others need the
    // stage's layer, because its camera and light are limited to that.
    for (int i = 0; i < FishCount; ++i)
        if (auto fish = GetWorld().GetCreatureFactory()->Stock(*this, design, size)) fish->SetLayer(stage_->Layer());
}

void ShowcaseSceneHost::Close() {
    if (!open_) return;
    open_ = false;
    viewCamera_->SetCameraEnabled(false);
    RemoveWalls();
    backdrop_->GetGameObject().SetActive(false);
    Contents().Release();
    particles_->Stop();
    particles_->GetGameObject().SetActive(false);
    probe_->SetEnabled(false);
}

// The life on the stage

void ShowcaseSceneHost::AddCreature(const Ref<ISceneCreature>& creature) { Contents().AddCreature(creature, viewCamera_->GetCamera()); }

std::optional<ScenePose> ShowcaseSceneHost::FindFreePose(const Bounds& bounds) const {
    // The capsule starts at the random point, raised by the bounds' centre, and runs one body
    // length along the turned x axis. Bounds of 8 by 4 by 2 give a radius of 2 and a segment of 8.
    auto radius = std::max(bounds.extents.y, bounds.extents.z);
    for (int attempt = 0; attempt < MaxPoseAttempts; ++attempt) {
        auto rotation = RandomYaw();
        auto position = RandomPoint();
        auto head = position + Vector3::up * bounds.center.y;
        auto tail = head + rotation * Vector3::right * bounds.Size().x;
        if (!Physics::CheckCapsule({head, tail, radius}, {GetWorld().Layers().ObstacleMask()})) return ScenePose{position, rotation};
    }
    return ScenePose{StageCentre, RandomYaw()};
}

void ShowcaseSceneHost::SetPaused(bool paused) {
    paused_ = paused;
    // A wait that is still running serves a repeated resume too, so quick toggling doesn't stack
    // up coroutines.
    if (paused) particles_->Pause();
    else if (!pendingResume_ || !pendingResume_->IsRunning()) ResumeParticlesAfterDelay();
}

void ShowcaseSceneHost::ResumeParticlesAfterDelay() {
    // The function is called twice: the first call asks for the wait, the second does the work.
    // The flag lives in the closure, which is why the lambda is mutable.
    pendingResume_ = StartCoroutine([this, hasWaited = false]() mutable {
        if (!hasWaited) {
            hasWaited = true;
            return Wait::Seconds(ResumeDelay);
        }
        // The stage may have been closed or paused again during the wait.
        if (open_ && !paused_) particles_->Play();
        return Wait::Done();
    });
}

// The enclosure

void ShowcaseSceneHost::BuildBoundaryColliders() {
    // Without this, a repeated build would add a second set to viewWalls_.
    RemoveWalls();
    PlacementSceneHost::BuildBoundaryColliders();
    auto& camera = viewCamera_->GetCamera();
    auto halfWidth = Camera::VerticalToHorizontalFieldOfView(camera.fieldOfView, camera.Aspect()) / 2;
    auto halfHeight = camera.fieldOfView / 2;
    auto size = GetVolumeBounds().Size();
    // Each box is centred 0.95 of the volume's size from the middle and is one size thick, so its
    // inner face stands at about 0.45: near 54 for a width of 120, inside the outer wall at 60.
    // The turn by half the field of view lays that face along the edge of the image. The other
    // dimensions are enlarged so that the walls overlap at the corners.
    for (auto side : {-1.0f, 1.0f}) {
        AddViewWall("Side of the view", {0, side * halfWidth, 0}, {side * 0.95f * size.x, 0, 0}, Vector3::Scale(size, {1, 2, 3}));
        AddViewWall("Top or bottom of the view", {-side * halfHeight, 0, 0}, {0, side * 0.95f * size.y, 0},
                    Vector3::Scale(size, {2, 1, 3}));
    }
}

void ShowcaseSceneHost::AddViewWall(std::string name, const Vector3& angles, const Vector3& position, const Vector3& size) {
    auto wall = New<GameObject>(std::move(name), &stage_->GetTransform());
    wall->SetLayer(GetWorld().Layers().groundLayer);
    wall->GetTransform().SetLocalPositionAndRotation(position, Quaternion::Euler(angles));
    auto box = wall->AddComponent<BoxCollider>();
    box->SetSize(size);
    box->sharedMaterial = GetWorld().Assets().boundaryPhysicMaterial;
    viewWalls_.push_back(wall);
}

void ShowcaseSceneHost::RemoveWalls() {
    Boundary().Release();
    // The list is emptied before the walls go, so a second call finds none of them.
    for (auto& wall : std::exchange(viewWalls_, {})) EngineObjects::DeactivateAndDestroy(wall);
}

void ShowcaseSceneHost::BuildReflectionProbes() {
    if (Alive(probe_)) return;
    auto object = New<GameObject>("Showcase probe", &stage_->GetTransform());
    object->SetLayer(stage_->Layer());
    probe_ = object->AddComponent<ReflectionProbe>();
    probe_->size = GetVolumeBounds().Size();
    probe_->resolution = 64;
    probe_->shadowDistance = 0;
    probe_->hdr = false;
    probe_->nearClipPlane = 1;
    probe_->farClipPlane = StageWidth;
    // The fish reflect a plain colour.
    probe_->clearFlags = CameraClearFlags::SolidColor;
    // An empty mask leaves just the background, whose colour RenderProbe sets before it renders.
    probe_->cullingMask = {};
}

void ShowcaseSceneHost::RenderProbe() {
    probe_->SetEnabled(true);
    probe_->size = GetVolumeBounds().Size();
    probe_->backgroundColor = viewCamera_->ambientColour * 0.5f;
    probe_->RenderProbe();
}

}
