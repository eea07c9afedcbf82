#include "rendering/filters/GlitchFilter.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/view/TemporaryTexture.h"

namespace game {

using namespace engine;

void GlitchFilter::DrawDuration() {
    auto range = Settings().GetVector(IsActive() ? "activeDuration" : "inactiveDuration");
    duration_ = Random::Range(range.x, range.y);
}

/// A filter that begins inactive becomes active with its first frame.
void GlitchFilter::Start() {
    ImageFilter::Start();
    if (IsActive()) DrawDuration();
}

void GlitchFilter::Update() {
    if (Settings().GetFloat("isRandom") == 0) return;
    elapsed_ += Time::DeltaTime();
    if (elapsed_ < duration_) return;
    elapsed_ = 0;
    Set("isActive", IsActive() ? 0 : 1);
    DrawDuration();
}

void GlitchFilter::RenderFirst(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    constexpr int TornPass = 0;
    GetMaterial()->SetVector("params", Settings().GetVector("torn"));
    Graphics::Blit(source, destination, GetMaterial(), TornPass);
}

void GlitchFilter::RenderSecond(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    auto inBlocks = Settings().GetFloat("scramblesBlocks") != 0;
    auto splitsColours = Settings().GetFloat("splitsColours") != 0;
    GetMaterial()->SetVector("params", Settings().GetVector("scrambled"));
    Graphics::Blit(source, destination, GetMaterial(), 1 + (inBlocks ? 1 : 0) + (splitsColours ? 2 : 0));
}

void GlitchFilter::Draw(FilterStep& step, const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    constexpr float Torn = 0;
    constexpr float Scrambled = 1;
    if (!IsActive()) return Graphics::Blit(source, destination);
    if (step["mode"] == Torn) return RenderFirst(source, destination);
    if (step["mode"] == Scrambled) return RenderSecond(source, destination);
    TemporaryTexture between({.width = source->Width(), .height = source->Height()});
    RenderSecond(source, between.Get());
    RenderFirst(between.Get(), destination);
}

}
