#include "engine/assets/ImageConversion.h"
#include "base/Errors.h"
#include <algorithm>
#include <astcenc.h>
#include <csetjmp>
#include <cstdio>
#include <jpeglib.h>
#include <memory>
#include <png.h>
#include <squish.h>
// after jpeglib.h, whose version decides the message codes
#include <jerror.h>

namespace engine::ImageConversion {

using game::Bytes;

static bool HasAlpha(TextureFormat format) { return format != TextureFormat::RGB24 && format != TextureFormat::DXT1; }

/// Whether a file of this size can contain such an image, and memory its pixels. Neither format compresses further than by the ratio,
/// so a larger claim is damage.
static bool CanHold(std::size_t fileSize, std::size_t width, std::size_t height, std::size_t bitsPerPixel) {
    constexpr std::size_t MaxCompressionRatio = 1100, MaxPixels = 8192 * 8192;
    return width > 0 && height > 0 && width <= Texture2D::MaxSize && height <= Texture2D::MaxSize && width * height <= MaxPixels &&
           width * height * bitsPerPixel / 8 / MaxCompressionRatio <= fileSize;
}

static void Replace(Texture2D& texture, int width, int height, TextureFormat format, Bytes pixels) {
    texture.Reinitialize(width, height, format);
    texture.LoadRawTextureData(std::move(pixels));
}

Bytes EncodeToPNG(const Texture2D& texture) {
    auto pixels = texture.GetPixels32();
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.flags = PNG_IMAGE_FLAG_FAST;   // a third of the time for a quarter more bytes: the game hardly halts
    image.width = png_uint_32(texture.Width());
    image.height = png_uint_32(texture.Height());
    image.format = PNG_FORMAT_RGBA;
    if (!HasAlpha(texture.Format())) {
        image.format = PNG_FORMAT_RGB;
        auto target = reinterpret_cast<std::uint8_t*>(pixels.data());
        for (auto pixel : pixels)
            for (auto channel : {pixel.r, pixel.g, pixel.b}) *target++ = channel;
    }
    auto stride = -png_int_32(PNG_IMAGE_ROW_STRIDE(image));   // files begin with the highest row
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    Bytes file(size);
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, pixels.data(), stride, nullptr)) throw game::Error(image.message);
    file.resize(size);
    return file;
}

/// Returns the bits per sample, from a header that libpng has accepted. A pixel takes at least as many.
static std::size_t PngBitDepth(std::span<const std::uint8_t> file) {
    constexpr std::size_t BitDepthOffset = 24;
    return std::max<std::size_t>(file[BitDepthOffset], 1);
}

/// Returns the file without its packed texts. libpng would unpack up to a thousand of them, of 8 MB each.
static Bytes WithoutTexts(std::span<const std::uint8_t> file) {
    constexpr std::size_t SignatureSize = 8, TypeOffset = 4, MinChunkSize = 12;
    auto rest = file.subspan(std::min(file.size(), SignatureSize));
    Bytes kept(file.begin(), file.end() - std::ptrdiff_t(rest.size()));
    while (rest.size() >= MinChunkSize) {
        const auto chunk = rest.first(std::min(rest.size(), MinChunkSize + png_get_uint_32(rest.data())));
        const std::string_view type(reinterpret_cast<const char*>(&chunk[TypeOffset]), 4);
        if (type != "zTXt" && type != "iTXt") kept.insert(kept.end(), chunk.begin(), chunk.end());
        rest = rest.subspan(chunk.size());
    }
    kept.insert(kept.end(), rest.begin(), rest.end());
    return kept;
}

static bool LoadPng(Texture2D& texture, std::span<const std::uint8_t> source) {
    const auto file = WithoutTexts(source);
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    std::unique_ptr<png_image, decltype(&png_image_free)> free(&image, png_image_free);
    if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) return false;
    image.format = PNG_FORMAT_ARGB;
    image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;   // or libpng takes 16-bit samples as linear light and brightens them
    if (!CanHold(file.size(), image.width, image.height, PngBitDepth(file))) return false;
    Bytes pixels(PNG_IMAGE_SIZE(image));
    if (!png_image_finish_read(&image, nullptr, pixels.data(), -png_int_32(PNG_IMAGE_ROW_STRIDE(image)), nullptr)) return false;
    Replace(texture, int(image.width), int(image.height), TextureFormat::ARGB32, std::move(pixels));
    return true;
}

