#include "rendering/painting/TexturePainter.h"
#include "base/Errors.h"
#include <future>
#include <thread>

namespace game::TexturePainter {

using namespace engine;

void ShareRows(int width, int height, const std::function<void(int from, int to)>& sampleRows) {
    constexpr int MaxThreads = 8;
    constexpr int LeastTexelsToShare = 128 * 128;
    const int threads = width * height < LeastTexelsToShare ? 1 : std::clamp(int(std::thread::hardware_concurrency()), 1, MaxThreads);
    std::vector<std::future<void>> shares;
    for (int share = 1; share < threads; ++share)
        shares.push_back(std::async(std::launch::async, sampleRows, height * share / threads, height * (share + 1) / threads));
    sampleRows(0, height / threads);
    for (auto& share : shares) share.get();
}

Ref<Texture2D> Paint(int width, int height, const Brush& brush) {
    auto texture = New<Texture2D>(width, height, TextureFormat::RGBA32, Mipmaps::Generated);
    texture->filterMode = FilterMode::Trilinear;
    const auto pixels = SampleTexels(width, height, [&](Vector2 uv) { return Color32(brush(uv)); });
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
