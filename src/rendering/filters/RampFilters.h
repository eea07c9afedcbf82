#pragma once
#include "engine/assets/Texture2D.h"
#include "engine/math/AnimationCurve.h"
#include "engine/math/Gradient.h"
#include "rendering/filters/ImageFilter.h"

namespace game {

/// Recolours the image by its brightness, from the start of a gradient to its end.
class GradientRampFilter final : public ImageFilter {
public:
    /// Without colours, the image stays as it is. `BuildRamp` brings changes into the image.
    engine::Gradient gradient;

    /// Starts with the gradient that `ResetGradient` sets.
    explicit GradientRampFilter(const ImageFilterKind& kind);

    /// From black to white.
    void ResetGradient();
    void BuildRamp();
    void Start() override;

protected:
    void Draw(FilterStep& step, const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;

private:
    Ref<engine::Texture2D> ramp_;
};

/// Takes colour out of the image, more or less by its brightness: the curve says how much stays, from 0 to 1.
class CurveRampFilter final : public ImageFilter {
public:
    /// `BuildRamp` brings changes into the image, and so does switching the filter off and on.
    engine::AnimationCurve curve;

    /// Starts with the curve that `ResetCurve` sets.
    explicit CurveRampFilter(const ImageFilterKind& kind);

    /// One half everywhere.
    void ResetCurve();
    void BuildRamp();
    void OnDisable() override;

protected:
    void Draw(FilterStep& step, const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;

private:
    Ref<engine::Texture2D> ramp_;
};

}
