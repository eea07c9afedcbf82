/*
 * Paints a fish's stamps, in the order given, into a render texture that is made at the first
 * painting and kept until Clear.
 */
#include "creatures/fish/look/CreatureMarkings.h"
#include "engine/graphics/GL.h"
#include "genome/skin/StampCatalog.h"
#include "rendering/RenderTargetDraw.h"

namespace game {

using namespace engine;

void CreatureMarkings::Paint(std::span<const MarkingStamp> stamps, const Texture& skin, float aspect) {
    auto& catalogue = *StampCatalog::Instance();
    if (!texture_) {
        // Made only when there is none, so a later painting keeps this size until Clear has been
        // called.
        texture_ = New<RenderTexture>(skin.Width(), skin.Height(), 0);
        texture_->wrapMode = TextureWrapMode::Clamp;
    }
    auto drawing = RenderTargetDraw::BeginOrtho(texture_, -100, 100);
    // The texture is reused, so the stamps of the last painting have to be wiped first.
    GL::Clear(GL::Buffers::ColorAndDepth);
    for (auto& stamp : stamps) {
        auto sprite = catalogue.GetById(stamp.spriteId);
        if (!sprite) continue;
        drawing.DrawSprite(*sprite, {.rotation = Quaternion::Euler(0, 0, stamp.angle),
                                     .position = stamp.position,
                                     .size = stamp.size,
                                     .heightScale = aspect,
                                     .flipX = stamp.mirrorX,
                                     .flipY = stamp.mirrorY});
    }
}

// Empties the member at once, so that GetTexture reports no markings and the next Paint makes a
// new texture.
void CreatureMarkings::Clear() { Object::Destroy(std::exchange(texture_, {})); }

}
