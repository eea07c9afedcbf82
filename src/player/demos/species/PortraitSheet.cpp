/*
 * Keeps a picture in memory as a flat list of pixels and saves it as a PNG. The constructor fills
 * it with a gradient, dark at the bottom and bright at the top. Add blends straight into those
 * pixels, so a later portrait covers an earlier one where they overlap.
 */
#include "player/demos/species/PortraitSheet.h"
#include "base/FileReplacement.h"
#include "creatures/portraits/Thumbnails.h"
#include "engine/assets/ImageConversion.h"

namespace game {

using namespace engine;

constexpr Color DeepWater{0.03f, 0.15f, 0.24f};
constexpr Color SunlitWater{0.1f, 0.38f, 0.46f};

PortraitSheet::PortraitSheet(int width, int height) : width_(width), height_(height) {
    for (int y = 0; y < height; ++y)
        pixels_.insert(pixels_.end(), std::size_t(width), Color::Lerp(DeepWater, SunlitWater, float(y) / float(height)));
}

void PortraitSheet::Add(const Texture2D& portrait, const Vector2& centre) {
    auto left = Mathf::RoundToInt(centre.x) - portrait.Width() / 2;
    // Flips the centre, because rows count upwards here: in a sheet 1380 high, a portrait of 440
    // centred at y = 230 starts at row 930.
    auto bottom = height_ - Mathf::RoundToInt(centre.y) - portrait.Height() / 2;
    for (int y = std::max(bottom, 0); y < std::min(bottom + portrait.Height(), height_); ++y) {
        for (int x = std::max(left, 0); x < std::min(left + portrait.Width(), width_); ++x) {
            // The portrait's own background shows through fins and edges; it is exchanged for the water.
            auto fish = portrait.GetPixel(x - left, y - bottom);
            auto& water = pixels_[std::size_t(y * width_ + x)];
            // At an alpha of 0.25, three quarters of the background are taken out and three
            // quarters of the water put in.
            if (fish.a > 0) water = fish + (water - Thumbnails::Background) * (1 - fish.a);
        }
    }
}

void PortraitSheet::Write(const std::filesystem::path& path) const {
    auto picture = New<Texture2D>(width_, height_, TextureFormat::RGB24);
    picture->SetPixels(pixels_);
    FileReplacement file(path);
    file.Write(ImageConversion::EncodeToPNG(*picture));
    file.Commit();
}

}
