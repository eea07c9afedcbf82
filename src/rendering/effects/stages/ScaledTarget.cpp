/*
 * Lends a camera a temporary target of another size and gives its own back afterwards. Attach
 * picks the size from the render scale, or from the pixel size when the scale is 1. Detach returns
 * the camera's target but keeps the temporary texture, which lives until the next Attach.
 */
#include "rendering/effects/stages/ScaledTarget.h"
#include "engine/graphics/GraphicsSystem.h"
#include "rendering/effects/stages/EffectFrame.h"

namespace game {

using namespace engine;

float ScaledTarget::RenderScaleOf(const PostEffectSettings& settings) {
    if (settings.Mode == RenderPath::Reduced) return float(settings.ReducedRenderDivisor);
    // Level 1 gives a scale of 1, and level 3 gives 0.5, which doubles both sides.
    return settings.Mode == RenderPath::Full ? 1 / (float(settings.SupersampleLevel) * 0.5f + 0.5f) : 1;
}

void ScaledTarget::Attach(Camera& camera, PostEffectSettings& settings) {
    texture_ = {};
    auto scale = RenderScaleOf(settings);
    isSupersampled_ = scale < 1;
    if (scale != 1) {
        settings.PixelSize = 1;
        // A camera without a live target takes its size from the screen's texture.
        auto& full = Alive(camera.targetTexture) ? camera.targetTexture : GraphicsSystem::Current().ScreenTexture();
        auto samples = isSupersampled_ ? std::max(World::Current().quality.antiAliasing, 1) : 1;
        Replace(camera, float(full->Width()) / scale, float(full->Height()) / scale, samples);
    } else if (settings.PixelateByTarget && settings.PixelSize > 1 && camera.PixelWidth() > 1 && camera.PixelHeight() > 1) {
        auto width = float(std::max(camera.PixelWidth() / settings.PixelSize, 1));
        Replace(camera, width, width * float(camera.PixelHeight()) / float(camera.PixelWidth()), 1);
        texture_.Get()->filterMode = FilterMode::Point;
    }
}

void ScaledTarget::Replace(Camera& camera, float width, float height, int samples) {
    auto side = [](float length) { return Mathf::RoundToInt(Mathf::Clamp(length, 1, EffectFrame::MaxSide)); };
    texture_ = TemporaryTexture({.width = side(width), .height = side(height), .samples = samples});
    ownTarget_ = std::exchange(camera.targetTexture, texture_.Get());
}

void ScaledTarget::Detach(Camera& camera) {
    // If the camera has been given another target since Attach, that one is left in place.
    if (!texture_ || camera.targetTexture != texture_.Get()) return;
    camera.targetTexture = ownTarget_;
    ownTarget_ = nullptr;
}

}
