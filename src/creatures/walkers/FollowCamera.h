#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace game {

class LeggedWalker;

/// Has its object, usually a camera, trail the first walker in the scene and look at it.
class FollowCamera : public engine::Component {
public:
    float smoothing = 0.125f;   ///< the share of the remaining way that it takes in each frame
    engine::Vector3 offset;     ///< from the walker, in world space

    void Update() override;

private:
    WeakRef<LeggedWalker> target_;
};

}
