#pragma once
#include "engine/view/SkinnedMeshRenderer.h"

namespace game {

/// Draws a clump swinging in the water. Only the image swings, so that the bodies can sleep until something pushes them.
/// Its bounds follow the bones, so that a camera that sees a small part of a tank leaves out distant plants.
class PlantRenderer final : public engine::SkinnedMeshRenderer {
public:
    std::vector<std::size_t> roots;   ///< for each bone, the one at the foot of its plant

    /// Finds how far a vertex can be from its bones. Call it once, when mesh and bones are set.
    void MeasureReach();
    /// Goes on swinging for a time in water that wobbles with this speed.
    void Swing(float wobbleSpeed, float seconds);

    engine::Bounds WorldBounds() const override;

protected:
    engine::Matrix4x4 PoseOf(std::size_t bone) const override;

private:
    float phase_ = 0;
    float bend_ = 0;   ///< the largest curvature
    float reach_ = 0;
    mutable int frame_ = -1;   ///< in which the bounds were found
    mutable engine::Bounds bounds_;
};

}
