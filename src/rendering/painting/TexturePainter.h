#pragma once
#include "engine/assets/Texture2D.h"
#include "rendering/painting/HeightMap.h"
#include <span>
#include <vector>

/// Makes textures from functions of the texture coordinate; `Patterns` has the functions to build them from. The textures have eight
/// bits a channel and mipmaps, and repeat.
namespace game::TexturePainter {

/// Calls `sampleRows` with stretches of rows, from `from` to before `to`, that together cover the height exactly once. Threads share a
/// large texture, so `sampleRows` may change nothing but its own rows. An exception is passed on once all threads have finished.
void ShareRows(int width, int height, const std::function<void(int from, int to)>& sampleRows);

/// Returns `sample` at the centre of each texel, row by row from the lowest. It must depend on nothing but the coordinate and change
/// nothing, because several threads call it.
template <class Sample> auto SampleTexels(int width, int height, const Sample& sample) {
    std::vector<std::decay_t<decltype(sample(engine::Vector2()))>> texels(std::size_t(width) * std::size_t(height));
    ShareRows(width, height, [&](int from, int to) {
        auto texel = texels.begin() + std::ptrdiff_t(from) * width;
        for (int y = from; y < to; ++y) {
            for (int x = 0; x < width; ++x)
                *texel++ = sample(engine::Vector2((float(x) + 0.5f) / float(width), (float(y) + 0.5f) / float(height)));
        }
    });
    return texels;
}

/// Called by several threads, like `sample` above.
using Brush = std::function<engine::Color(engine::Vector2 uv)>;

Ref<engine::Texture2D> Paint(int width, int height, const Brush& brush);
inline Ref<engine::Texture2D> Paint(int size, const Brush& brush) { return Paint(size, size, brush); }
/// Red, green and blue hold `HeightMap::NormalAt`, brought from [-1, 1] into [0, 1]; alpha holds the height.
Ref<engine::Texture2D> PaintNormals(const HeightMap& heights, float depth);

/// Returns the colour at `t`, from 0 to 1, of a gradient whose colours are evenly spaced. Throws `ArgumentError` without colours.
engine::Color Gradient(std::span<const engine::Color> colors, float t);
/// Returns the colour with its red, green and blue multiplied, and its alpha kept.
constexpr engine::Color Shaded(const engine::Color& color, float brightness) {
    return {color.r * brightness, color.g * brightness, color.b * brightness, color.a};
}

}
