/*
 * Keeps a texture's pixels in main memory as bytes and converts them between the stored format and
 * `Color` or `Color32`. Single pixels and written blocks are located by `ByteOffset`, which
 * refuses unreadable and packed textures, and are converted by `Read` and `Write`. `Reinitialize`
 * sets size, format and buffer together; the buffer's length has to match the other two, as
 * offsets are not checked against it. `ReadPixels` copies from a render texture through the
 * device, and `Apply` hands the texture to the device.
 */
#include "engine/assets/Texture2D.h"
#include "engine/assets/TextureMemory.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/GraphicsSystem.h"
#include <algorithm>
#include <atomic>
#include <cstring>

namespace engine {

namespace {

// A format is stored in squares of `blockSide` pixels that take `blockBytes` bytes each. Without
// packing a block is one pixel, so `blockBytes` is also the step from pixel to pixel.
struct FormatFacts {
    TextureFormat format;
    int blockSide;   ///< 1: not packed
    int blockBytes;
};
// clang-format off
constexpr FormatFacts Formats[] = {
    {.format = TextureFormat::Alpha8,    .blockSide = 1, .blockBytes = 1},
    {.format = TextureFormat::ARGB4444,  .blockSide = 1, .blockBytes = 2},
    {.format = TextureFormat::RGB24,     .blockSide = 1, .blockBytes = 3},
    {.format = TextureFormat::RGBA32,    .blockSide = 1, .blockBytes = 4},
    {.format = TextureFormat::ARGB32,    .blockSide = 1, .blockBytes = 4},
    {.format = TextureFormat::RGBAFloat, .blockSide = 1, .blockBytes = 16},
    {.format = TextureFormat::DXT1,      .blockSide = 4, .blockBytes = 8},
    {.format = TextureFormat::DXT5,      .blockSide = 4, .blockBytes = 16},
    {.format = TextureFormat::ASTC_4x4,  .blockSide = 4, .blockBytes = 16},
    {.format = TextureFormat::ASTC_8x8,  .blockSide = 8, .blockBytes = 16},
};
// clang-format on

const FormatFacts& FactsOf(TextureFormat format) {
    for (auto& facts : Formats)
        if (facts.format == format) return facts;
    throw game::ArgumentError("There is no texture format " + std::to_string(int(format)) + ".");
}

// Packed formats and RGBAFloat must not arrive here, because the default case takes four bytes in
// RGBA order. `RequirePixels` and `Read` keep them away.
Color32 ReadBytes(const std::uint8_t* p, TextureFormat format) {
    switch (format) {
        case TextureFormat::ARGB4444: {
            // Spreads 4 bits over the whole 8-bit range: 0 stays 0, 8 becomes 136 and 15 becomes
            // 255.
            auto wide = [](int half) { return std::uint8_t(half * 17); };
            // The first byte holds green above blue, the second alpha above red.
            return {wide(p[1] & 15), wide(p[0] >> 4), wide(p[0] & 15), wide(p[1] >> 4)};
        }
        case TextureFormat::Alpha8: return {255, 255, 255, p[0]};
        case TextureFormat::RGB24: return {p[0], p[1], p[2], 255};
        case TextureFormat::ARGB32: return {p[1], p[2], p[3], p[0]};
        default: return {p[0], p[1], p[2], p[3]};
    }
}

void WriteBytes(std::uint8_t* p, Color32 c, TextureFormat format) {
    auto put = [p](auto... bytes) {
        std::size_t i = 0;
        ((p[i++] = std::uint8_t(bytes)), ...);
    };
    switch (format) {
        case TextureFormat::ARGB4444: {
            // Rounds to the nearest of the 16 steps that `wide` produces: 135 gives 143 / 17 = 8,
            // where plain division would give 7.
            auto half = [](int wide) { return (wide + 8) / 17; };
            return put(half(c.g) << 4 | half(c.b), half(c.a) << 4 | half(c.r));
        }
        case TextureFormat::Alpha8: return put(c.a);
        case TextureFormat::RGB24: return put(c.r, c.g, c.b);
        case TextureFormat::ARGB32: return put(c.a, c.r, c.g, c.b);
        default: return put(c.r, c.g, c.b, c.a);
    }
}

template <class Pixel> Pixel Read(const std::uint8_t* p, TextureFormat format) {
    // Only RGBAFloat keeps the full precision; a `Color` from another format goes through 8 bits
    // per channel.
    if (format != TextureFormat::RGBAFloat) return ReadBytes(p, format);
    Color color;
    std::memcpy(&color, p, sizeof color);
    return Pixel(color);
}

template <class Pixel> void Write(std::uint8_t* p, const Pixel& pixel, TextureFormat format) {
    if (format != TextureFormat::RGBAFloat) return WriteBytes(p, Color32(pixel), format);
    Color color = pixel;
    std::memcpy(p, &color, sizeof color);
}

/// A run of pixels along one axis that is copied from one image to another.
struct Run {
    int from = 0;
    int to = 0;
    int length = 0;

