/*
 * Moves a physical body with a camera through a dive site. `Move` and `Look` change only a target
 * pose; `FixedUpdate` pushes and turns the body towards it, so collisions still apply. `Update`
 * handles what follows the view: creatures, the surface effect, idle sway, scanning and
 * observation. `SetActive` ties these to the current site and must find one before the rest has
 * any effect; freezing suspends input, physics steps and updates alike.
 */
#include "dives/DiveCamera.h"
#include "core/values/VectorMath.h"
#include "dives/DiveLooks.h"
#include "dives/DiveSiteSceneHost.h"
#include "dives/ScanTargets.h"
#include "dives/SecondaryCameraComposite.h"
#include "dives/showcase/AutoFocus.h"
#include "engine/effects/ParticleSystem.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Random.h"
#include "rendering/ShaderNames.h"
#include "rendering/ViewportScaleCamera.h"
#include "rendering/effects/HazeEffect.h"
#include "rendering/effects/PostEffect.h"
#include "world/Backdrop.h"
#include "world/ShaderGlobals.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/HostContents.h"
#include "world/items/BubbleEmitter.h"
#include "world/manager/ScreenEffects.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

namespace {

/// The squared length up to which an input is ignored.
constexpr float DeadZone = 0.001f;
// Stays short of 90 degrees, where yaw and roll become the same turn and the levelling in
// `FixedUpdate` would be ambiguous.
constexpr float MaxPitch = 80;
constexpr float TurnGain = 360;
/// The fraction of the way by which the target falls back to the body in each step, so that it can't run away from a blocked body.
constexpr float TargetSlip = 0.25f;
// Bounds the search, so that a crowded site can't keep it going for ever.
constexpr int MaxPlacingAttempts = 101;
constexpr float BubbleRate = 200;

constexpr float ScanRadius = 3;
constexpr float ScanRange = 200;
/// A target this near is scanned.
constexpr float ScanDistance = 40;

// What differs between the two kinds of site. The outer sphere keeps the radius `Clearance`, so
// where it is on, it decides how near the diver gets to an obstacle.
struct DiverSetup {
    bool hasOuterSphere;
    float innerRadius;
    float speedFactor;
    float waterLimit;
    int surfaceTextureSize;
};

// clang-format off
constexpr DiverSetup UsualSetup     {.hasOuterSphere = true,  .innerRadius = 2,    .speedFactor = 1,    .waterLimit = std::numeric_limits<float>::max(), .surfaceTextureSize = 512};
// With no outer sphere, the inner one of 7.5 lets the diver through gaps that the usual 15 would
// block, at half the speed.
constexpr DiverSetup AlternateSetup {.hasOuterSphere = false, .innerRadius = 7.5f, .speedFactor = 0.5f, .waterLimit = 300,                               .surfaceTextureSize = 1024};
// clang-format on

Ref<GameObject> CreateChild(std::string name, Transform& parent, int layer) {
    auto object = New<GameObject>(std::move(name), &parent);
    object->SetLayer(layer);
    return object;
}

/// Tiny bubbles all around the diver, which show the diver's own movement.
Ref<ParticleSystem> AddBubbles(GameObject& object) {
    auto bubbles = BubbleEmitter::AddStream(object, New<Material>(Shader::Find(Shaders::Bubble)));
    bubbles->main.startSpeed = {0.5f, 2};
    bubbles->main.startSize = {0.15f, 0.45f};
    bubbles->main.startLifetime = {2, 4};
    bubbles->main.fadeOut = 0.3f;
    // No bubbles until `SetActive` sets the rate.
    bubbles->emission.rateOverTime = 0;
    bubbles->shape = {.type = ParticleShapeType::Box, .position = {0, 0, 40}, .rotation = {-90, 0, 0}, .scale = {120, 100, 80}};
    return bubbles;
}

}

