/*
 * Lends textures to the stages of one frame and draws between them, picking the pass that belongs
 * to the full or the reduced path.
 */
#include "rendering/effects/stages/EffectFrame.h"
#include "base/Numbers.h"
#include "engine/graphics/Graphics.h"
#include <algorithm>

namespace game {

using namespace engine;

void EffectFrame::Begin(const Target& picture, int width, int height) {
    source = picture;
    width_ = width;
    height_ = height;
}

// For a source of 1920 by 1080, a width of 512 gives 288.
int EffectFrame::HeightFor(int width) const { return ToInteger<int>(float(width) * (float(source->Height()) / float(source->Width()))); }

TemporaryTexture EffectFrame::Borrow(int width, int height, RenderTextureFormat format, int depthBits) {
    return TemporaryTexture(
        {.width = std::clamp(width, 1, MaxSide), .height = std::clamp(height, 1, MaxSide), .depthBits = depthBits, .format = format});
}

EffectFrame::Target EffectFrame::Keep(int width, int height) { return kept_.emplace_back(Borrow(width, height)).Get(); }

void EffectFrame::Draw(EffectPass pass, const Target& from, const Target& to) const {
    Graphics::Blit(from, to, material_, IsFull() ? pass.full : pass.reduced);
}

void EffectFrame::Blur(const Target& from, const Target& to, float spread, EffectPass across, EffectPass up) const {
    // The separate texture is what allows `from` and `to` to be the same.
    auto between = Borrow(to->Width(), to->Height(), from->Format());
    // The first pass still reads at the size of `from`: going from 1920 to 960 pixels, the spread
    // is doubled to cover the same distance.
    material.SetFloat(PostEffectIds::BlurSpread, spread * float(from->Width()) / float(to->Width()));
    Draw(across, from, between.Get());
    material.SetFloat(PostEffectIds::BlurSpread, spread);
    Draw(up, between.Get(), to);
}

}
