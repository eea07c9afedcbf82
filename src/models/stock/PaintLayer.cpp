#include "models/stock/PaintLayer.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;

TextureLayer PaintLayer(const HeightMap& heights, float depth, const std::function<Color(Vector2, float)>& colourAt) {
    auto colours = TexturePainter::Paint(heights.Size(), [&](Vector2 uv) {
        auto colour = colourAt(uv, heights.At(uv));
        colour.a = heights.At(uv);
        return colour;
    });
    return {.colours = colours, .normals = TexturePainter::PaintNormals(heights, depth)};
}

}
