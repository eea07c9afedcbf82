#pragma once
#include "base/Bytes.h"
#include "engine/math/Color.h"
#include "engine/scene/Object.h"
#include <string>
#include <vector>

namespace engine {

/// The memory layout of pixels. The numbers are stored.
enum class TextureFormat : std::int32_t {
    ARGB4444 = 2,
    RGB24 = 3,
    RGBA32 = 4,
    ARGB32 = 5,
    DXT1 = 10,   ///< these and the following are packed in blocks
    DXT5 = 12,
    ASTC_4x4 = 48,
    ASTC_8x8 = 51
};

enum class FilterMode : std::uint8_t { Point, Bilinear, Trilinear };
enum class TextureWrapMode : std::uint8_t { Repeat, Clamp, Mirror, MirrorOnce };

/// A picture. The first pixel is the left one of the lowest row.
class Texture2D : public Object {
public:
    static constexpr int MaxSize = 16384;

    std::string name;
    FilterMode filterMode = FilterMode::Bilinear;
    TextureWrapMode wrapMode = TextureWrapMode::Repeat;

    Texture2D(int width, int height, TextureFormat format = TextureFormat::RGBA32) { Reinitialize(width, height, format); }
    /// Changes size and format, and sets all bytes to 0.
    void Reinitialize(int width, int height, TextureFormat format);

    int Width() const { return width_; }
    int Height() const { return height_; }
    TextureFormat Format() const { return format_; }
    bool IsPacked() const;

    /// Whether the pixel accessors may be used. `Data` is always available.
    bool IsReadable() const { return readable_; }
    void MakeNonReadable() { readable_ = false; }
    const game::Bytes& Data() const { return data_; }
    /// Throws `ArgumentError` unless the data has exactly the texture's size.
    void LoadRawTextureData(game::Bytes data);

    // These throw for a texture that is packed or no longer readable.
    /// Coordinates beyond the edges follow the wrap mode.
    Color GetPixel(int x, int y) const { return GetPixel32(x, y); }
    Color32 GetPixel32(int x, int y) const;
    void SetPixel(int x, int y, const Color& color) { SetPixel32(x, y, Color32(color)); }
    void SetPixel32(int x, int y, Color32 color);
    std::vector<Color32> GetPixels32() const;
    void SetPixels32(const std::vector<Color32>& pixels);

    /// Returns a picture's size in bytes; throws for an invalid size or format.
    static std::size_t DataSize(int width, int height, TextureFormat format);

protected:
    void TearDown() override { Reinitialize(0, 0, format_); }

private:
    void RequirePixels() const;
    std::size_t ByteOffset(int x, int y) const;

    int width_ = 0;
    int height_ = 0;
    TextureFormat format_ = TextureFormat::RGBA32;
    bool readable_ = true;
    game::Bytes data_;
};

}