Ref<DiveCamera> DiveCamera::Create(WorldManager& world) {
    auto object = New<GameObject>("Dive camera");
    // Switched off before the component is added, so that no update runs before `CreateParts` has
    // filled the members. The parts can't be made in the constructor, as they need the game
    // object.
    object->SetActive(false);
    auto diver = object->AddComponent<DiveCamera>(world);
    diver->CreateParts();
    return diver;
}

// The cast is to a reference, so a diver of another type throws `std::bad_cast`.
DiveCamera& DiveCamera::Of(const WorldManager& world) { return dynamic_cast<DiveCamera&>(*world.Diver()); }

DiveCamera::DiveCamera(WorldManager& world) : world_(world), rotationPid_(TurnGain, 0, 0.001f * TurnGain) {}

DiveCamera::~DiveCamera() = default;

void DiveCamera::CreateParts() {
    auto& object = GetGameObject();
    auto& layers = world_.Layers();
    body_ = object.AddComponent<Rigidbody>();
    body_->SetUseGravity(false);
    body_->SetAngularDrag(20);
    // Keeps a slow body from falling asleep, since the target may move at any time.
    body_->SetSleepThreshold(0);
    body_->SetInterpolation(RigidbodyInterpolation::Interpolate);
    // Both start at `Clearance`. `ApplySetup` later sets the inner radius and switches the outer
    // sphere on or off.
    for (auto sphere : {&innerSphere_, &outerSphere_}) {
        *sphere = object.AddComponent<SphereCollider>();
        (*sphere)->SetRadius(Clearance);
        (*sphere)->sharedMaterial = world_.Assets().boundaryPhysicMaterial;
    }

    camera_ = object.AddComponent<Camera>();
    camera_->SetEnabled(false);
    camera_->cullingMask = layers.ViewMask();
    surfaceCamera_ = CreateChild("Surface camera", GetTransform(), 0)->AddComponent<Camera>();
    surfaceCamera_->SetEnabled(false);
    surfaceCamera_->clearFlags = CameraClearFlags::SolidColor;
    // Sees nothing but water, which the composite then blends into the main view.
    surfaceCamera_->cullingMask = LayerMask::Of({layers.waterLayer});
    surfaceEffect_ = object.AddComponent<SecondaryCameraComposite>(surfaceCamera_);
    surfaceEffect_->SetEnabled(false);
    world_.Effects().AddEffects(EffectCamera::Dive, object);
    object.AddComponent<ViewportScaleCamera>()->SetEnabled(false);

    bubbles_ = AddBubbles(*CreateChild("Bubbles", GetTransform(), WorldLayers::SharedLayer));
    backdrop_ = &AddBackdrop(*CreateChild("Backdrop", GetTransform(), WorldLayers::SharedLayer), Shaders::OpenWater)->GetTransform();
}

// Switching

bool DiveCamera::IsCameraEnabled() const { return camera_->IsEnabled(); }

bool DiveCamera::IsAltHost() const { return host_->IsAlternateSetup(); }

// Turning off, and turning on without a dive site, take the same path: `host` is null, and each
// statement up to the early return switches its part off.
void DiveCamera::SetActive(bool on) {
    auto host = on && Alive(world_.CurrentHost()) ? As<DiveSiteSceneHost>(world_.CurrentHost()) : nullptr;
    host_ = host;
    // Done on every switch, so that a creature of the last site doesn't keep its highlight.
    observation_.Reset();
    RenewFocus(bool(host));
    GetGameObject().SetActive(bool(host));
    camera_->SetEnabled(bool(host));
    bubbles_->emission.rateOverTime = host ? BubbleRate : 0;
    world_.GetCameraRig().ApplyMode(host ? CameraMode::External : CameraMode::Orbit);
    if (!host) return;

    // The targets start from the body's own pose, or an old gap would pull it away at once.
    // `PlaceAtFreeSpot` overwrites them if the site is new or the place is now blocked.
    rotationTarget_ = body_->Rotation();
    positionTarget_ = body_->Position();
    if (placedIn_.Lock() != host || IsBlocked(positionTarget_)) PlaceAtFreeSpot(*host);
    placedIn_ = host;
    ConfigureForHost();
    auto& options = world_.Options();
    // The options keep their values. Setting them again has to follow `ConfigureForHost`, which
    // writes bloom and dirt values of its own.
    options.SetBloom(options.Values().bloom);
    options.SetLensDirt(options.Values().lensDirt);
    ApplySetup(*host);
    CameraRig::SetViewCamera(*camera_);
    SetSurfaceEffectEnabled(options.Values().diveSurfaceEffect);
}

