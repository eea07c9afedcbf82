#pragma once
#include "engine/math/Color.h"
#include "models/definitions/GeneratedModelAsset.h"
#include "rendering/painting/HeightMap.h"
#include <array>

namespace game {

/// From the deepest place of a surface to the highest, or from the foot of a tuft to its tips.
using Palette = std::array<engine::Color, 3>;

/// `colourAt` is given the texture coordinate and the height there. The height becomes the colours' alpha.
TextureLayer PaintLayer(const HeightMap& heights, float depth, const std::function<engine::Color(engine::Vector2, float)>& colourAt);

}
