#pragma once
#include "engine/view/Camera.h"
#include "engine/view/TemporaryTexture.h"
#include "rendering/effects/PostEffectSettings.h"

namespace game {

/// Makes a camera draw its scene larger or smaller than its target, for supersampling, the reduced path and pixelation.
class ScaledTarget {
public:
    /// What the target's size is divided by.
    static float RenderScaleOf(const PostEffectSettings& settings);

    /// Before culling: gives the camera a target of another size, if the settings ask for one. Scaling ends pixelation.
    void Attach(engine::Camera& camera, PostEffectSettings& settings);
    /// Once the scene is drawn: gives the camera its own target back.
    void Detach(engine::Camera& camera);
    /// Whether the last scene was drawn larger than the target.
    bool IsSupersampled() const { return isSupersampled_; }

private:
    void Replace(engine::Camera& camera, float width, float height, int samples);

    engine::TemporaryTexture texture_;
    Ref<engine::RenderTexture> ownTarget_;
    bool isSupersampled_ = false;
};

}