bool DiveCamera::IsBlocked(const Vector3& position) const {
    // Tests the full `Clearance` in both setups, even where the colliders are smaller.
    return Physics::CheckSphere({position, Clearance}, {world_.Layers().ObstacleMask(), QueryTriggerInteraction::Ignore});
}

// In a volume of 100 by 40 by 60, x lies 15 to 85 from the minimum corner, z 15 to 45, and y is
// 30. Each horizontal side must measure at least 30 for the clearance to hold on both ends.
Vector3 DiveCamera::RandomPointInBounds(const Bounds& bounds) {
    auto size = bounds.Size();
    auto x = Clearance + Random::Value() * (size.x - 2 * Clearance);
    auto z = Clearance + Random::Value() * (size.z - 2 * Clearance);
    return bounds.Min() + Vector3(x, 0.75f * size.y, z);
}

void DiveCamera::PlaceAtFreeSpot(const DiveSiteSceneHost& host) {
    for (int attempt = 0; attempt < MaxPlacingAttempts; ++attempt) {
        auto point = RandomPointInBounds(host.GetVolumeBounds());
        // The yaw turns the diver towards the vertical axis through the origin: from (10, y, 0) it
        // is atan2(-10, 0), or -90 degrees, which looks along negative x.
        if (!IsBlocked(point)) return PlaceAt(point, /*pitch*/ 0, std::atan2(-point.x, -point.z) * Mathf::Rad2Deg);
    }
    // The last resort, taken without a test for obstacles.
    PlaceAt(Vector3::zero, /*pitch*/ 0, /*yaw*/ -90);
}

void DiveCamera::PlaceAt(const Vector3& position, float pitch, float yaw) {
    positionTarget_ = position;
    pitch_ = pitch;
    yaw_ = yaw;
    rotationTarget_ = Quaternion::Euler(pitch_, yaw_, 0);
    // The transform and the body are both set, so that the view is right before the next physics
    // step. Clearing the velocities stops the old motion from carrying on.
    GetTransform().SetPositionAndRotation(positionTarget_, rotationTarget_);
    body_->SetPosition(positionTarget_);
    body_->SetRotation(rotationTarget_);
    body_->SetVelocity({});
    body_->SetAngularVelocity({});
}

void DiveCamera::ApplySetup(const DiveSiteSceneHost& host) {
    auto& setup = host.IsAlternateSetup() ? AlternateSetup : UsualSetup;
    outerSphere_->SetEnabled(setup.hasOuterSphere);
    innerSphere_->SetRadius(setup.innerRadius);
    speedFactor_ = setup.speedFactor;
    Shader::SetGlobalFloat(ShaderGlobals::WaterLimit, setup.waterLimit);
    surfaceEffect_->textureSize = setup.surfaceTextureSize;
}

void DiveCamera::RenewFocus(bool isDiving) {
    // The member is emptied as the old component is handed over for destruction, so `Focus`
    // doesn't return a dying one.
    if (focus_) Object::Destroy(std::exchange(focus_, {}));
    world_.Effects().GetPostEffect(EffectCamera::Dive)->SetFocusEnabled(false);
    if (!isDiving) return;
    focus_ = GetGameObject().AddComponent<AutoFocus>();
    focus_->focalLength = 0.04f;   // a fish close by is sharp from its mouth to its tail
    focus_->smoothing = 0.3f;
}

