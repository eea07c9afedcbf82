#pragma once
#include "engine/assets/Texture2D.h"
#include "persistence/payloads/TextureData.h"

namespace game {

/// The texture was given to the graphics card for good, so its pixels can't be stored.
struct TextureNotReadableException : Error {
    TextureNotReadableException() : Error("The picture can't be read back from the graphics card.") {}
};

/// Textures to and from the data that is stored of them. Main thread only; failures carry the code of TextureData.
namespace TextureCodec {

struct Settings {
    TextureStorageOption option = TextureStorageOption::Png;
    bool isOpaque = false;
    bool copyFirst = false;         ///< otherwise a texture that is stored packed stays packed
    bool markNonReadable = false;   ///< decoded textures are for drawing alone
};

Result<TextureData> Encode(ServiceContainer& context, const Ref<engine::Texture2D>& texture, const Settings& settings);
Result<Ref<engine::Texture2D>> Decode(ServiceContainer& context, const TextureData& data, bool markNonReadable);

/// Numbers above the last option mean PNG too.
constexpr bool IsPacked(TextureStorageOption option) {
    return option == TextureStorageOption::PackedWell || option == TextureStorageOption::PackedFast;
}
constexpr bool IsJpeg(TextureStorageOption option) {
    return option >= TextureStorageOption::Jpeg1 && option <= TextureStorageOption::Jpeg100;
}

}

}
