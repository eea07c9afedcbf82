/*
 * Keeps images on the device in step with texture assets and supplies them for sampling, drawing
 * and copying. `Of` uploads pixels or creates a render target when the version differs. A render
 * texture with several samples is drawn into a separate image, so `MarkDrawn` has to follow the
 * draws: it sets the flags that make `Resolved` copy the samples into `sampled_` and
 * `BindForSampling` rebuild the mipmaps. Both steps wait until the result is requested.
 */
#include "engine/graphics/device/GlTexture.h"
#include "engine/assets/ImageConversion.h"
#include "engine/assets/Texture3D.h"
#include "engine/graphics/GraphicsDevice.h"
#include <algorithm>
#include <bit>

namespace engine {

namespace {

// `channels` and `type` describe the pixels in memory, `stored` what the device keeps. For ARGB32,
// GL_BGRA with GL_UNSIGNED_INT_8_8_8_8 has blue in the highest byte and alpha in the lowest, which
// is the order A, R, G, B in the memory of a little-endian machine.
struct UploadFormat {
    TextureFormat format;
    GLenum stored;
    GLenum channels;
    GLenum type;
};
// clang-format off
constexpr UploadFormat UploadFormats[] = {
    {.format = TextureFormat::Alpha8,    .stored = GL_R8,      .channels = GL_RED,  .type = GL_UNSIGNED_BYTE},
    {.format = TextureFormat::ARGB4444,  .stored = GL_RGBA4,   .channels = GL_BGRA, .type = GL_UNSIGNED_SHORT_4_4_4_4_REV},
    {.format = TextureFormat::RGB24,     .stored = GL_RGB8,    .channels = GL_RGB,  .type = GL_UNSIGNED_BYTE},
    {.format = TextureFormat::RGBA32,    .stored = GL_RGBA8,   .channels = GL_RGBA, .type = GL_UNSIGNED_BYTE},
    {.format = TextureFormat::ARGB32,    .stored = GL_RGBA8,   .channels = GL_BGRA, .type = GL_UNSIGNED_INT_8_8_8_8},
    {.format = TextureFormat::RGBAFloat, .stored = GL_RGBA32F, .channels = GL_RGBA, .type = GL_FLOAT},
};
// clang-format on

GLenum StoredFormat(RenderTextureFormat format) {
    switch (format) {
        case RenderTextureFormat::ARGB32: return GL_RGBA8;
        case RenderTextureFormat::ARGB4444: return GL_RGBA4;
        case RenderTextureFormat::ARGBHalf: return GL_RGBA16F;
        case RenderTextureFormat::ARGBFloat: return GL_RGBA32F;
        case RenderTextureFormat::R8: return GL_R8;
        case RenderTextureFormat::RHalf: return GL_R16F;
        case RenderTextureFormat::RFloat: return GL_R32F;
        case RenderTextureFormat::Depth: return GL_DEPTH_COMPONENT24;
    }
    // Reached by a number that was cast to the enum without being one of the cases.
    throw game::ArgumentError("There is no render texture format " + std::to_string(int(format)) + ".");
}

GLint WrapOf(TextureWrapMode mode) {
    switch (mode) {
        case TextureWrapMode::Clamp: return GL_CLAMP_TO_EDGE;
        case TextureWrapMode::Mirror: return GL_MIRRORED_REPEAT;
        case TextureWrapMode::MirrorOnce: return GL_MIRROR_CLAMP_TO_EDGE;
        default: return GL_REPEAT;
    }
}

GLint MinificationOf(FilterMode mode, bool hasMipmaps) {
    if (mode == FilterMode::Point) return hasMipmaps ? GL_NEAREST_MIPMAP_NEAREST : GL_NEAREST;
    if (!hasMipmaps) return GL_LINEAR;
    // Without Trilinear, sampling picks the nearest mipmap level instead of blending two.
    return mode == FilterMode::Trilinear ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR_MIPMAP_NEAREST;
}

GlObject NewImage(const GlTexture::Storage& storage, int samples = 1) {
    auto image = GlObject::NewTexture(samples > 1 ? GL_TEXTURE_2D_MULTISAMPLE : storage.target);
    // Counts the halvings down to one texel: for 256 by 64, the larger side gives bit_width(256) =
    // 9 levels, from 256 to 1.
    auto levels = storage.hasMipmaps ? GLsizei(std::bit_width(unsigned(std::max(storage.width, storage.height)))) : 1;
    // Multisampled images are flat and have no mipmaps, so the target and the levels don't matter
    // here.
    if (samples > 1) glTextureStorage2DMultisample(image.Name(), samples, storage.format, storage.width, storage.height, GL_TRUE);
    else if (storage.target == GL_TEXTURE_3D)
        glTextureStorage3D(image.Name(), levels, storage.format, storage.width, storage.height, storage.depth);
    else glTextureStorage2D(image.Name(), levels, storage.format, storage.width, storage.height);
    return image;
}

/// Sets colours to zero and depth to the far plane.
void Erase(const GlObject& image, bool isDepth) {
    constexpr float FarDepth = 1;
    // The multisampled image and the depth buffer are optional and may be empty.
    if (!image) return;
    if (isDepth) glClearTexImage(image.Name(), 0, GL_DEPTH_COMPONENT, GL_FLOAT, &FarDepth);
    else glClearTexImage(image.Name(), 0, GL_RGBA, GL_FLOAT, &Color::clear);
}

}

GlTexture& GlTexture::Of(const Texture& texture, const DeviceTraits& traits) {
    auto& copy = SlotOf<GlTexture>(texture);
    if (copy.version == texture.Version()) return copy;
    // A texture of yet another class ends in `std::bad_cast`, because the last cast is to a
    // reference. The version is then not updated.
    if (auto picture = dynamic_cast<const Texture2D*>(&texture)) copy.Upload(*picture);
    else if (auto box = dynamic_cast<const Texture3D*>(&texture)) copy.Upload(*box);
    else copy.Create(dynamic_cast<const RenderTexture&>(texture).Descriptor(), traits.maxSamples);
    // `Upload` and `Create` fill only level 0; `BindForSampling` derives the others from it.
    copy.needsMipmaps_ = copy.storage_.hasMipmaps;
    copy.version = texture.Version();
    return copy;
}

GlObject GlTexture::NewSolid(GLenum target, float value) {
    auto image = NewImage({.target = target});
    Color color{value, value, value, value};
    glClearTexImage(image.Name(), 0, GL_RGBA, GL_FLOAT, &color);
    return image;
}

// The storage of a texture object can't change its size or format, so a different shape needs a
// new object. That one starts with OpenGL's default filter and wrap modes, hence the reset of
// `sampling_`. An equal shape keeps both the object and its settings.
void GlTexture::Allocate(const Storage& storage) {
    if (sampled_ && storage == storage_) return;
    storage_ = storage;
    sampled_ = NewImage(storage);
    sampling_.reset();
}

void GlTexture::Upload(const Texture2D& texture) {
    // Packed formats are expanded to RGBA32 first. `unpacked` has to live until the upload, since
    // `pixels` points into it.
    auto unpacked = texture.IsPacked() ? ImageConversion::UnpackedPixels(texture) : std::vector<Color32>();
    auto pixels = texture.IsPacked() ? static_cast<const void*>(unpacked.data()) : texture.Data().data();
    // Each format that isn't packed needs a row in the table.
    auto& format = *std::ranges::find(UploadFormats, texture.IsPacked() ? TextureFormat::RGBA32 : texture.Format(), &UploadFormat::format);
    Allocate({.format = format.stored,
              .width = texture.Width(),
              .height = texture.Height(),
              .hasMipmaps = texture.mipmaps == Mipmaps::Generated});
    glTextureSubImage2D(sampled_.Name(), 0, 0, 0, texture.Width(), texture.Height(), format.channels, format.type, pixels);
    if (texture.Format() != TextureFormat::Alpha8) return;
    // Alpha8 is stored in the red channel. A stored 0.5 is thus sampled as (1, 1, 1, 0.5).
    constexpr GLint RedAsAlpha[] = {GL_ONE, GL_ONE, GL_ONE, GL_RED};
    glTextureParameteriv(sampled_.Name(), GL_TEXTURE_SWIZZLE_RGBA, RedAsAlpha);
}

void GlTexture::Upload(const Texture3D& texture) {
    Allocate({.target = GL_TEXTURE_3D, .width = texture.Width(), .height = texture.Height(), .depth = texture.Depth()});
    glTextureSubImage3D(sampled_.Name(), 0, 0, 0, 0, texture.Width(), texture.Height(), texture.Depth(), GL_RGBA, GL_UNSIGNED_BYTE,
                        texture.GetPixels32().data());
}

void GlTexture::Create(const RenderTextureDescriptor& descriptor, int maxSamples) {
    Allocate({.target = GLenum(descriptor.dimension == TextureDimension::Cube ? GL_TEXTURE_CUBE_MAP : GL_TEXTURE_2D),
              .format = StoredFormat(descriptor.format),
              .width = descriptor.width,
              .height = descriptor.height,
              .hasMipmaps = descriptor.useMipMap && descriptor.format != RenderTextureFormat::Depth});
    // A request for 8 samples gets 4 if the device allows no more. The depth buffer below takes
    // the same number, as images that are drawn into together must agree in it.
    auto samples = std::min(descriptor.samples, maxSamples);
    if (samples > 1) multisampled_ = NewImage(storage_, samples);
    // A depth texture serves as its own depth buffer.
    if (descriptor.depthBits > 0 && !IsDepth())
        depthBuffer_ = NewImage({.format = DepthFormat, .width = descriptor.width, .height = descriptor.height}, samples);
    allowsRandomWrite_ = descriptor.enableRandomWrite;
    // New storage has undefined content until it is cleared.
    Erase(sampled_, IsDepth());
    Erase(multisampled_, IsDepth());
    Erase(depthBuffer_, true);
}

Attachment GlTexture::SampledImage(CubemapFace face) const {
    return {.texture = sampled_.Name(), .face = storage_.target == GL_TEXTURE_CUBE_MAP ? GLint(face) : -1, .isDepth = IsDepth()};
}

// The multisampled image has no faces, so `face` matters only when drawing goes straight into the
// sampled image.
Attachment GlTexture::DrawnImage(CubemapFace face) const {
    return multisampled_ ? Attachment{.texture = multisampled_.Name(), .isDepth = IsDepth()} : SampledImage(face);
}

// For a depth texture the empty attachment leaves the framebuffer without colour.
Attachment GlTexture::ColorImage(CubemapFace face) const { return IsDepth() ? Attachment() : DrawnImage(face); }

// If there is no depth buffer, the name is 0 and nothing gets attached.
Attachment GlTexture::DepthImage(CubemapFace face) const {
    return IsDepth() ? DrawnImage(face) : Attachment{.texture = depthBuffer_.Name(), .isDepth = true};
}

void GlTexture::MarkDrawn() {
    needsResolve_ = bool(multisampled_);
    needsMipmaps_ = storage_.hasMipmaps;
}

Attachment GlTexture::Resolved(CubemapFace face) {
    RectInt all{0, 0, storage_.width, storage_.height};
    if (needsResolve_) {
        needsResolve_ = false;
        // Resolving samples needs areas of equal size, hence `all` on both sides.
        Framebuffer::Transfer(DrawnImage(face), all, SampledImage(face), all);
    }
    return SampledImage(face);
}

void GlTexture::BindForSampling(GLuint unit, const Texture& texture, const DeviceTraits& traits) {
    // Samples are resolved first, because the mipmaps are computed from the resolved level 0.
    auto name = Resolved().texture;
    if (needsMipmaps_) {
        needsMipmaps_ = false;
        glGenerateTextureMipmap(name);
    }
    Sampling sampling{texture.filterMode, texture.wrapMode, texture.anisoLevel};
    // The texture object remembers its filter and wrap modes, so they are sent only when the
    // asset's settings differ from the last ones applied.
    if (sampling != sampling_) Apply(sampling, traits);
    glBindTextureUnit(unit, name);
}

void GlTexture::Apply(const Sampling& sampling, const DeviceTraits& traits) {
    auto name = sampled_.Name();
    glTextureParameteri(name, GL_TEXTURE_MIN_FILTER, MinificationOf(sampling.filter, storage_.hasMipmaps));
    glTextureParameteri(name, GL_TEXTURE_MAG_FILTER, sampling.filter == FilterMode::Point ? GL_NEAREST : GL_LINEAR);
    for (GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T, GL_TEXTURE_WRAP_R}) glTextureParameteri(name, axis, WrapOf(sampling.wrap));
    // OpenGL rejects values below 1, so a level of 0 becomes 1. With a maximum of 8, a level of 16
    // becomes 8.
    if (traits.maxAnisotropy > 1)
        glTextureParameteri(name, GL_TEXTURE_MAX_ANISOTROPY_EXT, std::clamp(sampling.anisotropy, 1, traits.maxAnisotropy));
    sampling_ = sampling;
}

}
