#pragma once
#include "engine/graphics/device/GlObject.h"
#include "engine/math/Shapes.h"

namespace engine {

/// One image that a framebuffer can hold: a flat texture, or a face of a cube.
struct Attachment {
    GLuint texture = 0;   ///< 0: none
    GLint face = -1;      ///< -1 for a flat texture
    bool isDepth = false;
};

class Framebuffer {
public:
    GLuint Name() const { return object_.Name(); }
    /// Throws `InvalidOperationError` if the two images can't be drawn into together.
    void Attach(const Attachment& color, const Attachment& depth);

    /// Copies an area between two colour images or two depth images, resolving samples and converting the format.
    /// An empty destination is the window.
    static void Transfer(const Attachment& source, const RectInt& from, const Attachment& destination, const RectInt& to);

private:
    void Set(GLenum point, const Attachment& image);
    void SetByKind(const Attachment& image) { Set(image.isDepth ? GL_DEPTH_ATTACHMENT : GL_COLOR_ATTACHMENT0, image); }

    GlObject object_ = GlObject::NewFramebuffer();
};

}
