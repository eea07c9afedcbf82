#pragma once
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/device/GlTexture.h"

namespace engine {

/// The images and the area that a `DrawState` draws into.
struct TargetImages {
    GlTexture* colorOwner = nullptr;
    GlTexture* depthOwner = nullptr;
    Attachment color;
    Attachment depth;
    RectInt viewport;
    RectInt scissor;

    /// Returns nothing if a texture of the target is destroyed or the viewport is empty.
    static std::optional<TargetImages> Of(const DrawState& state, const DeviceTraits& traits);

    /// Until `Unbind`, nothing outside the scissor rectangle changes.
    void Bind(Framebuffer& framebuffer) const;
    /// Ends the scissor test, which would also limit copies.
    static void Unbind() { glDisable(GL_SCISSOR_TEST); }
    void MarkDrawn() const;
};

}
