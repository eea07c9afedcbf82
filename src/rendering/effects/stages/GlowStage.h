#pragma once
#include "rendering/effects/stages/ShaftsStage.h"

namespace game {

class AuxiliaryCamera;

/// The light that spills from what is bright: bloom, streaks and shafts in one texture, and the light that shows the lens's dirt.
class GlowStage {
public:
    ShaftsStage& Shafts() { return shafts_; }

    /// Renders the layers that alone may glow, if the settings name any.
    void RenderLayers(const EffectFrame& frame, AuxiliaryCamera& auxiliary);
    void ReleaseLayers();
    void Render(EffectFrame& frame);

private:
    struct Layers {
        engine::TemporaryTexture colour;
        engine::TemporaryTexture depth;

        void Render(const EffectFrame& frame, AuxiliaryCamera& auxiliary, engine::LayerMask mask, int baseSize);
        /// Does nothing unless they were rendered.
        void Bind(engine::Material& material) const;
    };

    Layers layers_;
    Layers streakLayers_;   ///< only when they differ from the bloom's
    ShaftsStage shafts_;
};

}
