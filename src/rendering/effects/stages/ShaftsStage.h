#pragma once
#include "rendering/effects/stages/EffectFrame.h"

namespace game {

/// The rays, spikes and reflections that a light in view makes in the lens. They fade in and out with the light.
class ShaftsStage {
public:
    /// Uploads the shafts' settings. Raises their rates above 0, and finds a sun unless they have one.
    void Rebuild(engine::Material& material, PostEffectSettings& settings);
    /// Returns the shafts, added to `glow` unless that is empty. Returns empty while there are none to see.
    EffectFrame::Target Render(EffectFrame& frame, const EffectFrame::Target& glow);

private:
    /// Moves the intensity towards what the view calls for, and returns the light's place in the viewport.
    engine::Vector3 FollowLight(const EffectFrame& frame, const engine::Transform& light);

    bool isSpotLight_ = false;
    float intensity_ = 0;
    float angle_ = 0;
    float time_ = 0;
};

}
