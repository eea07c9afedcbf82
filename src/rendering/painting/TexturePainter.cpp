#include "rendering/painting/TexturePainter.h"
#include "base/Errors.h"

namespace game::TexturePainter {

using namespace engine;

Ref<Texture2D> Paint(int width, int height, const Brush& brush) {
    auto texture = New<Texture2D>(width, height, TextureFormat::RGBA32, Mipmaps::Generated);
    texture->filterMode = FilterMode::Trilinear;
    std::vector<Color32> pixels;
    pixels.reserve(std::size_t(width) * height);
    ForEachTexel(width, height, [&](Vector2 uv) { pixels.push_back(Color32(brush(uv))); });
    texture->SetPixels32(pixels);
    return texture;
}

Ref<Texture2D> PaintNormals(const HeightMap& heights, float depth) {
    return Paint(heights.Size(), [&](Vector2 uv) {
        auto packed = (heights.NormalAt(uv, depth) + Vector3::one) / 2;
        return Color(packed.x, packed.y, packed.z, heights.At(uv));
    });
}

Color Gradient(std::span<const Color> colors, float t) {
    if (colors.empty()) throw ArgumentError("A gradient needs at least one colour.");
    auto last = int(colors.size()) - 1;
    auto place = Mathf::Clamp01(t) * float(last);
    auto lower = std::clamp(Mathf::FloorToInt(place), 0, last);
    return Color::Lerp(colors[lower], colors[std::min(lower + 1, last)], place - float(lower));
}

}
