#pragma once
#include "motion/movers/TransformPair.h"

namespace game {

/// Keeps its object at a point between two others, with the offset and the rotation that it had at `Setup`.
class PoseBlendFollower : public engine::Component {
public:
    /// `blend` is 0 at the first and 1 at the second. Call it while the two are unturned.
    void Setup(engine::Transform& first, engine::Transform& second, float blend);

    /// Stays in its place while one of the two is missing.
    void LateUpdate() override;

private:
    TransformPair parents_;
    engine::Vector3 offset_;
    engine::Quaternion rotationOffset_;
};

}
