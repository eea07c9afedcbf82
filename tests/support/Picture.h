#pragma once
#include "engine/assets/ImageConversion.h"
#include "engine/graphics/GraphicsSystem.h"
#include <fstream>
#include <gmock/gmock.h>

namespace engine {

inline void PrintTo(const Color& color, std::ostream* out) {
    *out << "(" << color.r << ", " << color.g << ", " << color.b << ", " << color.a << ")";
}

/// Whether no channel differs by more than the margin. The default covers the differences between processors.
inline bool IsNear(const Color& a, const Color& b, float margin = 0.02f) {
    return std::abs(a.r - b.r) <= margin && std::abs(a.g - b.g) <= margin && std::abs(a.b - b.b) <= margin && std::abs(a.a - b.a) <= margin;
}

/// `EXPECT_THAT(picture.At(3, 4), LooksLike(Color::white))`
MATCHER_P(LooksLike, color, "looks like " + testing::PrintToString(color)) { return IsNear(arg, color); }

/// The pixels that a render texture had when this was made, as floats. Row 0 is the lowest.
class Picture {
public:
    explicit Picture(const Ref<RenderTexture>& source)
        : pixels_(New<Texture2D>(source->Width(), source->Height(), TextureFormat::RGBAFloat)) {
        pixels_->wrapMode = TextureWrapMode::Clamp;
        pixels_->ReadPixels(*source, {0, 0, Width(), Height()});
    }
    static Picture OfScreen() { return Picture(GraphicsSystem::Current().ScreenTexture()); }

    int Width() const { return pixels_->Width(); }
    int Height() const { return pixels_->Height(); }
    Color At(int x, int y) const { return pixels_->GetPixel(x, y); }
    Color Center() const { return At(Width() / 2, Height() / 2); }
    /// The fraction of the pixels that look like the colour, from 0 to 1.
    float Share(const Color& color) const {
        auto all = pixels_->GetPixels();
        return float(std::ranges::count_if(all, [&](const Color& pixel) { return IsNear(pixel, color); })) / float(all.size());
    }
    /// Writes a PNG file, for looking at a picture while working on a test.
    void Save(const std::filesystem::path& path) const {
        auto file = ImageConversion::EncodeToPNG(*pixels_);
        std::ofstream(path, std::ios::binary).write(reinterpret_cast<const char*>(file.data()), std::streamsize(file.size()));
    }

private:
    Ref<Texture2D> pixels_;
};

}
