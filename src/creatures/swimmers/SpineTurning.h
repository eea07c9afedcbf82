#pragma once
#include "base/Ref.h"
#include "geometry/TurnController.h"
#include <span>

namespace engine {
class Transform;
}

namespace game {

/// Turns a chain of rigid bodies: the head to where the swimmer wants to go, and each segment towards the one before it.
/// In each fixed step call `Aim` first.
class SpineTurning {
public:
    using Bodies = std::span<const Ref<engine::Rigidbody>>;

    /// Takes the direction that the swimmer wants. The heading follows it by at most 90 degrees a second.
    void Aim(const engine::Transform& head, const engine::Vector3& direction);
    const engine::Vector3& GetHeading() const { return heading_; }
    /// From 0, when the head points away from the direction, to 1.
    float Alignment() const { return alignment_; }
    /// From 0 to 1: rises while the head points where the swimmer wants to go.
    float Straightness() const { return straightness_; }

    /// Turns the first two bodies towards the heading.
    void TurnHead(Bodies bodies, float gain);
    /// Turns a body as the head turns, but damped for a gain of its own.
    void TurnWithHead(engine::Rigidbody& body, float gain, float dampingGain);
    void AlignSegments(Bodies bodies);
    void Turn(engine::Rigidbody& body, const engine::Quaternion& target, float gain);

private:
    TurnController turning_;
    engine::Vector3 heading_;
    engine::Quaternion smoothedRotation_{0, 0, 0, 0};
    float alignment_ = 0;
    float straightness_ = 0;
};

}
