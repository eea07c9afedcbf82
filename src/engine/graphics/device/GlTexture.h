#pragma once
#include "engine/assets/RenderTexture.h"
#include "engine/graphics/device/Framebuffer.h"
#include "engine/graphics/device/GlCopy.h"
#include <optional>

namespace engine {

struct DeviceTraits;
class Texture2D;
class Texture3D;

/// A texture of any kind on the device.
class GlTexture : public GlCopy {
public:
    /// The shape of the image that shaders sample.
    struct Storage {
        GLenum target = GL_TEXTURE_2D;
        GLenum format = GL_RGBA8;
        int width = 1;
        int height = 1;
        int depth = 1;
        bool hasMipmaps = false;
        bool operator==(const Storage&) const = default;
    };

    /// Returns the texture's copy, uploading it if it has changed. The texture must have a size.
    static GlTexture& Of(const Texture& texture, const DeviceTraits& traits);
    /// Returns a texture of one pixel with the same value in all channels.
    static GlObject NewSolid(GLenum target, float value);

    const Storage& GetStorage() const { return storage_; }
    bool IsDepth() const { return storage_.format == DepthFormat; }
    bool AllowsRandomWrite() const { return allowsRandomWrite_; }

    /// The images that draws go to. Either is empty if the texture has no such image.
    Attachment ColorImage(CubemapFace face = CubemapFace::PositiveX) const;
    Attachment DepthImage(CubemapFace face = CubemapFace::PositiveX) const;
    /// To be called after the images were written: samples are resolved and mipmaps generated before the next read.
    void MarkDrawn();

    /// Returns the image with one sample a pixel, brought up to date.
    Attachment Resolved(CubemapFace face = CubemapFace::PositiveX);
    /// Binds the image, with up-to-date mipmaps and the texture's filter and wrap mode.
    void BindForSampling(GLuint unit, const Texture& texture, const DeviceTraits& traits);

private:
    static constexpr GLenum DepthFormat = GL_DEPTH_COMPONENT24;
    struct Sampling {
        FilterMode filter;
        TextureWrapMode wrap;
        int anisotropy;
        bool operator==(const Sampling&) const = default;
    };

    void Allocate(const Storage& storage);
    void Upload(const Texture2D& texture);
    void Upload(const Texture3D& texture);
    void Create(const RenderTextureDescriptor& descriptor, int maxSamples);
    void Apply(const Sampling& sampling, const DeviceTraits& traits);
    Attachment SampledImage(CubemapFace face) const;
    Attachment DrawnImage(CubemapFace face) const;

    Storage storage_;
    GlObject sampled_;
    GlObject multisampled_;   ///< if it exists, draws go here and are resolved into `sampled_`
    GlObject depthBuffer_;    ///< beside the colours
    std::optional<Sampling> sampling_;
    bool allowsRandomWrite_ = false;
    bool needsResolve_ = false;
    bool needsMipmaps_ = false;
};

}
