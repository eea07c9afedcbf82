#pragma once
#include "creatures/brain/RandomWalk.h"
#include "engine/scene/Component.h"
#include <optional>

namespace game {

class AngleServo;
class FishBody;

/// A swimmer's small mind: where it wants to go, how lively it is, and whether it rests. It also makes the jaw breathe and yawn.
class SwimWander : public engine::Component {
public:
    engine::Vector3 direction;   ///< a unit vector, once the component has started
    bool resting = false;
    bool alwaysRest = false;   ///< takes effect with the next period of activity

    /// The fish is on the same object. The servo may be empty.
    SwimWander(FishBody& fish, Ref<AngleServo> servo);
    ~SwimWander() override;

    /// From 0 to 1.
    float Activity() const { return activity_; }
    bool IsAvoiding() const { return avoidTimer_ > 0; }
    /// Wakes it for a few seconds at full activity. Does nothing at night, or with `alwaysRest`.
    void Startle();
    /// Lets the wandering go on from `direction`.
    void SyncAngles();
    void StepSteering(float seconds);

    static float SmoothStep(float x) { return (3 - 2 * x) * x * x; }
    static float EaseInOut(float x) { return x * x / (2 * (x * x - x) + 1); }

    void Start() override;
    void Update() override;
    void FixedUpdate() override;

private:
    static bool IsNightMode();
    void PulseServo(float seconds);
    void DrawActivity();
    /// Returns the direction of escape, if something lies ahead.
    std::optional<engine::Vector3> CheckObstacle() const;

    FishBody& fish_;
    Ref<AngleServo> servo_;
    float pulseTimer_ = 0;
    float pulsePhase_ = 0;
    float activity_ = 0.2f;
    float activityTimer_ = 0;
    float targetActivity_ = 0;
    float avoidTimer_ = 0;
    RandomWalk walk_;
};

}
