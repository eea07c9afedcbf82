/*
 * Holds what the filter tests share: a painted source image, a target and ways to add, set up and
 * run a filter. Filtered applies a filter from source to result and reads the pixels back as
 * floats, which tests compare with original through Difference. Filters sit on the camera's
 * object, so they also take part when a test draws a frame.
 */
#pragma once
#include "engine/view/ViewTest.h"
#include "rendering/filters/ImageFilters.h"
#include "rendering/painting/TexturePainter.h"
#include "rendering/stock/FilterStock.h"

namespace game {

using namespace engine;

struct FilterSettings {
    // Change reads only the values, so this may stay empty when the filter already exists.
    std::string_view filter;
    std::vector<FilterSetting> values;
};

/// Sends a small image with all hues through filters.
struct ImageFilterTest : ViewTest {
    static constexpr int Size = 24;

    ImageFilterTest() { FilterStock::RegisterTextures(); }

    /// All hues from left to right, brighter upwards, behind a grey cross with sharp edges.
    static Color Paint(Vector2 uv) {
        if (std::abs(uv.x - 0.5f) < 0.1f || std::abs(uv.y - 0.5f) < 0.1f) return {uv.y, uv.y, uv.y};
        return Color::HSVToRGB(uv.x, 0.7f, 0.2f + 0.7f * uv.y);
    }
    static Ref<RenderTexture> PaintSource() {
        auto target = New<RenderTexture>(Size, Size, 0);
        Graphics::Blit(TexturePainter::Paint(Size, Paint), target);
        return target;
    }
    Ref<ImageFilter> Add(const ImageFilterKind& kind) { return ImageFilters::AddTo(camera->GetGameObject(), kind.name); }
    static void Change(ImageFilter& filter, const FilterSettings& settings) {
        for (auto& setting : settings.values) filter.Set(setting);
    }
    // Each call overwrites result, so only the returned pixels outlast the next one.
    std::vector<Color> Filtered(ImageFilter& filter) const {
        filter.Apply(source, result);
        return PixelsOf(result);
    }
    static std::vector<Color> PixelsOf(const Ref<RenderTexture>& texture) {
        Texture2D pixels(texture->Width(), texture->Height(), TextureFormat::RGBAFloat);
        pixels.ReadPixels(*texture, {0, 0, texture->Width(), texture->Height()});
        return pixels.GetPixels();
    }
    // Gives the mean absolute difference per channel and ignores alpha: 0.3 off in red alone gives
    // 0.1. The first list must not be empty, and the second must be at least as long.
    static float Difference(const std::vector<Color>& a, const std::vector<Color>& b) {
        float sum = 0;
        for (std::size_t i = 0; i < a.size(); ++i) sum += std::abs(a[i].r - b[i].r) + std::abs(a[i].g - b[i].g) + std::abs(a[i].b - b[i].b);
        return sum / 3 / float(a.size());
    }

    // Must stay above original, which is read from it during initialisation.
    const Ref<RenderTexture> source = PaintSource();
    const Ref<RenderTexture> result = New<RenderTexture>(Size, Size, 0);
    const std::vector<Color> original = PixelsOf(source);
    const Ref<Texture2D> pattern = TexturePainter::Paint(16, [](Vector2 uv) { return Color(uv.y, 1 - uv.x, 0.3f); });
};

}
