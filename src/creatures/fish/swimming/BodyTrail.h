#pragma once
#include "engine/math/Vector.h"
#include <array>

namespace game {

class BodyChain;

/// The path that a fish's head has taken, a little longer than the fish. Its segments follow it.
class BodyTrail {
public:
    /// Starts as the line of the body.
    BodyTrail(const BodyChain& chain, float fishSize);

    void UpdateSpacing(float fishSize);
    /// Records the head's position of this step. If the head stands or moves more than 60 degrees off its facing, resyncs instead.
    void Update();
    /// Records the line of the body, from tail to head.
    void Resync();
    void Push(const engine::Vector3& position);

    /// Returns the point that far behind the newest one. A longer distance than the trail's starts over at the newest.
    engine::Vector3 PointAlong(float distance) const;
    /// From 0, the segments are pulled like the head, to 1, they follow the trail. Each update moves it, and each resync lowers it.
    float GetFollowBlend() const { return followBlend_; }

private:
    static constexpr std::size_t NodeCount = 18;

    struct TrailNode {
        engine::Vector3 position;
        float distance = 0;   ///< to the next older node
    };

    /// The head has age 0.
    const TrailNode& NodeOfAge(std::size_t age) const { return nodes_[(head_ + age) % NodeCount]; }

    const BodyChain& chain_;
    std::array<TrailNode, NodeCount> nodes_;
    std::size_t head_ = 0;   ///< the node that is being written
    float spacing_ = 0;      ///< the distance at which the head moves on to the oldest node
    float followBlend_ = 0;
};

}
