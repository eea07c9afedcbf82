#pragma once
#include "engine/assets/Texture2D.h"

namespace game {

/// The encoding of a raw texture's bytes. The values are part of the file format.
enum class RawTextureKind : std::uint8_t { Astc8x8, Astc4x4, EncodedImage, Dxt1Fast, Dxt1HighQuality, Dxt5Fast, Dxt5HighQuality };

/// A texture's bytes, in a compressed GPU format or as an image file.
struct RawTexture {
    RawTextureKind kind{};
    Bytes bytes;
    std::uint16_t width = 0;
    std::uint16_t height = 0;
    bool operator==(const RawTexture&) const = default;
};

/// Converts textures to and from RawTexture. Main thread only. Throws when the data does not match its kind.
namespace RawTextureCodec {

/// Without `copyFirst`, packing also converts `texture` itself to the packed format.
RawTexture Encode(engine::Texture2D& texture, RawTextureKind kind, bool copyFirst);
Ref<engine::Texture2D> Decode(const RawTexture& raw);

constexpr RawTextureKind KindFor(bool normalQuality, bool isOpaque) {
    if (normalQuality) return isOpaque ? RawTextureKind::Dxt1Fast : RawTextureKind::Dxt5Fast;
    return isOpaque ? RawTextureKind::Dxt1HighQuality : RawTextureKind::Dxt5HighQuality;
}

/// The format and quality of each RawTextureKind, indexed by its value.
struct KindFacts {
    engine::TextureFormat format;
    bool isHighQuality;
};
// clang-format off
inline constexpr KindFacts Kinds[] = {
    {.format = engine::TextureFormat::ASTC_8x8, .isHighQuality = false},
    {.format = engine::TextureFormat::ASTC_4x4, .isHighQuality = true},
    {.format = engine::TextureFormat::ARGB32,   .isHighQuality = true},
    {.format = engine::TextureFormat::DXT1,     .isHighQuality = false},
    {.format = engine::TextureFormat::DXT1,     .isHighQuality = true},
    {.format = engine::TextureFormat::DXT5,     .isHighQuality = false},
    {.format = engine::TextureFormat::DXT5,     .isHighQuality = true},
};
// clang-format on

}

}
