#pragma once
#include "api/kinds/FailureCode.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

/// The format in which a texture is stored. The values are part of the file format; a JPEG's number is its quality.
enum class TextureStorageOption : std::uint8_t { Png, Jpeg1, Jpeg25, Jpeg50, Jpeg75, Jpeg100, PackedHighQuality, PackedFast };

/// The stored form of a texture: its encoded bytes and the parameters needed to decode them.
struct TextureData {
    static constexpr FailureCode Failure = FailureCode::Texture;
    static constexpr std::uint16_t Version = 0;

    TextureStorageOption option = TextureStorageOption::Png;
    bool isOpaque = false;   ///< selects the packed format
    std::uint16_t width = 0;
    std::uint16_t height = 0;
    Bytes bytes;

    bool operator==(const TextureData&) const = default;
    void Write(DataWriter& writer) const;
    static TextureData Read(DataReader& reader, std::uint16_t);
};

}
