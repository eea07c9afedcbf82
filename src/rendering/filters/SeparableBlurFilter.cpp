#include "rendering/filters/SeparableBlurFilter.h"
#include "engine/view/TemporaryTexture.h"

namespace game {

using namespace engine;

constexpr int BlurPass = 0;
constexpr int MixPass = 1;

void SeparableBlurFilter::Draw(FilterStep& step, const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    if (step["strength"] >= 1) return Blur(source, destination);
    TemporaryTexture blurred({.width = source->Width(), .height = source->Height()});
    Blur(source, blurred.Get());
    step.material.SetTexture("blurredTexture", blurred.Get());
    step.Send("strength");
    Graphics::Blit(source, destination, GetMaterial(), MixPass);
    step.material.SetTexture("blurredTexture", nullptr);
}

void SeparableBlurFilter::Blur(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    auto downscale = std::max(Settings().GetFloat("downscale"), 1.0f);
    RenderTextureDescriptor size{
        .width = int(float(source->Width()) / downscale), .height = int(float(source->Height()) / downscale), .format = source->Format()};
    TemporaryTexture between(size);
    auto iterations = Settings().GetInt("iterations");
    if (iterations == 1) return BlurOnce(source, between.Get(), destination);

    TemporaryTexture blurred(size);
    BlurOnce(source, between.Get(), blurred.Get());
    for (int i = 1; i < iterations; ++i) BlurOnce(blurred.Get(), between.Get(), blurred.Get());
    Graphics::Blit(blurred.Get(), destination);
}

void SeparableBlurFilter::BlurOnce(const Ref<RenderTexture>& source, const Ref<RenderTexture>& between,
                                   const Ref<RenderTexture>& destination) {
    auto& material = GetMaterial();
    between->DiscardContents();
    material->SetVector("direction", {1 / float(between->Width()), 0});
    Graphics::Blit(source, between, material, BlurPass);
    material->SetVector("direction", {0, 1 / float(between->Height())});
    Graphics::Blit(between, destination, material, BlurPass);
}

}