void DiveCamera::ConfigureForHost() {
    if (!Alive(host_)) return;
    auto far = host_->FarDistance();
    // The colour isn't cleared, so the backdrop has to fill the view.
    camera_->clearFlags = CameraClearFlags::Depth;
    camera_->nearClipPlane = 0.1f;
    camera_->farClipPlane = far;
    auto size = host_->GetVolumeBounds().Size();
    // One unit inside the far plane, as it would be clipped beyond it. With a far distance of 400
    // it sits at 399, and the haze below gets a distance of 200 and a range of 100.
    backdrop_->SetLocalPosition({0, 0, far - 1});
    backdrop_->SetLocalScale(Vector3::one * 2 * std::max({size.x, size.y, size.z}));

    world_.Effects().Haze(EffectCamera::Dive)->settings = {.distance = far * 0.5f, .range = far * 0.25f, .spread = 2};
    auto effect = world_.Effects().GetPostEffect(EffectCamera::Dive);
    effect->SetDirtIntensity(0.6f);
    effect->SetDirtThreshold(0.6f);
    effect->SetBloomIntensity(0.7f);
    effect->SetBloomThreshold(0.35f);
}

void DiveCamera::SetFrozen(bool frozen) {
    frozen_ = frozen;
    // A kinematic body isn't moved by forces or collisions, so the diver holds its place until it
    // is released.
    body_->SetKinematic(frozen);
}

void DiveCamera::SetSurfaceEffectEnabled(bool enabled) {
    // The wish is stored apart from the component's state, because `UpdateSurfaceEffect` switches
    // the component by depth.
    surfaceEffectEnabled_ = enabled;
    surfaceEffect_->SetEnabled(enabled);
}

// Swimming

void DiveCamera::Move(const Vector3& input, float seconds) {
    if (frozen_ || input.SqrMagnitude() <= DeadZone) return;
    // Uses the target's rotation and not the body's, so a move goes where the diver is steering
    // even while the body still turns. An input of 1 for 0.1 seconds gives 1 unit by default, or
    // 0.5 in the alternate setup.
    positionTarget_ += rotationTarget_ * (input * seconds * moveSpeed * speedFactor_ * boost);
    // `UpdateView` counts up from here, so the timer passes zero after a second without input.
    idleTimer_ = -1;
}

void DiveCamera::Look(const Vector2& input, float seconds) {
    if (frozen_ || input.SqrMagnitude() <= DeadZone) return;
    yaw_ += input.x * seconds * lookSpeed;
    // Upward input lowers the pitch, since a positive pitch looks down.
    pitch_ = Mathf::Clamp(pitch_ - input.y * seconds * lookSpeed, -MaxPitch, MaxPitch);
    // Rebuilt from the two angles, which drops any sway that had gathered in the target.
    rotationTarget_ = Quaternion::Euler(pitch_, yaw_, 0);
    idleTimer_ = -1;
}

void DiveCamera::FixedUpdate() {
    if (frozen_) return;
    auto seconds = Time::FixedDeltaTime();
    body_->AddForce(VelocityChangeToReach(positionTarget_, body_->Position(), body_->Velocity(), seconds), ForceMode::Acceleration);
    // With the body stuck 8 units short, the gap shrinks to 6, then 4.5, so it doesn't lunge once
    // the way is clear.
    positionTarget_ += (body_->Position() - positionTarget_) * TargetSlip;

    // The horizon stays level. The transform can't be turned for that: between the steps it holds an interpolated pose.
    auto angles = body_->Rotation().EulerAngles();
    // Comes before the torque, which is then computed from the levelled rotation.
    body_->SetRotation(Quaternion::Euler(angles.x, angles.y, 0));
    body_->AddTorque(rotationPid_.ComputeTorque(body_->Rotation(), rotationTarget_, body_->AngularVelocity(), seconds),
                     ForceMode::Acceleration);
}

