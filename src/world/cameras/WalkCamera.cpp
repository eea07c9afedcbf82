#include "world/cameras/WalkCamera.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/ScreenEffects.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/rooms/RoomRenderer.h"
#include "world/rooms/WorldRooms.h"

namespace game {

using namespace engine;

namespace {

constexpr float Radius = 1;
/// A walker that only leans against something is not blocked by it.
constexpr float Skin = 0.1f;
constexpr float WalkLookScale = 0.25f;
constexpr float MaxWalkPitch = 85;
constexpr float ZoomScale = 3;
constexpr float NarrowestView = 30;
constexpr float WidestView = 70;

}

Ref<WalkCamera> WalkCamera::Create(WorldManager& world) {
    auto object = New<GameObject>("Walk camera");
    object->SetActive(false);
    auto camera = object->AddComponent<Camera>();
    camera->SetEnabled(false);
    camera->nearClipPlane = 0.1f;
    camera->farClipPlane = 2000;
    camera->cullingMask = world.Layers().ViewMask();
    world.Effects().AddEffects(EffectCamera::Walk, *object);

    auto controller = object->AddComponent<CharacterController>();
    controller->SetRadius(Radius);
    controller->SetHeight(2 * Radius);
    return object->AddComponent<WalkCamera>(world, camera, controller);
}

WalkCamera::WalkCamera(WorldManager& world, Ref<Camera> camera, Ref<CharacterController> controller)
    : world_(world), camera_(std::move(camera)), controller_(std::move(controller)) {}

WalkCamera::~WalkCamera() = default;

bool WalkCamera::IsCameraEnabled() const { return camera_->IsEnabled(); }

void WalkCamera::SetActive(bool on) {
    auto& host = world_.CurrentHost();
    if (Alive(host) && host->GetKind() == HostKind::DiveSite) return;
    on = on && Alive(host);
    GetGameObject().SetActive(on);
    camera_->SetEnabled(on);
    world_.GetCameraRig().ApplyMode(on ? CameraMode::External : CameraMode::Orbit);
    if (auto& room = world_.Rooms().GetRoomRenderer(); Alive(room)) {
        if (on) room->DisableFade();
        else room->EnableFade();
    }
    if (!on) return;

    Place(*host);
    CameraRig::SetViewCamera(*camera_);
    moveSpeed_ = Mathf::Clamp(0.2f * host->FramingRadius(), 10.0f, 30.0f);
    world_.RequestRefresh();
    auto& options = world_.Options();
    options.SetBloom(options.Values().bloom);
    options.SetLensDirt(options.Values().lensDirt);
}

void WalkCamera::Place(const SceneHost& host) {
    if (placed_ && !Physics::CheckSphere({GetTransform().Position(), Radius - Skin}, {world_.Layers().ObstacleMask()})) return;
    auto pose = host.FindFreePose({.center = {}, .extents = Vector3::one * 0.5f});
    MoveIntoWater(pose ? pose->position : host.GetVolumeBounds().center, host);
    GetTransform().LookAt(host.GetVolumeBounds().center);
    placed_ = true;
}

void WalkCamera::MoveIntoWater(Vector3 position, const SceneHost& host) {
    host.ClampInside(position, Vector3::one * Radius);
    position.y = std::min(position.y, host.GetSurfaceHeight() - Radius);
    GetTransform().SetPosition(position);
}

void WalkCamera::Move(const Vector3& input, float seconds) {
    if (!IsCameraEnabled()) return;
    controller_->Move(GetTransform().TransformVector(input * seconds * moveSpeed_));
    MoveIntoWater(GetTransform().Position(), *world_.CurrentHost());
    world_.RequestRefresh();
}

void WalkCamera::Look(const Vector2& delta) {
    if (!IsCameraEnabled()) return;
    auto& walker = GetTransform();
    auto pitch = Mathf::DeltaAngle(0, walker.LocalEulerAngles().x);
    auto tilt = Mathf::Clamp(-WalkLookScale * delta.y, std::min(-MaxWalkPitch - pitch, 0.0f), std::max(MaxWalkPitch - pitch, 0.0f));
    walker.Rotate({tilt, WalkLookScale * delta.x, 0});
    auto angles = walker.LocalEulerAngles();
    walker.SetLocalEulerAngles({angles.x, angles.y, 0});
    world_.RequestRefresh();
}

void WalkCamera::Zoom(float amount) {
    if (!IsCameraEnabled()) return;
    camera_->fieldOfView = Mathf::Clamp(camera_->fieldOfView + ZoomScale * amount, NarrowestView, WidestView);
    world_.RequestRefresh();
}

void WalkCamera::LateUpdate() {
    auto& host = world_.CurrentHost();
    if (IsCameraEnabled() && Alive(host)) host->Contents().UpdateCreaturesStaggered(*camera_);
}

}
