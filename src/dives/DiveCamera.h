#pragma once
#include "dives/CreatureObservation.h"
#include "engine/scene/Component.h"
#include "geometry/QuaternionPid.h"
#include "world/cameras/IDiver.h"

namespace engine {
class Camera;
class ParticleSystem;
class Rigidbody;
class SphereCollider;
struct Bounds;
}

namespace game {

class AutoFocus;
class DiveSiteSceneHost;
class SecondaryCameraComposite;
class WorldManager;

/// The diver: a body with a camera that swims through a dive site. Input moves and turns a target, which the body follows in each
/// fixed step. It scans and observes what lies ahead. `DiveStock` gives the world one, inactive until `SetActive`.
class DiveCamera : public engine::Component, public IDiver {
public:
    /// The room that the diver needs all around.
    static constexpr float Clearance = 15;

    static Ref<DiveCamera> Create(WorldManager& world);
    /// Throws `NullReferenceError` for a world without dive sites.
    static DiveCamera& Of(const WorldManager& world);
    /// For `Create` only. The manager outlives the component.
    explicit DiveCamera(WorldManager& world);
    ~DiveCamera() override;

    /// Takes the view from the camera rig, or gives it back. Stays off unless a dive site is shown.
    /// Within one site the diver goes on from the last place, if that is still free.
    void SetActive(bool on) override;
    bool IsCameraEnabled() const override;
    /// Fits the view's depth and its effects to the site. Does nothing while off.
    void ConfigureForHost();

    /// Puts the diver there, at rest, whatever is in the way. The angles are in degrees; a positive pitch looks down.
    void PlaceAt(const engine::Vector3& position, float pitch, float yaw);
    /// `input` is in the diver's own space. Both ignore a tiny input, and all input while frozen.
    void Move(const engine::Vector3& input, float seconds);
    /// `input` is to the right and upwards.
    void Look(const engine::Vector2& input, float seconds);

    bool IsFrozen() const { return frozen_; }
    void SetFrozen(bool frozen) override;
    /// Whether the diver is frozen, or has had no input for a second.
    bool IsBusy() const { return frozen_ || idleTimer_ > 0; }
    /// Whether the site has the alternate setup. Requires a site.
    bool IsAltHost() const;
    void SetSurfaceEffectEnabled(bool enabled) override;

    engine::Camera& GetCamera() const override { return *camera_; }
    engine::Rigidbody& Body() const { return *body_; }
    /// Keeps the middle of the view sharp. Renewed for each dive, since it asks the options when it starts. Empty while off.
    const Ref<AutoFocus>& Focus() const { return focus_; }
    SecondaryCameraComposite& SurfaceEffect() const { return *surfaceEffect_; }
    const CreatureObservation& Observation() const { return observation_; }

    /// Returns a point at three quarters of the height, and `Clearance` from the sides.
    static engine::Vector3 RandomPointInBounds(const engine::Bounds& bounds);

    float moveSpeed = 10;   ///< units a second, for an input of 1
    float lookSpeed = 10;   ///< degrees a second, for an input of 1
    float boost = 1;        ///< a further factor on moves

    void FixedUpdate() override;
    void Update() override;

private:
    void CreateParts();
    bool IsBlocked(const engine::Vector3& position) const;
    void PlaceAtFreeSpot(const DiveSiteSceneHost& host);
    void RenewFocus(bool isDiving);
    void ApplySetup(const DiveSiteSceneHost& host);
    void UpdateView(DiveSiteSceneHost& host);
    void UpdateSurfaceEffect(const DiveSiteSceneHost& host);
    void ScanAhead(DiveSiteSceneHost& host);

    WorldManager& world_;
    Ref<engine::Camera> camera_;
    Ref<engine::Camera> surfaceCamera_;
    Ref<engine::Rigidbody> body_;
    Ref<engine::SphereCollider> innerSphere_;
    Ref<engine::SphereCollider> outerSphere_;
    Ref<SecondaryCameraComposite> surfaceEffect_;
    Ref<AutoFocus> focus_;
    Ref<engine::ParticleSystem> bubbles_;
    Ref<engine::Transform> backdrop_;   ///< the open water behind everything

    WeakRef<DiveSiteSceneHost> host_;       ///< empty while off
    WeakRef<DiveSiteSceneHost> placedIn_;   ///< the site that the body's position belongs to
    QuaternionPid rotationPid_;
    engine::Quaternion rotationTarget_;
    engine::Vector3 positionTarget_;
    float pitch_ = 0;   ///< with `yaw_`, the rotation target without its sway
    float yaw_ = 0;
    float speedFactor_ = 1;
    float idleTimer_ = 0;   ///< input sets it to -1
    bool frozen_ = false;
    bool surfaceEffectEnabled_ = false;
    CreatureObservation observation_;
};

}
