#pragma once
#include "engine/assets/Texture2D.h"
#include "persistence/payloads/TextureData.h"

namespace game {

/// The texture was marked non-readable, so its pixels are no longer available for storing.
struct TextureNotReadableException : Error {
    TextureNotReadableException() : Error("The picture can't be read back from the graphics card.") {}
};

/// Converts textures to and from TextureData. Main thread only; a failure has FailureCode::Texture as its status.
namespace TextureCodec {

struct Settings {
    TextureStorageOption option = TextureStorageOption::Png;
    bool isOpaque = false;
    bool copyFirst = false;         ///< pack a copy; otherwise packing converts the texture itself
    bool markNonReadable = false;   ///< decoded textures can be drawn, but their pixels cannot be read
};

Result<TextureData> Encode(ServiceContainer& context, const Ref<engine::Texture2D>& texture, const Settings& settings);
Result<Ref<engine::Texture2D>> Decode(ServiceContainer& context, const TextureData& data, bool markNonReadable);

/// An option that is neither packed nor JPEG means PNG, including unknown values.
constexpr bool IsPacked(TextureStorageOption option) {
    return option == TextureStorageOption::PackedHighQuality || option == TextureStorageOption::PackedFast;
}
constexpr bool IsJpeg(TextureStorageOption option) {
    return option >= TextureStorageOption::Jpeg1 && option <= TextureStorageOption::Jpeg100;
}

}

}
