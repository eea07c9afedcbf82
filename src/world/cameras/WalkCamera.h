#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class CharacterController;
}

namespace game {

class SceneHost;
class WorldManager;

/// The view from inside the water, which slides along what it meets. The world manager has one, inactive until `SetActive`.
class WalkCamera : public engine::Component {
public:
    static Ref<WalkCamera> Create(WorldManager& world);
    /// For `Create` only. The manager outlives the component.
    WalkCamera(WorldManager& world, Ref<engine::Camera> camera, Ref<engine::CharacterController> controller);
    ~WalkCamera() override;

    /// Takes the view from the camera rig, or gives it back. Stays off without a host, and does nothing during a dive.
    /// A walk starts where the last one ended, if that place is still free.
    void SetActive(bool on);
    bool IsCameraEnabled() const;
    engine::Camera& GetCamera() const { return *camera_; }
    /// Has the next walk start at a new place.
    void ForgetPlace() { placed_ = false; }

    // Input. It is ignored while the camera is off.
    /// `input` is in the walker's own space. The walker stays in the volume and below the surface.
    void Move(const engine::Vector3& input, float seconds);
    /// `delta` is the pointer's, to the right and upwards.
    void Look(const engine::Vector2& delta);
    /// A positive amount widens the view.
    void Zoom(float amount);
    /// Units a second for an input of 1. It follows the host's size.
    float MoveSpeed() const { return moveSpeed_; }

    /// Has the creatures choose their detail by what the walker sees of them.
    void LateUpdate() override;

private:
    void Place(const SceneHost& host);
    void MoveIntoWater(engine::Vector3 position, const SceneHost& host);

    WorldManager& world_;
    Ref<engine::Camera> camera_;
    Ref<engine::CharacterController> controller_;
    bool placed_ = false;
    float moveSpeed_ = 10;
};

}
