#pragma once
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"
#include "world/dressing/stock/PiecePictures.h"
#include <array>

namespace game {

/// Returns a dressing's thumbnail for lists: a tuft of its leaves, or a heap of its pieces. Each has a colour between the two.
Ref<engine::Texture> PaintPieceIcon(PiecePictures::Picture picture, const std::array<engine::Color, 2>& colours,
                                    const engine::Color& accent);

}
