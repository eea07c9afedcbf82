#include "world/cameras/CameraRig.h"
#include "base/Numbers.h"
#include "core/values/VectorMath.h"
#include "world/cameras/Framing.h"
#include "world/glass/HostSurround.h"
#include "world/glass/PlanarReflectionCamera.h"
#include "world/hosts/HostContents.h"
#include "world/manager/ScreenEffects.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/rooms/RoomRenderer.h"
#include "world/rooms/WorldRooms.h"
#include "world/surface/WaterSurface.h"

namespace game {

using namespace engine;

namespace {

constexpr float MinDistance = 0.1f;
constexpr float MaxPitch = 45;
/// What happens in each step holds for one of this length, and is scaled to the length of the frame.
constexpr float StepSeconds = 0.02f;
/// The fraction of the way to its target that the orbit covers in a step.
constexpr float Easing = 0.2f;
constexpr float PanScale = 0.1f;
constexpr float SlowestZoom = 0.25f;
constexpr float FastestZoom = 3;
constexpr float LookScale = 0.05f;
constexpr float MaxLookPitch = 120;
constexpr float NarrowestViewpoint = 10;
constexpr float WidestViewpoint = 50;

WorldManager& Manager() { return *WorldManager::Instance(); }

/// Returns the host that is shown, or null.
SceneHost* CurrentHost() {
    auto& host = Manager().CurrentHost();
    return Alive(host) ? host.Get() : nullptr;
}

bool IsSettled(const CameraOrbitState& state, const CameraOrbitState& target) {
    return std::abs(Mathf::DeltaAngle(state.yaw, target.yaw)) < 0.5f && std::abs(state.pitch - target.pitch) < 0.5f &&
           std::abs(state.distance - target.distance) < 0.1f && (state.pivot - target.pivot).SqrMagnitude() < 0.25f;
}

/// Returns what is left of a value after this frame if each step leaves `share` of it.
float LeftAfterFrame(float share) { return std::pow(share, Time::DeltaTime() / StepSeconds); }

CameraOrbitState EaseTowards(const CameraOrbitState& state, const CameraOrbitState& target) {
    const auto share = 1 - LeftAfterFrame(1 - Easing);
    return {.distance = Mathf::Lerp(state.distance, target.distance, share),
            .yaw = Mathf::LerpAngle(state.yaw, target.yaw, share),
            .pitch = Mathf::LerpAngle(state.pitch, target.pitch, share),
            .pivot = Vector3::Lerp(state.pivot, target.pivot, share)};
}

}

CameraRig::CameraRig(Ref<Camera> camera) : camera_(std::move(camera)) {
    camera_->fieldOfView = DefaultFieldOfView;
    ResetClipPlanes();
}

void CameraRig::ApplyMode(CameraMode mode) {
    if (mode_ == CameraMode::External && mode != CameraMode::External) LeaveExternal();
    mode_ = mode == CameraMode::Viewpoint && !viewpoint_ ? CameraMode::Orbit : mode;
    if (Alive(anchor_)) anchor_->SetOutsideView(!IsViewpointMode());
    switch (mode_) {
        case CameraMode::Orbit:
            camera_->fieldOfView = DefaultFieldOfView;
            ResetClipPlanes();
            FrameSide(WallSide::Front, true);
            Manager().RequestRefresh();
            break;
        case CameraMode::FrontView:
            camera_->fieldOfView = DefaultFieldOfView;
            ComputeFrontViewLimits();
            PanFrontView({});
            GetTransform().SetRotation(Quaternion::identity);
            break;
        case CameraMode::Viewpoint: break;
        case CameraMode::External:
            camera_->SetEnabled(false);
            GetGameObject().SetActive(false);
            return;
    }
    Manager().Rooms().SetRoomShown(Manager().Rooms().IsRoomDisplayOn());
}

void CameraRig::LeaveExternal() {
    GetGameObject().SetActive(true);
    camera_->SetEnabled(true);
    SetViewCamera(*camera_);
}

void CameraRig::SetViewCamera(Camera& camera) {
    Manager().GetPlanarReflection().SetViewCamera(camera);
    auto host = CurrentHost();
    if (!host) return;
    host->Surround().SetCamera(camera);
    if (Alive(host->GetSurface())) host->GetSurface()->SetViewCamera(camera);
}

void CameraRig::SetTarget(const Ref<Transform>& target) {
    if (mode_ == CameraMode::FrontView && target == target_) return;
    Follow(mode_ == CameraMode::FrontView ? target : nullptr);
    if (mode_ == CameraMode::FrontView) Manager().Audio().PlaySound(SoundId::CameraTarget);
}

void CameraRig::Follow(const Ref<Transform>& target) {
    target_ = target;
    Manager().Effects().ApplyDepthOfField(Alive(target_));
    if (Alive(target_)) Manager().Effects().SetDepthOfFieldTarget(target_);
}

void CameraRig::FitFrontViewToHost() {
    auto& host = *Manager().CurrentHost();
    frontView_.Fit(host.GetVolumeBounds(), host.GetSurfaceHeight(), Framing::SpreadOf(*camera_, DefaultFieldOfView));
}

void CameraRig::ComputeMaxDistance(const SceneHost& host) {
    maxDistance_ = Framing::DistanceToFit(Vector2::one * host.FramingRadius(), Framing::SpreadOf(*camera_, DefaultFieldOfView));
}

void CameraRig::ResetClipPlanes() {
    camera_->nearClipPlane = 1;
    camera_->farClipPlane = 2000;
}

void CameraRig::AddYaw(float degrees, bool immediate) {
    if (IsViewpointMode()) return LookAroundViewpoint({-2 * degrees, 0});
    auto& yaw = orbitTarget_.yaw;
    yaw += degrees;
    if (yaw > 360) yaw -= 360;
    else if (yaw < 0) yaw += 360;
    if (immediate) orbit_.yaw = yaw;
    poseIsStale_ |= immediate;
}

void CameraRig::AddPitch(float degrees, bool immediate) {
    if (IsViewpointMode()) return LookAroundViewpoint({0, 4 * degrees});
    orbitTarget_.pitch = Mathf::Clamp(orbitTarget_.pitch + degrees, -MaxPitch, MaxPitch);
    if (immediate) orbit_.pitch = orbitTarget_.pitch;
    poseIsStale_ |= immediate;
}

void CameraRig::Zoom(float amount, bool immediate) {
    if (maxDistance_ <= 0) return;
    if (amount * zoomVelocity_ < 0) zoomVelocity_ = 0;
    auto velocity = Mathf::Lerp(SlowestZoom, FastestZoom, Manager().Options().Values().cameraSpeed) * amount * maxDistance_ * 40;
    zoomVelocity_ = velocity > 0 ? std::max(velocity, zoomVelocity_) : std::min(velocity, zoomVelocity_);
    if (mode_ == CameraMode::FrontView) ZoomFrontView(zoomVelocity_);
    if (mode_ == CameraMode::Viewpoint) ZoomViewpointFov(zoomVelocity_);

    auto distance = Vector3::Distance(GetTransform().Position(), orbitTarget_.pivot) + StepSeconds * zoomVelocity_;
    orbitTarget_.distance = Mathf::Clamp(distance, MinDistance, maxDistance_);
    if (immediate) orbit_.distance = orbitTarget_.distance;
    poseIsStale_ |= immediate;
    Manager().RequestRefresh();
}

void CameraRig::Pan(const Vector3& amount) {
    if (mode_ == CameraMode::FrontView) return PanFrontView(amount);
    if (mode_ == CameraMode::Orbit) {
        SetTarget({});
        auto yaw = orbitTarget_.yaw * Mathf::Deg2Rad;
        auto pitch = orbitTarget_.pitch * Mathf::Deg2Rad;
        auto& pivot = orbitTarget_.pivot;
        pivot += Vector3(std::cos(yaw) * amount.x, -std::cos(pitch) * amount.y, -std::sin(yaw) * amount.x) * PanScale;
        if (auto host = CurrentHost()) pivot = host->ClosestPoint(pivot);
    }
    Manager().RequestRefresh();
}

void CameraRig::SetPivotTarget(const Vector3& pivot, bool immediate) {
    orbitTarget_.pivot = pivot;
    if (immediate) orbit_.pivot = pivot;
    poseIsStale_ |= immediate;
    Manager().RequestRefresh();
}

void CameraRig::FrameSide(WallSide side, bool immediate) {
    SetTarget({});
    auto host = CurrentHost();
    if (!host) return;
    if (mode_ == CameraMode::FrontView) {
        FitFrontViewToHost();
        ComputeFrontViewLimits();
        return PanFrontView({});
    }
    if (IsViewpointMode()) ApplyMode(CameraMode::Orbit);
    auto distance = Framing::DistanceToFitSide(*host, side, Framing::SpreadOf(*camera_, camera_->fieldOfView));
    orbitTarget_ = {.distance = distance, .yaw = Framing::YawFacing(side), .pivot = {}};
    if (!immediate) return;
    orbit_ = orbitTarget_;
    ApplyOrbitPose();
    ResetClipPlanes();
}

void CameraRig::SetOrbitState(const CameraOrbitState& state) {
    orbit_ = state;
    orbitTarget_ = state;
    poseIsStale_ = true;
}

void CameraRig::ApplyOrbitPose() {
    auto yaw = orbit_.yaw * Mathf::Deg2Rad;
    auto direction = Vector3(std::sin(yaw), std::sin(orbit_.pitch * Mathf::Deg2Rad), std::cos(yaw)).Normalized();
    auto position = orbit_.pivot + direction * std::max(orbit_.distance, MinDistance);
    if (auto host = CurrentHost()) {
        if (auto& room = Manager().Rooms().GetRoomRenderer(); Alive(room)) position = room->KeepInside(position, orbit_.pivot, *host);
        position = host->PushOutOfOuterBounds(position, orbit_.pivot);
    }
    GetTransform().SetPosition(position);
    GetTransform().LookAt(orbit_.pivot);
    poseIsStale_ = false;
}

void CameraRig::PanFrontView(const Vector3& amount) {
    frontView_.MoveTo(Vector2(frontView_.GetPosition() - amount * PanScale));
    Manager().RequestRefresh();
    SetTarget({});
}

void CameraRig::ZoomFrontView(float amount) {
    if (maxDistance_ <= 0) return;
    frontView_.SetZoom(frontView_.Zoom() - amount * 0.05f / maxDistance_);
    ComputeFrontViewLimits();
    PanFrontView({});
}

void CameraRig::ComputeFrontViewLimits() {
    frontView_.ComputeLimits(Framing::SpreadOf(*camera_, camera_->fieldOfView));
    ResetClipPlanes();
}

void CameraRig::AttachToViewpoint(std::optional<Vector3> viewpoint, const Ref<IViewpointAnchor>& anchor) {
    viewpoint_ = viewpoint;
    anchor_ = anchor;
    ApplyMode(CameraMode::Viewpoint);
    if (IsViewpointMode()) {
        auto position = anchor->GetTransform().TransformPoint(*viewpoint_);
        GetTransform().SetPosition(position);
        lookAngles_ = Quaternion::LookRotation(-position).EulerAngles();
        if (lookAngles_.x > 180) lookAngles_.x -= 360;
        camera_->fieldOfView = WidestViewpoint;
    }
}

void CameraRig::RefreshViewpointPose() {
    if (!viewpoint_ || !Alive(anchor_)) return;
    GetTransform().SetPositionAndRotation(anchor_->GetTransform().TransformPoint(*viewpoint_), Quaternion::Euler(lookAngles_));
}

void CameraRig::LookAroundViewpoint(const Vector3& amount) {
    lookAngles_.y += LookScale * amount.x;
    lookAngles_.x = Mathf::Clamp(lookAngles_.x - LookScale * amount.y, -MaxLookPitch, MaxLookPitch);
    if (Alive(anchor_)) GetTransform().SetRotation(anchor_->GetTransform().Rotation() * Quaternion::Euler(lookAngles_));
    Manager().RequestRefresh();
}

void CameraRig::ZoomViewpointFov(float amount) {
    camera_->fieldOfView = Mathf::Clamp(camera_->fieldOfView + 0.01f * amount, NarrowestViewpoint, WidestViewpoint);
    Manager().RequestRefresh();
}

void CameraRig::LateUpdate() {
    zoomVelocity_ *= LeftAfterFrame(0.5f);
    switch (mode_) {
        case CameraMode::Orbit: UpdateOrbit(); break;
        case CameraMode::FrontView: UpdateFrontView(); break;
        case CameraMode::Viewpoint: RefreshViewpointPose(); break;
        case CameraMode::External: break;
    }
    Manager().Effects().UpdateHazeDistances();
    if (auto host = CurrentHost()) host->Contents().UpdateCreaturesStaggered(*camera_);
}

void CameraRig::UpdateOrbit() {
    if (Alive(target_)) AimOrbitAt(target_->Position(), *Manager().CurrentHost());
    else if (!poseIsStale_ && IsSettled(orbit_, orbitTarget_)) return;
    orbit_ = EaseTowards(orbit_, orbitTarget_);
    ApplyOrbitPose();
    Manager().RequestRefresh();
    ResetClipPlanes();
}

void CameraRig::AimOrbitAt(const Vector3& target, const SceneHost& host) {
    auto size = host.GetVolumeBounds().Size();
    auto inside = target;
    host.ClampInside(inside, size * 0.2f);
    auto height = Mathf::Clamp01((0.4f * size.y + inside.y) / (0.8f * size.y));
    orbitTarget_.pivot = target;
    orbitTarget_.pitch = Mathf::Lerp(MaxPitch / 2, -MaxPitch / 2, height);
    orbitTarget_.yaw = 180 - inside.x / (0.8f * size.x) * 120;
}

void CameraRig::UpdateFrontView() {
    if (Alive(target_)) {
        if (Manager().Options().Values().paused) return;
        auto seconds = Time::DeltaTime();
        frontView_.MoveTo(Damp(Vector2(frontView_.GetPosition()), Vector2(target_->Position()), 0.5f, seconds));
        auto breathingZoom = Mathf::PerlinNoise(Time::Now() * 0.33f, 0.5f) * 0.66f;
        frontView_.SetZoom(Damp(frontView_.Zoom(), breathingZoom, 0.33f, seconds));
        ComputeFrontViewLimits();
        Manager().RequestRefresh();
    }
    GetTransform().SetPosition(frontView_.GetPosition());
}

}
