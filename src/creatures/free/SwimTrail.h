#pragma once
#include "geometry/PathTrail.h"

namespace game {

struct SwimBodyParts;

/// The path that a free swimmer's head has taken, a little longer than its body, with the beat of the tail laid over it.
class SwimTrail {
public:
    /// Starts as the line of the body.
    SwimTrail(const SwimBodyParts& parts, float bodyLength);

    void SetBodyLength(float length);
    /// Records the head's position of this step, moved by `sway`. If the head stands or moves more than 60 degrees off its facing,
    /// reseeds instead.
    void Update(const engine::Vector3& sway);
    /// Records the line of the body, from tail to head.
    void Reseed();
    /// Returns the point that far behind the newest one, from 0, on the head's own path, to 1, with the whole sway.
    engine::Vector3 Sample(float distance, float swayShare) const { return path_.PointAlong(distance, swayShare); }
    /// From 0, the segments are pulled like the head, to 1, they follow the trail. It takes a second from one to the other.
    float GetBlend() const { return blend_; }

private:
    void FadeTo(float blend);

    const SwimBodyParts& parts_;
    PathTrail path_;
    engine::Vector3 lastHead_;
    float blend_ = 0;
};

}
