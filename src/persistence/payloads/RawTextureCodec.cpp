/*
 * Converts textures to bytes of a given kind and back. FactsOf supplies the format for both
 * directions; EncodedImage goes through an image file, while the other kinds hold raw pixel data.
 */
#include "persistence/payloads/RawTextureCodec.h"
#include "engine/assets/ImageConversion.h"
#include <iterator>

namespace game::RawTextureCodec {

using engine::Texture2D;
namespace ImageConversion = engine::ImageConversion;

// The kind may come from a file, so it is checked before it indexes the table. Dxt5Fast has the
// value 5 and selects the sixth row, DXT5 without high quality.
static const KindFacts& FactsOf(RawTextureKind kind) {
    if (std::size_t(kind) >= std::size(Kinds)) throw DataFormatException();
    return Kinds[std::size_t(kind)];
}

static Bytes Pack(Texture2D& texture, const KindFacts& facts, bool copyFirst) {
    if (texture.Format() == facts.format) return texture.Data();
    auto packed = ImageConversion::Pack(texture, facts.format, facts.isHighQuality);
    // Without a copy, the texture takes over the packed format and data, so a later call for that
    // format returns early above.
    if (!copyFirst) {
        texture.Reinitialize(texture.Width(), texture.Height(), facts.format);
        texture.LoadRawTextureData(packed);
    }
    return packed;
}

RawTexture Encode(Texture2D& texture, RawTextureKind kind, bool copyFirst) {
    auto& facts = FactsOf(kind);
    auto bytes = kind == RawTextureKind::EncodedImage ? ImageConversion::EncodeToPNG(texture) : Pack(texture, facts, copyFirst);
    return {kind, std::move(bytes), std::uint16_t(texture.Width()), std::uint16_t(texture.Height())};
}

Ref<Texture2D> Decode(const RawTexture& raw) {
    auto format = FactsOf(raw.kind).format;
    if (raw.kind == RawTextureKind::EncodedImage) {
        // The size starts at 0 by 0 and the stored width and height aren't used, because the image
        // file carries its own.
        auto texture = New<Texture2D>(0, 0, format);
        if (!ImageConversion::LoadImage(*texture, raw.bytes)) throw DataFormatException("The picture is damaged.");
        return texture;
    }
    // the stored dimensions are untrusted: check them against the data before allocating the texture
    if (raw.bytes.empty() || raw.bytes.size() != Texture2D::DataSize(raw.width, raw.height, format)) throw DataFormatException();
    auto texture = New<Texture2D>(raw.width, raw.height, format);
    texture->LoadRawTextureData(raw.bytes);
    return texture;
}

}
