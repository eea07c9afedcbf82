#pragma once
#include "rendering/effects/stages/EffectFrame.h"

namespace game {

/// Measures how bright the image is, and how far the eye has got used to that.
class LuminanceStage {
public:
    void Render(EffectFrame& frame);
    /// The next frame finds the eye adapted.
    void Release();

private:
    EffectFrame::Target adapted_;
    EffectFrame::Target history_;   ///< a copy, which the next frame reads
};

}