namespace {

/// libjpeg reports errors by longjmp, so objects with destructors must live outside the function that calls setjmp.
struct JpegErrors : jpeg_error_mgr {
    std::jmp_buf jumpBuffer;

    JpegErrors() {
        jpeg_std_error(this);
        error_exit = [](j_common_ptr info) { std::longjmp(static_cast<JpegErrors*>(info->err)->jumpBuffer, 1); };
        output_message = [](j_common_ptr) {};
        emit_message = [](j_common_ptr info, int level) {
            auto code = info->err->msg_code;   // a truncated file would get grey rows
            if (level < 0 && (code == JWRN_JPEG_EOF || code == JWRN_HIT_MARKER)) info->err->error_exit(info);
        };
    }
};

struct JpegWriter {
    jpeg_compress_struct info{};
    JpegErrors errors;
    unsigned char* file = nullptr;
    unsigned long size = 0;

    JpegWriter() { info.err = &errors; }
    ~JpegWriter() {
        jpeg_destroy_compress(&info);
        std::free(file);
    }
    bool Write(const std::uint8_t* rgb, int width, int height, int quality) {
        if (setjmp(errors.jumpBuffer)) return false;
        jpeg_create_compress(&info);
        jpeg_mem_dest(&info, &file, &size);
        info.image_width = JDIMENSION(width);
        info.image_height = JDIMENSION(height);
        info.input_components = 3;
        info.in_color_space = JCS_RGB;
        jpeg_set_defaults(&info);
        jpeg_set_quality(&info, quality, TRUE);
        jpeg_start_compress(&info, TRUE);
        while (info.next_scanline < info.image_height) {
            auto row = const_cast<JSAMPROW>(rgb + std::size_t(info.image_height - 1 - info.next_scanline) * std::size_t(width) * 3);
            jpeg_write_scanlines(&info, &row, 1);
        }
        jpeg_finish_compress(&info);
        return true;
    }
};

struct JpegReader {
    jpeg_decompress_struct info{};
    JpegErrors errors;
    jpeg_progress_mgr progress{};

    JpegReader() {
        info.err = &errors;
        progress.progress_monitor = [](j_common_ptr common) {
            constexpr int MaxScans = 50;   // files have some ten; a small one could repeat them for minutes
            if (j_decompress_ptr(common)->input_scan_number > MaxScans) common->err->error_exit(common);
        };
    }
    ~JpegReader() { jpeg_destroy_decompress(&info); }
    bool ReadHeader(std::span<const std::uint8_t> file) {
        if (setjmp(errors.jumpBuffer)) return false;
        jpeg_create_decompress(&info);
        info.progress = &progress;
        jpeg_mem_src(&info, file.data(), file.size());
        jpeg_read_header(&info, TRUE);
        info.out_color_space = JCS_RGB;
        return true;
    }
    bool ReadRows(std::uint8_t* rgb) {
        if (setjmp(errors.jumpBuffer)) return false;
        jpeg_start_decompress(&info);
        while (info.output_scanline < info.output_height) {
            JSAMPROW row = rgb + std::size_t(info.output_height - 1 - info.output_scanline) * info.output_width * 3;
            jpeg_read_scanlines(&info, &row, 1);
        }
        jpeg_finish_decompress(&info);
        return true;
    }
};

}

Bytes EncodeToJPG(const Texture2D& texture, int quality) {
    Bytes rgb;
    rgb.reserve(std::size_t(texture.Width()) * std::size_t(texture.Height()) * 3);
    for (auto pixel : texture.GetPixels32()) rgb.insert(rgb.end(), {pixel.r, pixel.g, pixel.b});
    JpegWriter writer;
    if (!writer.Write(rgb.data(), texture.Width(), texture.Height(), quality)) throw game::Error("The picture can't be written as JPEG.");
    return {writer.file, writer.file + writer.size};
}

