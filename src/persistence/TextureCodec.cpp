#include "persistence/TextureCodec.h"
#include "core/IActionScheduler.h"
#include "engine/assets/ImageConversion.h"

namespace game::TextureCodec {

using engine::Texture2D;
using engine::TextureFormat;
namespace ImageConversion = engine::ImageConversion;

static constexpr int JpegQualities[] = {1, 25, 50, 75, 100};

static TextureFormat PackedFormat(bool isOpaque) { return isOpaque ? TextureFormat::DXT1 : TextureFormat::DXT5; }

static Bytes EncodePacked(Texture2D& texture, const Settings& settings) {
    auto format = PackedFormat(settings.isOpaque);
    if (texture.Format() == format) return texture.Data();
    auto packed = ImageConversion::Pack(texture, format, settings.option == TextureStorageOption::PackedWell);
    if (!settings.copyFirst) {
        texture.Reinitialize(texture.Width(), texture.Height(), format);
        texture.LoadRawTextureData(packed);
    }
    return packed;
}

Result<TextureData> Encode(ServiceContainer& context, const Ref<Texture2D>& texture, const Settings& settings) {
    return AttemptValue(TextureData::FailureCode, [&] {
        context.Resolve<IActionScheduler>().RequireMainThread();
        if (!texture->IsReadable()) throw TextureNotReadableException();
        if (texture->Data().empty()) throw ResultException("The picture is empty.");
        TextureData data{settings.option, settings.isOpaque, std::uint16_t(texture->Width()), std::uint16_t(texture->Height()), {}};
        if (IsPacked(data.option)) data.bytes = EncodePacked(*texture, settings);
        else if (IsJpeg(data.option)) data.bytes = ImageConversion::EncodeToJPG(*texture, JpegQualities[int(data.option) - int(TextureStorageOption::Jpeg1)]);
        else data.bytes = ImageConversion::EncodeToPNG(*texture);
        return data;
    });
}

static Ref<Texture2D> DecodePacked(const TextureData& data) {
    auto format = PackedFormat(data.isOpaque);
    if (data.bytes.empty() || data.bytes.size() != Texture2D::DataSize(data.width, data.height, format)) throw DataFormatException();
    auto texture = New<Texture2D>(data.width, data.height, format);
    texture->LoadRawTextureData(data.bytes);
    return texture;
}
static Ref<Texture2D> DecodeImage(const TextureData& data) {
    auto texture = New<Texture2D>(0, 0, IsJpeg(data.option) ? TextureFormat::RGB24 : TextureFormat::ARGB32);
    if (!ImageConversion::LoadImage(*texture, data.bytes)) throw DataFormatException("The picture is damaged.");
    return texture;
}

Result<Ref<Texture2D>> Decode(ServiceContainer& context, const TextureData& data, bool markNonReadable) {
    return AttemptValue(TextureData::FailureCode, [&] {
        context.Resolve<IActionScheduler>().RequireMainThread();
        auto texture = IsPacked(data.option) ? DecodePacked(data) : DecodeImage(data);
        if (markNonReadable) texture->MakeNonReadable();
        return texture;
    });
}

}
