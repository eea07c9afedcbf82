/*
 * Connects shader values to texture and image units. Samplers and images share the check in
 * `UsableTexture`, but a sampler falls back to a one-pixel substitute, while for an image the
 * caller learns that nothing was bound.
 */
#include "engine/graphics/device/TextureUnits.h"
#include <algorithm>

namespace engine {

const Texture* TextureUnits::UsableTexture(const ShaderValues::Value* value) {
    auto texture = value ? value->texture.Get() : nullptr;
    return Alive(texture) && texture->Width() > 0 && texture->Height() > 0 ? texture : nullptr;
}

void TextureUnits::BindSampler(GLuint unit, GLenum target, const ShaderValues::Value* value) const {
    if (auto texture = UsableTexture(value)) {
        auto& copy = GlTexture::Of(*texture, traits_);
        if (copy.GetStorage().target == target) return copy.BindForSampling(unit, *texture, traits_);
    }
    // The target must be one of the three in `substitutes_`, as the search result is used
    // directly.
    auto& substitutes = *std::ranges::find(substitutes_, target, &Substitutes::target);
    glBindTextureUnit(unit, (value ? substitutes.white : substitutes.zero).Name());
}

bool TextureUnits::BindImage(GLuint unit, const ShaderValues::Value* value) const {
    auto texture = UsableTexture(value);
    if (!texture) return false;
    auto& copy = GlTexture::Of(*texture, traits_);
    if (!copy.AllowsRandomWrite() || copy.IsDepth() || copy.GetStorage().target != GL_TEXTURE_2D) return false;
    glBindImageTexture(unit, copy.ColorImage().texture, 0, GL_FALSE, 0, GL_READ_WRITE, copy.GetStorage().format);
    // The shader can write through this binding, so the copy counts as drawn from here on.
    copy.MarkDrawn();
    return true;
}

}
