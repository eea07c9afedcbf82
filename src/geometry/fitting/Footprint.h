#pragma once
#include "geometry/fitting/LocalFrame.h"
#include <span>
#include <vector>

namespace game {

/// Points seen along the z axis of a frame, to find the turn of the frame that gives the smallest rectangle around them.
class Footprint {
public:
    /// An angle about the z axis in degrees, and the rectangle's area there.
    struct Turn {
        float angle = 0;
        float area = 0;
    };

    Footprint(const LocalFrame& frame, std::span<const engine::Vector3> points);

    /// How far the points reach along the z axis.
    float Depth() const { return depth_; }
    /// Returns the area after the frame has turned so far.
    float AreaAt(float angle) const;
    /// Tries so many angles, evenly spread over the range with both ends included, and returns the first of the best.
    Turn FindSmallest(float from, float to, int count) const;

private:
    std::vector<engine::Vector2> points_;
    float depth_ = 0;
};

}
