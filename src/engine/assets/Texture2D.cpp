#include "engine/assets/Texture2D.h"
#include <algorithm>

namespace engine {

namespace {

struct FormatFacts {
    TextureFormat format;
    int blockSide;   ///< 1: not packed
    int blockBytes;
};
// clang-format off
constexpr FormatFacts Formats[] = {
    {.format = TextureFormat::ARGB4444, .blockSide = 1, .blockBytes = 2},
    {.format = TextureFormat::RGB24,    .blockSide = 1, .blockBytes = 3},
    {.format = TextureFormat::RGBA32,   .blockSide = 1, .blockBytes = 4},
    {.format = TextureFormat::ARGB32,   .blockSide = 1, .blockBytes = 4},
    {.format = TextureFormat::DXT1,     .blockSide = 4, .blockBytes = 8},
    {.format = TextureFormat::DXT5,     .blockSide = 4, .blockBytes = 16},
    {.format = TextureFormat::ASTC_4x4, .blockSide = 4, .blockBytes = 16},
    {.format = TextureFormat::ASTC_8x8, .blockSide = 8, .blockBytes = 16},
};
// clang-format on

const FormatFacts& FactsOf(TextureFormat format) {
    for (auto& facts : Formats)
        if (facts.format == format) return facts;
    throw game::ArgumentError("There is no texture format " + std::to_string(int(format)) + ".");
}

Color32 Read(const std::uint8_t* p, TextureFormat format) {
    switch (format) {
        case TextureFormat::ARGB4444: {
            auto wide = [](int half) { return std::uint8_t(half * 17); };
            return {wide(p[1] & 15), wide(p[0] >> 4), wide(p[0] & 15), wide(p[1] >> 4)};
        }
        case TextureFormat::RGB24: return {p[0], p[1], p[2], 255};
        case TextureFormat::ARGB32: return {p[1], p[2], p[3], p[0]};
        default: return {p[0], p[1], p[2], p[3]};
    }
}

void Write(std::uint8_t* p, Color32 c, TextureFormat format) {
    auto put = [p](auto... bytes) {
        std::size_t i = 0;
        ((p[i++] = std::uint8_t(bytes)), ...);
    };
    switch (format) {
        case TextureFormat::ARGB4444: {
            auto half = [](int wide) { return (wide + 8) / 17; };
            return put(half(c.g) << 4 | half(c.b), half(c.a) << 4 | half(c.r));
        }
        case TextureFormat::RGB24: return put(c.r, c.g, c.b);
        case TextureFormat::ARGB32: return put(c.a, c.r, c.g, c.b);
        default: return put(c.r, c.g, c.b, c.a);
    }
}

/// Maps a coordinate into [0, side) by the wrap mode.
int Wrapped(int at, int side, TextureWrapMode mode) {
    if (at >= 0 && at < side) return at;
    if (mode == TextureWrapMode::Clamp) return std::clamp(at, 0, side - 1);
    if (mode == TextureWrapMode::MirrorOnce) return std::min(at < 0 ? -(at + 1) : at, side - 1);
    auto period = mode == TextureWrapMode::Mirror ? side * 2 : side;
    auto within = (at % period + period) % period;
    return within < side ? within : period - 1 - within;
}

}

std::size_t Texture2D::DataSize(int width, int height, TextureFormat format) {
    if (width < 0 || height < 0 || width > MaxSize || height > MaxSize) throw game::ArgumentRangeError("No texture can have this size.");
    auto& facts = FactsOf(format);
    auto blocks = [&](int side) { return std::size_t((side + facts.blockSide - 1) / facts.blockSide); };
    return blocks(width) * blocks(height) * std::size_t(facts.blockBytes);
}

void Texture2D::Reinitialize(int width, int height, TextureFormat format) {
    data_ = game::Bytes(DataSize(width, height, format));
    format_ = format;
    SetSize(width, height);
}

void Texture2D::TearDown() {
    Reinitialize(0, 0, format_);
    Texture::TearDown();
}

bool Texture2D::IsPacked() const { return FactsOf(format_).blockSide > 1; }

void Texture2D::LoadRawTextureData(game::Bytes data) {
    if (data.size() != data_.size()) throw game::ArgumentError("These bytes don't fill the texture.");
    data_ = std::move(data);
    MarkChanged();
}

void Texture2D::RequirePixels() const {
    if (!readable_) throw game::InvalidOperationError("The texture isn't readable.");
    if (IsPacked()) throw game::InvalidOperationError("The texture is packed.");
}

std::size_t Texture2D::ByteOffset(int x, int y) const {
    RequirePixels();
    if (data_.empty()) throw game::IndexError("The texture has no pixels.");
    return (std::size_t(Wrapped(y, Height(), wrapMode)) * std::size_t(Width()) + std::size_t(Wrapped(x, Width(), wrapMode))) *
           std::size_t(FactsOf(format_).blockBytes);
}

Color32 Texture2D::GetPixel32(int x, int y) const { return Read(&data_[ByteOffset(x, y)], format_); }
void Texture2D::SetPixel32(int x, int y, Color32 color) {
    Write(&data_[ByteOffset(x, y)], color, format_);
    MarkChanged();
}

std::vector<Color32> Texture2D::GetPixels32() const {
    RequirePixels();
    std::vector<Color32> pixels(std::size_t(Width()) * std::size_t(Height()));
    auto step = std::size_t(FactsOf(format_).blockBytes);
    for (std::size_t i = 0; i < pixels.size(); ++i) pixels[i] = Read(&data_[i * step], format_);
    return pixels;
}

void Texture2D::SetPixels32(const std::vector<Color32>& pixels) {
    RequirePixels();
    if (pixels.size() != std::size_t(Width()) * std::size_t(Height())) throw game::ArgumentError("These pixels don't fill the texture.");
    auto step = std::size_t(FactsOf(format_).blockBytes);
    for (std::size_t i = 0; i < pixels.size(); ++i) Write(&data_[i * step], pixels[i], format_);
    MarkChanged();
}

}
