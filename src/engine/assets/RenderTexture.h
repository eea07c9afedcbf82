#pragma once
#include "engine/assets/Texture.h"

namespace engine {

enum class RenderTextureFormat : std::uint8_t { ARGB32, ARGB4444, ARGBHalf, ARGBFloat, R8, RHalf, RFloat, Depth };
enum class TextureDimension : std::uint8_t { Flat, Cube };
enum class CubemapFace : std::uint8_t { PositiveX, NegativeX, PositiveY, NegativeY, PositiveZ, NegativeZ };

/// Everything that decides a render texture's storage. The pool reuses a texture for an equal descriptor.
struct RenderTextureDescriptor {
    int width = 1;   ///< sizes below 1 become 1
    int height = 1;
    int depthBits = 0;   ///< 0: no depth buffer beside the colours
    RenderTextureFormat format = RenderTextureFormat::ARGB32;
    int samples = 1;   ///< the device uses as many as it has, and resolves them before the texture is read
    TextureDimension dimension = TextureDimension::Flat;
    bool useMipMap = false;           ///< mipmaps are generated before the texture is sampled
    bool enableRandomWrite = false;   ///< compute shaders may write to it

    bool operator==(const RenderTextureDescriptor&) const = default;
    /// Returns the descriptor that a texture really gets: sizes of at least 1, square cubes, and one sample for cubes and random writes.
    /// Throws `ArgumentRangeError` for a size above `Texture::MaxSize`.
    RenderTextureDescriptor Normalized() const;
};

/// An image that exists only on the device and can be drawn into. Its storage is made at first use and starts as zeros,
/// with the depth at the far plane. Drawing into a destroyed one does nothing.
class RenderTexture : public Texture {
public:
    explicit RenderTexture(const RenderTextureDescriptor& descriptor);
    RenderTexture(int width, int height, int depthBits, RenderTextureFormat format = RenderTextureFormat::ARGB32);

    const RenderTextureDescriptor& Descriptor() const { return descriptor_; }
    RenderTextureFormat Format() const { return descriptor_.format; }
    /// A different descriptor discards the content.
    void SetDescriptor(const RenderTextureDescriptor& descriptor);

    /// Makes the storage now, in a world that draws.
    void Create();
    /// Frees the storage. The texture stays usable.
    void Release();
    /// Declares that the content is no longer needed.
    void DiscardContents();

    /// Returns a texture from the world's pool, with undefined content, bilinear filtering and clamping. Doesn't allocate when one is free.
    static Ref<RenderTexture> GetTemporary(const RenderTextureDescriptor& descriptor);
    static Ref<RenderTexture> GetTemporary(int width, int height, int depthBits = 0,
                                           RenderTextureFormat format = RenderTextureFormat::ARGB32);
    /// Gives a temporary back to the pool. Ignores an empty reference, and a texture that the pool has not lent out.
    static void ReleaseTemporary(const Ref<RenderTexture>& texture);

    /// The colour texture of the current target; empty for the screen.
    static Ref<RenderTexture> Active();
    /// Makes all of the texture the target; empty for the screen.
    static void SetActive(const Ref<RenderTexture>& texture);

private:
    friend class RenderTexturePool;
    RenderTextureDescriptor descriptor_;
    bool isLent_ = false;
};

}
