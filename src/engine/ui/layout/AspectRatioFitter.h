#pragma once
#include "engine/scene/Component.h"

namespace engine {

/// Gives its rectangle the largest size of this ratio that fits into the parent's.
class AspectRatioFitter : public Component {
public:
    float Ratio() const { return ratio_; }
    /// Width by height. Values that aren't positive and finite are ignored.
    void SetRatio(float ratio);
    void OnEnable() override { Fit(); }

private:
    friend class Canvas;
    /// Also called in each frame, once the stacks are arranged.
    void Fit();
    float ratio_ = 1;
};

}
