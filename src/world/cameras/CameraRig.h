#pragma once
#include "engine/scene/Transform.h"
#include "engine/view/Camera.h"
#include "world/WallSide.h"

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

/// Moves the main camera, which is on the same scene object.
class CameraRig : public engine::Component {
public:
    explicit CameraRig(Ref<engine::Camera> camera) : camera_(std::move(camera)) {}

    engine::Camera& GetCamera() const { return *camera_; }
    CameraMode GetMode() const { return mode_; }
    void ApplyMode(CameraMode mode);
    /// Sets what the front view follows; other modes have no target.
    void SetTarget(const Ref<engine::Transform>& target);
    bool HasTarget() const;

    // Fitting the view to a new host.
    void FitFrontViewToHost();
    void ComputeMaxDistance(const SceneHost& host);

    // Input. It sets where the camera is heading, or with `immediate` where it is.
    void AddYaw(float degrees, bool immediate);
    void AddPitch(float degrees, bool immediate);
    void Zoom(float amount, bool immediate);
    void Pan(const engine::Vector3& amount);
    void SetPivotTarget(const engine::Vector3& pivot, bool immediate);
    void FrameSide(WallSide side, bool immediate);
    void SetOrbitState(const CameraOrbitState& state);
    /// Puts the camera where the present orbit state says.
    void ApplyOrbitPose();

private:
    Ref<engine::Camera> camera_;
    CameraMode mode_ = CameraMode::Orbit;
};

}