    /// Returns the part that lies within both images.
    Run Clipped(int sourceSide, int destinationSide) const {
        // The run starts where both images have begun and ends where the first of them ends. From
        // -2 to 3 with length 10, and sides 6 and 8, `first` is 2 and `end` is 5, which leaves 3
        // pixels from 0 to 5. 64 bits keep the negations and differences from overflowing.
        auto first = std::max<std::int64_t>({0, -std::int64_t(from), -std::int64_t(to)});
        auto end = std::min<std::int64_t>({length, std::int64_t(sourceSide) - from, std::int64_t(destinationSide) - to});
        return end > first ? Run{int(from + first), int(to + first), int(end - first)} : Run{};
    }
};

template <class Pixel> std::vector<Pixel> ReadFromDevice(const RenderTexture& source, const RectInt& area) {
    std::vector<Pixel> pixels(std::size_t(area.width) * std::size_t(area.height));
    // Without a device, or with a destroyed source, the pixels keep their initial values and the
    // caller still gets a full block.
    if (auto device = GraphicsDevice::OfCurrentWorld(); device && Alive(&source)) device->Read(source, area, std::span(pixels));
    return pixels;
}

Ref<Texture2D> SolidTexture(const Color& color) {
    auto texture = New<Texture2D>(1, 1);
    texture->SetPixel(0, 0, color);
    return texture;
}

/// Maps a coordinate into [0, side) by the wrap mode.
int Wrapped(int at, int side, TextureWrapMode mode) {
    if (at >= 0 && at < side) return at;
    if (mode == TextureWrapMode::Clamp) return std::clamp(at, 0, side - 1);
    // Mirrors once at the lower edge, then holds the last pixel: with side 4, -1 gives 0, -3 gives
    // 2 and -9 gives 3. Adding 1 before negating keeps the lowest int from overflowing.
    if (mode == TextureWrapMode::MirrorOnce) return std::min(at < 0 ? -(at + 1) : at, side - 1);
    auto period = mode == TextureWrapMode::Mirror ? side * 2 : side;
    // `%` keeps the sign of its left operand, so a negative remainder has to be shifted up: with
    // side 4, Repeat turns -1 into 3.
    auto within = (at % period + period) % period;
    // Only Mirror can get past `side`: with side 4 the period is 8, and 5 becomes 8 - 1 - 5 = 2.
    return within < side ? within : period - 1 - within;
}

}

static std::atomic<std::size_t> allocatedBytes;

std::size_t AllocatedTextureBytes() { return allocatedBytes; }

std::size_t Texture2D::DataSize(int width, int height, TextureFormat format) {
    if (width < 0 || height < 0 || width > MaxSize || height > MaxSize) throw game::ArgumentRangeError("No texture can have this size.");
    auto& facts = FactsOf(format);
    // Rounds up, since a partly covered block is stored whole: 5 x 5 pixels in DXT1 take 2 x 2
    // blocks of 8 bytes, 32 in all.
    auto blocks = [&](int side) { return std::size_t((side + facts.blockSide - 1) / facts.blockSide); };
    return blocks(width) * blocks(height) * std::size_t(facts.blockBytes);
}

void Texture2D::Reinitialize(int width, int height, TextureFormat format) {
    // `DataSize` throws before any member changes, so a refused size or format leaves the texture
    // as it was.
    data_ = game::Bytes(DataSize(width, height, format));
    allocatedBytes += data_.size();
    format_ = format;
    SetSize(width, height);
}

void Texture2D::TearDown() {
    // Leaves an empty buffer and a size of 0 x 0, so later pixel access throws instead of reading
    // old data.
    Reinitialize(0, 0, format_);
    Texture::TearDown();
}

bool Texture2D::IsPacked() const { return FactsOf(format_).blockSide > 1; }

// Accepts packed formats too, as the bytes are taken over without conversion. They must already be
// in the texture's format, of which only the total size is checked.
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
    // Has to come before `Wrapped`, which needs a side above 0 for its division and clamping.
    if (data_.empty()) throw game::IndexError("The texture has no pixels.");
    // Rows follow each other from row 0 without padding: in an RGBA32 texture 4 pixels wide, (1,
    // 2) is at (2 * 4 + 1) * 4 = 36. Coordinates outside the texture follow the wrap mode, for
    // writing as well as reading.
    return (std::size_t(Wrapped(y, Height(), wrapMode)) * std::size_t(Width()) + std::size_t(Wrapped(x, Width(), wrapMode))) *
           std::size_t(FactsOf(format_).blockBytes);
}

