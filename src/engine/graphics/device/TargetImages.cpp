/*
 * Finds the images and the area for a draw and binds them. `Of` turns the draw state into device
 * textures, or into nothing if there is nothing to draw into; `Bind` comes before the draw and
 * `MarkDrawn` after it.
 */
#include "engine/graphics/device/TargetImages.h"

namespace engine {

std::optional<TargetImages> TargetImages::Of(const DrawState& state, const DeviceTraits& traits) {
    auto& target = state.target;
    // A target with a single texture uses it in both roles, so both owners are set.
    auto& color = target.color ? target.color : target.depth;
    auto& depth = target.depth ? target.depth : target.color;
    if (!Alive(color) || !Alive(depth)) return {};

    TargetImages images{.viewport = state.viewport.value_or(RectInt{0, 0, color->Width(), color->Height()})};
    if (images.viewport.width <= 0 || images.viewport.height <= 0) return {};
    images.scissor = state.scissor.value_or(images.viewport);
    images.colorOwner = &GlTexture::Of(*color, traits);
    images.depthOwner = &GlTexture::Of(*depth, traits);
    if (target.color) images.color = images.colorOwner->ColorImage(target.face);
    images.depth = images.depthOwner->DepthImage(target.face);
    return images;
}

void TargetImages::Bind(Framebuffer& framebuffer) const {
    framebuffer.Attach(color, depth);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer.Name());
    glViewport(viewport.x, viewport.y, viewport.width, viewport.height);
    glEnable(GL_SCISSOR_TEST);
    // OpenGL rejects negative sizes; a width of -5 becomes 0, which lets no pixel through.
    glScissor(scissor.x, scissor.y, std::max(scissor.width, 0), std::max(scissor.height, 0));
}

void TargetImages::MarkDrawn() const {
    colorOwner->MarkDrawn();
    // A colour texture that also provides the depth was already marked above.
    if (depthOwner->IsDepth()) depthOwner->MarkDrawn();
}

}
