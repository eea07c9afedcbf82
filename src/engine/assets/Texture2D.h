#pragma once
#include "base/Bytes.h"
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"
#include "engine/math/Shapes.h"
#include <string>
#include <vector>

namespace engine {

class RenderTexture;

/// The memory layout of pixels. The numbers are stored.
enum class TextureFormat : std::int32_t {
    Alpha8 = 1,
    ARGB4444 = 2,
    RGB24 = 3,
    RGBA32 = 4,
    ARGB32 = 5,
    DXT1 = 10,   ///< the DXT and ASTC formats are packed in blocks
    DXT5 = 12,
    RGBAFloat = 20,
    ASTC_4x4 = 48,
    ASTC_8x8 = 51
};

enum class Mipmaps : std::uint8_t { None, Generated };

/// An image in main memory. The first pixel is the left one of the lowest row. A change reaches the device at the next draw.
class Texture2D : public Texture {
public:
    /// Mipmaps exist only on the device, which generates them with each upload.
    const Mipmaps mipmaps;

    Texture2D(int width, int height, TextureFormat format = TextureFormat::RGBA32, Mipmaps mipmaps = Mipmaps::None) : mipmaps(mipmaps) {
        Reinitialize(width, height, format);
    }
    /// Shared textures of one colour. They must not be changed or destroyed.
    static Ref<Texture2D> BlackTexture();
    static Ref<Texture2D> WhiteTexture();

    /// Changes size and format, and sets all bytes to 0.
    void Reinitialize(int width, int height, TextureFormat format);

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
    Color GetPixel(int x, int y) const;
    Color32 GetPixel32(int x, int y) const;
    void SetPixel(int x, int y, const Color& color);
    void SetPixel32(int x, int y, Color32 color);
    std::vector<Color32> GetPixels32() const;
    void SetPixels32(const std::vector<Color32>& pixels);
    std::vector<Color> GetPixels() const;
    void SetPixels(const std::vector<Color>& pixels);
    /// Copies an area of the active render target to (x, y), clipped to both. Reads zeros in a world that doesn't draw.
    void ReadPixels(const RectInt& area, int x = 0, int y = 0);
    /// Copies an area of any render texture to (x, y), clipped to both. Reads zeros in a world that doesn't draw.
    void ReadPixels(const RenderTexture& source, const RectInt& area, int x = 0, int y = 0);
    /// Uploads now, so that the first draw doesn't have to. Does nothing in a world that doesn't draw.
    void Apply();

    /// Returns an image's size in bytes; throws for an invalid size or format.
    static std::size_t DataSize(int width, int height, TextureFormat format);

protected:
    void TearDown() override;

private:
    void RequirePixels() const;
    std::size_t ByteOffset(int x, int y) const;
    /// `Pixel` is `Color` or `Color32`.
    template <class Pixel> std::vector<Pixel> GetAll() const;
    template <class Pixel> void SetBlock(const RectInt& block, const std::vector<Pixel>& pixels);

    TextureFormat format_ = TextureFormat::RGBA32;
    bool readable_ = true;
    game::Bytes data_;
};

}