Color Texture2D::GetPixel(int x, int y) const { return Read<Color>(&data_[ByteOffset(x, y)], format_); }
Color32 Texture2D::GetPixel32(int x, int y) const { return Read<Color32>(&data_[ByteOffset(x, y)], format_); }

void Texture2D::SetPixel(int x, int y, const Color& color) {
    Write(&data_[ByteOffset(x, y)], color, format_);
    MarkChanged();
}

void Texture2D::SetPixel32(int x, int y, Color32 color) {
    Write(&data_[ByteOffset(x, y)], color, format_);
    MarkChanged();
}

template <class Pixel> std::vector<Pixel> Texture2D::GetAll() const {
    RequirePixels();
    std::vector<Pixel> pixels(std::size_t(Width()) * std::size_t(Height()));
    auto step = std::size_t(FactsOf(format_).blockBytes);
    for (std::size_t i = 0; i < pixels.size(); ++i) pixels[i] = Read<Pixel>(&data_[i * step], format_);
    return pixels;
}

// The block must lie within the texture. Only the start of each row goes through `ByteOffset`, and
// the rest of the row is written straight on, without wrapping. Callers pass the whole texture or
// a clipped area.
template <class Pixel> void Texture2D::SetBlock(const RectInt& block, const std::vector<Pixel>& pixels) {
    RequirePixels();
    if (pixels.size() != std::size_t(block.width) * std::size_t(block.height))
        throw game::ArgumentError("These pixels don't fill the texture.");
    // Lets an empty texture accept an empty list, where `ByteOffset` would throw.
    if (pixels.empty()) return;
    auto step = std::size_t(FactsOf(format_).blockBytes);
    auto pixel = pixels.data();
    for (int y = 0; y < block.height; ++y) {
        auto bytes = &data_[ByteOffset(block.x, block.y + y)];
        for (int x = 0; x < block.width; ++x, bytes += step) Write(bytes, *pixel++, format_);
    }
    MarkChanged();
}

std::vector<Color32> Texture2D::GetPixels32() const { return GetAll<Color32>(); }
std::vector<Color> Texture2D::GetPixels() const { return GetAll<Color>(); }
void Texture2D::SetPixels32(const std::vector<Color32>& pixels) { SetBlock({0, 0, Width(), Height()}, pixels); }
void Texture2D::SetPixels(const std::vector<Color>& pixels) { SetBlock({0, 0, Width(), Height()}, pixels); }

void Texture2D::ReadPixels(const RectInt& area, int x, int y) { ReadPixels(GraphicsSystem::Current().TargetTexture(), area, x, y); }

void Texture2D::ReadPixels(const RenderTexture& source, const RectInt& area, int x, int y) {
    RequirePixels();
    // Clipping each axis moves source and destination together, so the remaining pixels land where
    // they would have without it.
    auto columns = Run{area.x, x, area.width}.Clipped(source.Width(), Width());
    auto rows = Run{area.y, y, area.height}.Clipped(source.Height(), Height());
    if (columns.length == 0 || rows.length == 0) return;
    RectInt from{columns.from, rows.from, columns.length, rows.length};
    RectInt to{columns.to, rows.to, columns.length, rows.length};
    // A float texture is read as `Color`, because `Color32` would cut its values down to 8 bits
    // per channel.
    if (format_ == TextureFormat::RGBAFloat) SetBlock(to, ReadFromDevice<Color>(source, from));
    else SetBlock(to, ReadFromDevice<Color32>(source, from));
}

void Texture2D::Apply() {
    // Without a device this does nothing, and the pixels in main memory remain usable.
    if (auto device = GraphicsDevice::OfCurrentWorld()) device->Upload(*this);
}

Ref<Texture2D> Texture2D::BlackTexture() {
    // Created at the first call and then shared, so a change to its pixels affects everyone who
    // holds it.
    static const auto texture = SolidTexture(Color::black);
    return texture;
}

Ref<Texture2D> Texture2D::WhiteTexture() {
    static const auto texture = SolidTexture(Color::white);
    return texture;
}

}
