#pragma once
#include "rendering/effects/stages/EffectFrame.h"

namespace game {

class AuxiliaryCamera;

/// Depth of field: finds the distance in focus, and blurs a copy of the image that the composite blends in.
class FocusStage {
public:
    /// Maps the distance before it is smoothed. May be empty.
    std::function<float(float)> distanceOverride;

    /// Makes the next frame jump to its distance.
    void RestartSmoothing() { distance_.reset(); }
    float AutoFocusDistance() const { return autoFocusDistance_; }

    void RenderMasks(const EffectFrame& frame, AuxiliaryCamera& auxiliary);
    void ReleaseMasks();
    /// Returns the blurred copy, with the size of the blur in its alpha.
    EffectFrame::Target Render(EffectFrame& frame);

private:
    float FindDistance(const EffectFrame& frame);
    void UpdateFocus(const EffectFrame& frame);
    /// Three blurs in three directions make a hexagon.
    void BlurThreeWays(const EffectFrame& frame, const EffectFrame::Target& texture, EffectPass pass) const;

    std::optional<float> distance_;
    float blurSize_ = 0;
    float autoFocusDistance_ = 0;
    engine::TemporaryTexture depthMask_;
    engine::TemporaryTexture sharpMask_;
};

}
