/*
 * Resizes, pixelates and outlines the frame's image, and finally composites it into the
 * destination. ResolveSupersampling and Pixelate swap frame.source for a smaller texture, so
 * whatever runs after them reads that one, while DrawOutline draws into the current source.
 * Composite reads the source last, either directly, through a blurred copy, or by way of the line
 * view.
 */
#include "rendering/effects/stages/PictureStages.h"
#include "base/Numbers.h"

namespace game::PictureStages {

using namespace engine;

namespace {

using Target = EffectFrame::Target;

void ShrinkSource(EffectFrame& frame, int width, int height) {
    auto smaller = frame.Keep(width, height);
    frame.Draw(EffectPasses::Downsample, frame.source, smaller);
    frame.source = smaller;
}

/// Returns the small texture of the whole image's blur, or empty when there is none.
Target KeepBlurredCopy(EffectFrame& frame) {
    auto strength = frame.settings.BlurredCopyStrength;
    if (!frame.settings.BlurredCopyEnabled || strength <= 0 || frame.settings.Mode == RenderPath::Minimal) return {};
    // Up to a strength of 1 the width slides from the camera's to 512; beyond that it is divided
    // further. A 1920 wide camera gets 1216 at 0.5, 512 at 1 and 256 at 2, and half of that off
    // the full path.
    auto fullWidth = strength < 1 ? Mathf::Lerp(float(frame.camera.PixelWidth()), 512, strength) : 512 / strength;
    auto width = ToInteger<int>(fullWidth) / (frame.IsFull() ? 1 : 2);
    return frame.Keep(width, frame.HeightFor(width));
}

void BlurCopy(const EffectFrame& frame, const Target& from, const Target& copy) {
    // The spread stops growing at 1. Above that, the smaller copy is what widens the blur.
    auto spread = std::min(frame.settings.BlurredCopyStrength, 1.0f);
    frame.Blur(from, copy, spread);
    frame.Blur(copy, copy, spread);
    if (frame.IsFull()) frame.Blur(copy, copy, spread);
}

/// With depth of field the fringes need a pass of their own, after the blur is blended in.
void DrawWithFringes(const EffectFrame& frame, EffectPass pass, const Target& from, const Target& to) {
    if (!frame.settings.FringeEnabled || !frame.settings.FocusEnabled) return frame.Draw(pass, from, to);
    auto between = frame.Borrow(frame.Width(), frame.Height());
    frame.Draw(pass, from, between.Get());
    frame.Draw(EffectPasses::Fringe, between.Get(), to);
}

void DrawLineView(EffectFrame& frame, const Target& destination) {
    auto treated = frame.Keep(frame.Width(), frame.Height());
    DrawWithFringes(frame, EffectPasses::Composite, frame.source, treated);
    frame.material.SetTexture(PostEffectIds::TreatedFrame, treated);
    // The copy is drawn while TreatedFrame still names the sharp picture, and is bound only once
    // it is blurred. Bound sooner, it would be read by the pass that writes it.
    if (auto copy = KeepBlurredCopy(frame)) {
        frame.Draw(EffectPasses::LineView, treated, copy);
        BlurCopy(frame, copy, copy);
        frame.material.SetTexture(PostEffectIds::TreatedFrame, copy);
    }
    frame.Draw(EffectPasses::LineView, frame.source, destination);
}

}

void ResolveSupersampling(EffectFrame& frame) {
    if (frame.IsFull() && frame.settings.SupersampleLevel > 1) ShrinkSource(frame, frame.camera.PixelWidth(), frame.camera.PixelHeight());
}

void Pixelate(EffectFrame& frame) {
    if (frame.settings.PixelSize <= 1) return;
    // Set before shrinking, so that each large pixel takes one sample instead of a mix of
    // neighbours.
    frame.source->filterMode = FilterMode::Point;
    // Here ScaledTarget has the scene drawn small already, so the filter mode is all that is left
    // to do.
    if (frame.settings.PixelateByTarget) return;
    // A 1920 by 1080 source with a pixel size of 8 becomes 240 by 135.
    auto width = std::max(frame.source->Width() / frame.settings.PixelSize, 1);
    ShrinkSource(frame, width, Mathf::RoundToInt(float(width) * float(frame.source->Height()) / float(frame.source->Width())));
    // The source is a different texture now and needs its own point filter to keep hard edges when
    // enlarged.
    frame.source->filterMode = FilterMode::Point;
}

void DrawOutline(const EffectFrame& frame, OutlineTiming now) {
    auto& settings = frame.settings;
    if (!frame.IsFull() || !settings.OutlineEnabled || !settings.OutlineSeparatePass || settings.OutlineStage != now) return;
    auto outline = EffectFrame::Borrow(frame.Width(), frame.Height(), RenderTextureFormat::R8);
    frame.Draw(EffectPasses::FindOutline, frame.source, outline.Get());
    // Each round goes through a smaller texture and back to full size, so a 1920 wide frame passes
    // through 1920, 960 and then 640. With no iterations the outline stays hard.
    for (int divisor = 1; divisor <= settings.OutlineBlurIterations; ++divisor) {
        auto smaller = EffectFrame::Borrow(frame.Width() / divisor, frame.Height() / divisor, RenderTextureFormat::R8);
        // Scaled by the ratio of the widths, so the spread doubles when the texture is half as
        // wide. The way back uses the plain spread.
        frame.material.SetFloat(PostEffectIds::BlurSpread,
                                settings.OutlineBlurSpread * float(frame.Width()) / float(smaller.Get()->Width()));
        frame.Draw(EffectPasses::OutlineAcross, outline.Get(), smaller.Get());
        frame.material.SetFloat(PostEffectIds::BlurSpread, settings.OutlineBlurSpread);
        frame.Draw(EffectPasses::OutlineUp, smaller.Get(), outline.Get());
    }
    frame.Draw(EffectPasses::DrawOutline, outline.Get(), frame.source);
}

void Composite(EffectFrame& frame, const Target& destination) {
    if (frame.settings.LineViewEnabled) return DrawLineView(frame, destination);
    auto copy = KeepBlurredCopy(frame);
    if (copy) BlurCopy(frame, frame.source, copy);
    auto pass = frame.settings.BloomDebugView && frame.settings.HasGlow() ? EffectPasses::GlowAlone : EffectPasses::Composite;
    // A blurred copy takes the place of the whole source.
    DrawWithFringes(frame, pass, copy ? copy : frame.source, destination);
}

}
