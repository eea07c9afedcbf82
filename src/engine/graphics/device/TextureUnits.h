#pragma once
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/device/GlTexture.h"

namespace engine {

/// Binds the values of samplers and images, and substitutes for textures that are missing.
class TextureUnits {
public:
    explicit TextureUnits(const DeviceTraits& traits) : traits_(traits) {}

    /// Returns the value's texture, or null if it is missing, destroyed or without pixels.
    static const Texture* UsableTexture(const ShaderValues::Value* value);

    /// A value that was never set samples as zero. One without a usable texture of the sampler's kind samples as white.
    void BindSampler(GLuint unit, GLenum target, const ShaderValues::Value* value) const;
    /// Returns false unless the value is a flat render texture that allows random writes.
    bool BindImage(GLuint unit, const ShaderValues::Value* value) const;

private:
    struct Substitutes {
        GLenum target;
        GlObject zero = GlTexture::NewSolid(target, 0);
        GlObject white = GlTexture::NewSolid(target, 1);
    };

    const DeviceTraits& traits_;
    const Substitutes substitutes_[3] = {{GL_TEXTURE_2D}, {GL_TEXTURE_3D}, {GL_TEXTURE_CUBE_MAP}};
};

}
