/*
 * Finds the distance in focus, derives the blur from it, and blurs a reduced copy of the image
 * along three directions. The masks are rendered beforehand with the auxiliary camera and stay
 * bound to the material for the later draw. The distance is kept between frames so that it can
 * move smoothly, and each render updates it before the blur passes use it.
 */
#include "rendering/effects/stages/FocusStage.h"
#include "base/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"
#include "rendering/effects/stages/AuxiliaryCamera.h"

namespace game {

using namespace engine;
namespace Ids = PostEffectIds;

namespace {

/// The alpha of 0 tells the shaders that nothing was drawn.
constexpr Color MaskBackground{0.9882353f, 0.4470558f, 0.75f, 0};
constexpr int MaskDepthBits = 16;
/// Of the simple model's sensor, which is 24 mm high.
constexpr float SensorsPerMetre = 41.666668f;

struct MaskFacts {
    LayerMask layers;
    float downsample;
    const char* shader;
    const char* tag = "";
};

/// Without its shader the mask stays empty.
TemporaryTexture RenderMask(const EffectFrame& frame, AuxiliaryCamera& auxiliary, const MaskFacts& facts) {
    // The mask's own factor comes on top of the general one: 2 and 2 turn 1920 pixels into 480.
    auto divisor = float(frame.settings.FocusDownsample) * facts.downsample;
    auto mask =
        EffectFrame::Borrow(ToInteger<int>(float(frame.camera.PixelWidth()) / divisor),
                            ToInteger<int>(float(frame.camera.PixelHeight()) / divisor), RenderTextureFormat::ARGB32, MaskDepthBits);
    // Interpolation would mix the background into the edges of what was drawn.
    mask.Get()->filterMode = FilterMode::Point;
    auto shader = Shader::Find(facts.shader);
    // With no layers to draw, a missing shader leaves just the background.
    auto& camera = auxiliary.Imitate(frame.camera, shader ? facts.layers : LayerMask(), MaskBackground);
    // Set after `Imitate`, and for each mask anew, as both share one camera.
    camera.targetTexture = mask.Get();
    camera.RenderWithShader(shader, facts.tag);
    return mask;
}

float CastAutoFocusRay(const EffectFrame& frame) {
    auto& settings = frame.settings;
    auto ray = frame.camera.ViewportPointToRay(settings.FocusAutoFocusPoint);
    auto hit = Physics::Raycast(ray, frame.camera.farClipPlane, {.layers = settings.FocusAutoFocusLayers});
    // A ray that hits nothing focuses on the far plane, without offset or limits.
    if (!hit) return frame.camera.farClipPlane;
    auto distance = (hit->point - frame.camera.GetTransform().Position()).Magnitude() + settings.FocusAutoFocusOffset;
    // The minimum is applied last and wins if the two limits contradict each other: a maximum of 5
    // and a minimum of 10 give 10.
    return std::max(std::min(distance, settings.FocusAutoFocusMax), settings.FocusAutoFocusMin);
}

/// Returns the diameter, in pixels, to which an infinitely far point is blurred.
float BlurSizeAt(float distance, const EffectFrame& frame) {
    auto& settings = frame.settings;
    if (settings.FocusCameraModel == CameraModel::Lens) {
        auto focal = settings.FocusFocalLengthMm;
        // In millimetres, hence the factor of 1000. A 50 mm lens at f/2 focused at 2 m gives 50 /
        // 1950 * 50 / 2, or about 0.64 mm, which is 29 pixels on a 24 mm sensor and 1080 rows. The
        // floor of 0.001 covers distances at or within the focal length.
        auto onSensor = focal / std::max(distance * 1000 - focal, 0.001f) * focal / settings.FocusFNumber;
        return float(frame.camera.PixelHeight()) * onSensor / settings.FocusSensorHeightMm;
    }
    // Here the focal length is in metres like the distance, and the result doesn't depend on the
    // height of the picture.
    auto focal = settings.FocusSimpleFocalLength;
    return focal / std::max(distance - focal, 0.001f) * settings.FocusSize * SensorsPerMetre;
}

}

void FocusStage::RenderMasks(const EffectFrame& frame, AuxiliaryCamera& auxiliary) {
    auto& settings = frame.settings;
    // Assigning a new mask returns the previous one to the pool.
    depthMask_ = RenderMask(frame, auxiliary,
                            {settings.FocusDepthMaskLayers, settings.FocusDepthMaskDownsample, Ids::DepthMaskShader, Ids::DepthMaskTag});
    sharpMask_ = RenderMask(frame, auxiliary, {settings.FocusSharpMaskLayers, settings.FocusSharpMaskDownsample, Ids::SharpMaskShader});
    frame.material.SetTexture(Ids::FocusDepthMask, depthMask_.Get());
    frame.material.SetTexture(Ids::FocusSharpMask, sharpMask_.Get());
}

void FocusStage::ReleaseMasks() {
    depthMask_ = {};
    sharpMask_ = {};
}

// Auto focus takes precedence over a target, and a living target over the fixed distance.
float FocusStage::FindDistance(const EffectFrame& frame) {
    auto& camera = frame.camera;
    if (frame.settings.FocusAutoFocus) {
        autoFocusDistance_ = CastAutoFocusRay(frame);
        // The offset can bring the distance to 0 or below if the minimum allows it; the far plane
        // is used then.
        return autoFocusDistance_ > 0 ? autoFocusDistance_ : camera.farClipPlane;
    }
    if (!Alive(frame.settings.FocusTarget)) return frame.settings.FocusDistance;
    auto target = frame.settings.FocusTarget->Position();
    // A negative depth means that the target is behind the camera, where its distance would be
    // meaningless for the focus.
    return camera.WorldToScreenPoint(target).z < 0 ? camera.farClipPlane : (target - camera.GetTransform().Position()).Magnitude();
}

void FocusStage::UpdateFocus(const EffectFrame& frame) {
    auto& settings = frame.settings;
    auto wanted = FindDistance(frame);
    // The override gets the distance found above and has the last word, but its result is still
    // smoothed.
    if (distanceOverride) wanted = distanceOverride(wanted);
    // At 60 frames per second a rate of 0.1 moves 0.05 of the way in each frame. Unscaled time
    // keeps the focus moving while the game's time is slowed or stopped.
    auto share = Time::UnscaledDeltaTime() * settings.FocusSmoothingRate * EffectStepsPerSecond;
    // Without a former distance it starts at the wanted one instead of travelling there.
    distance_ = Mathf::Lerp(distance_.value_or(wanted), wanted, share);
    blurSize_ = BlurSizeAt(*distance_, frame);

    auto far = frame.camera.farClipPlane;
    frame.material.SetVector(Ids::FocusPlane, {*distance_, blurSize_});
    frame.material.SetVector(Ids::FocusLimits, {settings.FocusMaxBrightness, (far + 1) * settings.FocusFarClipFactor});
    // With the foreground off, the gap is as long as the view, so nothing lies far enough in front
    // of the focus to count. The gain is squared: 3 acts as 9.
    frame.material.SetVector(Ids::FocusBlur,
                             {settings.FocusForegroundEnabled ? settings.FocusForegroundGap : far, float(settings.FocusIterations),
                              settings.FocusHighlightThreshold, settings.FocusHighlightGain * settings.FocusHighlightGain});
}

void FocusStage::BlurThreeWays(const EffectFrame& frame, const EffectFrame::Target& texture, EffectPass pass) const {
    // Two helpers let the three passes go from `texture` through both and back, so that no pass
    // reads the texture it draws into.
    auto first = frame.Borrow(texture->Width(), texture->Height());
    auto second = frame.Borrow(texture->Width(), texture->Height());
    auto blur = [&](Vector2 direction, const EffectFrame::Target& from, const EffectFrame::Target& to) {
        // Halved at a downsample of 2, where the texture has half as many pixels to a side.
        direction = direction / float(frame.settings.FocusDownsample);
        from->filterMode = frame.settings.FocusFilterMode;
        // The direction shares its vector with the distance and blur size, which therefore have to
        // be repeated.
        frame.material.SetVector(Ids::FocusPlane, {*distance_, blurSize_, direction.x, direction.y});
        frame.Draw(pass, from, to);
    };
    // The three directions have a length of 1 and lie roughly 60 degrees apart, which gives the
    // blur a nearly hexagonal shape.
    blur({0.44721f, -0.89443f}, texture, first.Get());
    blur({-1, 0}, first.Get(), second.Get());
    blur({0.44721f, 0.89443f}, second.Get(), texture);
}

EffectFrame::Target FocusStage::Render(EffectFrame& frame) {
    auto& settings = frame.settings;
    // Has to precede the blurs, which read `distance_` without checking that it has a value.
    UpdateFocus(frame);
    // Kept rather than borrowed, because it is returned and published to all shaders, and so has
    // to outlast this method. It is valid until the frame ends.
    auto buffer = frame.Keep(frame.source->Width() / settings.FocusDownsample, frame.source->Height() / settings.FocusDownsample);
    frame.Draw(EffectPasses::FocusBuffer, frame.source, buffer);
    if (frame.IsFull() && settings.FocusForegroundEnabled && settings.FocusExtraBlur)
        frame.Blur(buffer, buffer, settings.FocusExtraBlurSpread, EffectPasses::SpreadAcross, EffectPasses::SpreadUp);

    // Bokeh takes one of two ways. The split path blurs the image plainly and grows the highlights
    // in a texture of their own; otherwise a single bokeh pass does both. The reduced path always
    // takes the latter.
    auto isSplit = frame.IsFull() && settings.FocusSplitPath && settings.FocusBokeh;
    BlurThreeWays(frame, buffer, settings.FocusBokeh && !isSplit ? EffectPasses::FocusBokeh : EffectPasses::FocusBlur);
    if (isSplit) {
        auto highlights = frame.Borrow(buffer->Width(), buffer->Height());
        // Reads the source and not the buffer, whose highlights have already been blurred.
        frame.Draw(EffectPasses::FindHighlights, frame.source, highlights.Get());
        BlurThreeWays(frame, highlights.Get(), EffectPasses::GrowHighlights);
        frame.Draw(EffectPasses::AddHighlights, highlights.Get(), buffer);
    }
    Shader::SetGlobalTexture(Ids::FocusBuffer, buffer);
    return buffer;
}

}
