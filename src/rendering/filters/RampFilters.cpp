#include "rendering/filters/RampFilters.h"

namespace game {

using namespace engine;

constexpr int RampWidth = 256;

/// Paints the colours of 0 to 1 from left to right, into a texture that is made first if there is none.
template <class ColorAt> static void Bake(Ref<Texture2D>& ramp, TextureFormat format, HideFlags hideFlags, ColorAt colorAt) {
    if (!Alive(ramp)) {
        ramp = New<Texture2D>(RampWidth, 1, format);
        ramp->hideFlags = hideFlags;
        ramp->wrapMode = TextureWrapMode::Clamp;
    }
    std::vector<Color> pixels;
    for (int i = 0; i < RampWidth; ++i) pixels.push_back(colorAt(float(i) / float(RampWidth - 1)));
    ramp->SetPixels(pixels);
    ramp->Apply();
}

GradientRampFilter::GradientRampFilter(const ImageFilterKind& kind) : ImageFilter(kind) { ResetGradient(); }

void GradientRampFilter::ResetGradient() {
    gradient = {.colorKeys = {{Color::black, 0}, {Color::white, 1}}, .alphaKeys = {{1, 0}, {1, 1}}};
    BuildRamp();
}

void GradientRampFilter::BuildRamp() {
    Bake(ramp_, TextureFormat::RGB24, HideFlags::HideAndDontSave, [this](float time) { return gradient.Evaluate(time); });
}

void GradientRampFilter::Start() {
    ImageFilter::Start();
    BuildRamp();
}

void GradientRampFilter::Draw(FilterStep& step, const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    if (gradient.colorKeys.empty()) return Graphics::Blit(source, destination);
    step.material.SetTexture("ramp", ramp_);
    ImageFilter::Draw(step, source, destination);
}

CurveRampFilter::CurveRampFilter(const ImageFilterKind& kind) : ImageFilter(kind) { ResetCurve(); }

void CurveRampFilter::ResetCurve() { curve.keys = {{.time = 0, .value = 0.5f}, {.time = 1, .value = 0.5f}}; }

void CurveRampFilter::BuildRamp() {
    Bake(ramp_, TextureFormat::Alpha8, HideFlags::DontSave, [this](float time) {
        auto value = Mathf::Clamp01(curve.Evaluate(time));
        return Color(value, value, value, value);
    });
}

void CurveRampFilter::OnDisable() {
    ImageFilter::OnDisable();
    if (Alive(ramp_)) Object::DestroyImmediate(ramp_);
    ramp_ = nullptr;
}

void CurveRampFilter::Draw(FilterStep& step, const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    if (!Alive(ramp_)) BuildRamp();
    step.material.SetTexture("ramp", ramp_);
    ImageFilter::Draw(step, source, destination);
}

}
