#pragma once
#include "engine/assets/Texture2D.h"

namespace game {

/// What the bytes of a raw texture hold. The numbers are fixed.
enum class RawTextureKind : std::uint8_t { Astc8x8, Astc4x4, EncodedImage, Dxt1Fast, Dxt1Well, Dxt5Fast, Dxt5Well };

/// A texture as the graphics card takes it, or as an image file.
struct RawTexture {
    RawTextureKind kind{};
    Bytes bytes;
    std::uint16_t width = 0;
    std::uint16_t height = 0;
    bool operator==(const RawTexture&) const = default;
};

/// Main thread only. Throws for data that isn't what its kind says.
namespace RawTextureCodec {

/// Without `copyFirst` a texture that is packed for this stays packed.
RawTexture Encode(engine::Texture2D& texture, RawTextureKind kind, bool copyFirst);
Ref<engine::Texture2D> Decode(const RawTexture& raw);

constexpr RawTextureKind KindFor(bool normalQuality, bool isOpaque) {
    if (normalQuality) return isOpaque ? RawTextureKind::Dxt1Fast : RawTextureKind::Dxt5Fast;
    return isOpaque ? RawTextureKind::Dxt1Well : RawTextureKind::Dxt5Well;
}

/// What the kinds mean, by their numbers.
struct KindFacts {
    engine::TextureFormat format;
    bool isHighQuality;
};
inline constexpr KindFacts Kinds[] = {
    {engine::TextureFormat::ASTC_8x8, false}, {engine::TextureFormat::ASTC_4x4, true}, {engine::TextureFormat::ARGB32, true},
    {engine::TextureFormat::DXT1, false},     {engine::TextureFormat::DXT1, true},     {engine::TextureFormat::DXT5, false},
    {engine::TextureFormat::DXT5, true},
};

}

}
