/*
 * Encodes textures for storage and decodes them again, as packed GPU data, JPEG or PNG. Both entry
 * points run inside AttemptValue, which turns failures into a Result, and require the main thread
 * first. Encode records the option and opacity beside the bytes, and Decode uses them to choose
 * the matching path.
 */
#include "persistence/payloads/TextureCodec.h"
#include "core/IActionScheduler.h"
#include "engine/assets/ImageConversion.h"
#include "persistence/payloads/RawTextureCodec.h"

namespace game::TextureCodec {

using engine::Texture2D;
using engine::TextureFormat;
namespace ImageConversion = engine::ImageConversion;

// Indexed by the option's distance from Jpeg1: Jpeg50 is 3 and Jpeg1 is 1, so index 2 gives
// quality 50.
static constexpr int JpegQualities[] = {1, 25, 50, 75, 100};

// The packed kind isn't stored but derived again when decoding, so changing this mapping would
// make existing packed files unreadable or wrong. Callers check IsPacked first, since every option
// except PackedFast counts as high quality here.
static RawTextureKind PackedKind(TextureStorageOption option, bool isOpaque) {
    return RawTextureCodec::KindFor(option == TextureStorageOption::PackedFast, isOpaque);
}

Result<TextureData> Encode(ServiceContainer& context, const Ref<Texture2D>& texture, const Settings& settings) {
    return AttemptValue(ToStatus(TextureData::Failure), [&] {
        context.Resolve<IActionScheduler>().RequireMainThread();
        if (!engine::Alive(texture) || texture->Data().empty()) throw ResultException("There is no picture.");
        if (!texture->IsReadable()) throw TextureNotReadableException();
        TextureData data{settings.option, settings.isOpaque, std::uint16_t(texture->Width()), std::uint16_t(texture->Height()), {}};
        if (IsPacked(data.option))
            data.bytes = RawTextureCodec::Encode(*texture, PackedKind(data.option, data.isOpaque), settings.copyFirst).bytes;
        else if (IsJpeg(data.option))
            data.bytes = ImageConversion::EncodeToJPG(*texture, JpegQualities[int(data.option) - int(TextureStorageOption::Jpeg1)]);
        else data.bytes = ImageConversion::EncodeToPNG(*texture);
        return data;
    });
}

static Ref<Texture2D> DecodePacked(const TextureData& data) {
    return RawTextureCodec::Decode({PackedKind(data.option, data.isOpaque), data.bytes, data.width, data.height});
}
static Ref<Texture2D> DecodeImage(const TextureData& data) {
    auto texture = New<Texture2D>(0, 0, IsJpeg(data.option) ? TextureFormat::RGB24 : TextureFormat::ARGB32);
    if (!ImageConversion::LoadImage(*texture, data.bytes)) throw DataFormatException("The picture is damaged.");
    return texture;
}

Result<Ref<Texture2D>> Decode(ServiceContainer& context, const TextureData& data, bool markNonReadable) {
    return AttemptValue(ToStatus(TextureData::Failure), [&] {
        context.Resolve<IActionScheduler>().RequireMainThread();
        auto texture = IsPacked(data.option) ? DecodePacked(data) : DecodeImage(data);
        // This has to follow decoding, which fills in the pixels.
        if (markNonReadable) texture->MakeNonReadable();
        return texture;
    });
}

}
