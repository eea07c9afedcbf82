/*
 * Binds images to framebuffers by name, so the framebuffer that is bound for drawing stays bound.
 * `Attach` pairs a colour and a depth image and checks that they fit together, while `Transfer`
 * puts one image into each of two temporary framebuffers and blits between them.
 */
#include "engine/graphics/device/Framebuffer.h"
#include "base/Errors.h"

namespace engine {

// Texture 0 detaches what the point held, so nothing of an earlier target remains.
void Framebuffer::Set(GLenum point, const Attachment& image) {
    if (image.face < 0) glNamedFramebufferTexture(Name(), point, image.texture, 0);
    else glNamedFramebufferTextureLayer(Name(), point, image.texture, 0, image.face);
}

void Framebuffer::Attach(const Attachment& color, const Attachment& depth) {
    Set(GL_COLOR_ATTACHMENT0, color);
    Set(GL_DEPTH_ATTACHMENT, depth);
    if (glCheckNamedFramebufferStatus(Name(), GL_DRAW_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw game::InvalidOperationError(
            "The device can't draw into this target. Do its colour and depth have the same number of samples?");
}

void Framebuffer::Transfer(const Attachment& source, const RectInt& from, const Attachment& destination, const RectInt& to) {
    // Framebuffers of its own, since a transfer may happen between two draws into the bound one.
    Framebuffer reader;
    Framebuffer writer;
    reader.SetByKind(source);
    writer.SetByKind(destination);
    auto scales = from.width != to.width || from.height != to.height;
    // A blit takes corners rather than sizes: x 8 with width 16 spans 8 to 24. Depth can only be
    // copied with GL_NEAREST.
    glBlitNamedFramebuffer(reader.Name(), destination.texture ? writer.Name() : 0, from.x, from.y, from.x + from.width,
                           from.y + from.height, to.x, to.y, to.x + to.width, to.y + to.height,
                           source.isDepth ? GL_DEPTH_BUFFER_BIT : GL_COLOR_BUFFER_BIT, scales && !source.isDepth ? GL_LINEAR : GL_NEAREST);
}

}
