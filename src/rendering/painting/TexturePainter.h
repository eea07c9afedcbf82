#pragma once
#include "engine/assets/Texture2D.h"
#include "rendering/painting/HeightMap.h"
#include <span>

/// Makes textures from functions of the texture coordinate; `Patterns` has the functions to build them from. The textures have eight
/// bits a channel and mipmaps, and repeat.
namespace game::TexturePainter {

/// Calls `visit` with the centre of each texel, row by row from the lowest.
template <class Visit> void ForEachTexel(int width, int height, Visit visit) {
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) visit(engine::Vector2((float(x) + 0.5f) / float(width), (float(y) + 0.5f) / float(height)));
    }
}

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
