#pragma once
#include "engine/math/Vector.h"

namespace game {

/// One current, such as a pump's: a cone that widens to twice its radius, and fades along its length and outside its core.
class FlowSource {
public:
    /// A `level` from 0 to 1 gives a speed from 1 to 10 at the origin.
    FlowSource(const engine::Vector3& origin, const engine::Vector3& direction, float level, float radius, float length);

    /// Returns the water's velocity at the point. `margin` widens the cone.
    engine::Vector3 Evaluate(const engine::Vector3& point, float margin) const;

private:
    engine::Vector3 origin_;
    engine::Vector3 direction_;
    float strength_;
    float length_;
    float radius_;
};

}
