/*
 * Shrinks the image to a two by two measure of its brightness, and eases an adapted value towards
 * it across frames.
 */
#include "rendering/effects/stages/LuminanceStage.h"

namespace game {

using namespace engine;

constexpr int SmallestLuminanceSide = 2;

void LuminanceStage::Render(EffectFrame& frame) {
    auto firstSide = frame.IsFull() ? 512 : 256;
    auto level = frame.Keep(firstSide, firstSide);
    frame.Draw(EffectPasses::Downsample, frame.source, level);
    // From 512 this takes eight halvings, down to a side of 2.
    for (auto side = firstSide / 2; side >= SmallestLuminanceSide; side /= 2) {
        auto larger = std::exchange(level, frame.Keep(side, side));
        frame.Draw(side == firstSide / 2 ? EffectPasses::FirstLuminance : EffectPasses::HalveLuminance, larger, level);
    }
    frame.material.SetTexture(PostEffectIds::MeasuredLuminance, level);

    // With no history to adapt from, the first frame copies the measurement into both textures.
    auto isFirst = !history_;
    if (isFirst) {
        adapted_ = New<RenderTexture>(level->Descriptor());
        history_ = New<RenderTexture>(level->Descriptor());
    }
    frame.material.SetTexture(PostEffectIds::LuminanceHistory, history_);
    frame.Draw(isFirst ? EffectPasses::Downsample : EffectPasses::AdaptLuminance, level, adapted_);
    // Comes last, because the adapting pass still has to read the previous frame's value.
    frame.Draw(isFirst ? EffectPasses::Downsample : EffectPasses::KeepLuminance, adapted_, history_);
}

void LuminanceStage::Release() {
    Object::DestroyImmediate(std::exchange(adapted_, nullptr));
    // A null history_ is what makes the next Render start afresh.
    Object::DestroyImmediate(std::exchange(history_, nullptr));
}

}
