#pragma once
#include "geometry/PathTrail.h"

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
    void Push(const engine::Vector3& position) { path_.Push(position); }

    engine::Vector3 PointAlong(float distance) const { return path_.PointAlong(distance); }
    /// From 0, the segments are pulled like the head, to 1, they follow the trail. Each update moves it, and each resync lowers it.
    float FollowBlend() const { return followBlend_; }

private:
    const BodyChain& chain_;
    PathTrail path_;
    float followBlend_ = 0;
};

}
