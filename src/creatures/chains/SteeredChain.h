#pragma once
#include "creatures/chains/DrivenSegment.h"
#include "engine/scene/Component.h"
#include "geometry/PidController.h"
#include <optional>

namespace game {

struct SteeredChainSettings {
    float segmentSpacing = 4;   ///< also the length of each collider
    float turnAngle = 30;       ///< the bend of a segment of weight 1 at a full turn, in degrees
    float torqueScale = 10;
    float thrust = 10;                       ///< forward acceleration while it swims straight to its target
    engine::Vector3 yawGains{1, 0.01f, 0};   ///< proportional, integral, derivative
    std::vector<float> segmentWeights;       ///< how strongly each segment bends in a turn; gives their number
};

/// A creature that steers with its whole body: it measures how far its head points off the target, sideways and in height, bends all
/// segments by their joints' drives, and pushes them the harder the straighter it is on its way.
class SteeredChain : public engine::Component {
public:
    using Vector3 = engine::Vector3;

    SteeredChainSettings settings;
    /// Without a target it straightens out.
    std::optional<Vector3> target;

    explicit SteeredChain(SteeredChainSettings settings) : settings(std::move(settings)) {}

    /// Joined to the first segment. Empty before the start.
    const ChainLink& Head() const { return head_; }
    /// From front to back.
    std::vector<DrivenSegment>& Segments() { return segments_; }
    /// Has the next step pick a random target far away.
    void PickTarget() { picksTarget_ = true; }

    // These act in the next step. An amount of 1 is a full command: to the left, or downwards.
    void Turn(float amount);
    void Pitch(float amount);
    void Roll(float amount);
    void DrawGizmos() const;

    void Start() override;
    void FixedUpdate() override;

private:
    struct Errors {
        float yaw = 0;     ///< degrees
        float pitch = 0;   ///< degrees
    };

    void AddCollider(const ChainLink& link, float side) const;
    void ChooseTarget();
    void Straighten();
    Errors MeasureErrors() const;
    void Steer(const Errors& errors);
    void KeepLevel();
    void Push(const Errors& errors);

    ChainLink head_;
    std::vector<DrivenSegment> segments_;
    PidController levelPid_{200, 5, 1};
    PidController yawPid_{1, 0.3f, 0.1f};
    PidController pitchPid_{1, 0.3f, 0.1f};
    bool picksTarget_ = false;
    float previousYawError_ = 0;
    float previousPitchError_ = 0;
};

}
