#pragma once
#include "base/Bytes.h"
#include "engine/scene/Transform.h"
#include "engine/view/Camera.h"
#include "world/WallSide.h"
#include "world/cameras/FrontView.h"
#include "world/cameras/IViewpointAnchor.h"

namespace engine {
class Texture2D;
}

namespace game {

class SceneHost;

enum class CameraMode : std::uint8_t {
    Orbit,       ///< circles a pivot
    FrontView,   ///< looks through the front pane, and can follow a target
    Viewpoint,   ///< stands at one of the room's views
    External,    ///< another camera has taken over
};

/// Angles are in degrees; yaw 180 is in front of the tank.
struct CameraOrbitState {
    float distance = 0;
    float yaw = 0;
    float pitch = 0;
    engine::Vector3 pivot;

    bool operator==(const CameraOrbitState&) const = default;
};

enum class CaptureQuality : std::uint8_t {
    AsShown,
    Best,   ///< the graphics options are raised for the screenshot
};

struct Screenshot {
    Bytes png;   ///< without alpha
    int width = 0;
    int height = 0;
};

/// Moves the main camera, which is on the same scene object. Requires a world manager.
class CameraRig : public engine::Component {
public:
    /// Vertical, in degrees. Only a viewpoint has another.
    static constexpr float DefaultFieldOfView = 25;

    explicit CameraRig(Ref<engine::Camera> camera);

    engine::Camera& GetCamera() const { return *camera_; }
    CameraMode GetMode() const { return mode_; }
    bool IsViewpointMode() const { return mode_ == CameraMode::Viewpoint; }
    /// Orbit starts in front of the tank. Without a viewpoint, `Viewpoint` gives `Orbit`.
    void ApplyMode(CameraMode mode);
    /// Makes a camera the one that mirrors, glass and water are drawn for. Leaving `External` makes it the rig's again.
    static void SetViewCamera(engine::Camera& camera);
    /// Brings panes, surface and mirrors up to date for a camera that has jumped in the middle of a frame.
    static void AdaptSceneToView(SceneHost& host, const engine::Camera& camera);
    /// Sets what the front view follows; other modes have no target.
    void SetTarget(const Ref<engine::Transform>& target);
    const Ref<engine::Transform>& GetTarget() const { return target_; }
    bool HasTarget() const { return mode_ == CameraMode::FrontView && engine::Alive(target_); }

    // Fitting the view to a new host.
    /// Requires a current host.
    void FitFrontViewToHost();
    void ComputeMaxDistance(const SceneHost& host);
    /// The farthest that the orbit zooms out; also the scale of a zoom step. While it is 0, zooming does nothing.
    float MaxDistance() const { return maxDistance_; }
    void SetMaxDistance(float distance) { maxDistance_ = distance; }
    void ResetClipPlanes();

    // Input, in any mode. It sets where the camera is heading, or with `immediate` where it is.
    void AddYaw(float degrees, bool immediate);
    void AddPitch(float degrees, bool immediate);
    /// A positive amount moves away.
    void Zoom(float amount, bool immediate);
    void Pan(const engine::Vector3& amount);

    // The orbit.
    void SetPivotTarget(const engine::Vector3& pivot, bool immediate);
    /// Heads for the place from which all of that side is seen, also from a viewpoint. The front view zooms out to its middle instead.
    /// Does nothing without a host.
    void FrameSide(WallSide side, bool immediate);
    const CameraOrbitState& OrbitState() const { return orbit_; }
    const CameraOrbitState& OrbitTarget() const { return orbitTarget_; }
    /// Sets both the present state and the target. The camera follows in the next frame.
    void SetOrbitState(const CameraOrbitState& state);
    /// Puts the camera where the present orbit state says.
    void ApplyOrbitPose();

    // The front view. Panning and zooming it release the target.
    void PanFrontView(const engine::Vector3& amount);
    void ZoomFrontView(float amount);
    void ComputeFrontViewLimits();

    // A room's viewpoints.
    /// Stands at a point in the anchor's space and looks at the tank. Without a point it returns to the orbit.
    void AttachToViewpoint(std::optional<engine::Vector3> viewpoint, const Ref<IViewpointAnchor>& anchor);
    const std::optional<engine::Vector3>& Viewpoint() const { return viewpoint_; }
    void SetViewpoint(std::optional<engine::Vector3> viewpoint) { viewpoint_ = viewpoint; }
    void RefreshViewpointPose();
    void LookAroundViewpoint(const engine::Vector3& amount);
    void ZoomViewpointFov(float amount);

    // Screenshots; see CameraCaptures.cpp. They render at once, and leave camera and options as they were, also when they throw.
    /// Returns a new texture of the camera's size in pixels. `effectToSkip`, if any, is disabled for the render.
    static Ref<engine::RenderTexture> RenderCameraToTexture(engine::Camera& camera, CaptureQuality quality,
                                                            engine::Component* effectToSkip = nullptr);
    static Screenshot CaptureCameraPng(engine::Camera& camera, CaptureQuality quality, engine::Component* effectToSkip = nullptr);
    Screenshot CapturePng(CaptureQuality quality) { return CaptureCameraPng(*camera_, quality); }
    /// Returns a new square thumbnail of the host, which must be the current one, through its front pane.
    Ref<engine::Texture2D> RenderTankThumbnail(SceneHost& host);

    void LateUpdate() override;

private:
    class SavedView;

    void LeaveExternal();
    /// Sets the target without a sound.
    void Follow(const Ref<engine::Transform>& target);
    void UpdateOrbit();
    /// Heads for a place from which the target is seen through the nearest part of the glass.
    void AimOrbitAt(const engine::Vector3& target, const SceneHost& host);
    void UpdateFrontView();

    Ref<engine::Camera> camera_;
    CameraMode mode_ = CameraMode::Orbit;
    Ref<engine::Transform> target_;
    float maxDistance_ = 0;
    float zoomVelocity_ = 0;   ///< halves fifty times a second

    CameraOrbitState orbit_;
    CameraOrbitState orbitTarget_;
    bool poseIsStale_ = false;   ///< `orbit_` was set, and the camera has not followed yet
    FrontView frontView_;

    std::optional<engine::Vector3> viewpoint_;
    WeakRef<IViewpointAnchor> anchor_;
    engine::Vector3 lookAngles_;
};

}