static bool LoadJpeg(Texture2D& texture, std::span<const std::uint8_t> file) {
    JpegReader reader;
    if (!reader.ReadHeader(file) || !CanHold(file.size(), reader.info.image_width, reader.info.image_height, 8)) return false;
    Bytes rgb(std::size_t(reader.info.image_width) * reader.info.image_height * 3);
    if (!reader.ReadRows(rgb.data())) return false;
    Replace(texture, int(reader.info.image_width), int(reader.info.image_height), TextureFormat::RGB24, std::move(rgb));
    return true;
}

bool LoadImage(Texture2D& texture, std::span<const std::uint8_t> file) {
    auto isJpeg = file.size() >= 2 && file[0] == 0xFF && file[1] == 0xD8;
    return isJpeg ? LoadJpeg(texture, file) : LoadPng(texture, file);
}

/// Runs the ASTC library over the whole image, to compress or to decompress.
template <class Run> static void RunAstc(TextureFormat format, bool highQuality, unsigned flags, Run run) {
    auto require = [](astcenc_error error) {
        if (error != ASTCENC_SUCCESS) throw game::Error(astcenc_get_error_string(error));
    };
    auto side = format == TextureFormat::ASTC_8x8 ? 8u : 4u;
    astcenc_config config{};
    require(astcenc_config_init(ASTCENC_PRF_LDR, side, side, 1, highQuality ? ASTCENC_PRE_MEDIUM : ASTCENC_PRE_FAST, flags, &config));
    astcenc_context* context = nullptr;
    require(astcenc_context_alloc(&config, 1, &context));
    std::unique_ptr<astcenc_context, decltype(&astcenc_context_free)> free(context, astcenc_context_free);
    require(run(context));
}
constexpr astcenc_swizzle RgbaSwizzle{ASTCENC_SWZ_R, ASTCENC_SWZ_G, ASTCENC_SWZ_B, ASTCENC_SWZ_A};

static astcenc_image AstcImage(const Texture2D& texture, void*& pixels) {
    return {unsigned(texture.Width()), unsigned(texture.Height()), 1, ASTCENC_TYPE_U8, &pixels};
}

Bytes Pack(const Texture2D& texture, TextureFormat format, bool highQuality) {
    auto pixels = UnpackedPixels(texture);
    Bytes packed(Texture2D::DataSize(texture.Width(), texture.Height(), format));
    if (format == TextureFormat::DXT1 || format == TextureFormat::DXT5) {
        auto isOpaque = format == TextureFormat::DXT1;
        if (isOpaque)
            for (auto& pixel : pixels) pixel.a = 255;   // the format would cut holes otherwise
        auto flags = (isOpaque ? squish::kDxt1 : squish::kDxt5) | (highQuality ? squish::kColourClusterFit : squish::kColourRangeFit);
        squish::CompressImage(reinterpret_cast<const squish::u8*>(pixels.data()), texture.Width(), texture.Height(), packed.data(), flags);
    } else if (format == TextureFormat::ASTC_4x4 || format == TextureFormat::ASTC_8x8) {
        void* slice = pixels.data();
        auto image = AstcImage(texture, slice);
        RunAstc(format, highQuality, 0,
                [&](auto context) { return astcenc_compress_image(context, &image, &RgbaSwizzle, packed.data(), packed.size(), 0); });
    } else {
        throw game::ArgumentError("This texture format isn't packed.");
    }
    return packed;
}

std::vector<Color32> UnpackedPixels(const Texture2D& texture) {
    if (!texture.IsPacked()) return texture.GetPixels32();
    auto format = texture.Format();
    auto& packed = texture.Data();
    std::vector<Color32> pixels(std::size_t(texture.Width()) * std::size_t(texture.Height()));
    if (format == TextureFormat::DXT1 || format == TextureFormat::DXT5) {
        auto flags = format == TextureFormat::DXT1 ? squish::kDxt1 : squish::kDxt5;
        squish::DecompressImage(reinterpret_cast<squish::u8*>(pixels.data()), texture.Width(), texture.Height(), packed.data(), flags);
        return pixels;
    }
    void* slice = pixels.data();
    auto image = AstcImage(texture, slice);
    RunAstc(format, false, ASTCENC_FLG_DECOMPRESS_ONLY,
            [&](auto context) { return astcenc_decompress_image(context, packed.data(), packed.size(), &image, &RgbaSwizzle, 0); });
    return pixels;
}

}
