#pragma once
#include "creatures/brain/RandomWalk.h"
#include "engine/math/Shapes.h"
#include "engine/scene/Component.h"
#include <optional>

namespace game {

class CreatureRoot;
class HingeFlap;

/// Decides where a free swimmer goes and how fast. It avoids obstacles, returns when it has left its bounds, and makes the jaw breathe.
class TrailSwimWander : public engine::Component {
public:
    using Vector3 = engine::Vector3;

    Vector3 direction;   ///< a unit vector, once the component has started

    /// The creature is on the same object. The flap may be empty.
    TrailSwimWander(CreatureRoot& creature, Ref<HingeFlap> flap);
    ~TrailSwimWander() override;

    /// The fraction of its thrust that the body uses.
    float GetSpeed() const { return speed_; }
    /// Those that the world had when the creature started.
    const engine::Bounds& GetBounds() const { return bounds_; }
    void WanderStep(float seconds);

    void Start() override;
    void FixedUpdate() override;
    void Update() override;

private:
    void Follow(const Vector3& way);
    /// Returns the way past what lies ahead.
    std::optional<Vector3> AvoidObstacle() const;
    void ReturnToBounds();
    void MoveFlap(float seconds);
    void DrawSpeed();

    CreatureRoot& creature_;
    Ref<HingeFlap> flap_;
    engine::Bounds bounds_;
    RandomWalk walk_;
    float stepTimer_ = 0;     ///< until it wanders on
    float boundsTimer_ = 0;   ///< until it next looks whether it is in its bounds
    float speed_ = 0.2f;
    float targetSpeed_ = 0.2f;
    float speedTimer_ = 0;
    float flapPhase_ = 0;   ///< of the breath, in radians
    float flapTimer_ = 0;   ///< until the jaw opens wide
    float flapRamp_ = 0;    ///< how far it has opened
};

}
