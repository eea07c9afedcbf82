#pragma once
#include "engine/view/SkinnedMeshRenderer.h"

namespace game {

/// Draws a clump's mesh. Its bounds follow the bones, so that a camera that sees a small part of a tank leaves out distant plants.
class ClumpRenderer : public engine::SkinnedMeshRenderer {
public:
    /// Every vertex must be this close to each of its bones. Call it once, when mesh and bones are set.
    void MeasureReach();

    engine::Bounds WorldBounds() const override;

private:
    float reach_ = 0;
    mutable int frame_ = -1;   ///< in which the bounds were found
    mutable engine::Bounds bounds_;
};

}
