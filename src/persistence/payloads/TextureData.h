#pragma once
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

/// What a texture is stored as. The numbers are fixed; the JPEGs differ in quality.
enum class TextureStorageOption : std::uint8_t { Png, Jpeg1, Jpeg25, Jpeg50, Jpeg75, Jpeg100, PackedWell, PackedFast };

/// A texture as it is stored: its encoded bytes, and what it takes to decode them.
struct TextureData {
    static constexpr std::uint8_t FailureCode = 5;
    static constexpr std::uint16_t Version = 0;

    TextureStorageOption option = TextureStorageOption::Png;
    bool isOpaque = false;   ///< decides the format of packed pixels
    std::uint16_t width = 0;
    std::uint16_t height = 0;
    Bytes bytes;

    bool operator==(const TextureData&) const = default;
    void Write(DataWriter& writer) const;
    static TextureData Read(DataReader& reader, std::uint16_t);
};

}
