/*
 * Keeps a box of colour cells whose count is fixed at construction, so later colours must match it
 * exactly until teardown empties it.
 */
#include "engine/assets/Texture3D.h"
#include <algorithm>

namespace engine {

Texture3D::Texture3D(int width, int height, int depth) : depth_(depth) {
    if (std::min({width, height, depth}) < 1 || std::max({width, height, depth}) > MaxSide)
        throw game::ArgumentRangeError("No 3D texture can have this size.");
    // The check above bounds the product: 256 * 256 * 256 is 16777216, which fits an int.
    pixels_.resize(std::size_t(width * height * depth));
    SetSize(width, height);
}

void Texture3D::SetPixels(std::span<const Color> pixels) {
    if (pixels.size() != pixels_.size()) throw game::ArgumentError("These pixels don't fill the texture.");
    std::ranges::transform(pixels, pixels_.begin(), [](const Color& color) { return Color32(color); });
    MarkChanged();
}

void Texture3D::TearDown() {
    pixels_ = std::vector<Color32>();
    depth_ = 0;
    SetSize(0, 0);
    Texture::TearDown();
}

}