// Each frame

void DiveCamera::Update() {
    // The local reference keeps the object in memory for this update, but the site can still be
    // removed meanwhile, hence the second `Alive` test below.
    auto host = host_.Lock();
    if (frozen_ || !Alive(host)) return;
    if (IsCameraEnabled()) UpdateView(*host);
    if (host->GetActivityMode() == DiveActivity::Scan) ScanAhead(*host);
    // The driver may have left the site when it heard of the scan.
    if (Alive(host)) observation_.ObserveAhead(*camera_, *host);
}

void DiveCamera::UpdateView(DiveSiteSceneHost& host) {
    host.Contents().UpdateCreaturesStaggered(*camera_);
    if (surfaceEffectEnabled_) UpdateSurfaceEffect(host);
    if (idleTimer_ > 0) {
        auto now = Time::Now();
        Vector3 sway(std::sin(now * 0.66f) * 0.025f, std::cos(now * 0.75f) * 0.0251f, 0);
        // Sway builds on the target frame by frame and leaves `pitch_` and `yaw_` alone. It fades
        // in over the second after the timer passes zero: at 0.5 it has half its strength.
        rotationTarget_ = rotationTarget_ * Quaternion::Euler(sway * Mathf::Clamp01(idleTimer_));
    }
    idleTimer_ += Time::DeltaTime();
    world_.RequestRefresh();
}

void DiveCamera::UpdateSurfaceEffect(const DiveSiteSceneHost& host) {
    auto& look = host.Looks().GetCurrentLook();
    auto depth = host.GetSurfaceHeight() - GetTransform().Position().y;
    // A look with a depth of zero turns the effect off, which also keeps the division below from a
    // zero divisor. Above the surface the depth is negative and still counts as near.
    auto isNearSurface = look.surfaceEffectDepth > 0 && depth <= look.surfaceEffectDepth;
    surfaceEffect_->SetEnabled(isNearSurface);
    if (!isNearSurface) return;

    // The lens must match the main camera's, or the water would be shifted against the view.
    surfaceCamera_->fieldOfView = camera_->fieldOfView;
    surfaceCamera_->nearClipPlane = camera_->nearClipPlane;
    surfaceCamera_->farClipPlane = camera_->farClipPlane;
    surfaceCamera_->SetProjectionMatrix(camera_->ProjectionMatrix());
    auto share = depth / look.surfaceEffectDepth;
    surfaceEffect_->blendValue = Mathf::Lerp(look.surfaceBlendNear, look.surfaceBlendFar, share);
    // Full at the surface and zero at the depth limit, so the effect doesn't jump when it switches
    // off. Halfway down, 1 - 0.25 leaves three quarters.
    surfaceEffect_->strength = (1 - share * share) * look.surfaceEffectStrength;
    surfaceEffect_->decay = look.surfaceEffectValue;
}

void DiveCamera::ScanAhead(DiveSiteSceneHost& host) {
    QueryFilter items{LayerMask::Of({world_.Layers().itemLayer}), QueryTriggerInteraction::Ignore};
    auto hit = Physics::SphereCast(Ray(GetTransform().Position(), GetTransform().Forward()), ScanRadius, ScanRange, items);
    // Clears the last focus when nothing is ahead.
    if (!hit) return host.Targets().SetFocus({}, 0);
    auto target = host.Targets().FindTarget(*hit->collider);
    // Full up to 40 units, then falling evenly to 0 at 200: at 120 it is 1 - 80 / 160 = 0.5.
    auto strength = 1 - Mathf::Clamp01((hit->distance - ScanDistance) / (ScanRange - ScanDistance));
    host.Targets().SetFocus(target, strength);
    // The margin below 1 allows for rounding. This comes last because completing a scan may end
    // the visit to the site.
    if (target && strength >= 0.9999f) host.Targets().CompleteScan(target);
}

}
