#pragma once
#include "engine/view/SkinnedMeshRenderer.h"

namespace game {

/// Draws a clump swinging in the water. Only the image swings, so that the bodies can sleep until something pushes them.
class PlantRenderer final : public engine::SkinnedMeshRenderer {
public:
    std::vector<std::size_t> roots;   ///< for each bone, the one at the foot of its plant

    /// Goes on swinging for a time in water that wobbles with this speed.
    void Swing(float wobbleSpeed, float seconds);

protected:
    engine::Matrix4x4 PoseOf(std::size_t bone) const override;

private:
    float phase_ = 0;
    float bend_ = 0;   ///< the largest curvature
};

}
